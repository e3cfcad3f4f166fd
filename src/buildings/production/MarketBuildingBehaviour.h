#pragma once

#include <deque>

#include "buildings/BehaviourCommon.h"
#include "buildings/production/Balloon.h"

namespace fern {

class GUIProgressBar;

// The market, where collections are traded in. `CollectionsManager` keeps their time; the market shows the balloon, and
// holds the rewards until the player taps it. A tap does nothing while the balloon is loaded, leaves or lands.
class MarketBuildingBehaviour : public BehaviourCommon {
public:
    MarketBuildingBehaviour();
    ~MarketBuildingBehaviour() override;

    const std::deque<std::string>& waitingRewards() const { return waiting_; }  // ids of collections, oldest first
    bool hasRewardsToCollect() const { return !waiting_.empty(); }
    bool mouseActionsEnabled() const { return !isBusy_; }

    void init(Building& building) override { setOwner(building); }
    void onCompletion(Building& building) override;
    void setState(const Value& state) override;  // its data are the waiting rewards
    void destroy() override;

    bool checkIfHaveToWalkForAction() const override { return false; }
    void performBuildingAction() override;
    bool isPlayersActionAvailable() const override { return false; }
    void onFriendAction() override {}
    bool canRemoveFriend() const override;
    std::string friendRemovalForbiddenText() const override;
    bool canStash() const override { return false; }

private:
    void startSending();
    void placeBar();
    void fillBarSlowly();
    void onTradeConfirmed();
    void fillBar();
    void removeBar();
    void onSent();

    void onCollectionCompleted(const std::string& collectionId);
    void collectRewards();

    const Ref<Balloon> balloon_ = make<Balloon>();
    std::deque<std::string> waiting_;
    Ref<GUIProgressBar> progressBar_;  // while the balloon is loaded
    int progress_ = 0;
    bool isOpen_ = false;  // the manager of collections knows it
    bool isBusy_ = false;  // with the balloon
};

}  // namespace fern
