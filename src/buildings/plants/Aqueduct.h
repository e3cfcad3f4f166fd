#pragma once

#include "buildings/plants/Growable.h"

namespace fern {

// Placeholder: aqueducts.
class Aqueduct : public Growable {
public:
    using Growable::Growable;
    std::string_view getClassName() const override { return "Aqueduct"; }
};

}  // namespace fern
