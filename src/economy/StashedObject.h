#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// One holding of the stash: so many copies of one thing.
class StashedObject : public Object {
public:
    const std::string basicStashType;  // the inventory table that holds it
    const std::string specificType;    // its content table, or the type of a building
    const std::string objectId;
    const std::string type;  // as which it is placed on the map, or "potion"; empty for the rest
    int count;

    // Of a stash record: {basic_stash_type, specific_type, id, type}. The type may be left out.
    explicit StashedObject(const Value& stashData, int startCount = 1);

    Value stashDataObject() const;

    void placed() { addToCount(-1); }
    // The count stops at 0. Then the holding leaves the stash, and the player stops placing from it.
    void addToCount(int value, std::string_view source = {});

private:
    void onUsedUp(std::string_view source);
};

}  // namespace fern
