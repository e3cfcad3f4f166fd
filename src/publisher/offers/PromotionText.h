#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class BaseOffer;

// How much an offer gives, over a picture, as "img_text_params" or "icon_text_params" lay it out; nothing without any.
void addPromotionText(GUIContainer& holder, const BaseOffer& offer, const Value& textParams);

}  // namespace fern
