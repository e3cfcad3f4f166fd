#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// Brings back the enemies and map objects that the server's respawners name. What became of each order rides on the
// next request, as [respawner, uid, outcome]: true where the server wanted it, false for nowhere, or its new place.
class RespawnManager : public Object {
public:
    void init();  // at every start and reload

    // The uid of a map object is its [column, row], that of an enemy a number; the state is the saved record.
    void respawn(std::string_view id, const Value& uid, const Value& state);
    void flushBackendQueue(Value meta);

    // Orders wait while the player's own village is not on screen.
    void suspendRespawning() { respawningSuspended_ = true; }
    void resumeRespawning();

private:
    struct Order {
        std::string id;
        Value uid;
        Value state;
    };

    void replayPending();
    void dropOutcomes() { unsentOutcomes_.clear(); }

    std::vector<Value> unsentOutcomes_;  // what became of the orders, the newest first
    bool respawningSuspended_ = false;
    std::vector<Order> waitingOrders_;
    // The player state may list an order that has also come as a message.
    bool awaitsReplay_ = false;
    std::vector<Order> doneBeforeReplay_;
};

}  // namespace fern
