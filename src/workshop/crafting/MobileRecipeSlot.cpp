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
constexpr double cardsInFullSize = 3;
}  // namespace

MobileRecipeSlot::MobileRecipeSlot(Value recipe, CraftCallback craft)
    : recipe_(std::move(recipe)), craft_(std::move(craft)) {
    containerId = recipe_["id"].toText();
}

MobileRecipeSlot::~MobileRecipeSlot() = default;

void MobileRecipeSlot::setupGraphics() {
    RecipeParts::addPotionTexts(*this, recipe_);
    addText("hint_black", {-310, -108, 620, 34}, G::cnt->getLockit(ingredientsText));
    addIngredients();
    RecipeParts::addTime(*this, recipe_, {-200, 208, 400, 32});
    brewButton_ = addButton("brew", "button_mobile_green_ipad", {0, 282, 0.95, 0.9}, G::cnt->getLockit(brewText),
                            bind(this, &MobileRecipeSlot::prepareMixture));
    updateBrewButton();
}

void MobileRecipeSlot::addIngredients() {
    constexpr int pitch = MobileMagicCauldronResourceSlot::PITCH;
    const double count = double(recipe_["ingredients"].size());
    const Ref<GUIContainer> row = addGroup({0, 68, cardsInFullSize / std::max(count, cardsInFullSize)});
    for (const Value& ingredient : recipe_["ingredients"].items()) {
        const auto card = make<MobileMagicCauldronResourceSlot>(ingredient[0].text(), ingredient[1].toInt());
        row->add(card, {pitch * (double(ingredients_.size()) - (count - 1) / 2), 0});
        card->updated().add(bind(this, &MobileRecipeSlot::updateBrewButton));
        ingredients_.push_back(card);
    }
}

void MobileRecipeSlot::updateBrewButton() {
    brewButton_->setEnabled(std::ranges::all_of(ingredients_, [](const auto& card) { return card->hasEnough(); }));
}

void MobileRecipeSlot::prepareMixture() {
    G::popwMgr->removeCurrentPopup();
    craft_(recipe_["id"].toText());
}

void MobileRecipeSlot::destroySlot() {
    GridSlot::destroySlot();
    ingredients_.clear();
    brewButton_ = nullptr;
}

}  // namespace fern
