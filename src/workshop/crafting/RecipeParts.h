#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

using CraftCallback = Callback<std::string>;  // takes the id of the chosen recipe

// What the cards and pages of recipes are made of.
struct RecipeParts {
    static std::string pictureOf(const Value& recipe);  // shows what it makes
    static Ref<GUIImage> addPicture(GUIContainer& card, const Value& recipe, Point place, int size);
    // A clock and how long it takes.
    static void addTime(GUIContainer& card, const Value& recipe, Point middle);
    // The card of a potion's page, so wide, with name and description at its top.
    static void addPotionCard(GUIContainer& page, const Value& recipe, double width);
};

}  // namespace fern
