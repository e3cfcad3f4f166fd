#include "workshop/crafting/MobileCraftingRecipePopup.h"

#include <cmath>

#include "buildings/production/CraftingBehaviour.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/ResourceUtil.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/stage/InputEvents.h"
#include "social/PartnerManager.h"
#include "workshop/crafting/MobileCraftingResourceSlot.h"

namespace fern {

namespace {

constexpr int ingredientsText = 3549;
constexpr int closeHintText = 3564;
constexpr int craftText = 4661;
constexpr int craftNowText = 4662;
constexpr int sellPriceText = 4664;

constexpr double productWidth = 270;
constexpr double leastIngredientsWidth = 380;  // for the main button and its star

int sellPriceOf(const Value& reward) {
    const Value& type = reward["type"];
    if (type.isText()) return G::cnt->getData(Tables::RESOURCES, type)["sell_price"].toInt();
    for (const std::string_view table : {Tables::FRUIT_TREE, Tables::GROWABLE, Tables::CROPS, Tables::BUILDINGS})
        if (type[2].text() == table) return G::cnt->getData(table, type[0])["sell_price"].toInt();
    return 0;
}

}  // namespace

Ref<MobilePopupWindow> MobileCraftingRecipePopup::create(const Value& arguments) {
    return make<MobileCraftingRecipePopup>(arguments[0], callbackOf<std::string>(arguments[1]));
}

MobileCraftingRecipePopup::MobileCraftingRecipePopup(Value recipe, CraftCallback craft)
    : recipe_(std::move(recipe)), craft_(std::move(craft)) {
    const double cardsWidth = MobileCraftingResourceSlot::PITCH * double(recipe_["ingredients"].size());
    const double ingredientsWidth = std::max(leastIngredientsWidth, cardsWidth + 20);
    const double width = productWidth + ingredientsWidth + 48;
    const double divide = 24 - width / 2 + productWidth;

    addStretched(*this, "paper_recipe", {-width / 2, -216, width, 550});
    addText("tooltip_close", {-250, 286, 500, 34}, G::cnt->getLockit(closeHintText));
    addProduct(divide - productWidth / 2);
    addImage("big_wood_hole", {divide, 38, 1.1, 1, 90});
    addIngredients(divide, ingredientsWidth);
    action_ = addGroup({divide + ingredientsWidth / 2, 228});
    updateMainButton();
    center();

    listeners.on(animatedIn, bind(this, &MobileCraftingRecipePopup::showHeartsHud));
    listeners.onScreenTap(bind(this, &MobileCraftingRecipePopup::onScreenTap));
    listeners.onBackKey(bind(this, &MobileCraftingRecipePopup::handleClose));
}

void MobileCraftingRecipePopup::addProduct(double x) {
    const Ref<GUIContainer> product = addGroup({x, 0});
    product->addText("hint_2", {-120, -188, 240, 60}, G::cnt->getLockit(recipe_["name_text_id"]));
    RecipeParts::addPicture(*product, recipe_, {0, -30}, 150);
    RecipeParts::addTime(*product, recipe_, {-120, 60, 240, 34});
    if (const int price = sellPriceOf(recipe_["rewards"][0]); price > 0)
        product->addText("hint", {-120, 104, 240, 34},
                         G::cnt->getLockit(sellPriceText) + "%i{currency_gold}" + std::to_string(price));
}

void MobileCraftingRecipePopup::addIngredients(double left, double width) {
    constexpr int pitch = MobileCraftingResourceSlot::PITCH;
    const Value& ingredients = recipe_["ingredients"];
    const Callback<> update = bind(this, &MobileCraftingRecipePopup::updateMainButton);
    addText("hint_2", {left, -188, width, 34}, G::cnt->getLockit(ingredientsText));
    double x = left + width / 2 - pitch * (double(ingredients.size()) - 1) / 2;
    for (const Value& ingredient : ingredients.items()) {
        add(make<MobileCraftingResourceSlot>(ingredient[0].text(), ingredient[1].toInt(), update), {x, -70});
        x += pitch;
    }
}

// --- Crafting

void MobileCraftingRecipePopup::updateMainButton() {
    const bool hasAll = G::player->hasEnoughResources(recipe_["ingredients"]);
    shownPrice_ = CraftingBehaviour::premiumPriceOf(recipe_);
    action_->removeAllChildren(true);
    if (!hasAll && shownPrice_) return addCraftNowButton(*shownPrice_);
    // Grey when something is missing that is not for sale.
    action_
        ->addButton("ok", "button_mobile_green_ipad", {0, 0, 0.95, 0.9}, G::cnt->getLockit(craftText),
                    bind(this, &MobileCraftingRecipePopup::craft))
        ->setEnabled(hasAll);
}

void MobileCraftingRecipePopup::addCraftNowButton(int price) {
    action_->addButton("buy_premium", "button_gold_ipad", {0, 0, 0.95, 0.9},
                       G::cnt->getLockit(craftNowText) + "%i{premium}" + std::to_string(price),
                       bind(this, &MobileCraftingRecipePopup::craft));
    if (price >= ResourceUtil::convertToPremiumWithDiscount(recipe_["ingredients"], 1)) return;  // nothing is saved
    const double percent = std::round(G::cnt->getParameter("craft_now_discount").toReal() * 1e4) / 100;
    addPromotionStar(*action_, {150, -22, 0.6}, "-" + Value(percent).toText() + "%");
}

void MobileCraftingRecipePopup::craft() {
    // An offer may have ended meanwhile: nobody pays a price that they have not seen.
    if (CraftingBehaviour::premiumPriceOf(recipe_) != shownPrice_) return updateMainButton();
    const int price = shownPrice_.value_or(0);
    if (!G::player->hasEnough("premium", price)) return G::partnerMgr->requestMorePremium(price);
    remove();
    G::popwMgr->removePopup(PopupEnum::CRAFTING_POPUP);
    craft_(recipe_["id"].toText());
}

// --- Closing

// All that takes touches is the paper, what lies on it, and the counter of hearts.
void MobileCraftingRecipePopup::onScreenTap(platform::TouchEvent& tap) {
    if (!node->getHitNode(tap.stageX, tap.stageY)) handleClose();
}

void MobileCraftingRecipePopup::remove() {
    MobilePopupWindow::remove();
    hideHeartsHud();
}

}  // namespace fern
