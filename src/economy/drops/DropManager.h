#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

class MobileDrop;
class RisingTexts;

// Lets rewards fall on the map, from where they fly to their counters by themselves. The server has booked them
// already; the game applies each when the player sees it arrive. They wait while a window or the loading screen shows.
//
// A village that is built anew has every reward in its state, so drops that are under way end with the old one.
class DropManager : public Object {
public:
    Signal<> allDropsCollected;  // the last one on the map was picked up
    Signal<> autoPickupEnabled;
    Signal<> autoPickupDisabled;

    DropManager();
    ~DropManager() override;

    // For lists of rewards see `RewardUtil`. The source names what granted them: "harvest_crop", "finish_quest@ID".
    // Without `addResources`, resources and catches are only shown.
    void dropOnWorldCoords(const Value& rewards, double x, double y, std::string_view source, bool addResources = true);
    void dropOnCameraCentre(const Value& rewards, std::string_view source, bool addResources = true);
    // These two fall at the camera's centre when there is no such place.
    void dropOnTile(const Value& rewards, int column, int row, std::string_view source);
    void dropOnHero(const Value& rewards, std::string_view source, bool addResources = true);

    int dropCount() const { return dropCount_; }                              // on the map, not yet picked up
    bool isIdle() const { return awaitingDrops_.empty() && drops_.empty(); }  // every reward has arrived

    // --- For the drops
    void dropRemoved();
    void dropArrived(const MobileDrop& drop);

private:
    struct AwaitingDropObject {
        Value rewards;
        Point place;
        std::string source;
        bool addResources;
        std::optional<std::int64_t> heldSince = {};  // milliseconds
    };

    // Where the rewards of a list lie until they are picked up.
    struct Row {
        double left, right, y;
        std::int64_t end;  // milliseconds
    };

    void createDrops(const AwaitingDropObject& list);
    double claimRow(Point place, int count);
    Ref<RisingTexts> textsAt(Point place, int count);
    void release();
    void clean();

    std::vector<AwaitingDropObject> awaitingDrops_;
    std::vector<Ref<MobileDrop>> drops_;  // until they arrive
    std::vector<Row> rows_;
    WeakRef<RisingTexts> texts_;  // of the last list
    int dropCount_ = 0;
};

}  // namespace fern
