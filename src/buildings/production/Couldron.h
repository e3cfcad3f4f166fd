#pragma once

#include "buildings/production/CraftingBehaviour.h"

namespace fern {

// The workshop of potions. Its window finds it as `G::cauldron`.
class Couldron : public CraftingBehaviour {
public:
    void init(Building& building) override;
    void destroy() override;
    void showPopup(std::string_view recipeId = {}) override;
};

}  // namespace fern
