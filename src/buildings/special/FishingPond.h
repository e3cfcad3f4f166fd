#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: fishing ponds.
class FishingPond : public StandInKind<FishingPond> {
public:
    explicit FishingPond(const Value& saved) : StandInKind({}, saved) { show(look(saved)); }

    static Look look(const Value&) { return {"fishing_pond", "1"}; }
    bool getAvailability() const { return true; }
    std::string_view getClassName() const override { return "FishingPond"; }
    std::string getBackendType() const override { return "fishing_pond"; }
};

}  // namespace fern
