#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: opening squirrel boxes.
class SquirrelBox : public StandInKind<SquirrelBox> {
public:
    explicit SquirrelBox(const Value& saved) : StandInKind({}, saved) { show(look(saved)); }

    static Look look(const Value&) { return {"squirrel_box", "idle1"}; }
    std::string_view getClassName() const override { return "SquirrelBox"; }
};

}  // namespace fern
