#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

// Small signs that cards and buttons wear.
namespace fern {

Ref<GUIImage> addHelpButton(GUIContainer& parent, Point place, const Callback<>& tapped);
// With a text such as "-20%". Taps go through it.
Ref<GUIContainer> addPromotionStar(GUIContainer& parent, const GUIContainer::Place& place, std::string_view text);

}  // namespace fern
