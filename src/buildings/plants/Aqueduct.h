#pragma once

#include "buildings/plants/Growable.h"

namespace fern {

// The one growable that nobody may touch while it is locked.
class Aqueduct : public Growable {
public:
    static constexpr const char* ID = "acqueduct_growable";

    using Growable::Growable;

    std::string_view getClassName() const override { return "Aqueduct"; }
    void onClick() override;
};

}  // namespace fern
