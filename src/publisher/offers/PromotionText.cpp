/*
 * Lays a line of text about an offer over a picture, with its style, place and size taken from the
 * parameters.
 */
#include "publisher/offers/PromotionText.h"

#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/GUITextField.h"
#include "publisher/offers/BaseOffer.h"

namespace fern {

void addPromotionText(GUIContainer& holder, const BaseOffer& offer, const Value& textParams) {
    const Value look = Common::arrayToDict(textParams, 0, 1);
    if (look.size() == 0) return;

    // A "lockit" entry replaces the offer's own text; either one gets the percentage as its
    // parameter.
    const std::string text = look.has("lockit") ? G::cnt->getLockit(look["lockit"]) : offer.getPromotionText();
    holder.addText(look["style"].text(),
                   {look["x"].toReal(), look["y"].toReal(), look["width"].toReal(), look["height"].toReal()}, text,
                   {.parameters = {Value(offer.getPercentBonusValue())}, .vAlign = IText::MIDDLE});
}

}  // namespace fern
