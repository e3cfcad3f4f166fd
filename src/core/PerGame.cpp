#include "core/PerGame.h"

#include <vector>

namespace fern {

namespace {

std::vector<detail::PerGameField*>& fields() {
    static auto* all = new std::vector<detail::PerGameField*>;
    return *all;
}

}  // namespace

detail::PerGameField::PerGameField() { fields().push_back(this); }

void resetPerGameFields() {
    // By index: what a field lets go of may use another one for the first time.
    for (std::size_t i = 0; i < fields().size(); ++i) fields()[i]->reset();
}

}  // namespace fern
