#pragma once

#include "buildings/Growable.h"

namespace fern {

// Placeholder: aqueducts.
class Aqueduct : public Growable {};

}  // namespace fern
