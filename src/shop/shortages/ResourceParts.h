#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What all cards of resources are made of.
struct ResourceParts {
    // A path such as "resources/wood", around the place and no larger than a square of this size. The place's scale
    // makes both larger.
    static Ref<GUIImage> addPicture(GUIContainer& card, std::string_view path, const GUIContainer::Place& place,
                                    int size = 120);
    // It tells what the resource is.
    static Ref<GUIImage> addHelpButton(GUIContainer& card, std::string_view resourceId, Point place);
};

}  // namespace fern
