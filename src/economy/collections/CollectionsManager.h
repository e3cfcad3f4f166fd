#pragma once

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: collections that the player trades in.
class CollectionsManager : public Object {
public:
    Signal<> newCollectionInProgress;
    Signal<> friendStatisticsUpdated;

    void addCollectionInProgress(const Value&) {}
    void stopCompletedChecking() {}
    void updateFriendsStatistics(const Value&) {}
};

}  // namespace fern
