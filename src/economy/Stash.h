#pragma once

#include <map>
#include <vector>

#include "economy/StashedObject.h"
#include "platform/base/Signal.h"

namespace fern {

class WorldObject;

// What the player owns and has not placed: buildings, decorations, plants, potions, energy packs, and a record of
// gifts. It mirrors the server's stash and sends nothing; requests are the callers' business.
class Stash : public Object {
public:
    using Holdings = std::vector<Ref<StashedObject>>;

    Signal<> changed;  // a holding has come, gone, grown or shrunk

    void loadStash();  // from the player state
    void clear() { tables_.clear(); }

    // --- Putting in. For stash records see `StashedObject`.

    void moveToStash(const Value& stashData, int count = 1);
    void moveWorldObjectToStash(WorldObject& object, const Value& stashData);
    void addToStashGifts(std::string_view itemId, std::string_view specificType);
    void stashEnergyGift(const Value& transaction);
    void stashWorldObjectGift(const Value& transaction);
    void stashOfflineBuy(const Value& packet);  // a purchase that ended while nothing waited for it

    // --- Taking out: `value` is negative. What is not there is left alone.

    void removeFrom(std::string_view itemId, int value, std::string_view basicStashType, std::string_view specificType);
    // Returns how many are left.
    int removeFromStashGifts(std::string_view itemId, int value, std::string_view specificType,
                             std::string_view source = {});

    // --- Looking. A category is an inventory table; that of resources stands for the player's characteristics.

    Ref<StashedObject> checkIfSameTypeIsAlreadyStashed(const Value& stashData) const;
    const Holdings& getStashedObjectsListByType(std::string_view category) const;  // in the order of their arrival
    const std::map<std::string, Holdings, std::less<>>& tables() const { return tables_; }
    int getInStashCount(std::string_view category, std::string_view id) const;
    bool isInStash(std::string_view category, std::string_view id) const { return getInStashCount(category, id) > 0; }
    std::string getAnyInStash(std::string_view category, const Value& ids) const;  // the first; empty for none
    bool isInStashArray(std::string_view category, const Value& ids) const {
        return !getAnyInStash(category, ids).empty();
    }

private:
    friend class StashedObject;
    void forget(const StashedObject& holding);
    Ref<StashedObject> find(std::string_view category, std::string_view specificType, std::string_view id) const;

    std::map<std::string, Holdings, std::less<>> tables_;
};

}  // namespace fern
