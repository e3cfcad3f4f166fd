#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: mounds that the dog digs.
class Mound : public StandInKind<Mound> {
public:
    explicit Mound(const Value& saved) : StandInKind({}, saved) { show(look(saved)); }

    static Look look(const Value&) { return {"hillock", "1"}; }
    std::string_view getClassName() const override { return "Mound"; }
};

}  // namespace fern
