#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: clearing and watering plants and rocks.
class Growable : public StandInKind<Growable> {
public:
    explicit Growable(const Value& saved);

    static Look look(const Value& saved);
    std::string_view getClassName() const override { return "Growable"; }
    std::string getBackendType() const override { return "growable"; }
    bool getObjectWalkability() const override { return data["walkable"].isTrue(); }
};

}  // namespace fern
