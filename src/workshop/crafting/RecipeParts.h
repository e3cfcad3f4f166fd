#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

using CraftCallback = Callback<std::string>;  // takes the id of the chosen recipe

// What the cards and pages of recipes are made of.
struct RecipeParts {
    static Ref<GUIImage> addPicture(GUIContainer& card, const Value& recipe, Point place, int size);
    static void addTime(GUIContainer& card, const Value& recipe, const GUIContainer::TextBox& box);
    static void addPotionTexts(GUIContainer& page, const Value& recipe);  // name and description, at the page's top
};

}  // namespace fern
