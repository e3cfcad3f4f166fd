/*
 * Answers both queries about expansions with false and ignores every order, so callers can use the
 * interface while no land is unlocked or bought through it.
 */
#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: land that the player frees from its fog and its enemies.
class Expansions : public Object {
public:
    void initExpansions() {}
    void loadFromSaved(const Value&) {}
    // False even straight after unlockExpansion, for no state is kept.
    bool isUnlocked(std::string_view) const { return false; }
    bool isBought(std::string_view) const { return false; }
    void expansionBought(std::string_view, const Value&) {}
    void unlockExpansion(std::string_view, const Value&) {}
    void updateExpansionState(std::string_view, const Value&) {}
    void enableExpansion(std::string_view) {}
    void disableExpansion(std::string_view) {}
    void enableAllExpansions() {}
    void disableAllExpansions() {}
    void destroyAllExpansions() {}
};

}  // namespace fern
