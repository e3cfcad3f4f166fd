#pragma once

#include <string>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

// A purchase that waits for its turn, or is under way.
struct PurchaseItem {
    enum class Stage { waiting, atTheStore, atTheServer };

    std::string id;
    Value data;  // its row
    Callback<> callback;
    Callback<> deniedCallback;
    Stage stage = Stage::waiting;
    std::int64_t spentBefore = 0;  // cents, when its turn came

    void begin();
    void reportStatistics() const;  // adds its price to what the player has spent, too
};

}  // namespace fern
