#pragma once

#include "buildings/BehaviourCommon.h"
#include "buildings/harbour/TradingItem.h"

namespace fern {

class Pier;
class Ship;

// A harbour. Its ship comes with an order of crates, waits at the pier while they are filled, and leaves when it is
// full or its time is up. The server decides crates, times and rewards; the window takes the goods from the player.
//
//     moving (at sea) -> arriving -> loading -> waiting (for the server's next trip)
//
// In a friend's village nobody starts the next trip, so it is acted out with the same crates.
class TradingBuilding : public BehaviourCommon {
public:
    static constexpr const char *MOVING = "moving", *ARRIVING = "arriving", *LOADING = "loading", *WAITING = "waiting";

    Signal<bool> onLockStatusChanged;                // true: the ship has come to the pier
    Signal<> onItemListLoaded;                       // each listener hears one list
    Signal<int> friendAskedSignal;                   // how many crates are asked now
    Signal<int> onItemLoadedByFriend;                // at home: a friend has filled this crate
    Signal<const Value&> onItemsListLoadedByFriend;  // on a visit: the indexes of the filled crates
    Signal<const Value&> onRankingInfoLoaded;        // these three carry the answers as they came
    Signal<const Value&> onGlobalRankingPageLoaded;
    Signal<const Value&> onFriendsRankingPageLoaded;

    TradingBuilding();
    ~TradingBuilding() override;

    // --- The trip. Times are the server's seconds.

    const std::string& harbourId() const { return id_; }
    const std::vector<TradingItem>& getItemsList() const { return items_; }
    bool isItemsListLoaded() const { return isItemsListLoaded_; }
    bool isUnlocked() const { return isUnlocked_; }  // the ship lies at the pier
    bool isNewTraderRequested() const { return isNewTraderRequested_; }
    bool takesCargo() const { return isUnlocked_ && !isNewTraderRequested_; }
    std::int64_t getArrivalTime() const { return arrivedTime_; }
    std::int64_t getDepartTime() const { return departTime_; }
    int getLoadTimeout() const { return loadSeconds_; }
    int getArriveTimout() const { return arrivalSeconds_; }  // of the approach, in which the ship is seen
    double merchantMultiplier() const { return row_["merchant_multiplier"].toReal(); }
    double packageMultiplier() const { return row_["package_multiplier"].toReal(); }
    std::int64_t getPackagingTime() const;  // from the first look at a crate to the last one's loading

    void speedUp();  // paid for already: the approach begins now
    void sendTrader();

    // --- Crates, by their index

    void loadResource(int index, std::string_view friendId = {});  // a friend's changes only with the answer
    void askFriend(int index);
    int getCurrentAskCount() const;
    int getMaxAskCount() const;
    void getListLoadedByFriend(std::string_view friendId);

    // --- Rankings

    void getRankingInfo();
    void requestGlobalRankingPage(int startPlace, int endPlace);
    void requestFriendsRankingPage();

    // --- As a building

    void init(Building& building) override;
    void onCompletion(Building& building) override;
    void setState(const Value& state) override;  // saved, or {items, state_id, start_loading}
    void advanceTime() override;                 // lets the machine catch up with the clock
    void destroy() override;

    void performBuildingAction() override;
    void onFriendAction() override { performBuildingAction(); }
    bool checkIfHaveToWalkForAction() const override { return false; }
    bool isPlayersActionAvailable() const override { return false; }
    bool isEnergyRequired() const override { return false; }
    bool canStash() const override { return false; }

private:
    // --- The trip (TradingBuilding.cpp)
    void startTrip(std::int64_t arrival);
    void setupNewTimes(std::int64_t arrival);
    void enterCorrectState();
    void onStateChanged(const std::string& from, const std::string& to);
    void setupAnimation();
    void cameraFollow();
    void stopCameraFollow();
    void recordArrival();
    void findPackageIds();
    void emptyCrates();
    void onCargoChanged();
    void setupIndicator() const;
    const std::string& state() const;

    // --- The server (TradingBuildingMessages.cpp)
    const TileCoords& tile() const { return owner().getAnchor(); }
    void registerReplies();
    TradingItem* findItem(int index);
    void loadItem(int index, bool byFriend);
    void recordPacked(int index);
    void handleItemUpdate(const Value& index);
    void handleFriendLoadResponse(const Value& data);
    void handleListLoadedByFriendResponse(const Value& data);

    std::string id_;
    Value row_;
    int arrivalSeconds_ = 0, sailingSeconds_ = 0, loadSeconds_ = 0;
    std::int64_t arrivedTime_ = 0, departTime_ = 0, prevDepartTime_ = 0;
    std::vector<TradingItem> items_;
    bool isUnlocked_ = false;
    bool isItemsListLoaded_ = false;
    bool isNewTraderRequested_ = true;
    bool speededUp_ = false;  // since the last trip from the server
    bool isCatchingUp_ = false;
    Ref<Ship> ship_;
    Ref<Pier> pier_;
};

}  // namespace fern
