#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: watering fruit trees and picking their fruit.
class FruitTree : public StandInKind<FruitTree> {
public:
    explicit FruitTree(const Value& saved);

    static Look look(const Value& saved);
    std::string_view getClassName() const override { return "FruitTree"; }
    std::string getBackendType() const override { return "fruit_tree"; }
};

}  // namespace fern
