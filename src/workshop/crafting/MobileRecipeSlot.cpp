/*
 * Fills the page of one potion and starts its brewing. The constructor just stores the recipe, the
 * width and the callback; setupGraphics builds the widgets, and destroySlot lets go of them. The
 * updated signal of each ingredient card leads to updateBrewButton, so the button follows what the
 * cards report.
 */
#include "workshop/crafting/MobileRecipeSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "workshop/crafting/MobileMagicCauldronResourceSlot.h"

namespace fern {

namespace {
constexpr int brewText = 292;
constexpr int ingredientsText = 3549;
}  // namespace

MobileRecipeSlot::MobileRecipeSlot(Value recipe, double width, CraftCallback craft)
    : recipe_(std::move(recipe)), width_(width), craft_(std::move(craft)) {
    containerId = recipe_["id"].toText();
}

MobileRecipeSlot::~MobileRecipeSlot() = default;

void MobileRecipeSlot::setupGraphics() {
    const double quarter = width_ / 4;
    RecipeParts::addPotionCard(*this, recipe_, width_);
    addText("ink", {-width_ / 2, -98, width_, 36}, G::cnt->getLockit(ingredientsText), {.vAlign = IText::MIDDLE});
    addIngredients();
    RecipeParts::addTime(*this, recipe_, {-quarter, 240});
    brewButton_ = addButton("brew", "button_mobile_green_ipad", {quarter - 4, 240, 0.8, 0.86},
                            G::cnt->getLockit(brewText), bind(this, &MobileRecipeSlot::prepareMixture));
    // The ingredient cards were made before the button existed, so its first state is set here.
    updateBrewButton();
}

void MobileRecipeSlot::addIngredients() {
    constexpr int pitch = MobileMagicCauldronResourceSlot::PITCH;
    const double count = double(recipe_["ingredients"].size());
    // Shrinks the row to leave 12 free on either side. Five cards need 1270; on a page 785 wide
    // the room is 761, so the scale is about 0.6.
    const Ref<GUIContainer> row = addGroup({0, 72, std::min(1.0, (width_ - 24) / (pitch * count))});
    for (const Value& ingredient : recipe_["ingredients"].items()) {
        const auto card = make<MobileMagicCauldronResourceSlot>(ingredient[0].text(), ingredient[1].toInt());
        // The size is read before the card is pushed, so it is the card's index. Three cards stand
        // at -254, 0 and 254.
        row->add(card, {pitch * (double(ingredients_.size()) - (count - 1) / 2), 0});
        card->updated().add(bind(this, &MobileRecipeSlot::updateBrewButton));
        ingredients_.push_back(card);
    }
}

void MobileRecipeSlot::updateBrewButton() {
    // With no ingredients the test holds, and the button is enabled.
    brewButton_->setEnabled(std::ranges::all_of(ingredients_, [](const auto& card) { return card->hasEnough(); }));
}

void MobileRecipeSlot::prepareMixture() {
    G::popwMgr->removeCurrentPopup();
    craft_(recipe_["id"].toText());
}

void MobileRecipeSlot::destroySlot() {
    GridSlot::destroySlot();
    // New cards are placed by the size of this list, so cards left in it would push those of the
    // next setupGraphics to the right.
    ingredients_.clear();
    brewButton_ = nullptr;
}

}  // namespace fern
