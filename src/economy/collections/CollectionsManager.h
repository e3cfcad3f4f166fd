#pragma once

#include <map>
#include <string>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class Building;

// Collections that the player trades in at the market: they are on their way for a while, then their rewards wait
// there.
class CollectionsManager : public Object {
public:
    CollectionsManager();
    ~CollectionsManager() override;

    Signal<> collectionTradedIn;
    Signal<> newCollectionInProgress;  // the server has answered a trade-in
    Signal<const std::string&> collectionCompleted;
    Signal<> friendStatisticsUpdated;

    void setMarketAndInitChecking(Building& building);
    void marketRemoved();
    // The check runs once a second. It turns itself off with every collection that it completes, so that the balloon
    // brings one at a time; the market turns it on again.
    void startCompletedCollectionChecking();
    void stopCompletedChecking();

    void tradeInCollection(std::string_view id);
    void addCollectionInProgress(const Value& record);
    void collectionSpeededUp(std::string_view id);
    void updateCollectionCounter(std::string_view id);  // its rewards have been collected
    void updateFriendsStatistics(const Value& statistics);

    // Records are {id, trading_start_time, end_time}, the earliest end first; nothing stands for none.
    const Value& collectionsInProgress() const { return inProgress_; }
    Value getCollectionInProgress(std::string_view id) const;
    Value getCollectionFirstToComplete() const { return inProgress_[0]; }
    int getCollectionCompleteCount(std::string_view id) const;
    Value getPlayersSetStatistics(std::string_view id) const;              // {id of the player, count}
    const Value& friendsStatistics() const { return friendsStatistics_; }  // counts, by the friend's id

private:
    void sortByEnd();
    void completeFirstEnded();

    Value inProgress_, collected_;  // the player state's own lists
    std::map<std::string, int, std::less<>> completed_;
    Value friendsStatistics_;
    WeakRef<Building> market_;
};

}  // namespace fern
