#pragma once

#include <string>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "social/Friends.h"

namespace fern {

// Placeholder: what friends do for each other.
class PartnerManager : public Object {
public:
    const Ref<Friends> friends = make<Friends>();
    const std::string premiumIconId = "currency_magic_rune";
    Signal<const std::string&, const std::string&> friendHired;  // building, friend
    Signal<> buySuccessfull;

    void updateNeighboursLevels(const Value&) {}
};

}  // namespace fern
