#pragma once

#include <string_view>

#include "platform/base/Value.h"

#include "world/StashedObject.h"

namespace fern {

// Placeholder: what the player keeps in the stash.
class Stash : public Object {
public:
    void loadStash() {}
    void moveToStash(const Value&, int = 1) {}
    void addToStashGifts(std::string_view, std::string_view) {}
    void stashEnergyGift(const Value&) {}
    void stashOfflineBuy(const Value&) {}
    void stashWorldObjectGift(const Value&) {}
    void moveWorldObjectToStash(Object&, const Value&) {}
};

}  // namespace fern
