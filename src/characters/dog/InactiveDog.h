#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: freeing the caged dog.
class InactiveDog : public StandInKind<InactiveDog> {
public:
    explicit InactiveDog(const Value& saved) : StandInKind({}, saved) { show(look(saved)); }

    static Look look(const Value&) { return {"dog_cage", "in"}; }
    std::string_view getClassName() const override { return "InactiveDog"; }
};

}  // namespace fern
