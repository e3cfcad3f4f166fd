/*
 * Shows one recipe as an open book: product, time and selling price on the left, ingredients and a
 * single main button on the right. updateMainButton() decides between crafting with what is there
 * and paying premium, and records the price in shownPrice_. Before a tap on the button is acted
 * on, refreshPrice() compares that with the current price; craft() then closes the windows and
 * hands the recipe's id to craft_.
 */
#include "workshop/crafting/MobileCraftingRecipePopup.h"

#include <algorithm>
#include <cmath>

#include "buildings/production/CraftingBehaviour.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/LockitUtil.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "economy/ResourceUtil.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Badges.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/stage/InputEvents.h"
#include "social/PartnerManager.h"
#include "workshop/crafting/MobileCraftingResourceSlot.h"

namespace fern {

namespace {

constexpr int durationText = 137;
constexpr int ingredientsText = 3549;
constexpr int craftText = 4661;
constexpr int craftNowText = 4662;
constexpr int sellPriceText = 4664;

// The two pages of the open book.
constexpr Rectangle leftPage{-442, -214, 318, 512}, rightPage{-54, -214, 494, 512};

// The type of a reward is either text, for gold or a resource, or a list with the id at 0 and the
// table at 2. Gold is tested first because it is text too and would otherwise be looked up among
// the resources. At 0 the page shows no price.
int sellPriceOf(const Value& reward) {
    const Value& type = reward["type"];
    if (type == "gold") return reward["amount"].toInt();  // it is sold as it comes out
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
    addImage("cookbook", {0, 50});
    addCloseHint(*this, 344);
    addProduct();
    addIngredients();
    // addIngredients() has handed out updateMainButton() already, but that needs this group, so no
    // slot may call it while it is being built.
    action_ = addGroup({rightPage.x + rightPage.width / 2, rightPage.bottom() - 44});
    updateMainButton();
    center();

    listeners.on(animatedIn, bind(this, &MobileCraftingRecipePopup::showHeartsHud));
    listeners.onScreenTap(bind(this, &MobileCraftingRecipePopup::onScreenTap));
    listeners.onBackKey(bind(this, &MobileCraftingRecipePopup::handleClose));
}

void MobileCraftingRecipePopup::addProduct() {
    const double middle = leftPage.x + leftPage.width / 2;
    addText("heading", {leftPage.x, leftPage.y, leftPage.width, 62}, G::cnt->getLockit(recipe_["name_text_id"]),
            {.vAlign = IText::MIDDLE});
    addImage("recipe_table", {middle, 24});
    RecipeParts::addPicture(*this, recipe_, {middle, 44}, 190);

    const int price = sellPriceOf(recipe_["rewards"][0]);
    // With a price the two notes share the page: (318 - 12) / 2 = 153 each, and 12 between them.
    // Without one the time takes all 318.
    const double width = price > 0 ? (leftPage.width - 12) / 2 : leftPage.width;
    const auto addNote = [&](double x, const std::string& label, const std::string& text) {
        addStretched(*this, "inset", {x, leftPage.bottom() - 92, width, 92});
        addText("hint_1", {x + 4, leftPage.bottom() - 88, width - 8, 36}, label,
                {.vAlign = IText::MIDDLE, .multiline = false});
        addText("ink_small", {x + 4, leftPage.bottom() - 50, width - 8, 38}, text,
                {.vAlign = IText::MIDDLE, .multiline = false});
    };
    addNote(leftPage.x, G::cnt->getLockit(durationText),
            LockitUtil::getFormattedTimeText(recipe_["prepare_time"].toInt()));
    if (price > 0)
        addNote(leftPage.right() - width, G::cnt->getLockit(sellPriceText),
                "%i{currency_gold} " + std::to_string(price));
}

void MobileCraftingRecipePopup::addIngredients() {
    constexpr int pitch = MobileCraftingResourceSlot::PITCH;
    const Value& ingredients = recipe_["ingredients"];
    const double count = double(ingredients.size());
    const Callback<> update = bind(this, &MobileCraftingRecipePopup::updateMainButton);
    addText("heading", {rightPage.x, rightPage.y, rightPage.width, 62}, G::cnt->getLockit(ingredientsText),
            {.vAlign = IText::MIDDLE});
    // The row counts as pitch * count - 10 wide and shrinks when that exceeds the page's 494, but
    // does not grow. If it came to 988, the scale would be 0.5.
    const Ref<GUIContainer> row =
        addGroup({rightPage.x + rightPage.width / 2, 24, std::min(1.0, rightPage.width / (pitch * count - 10))});
    // Centres the slots: three of them stand at -pitch, 0 and pitch.
    double x = -pitch * (count - 1) / 2;
    for (const Value& ingredient : ingredients.items()) {
        row->add(make<MobileCraftingResourceSlot>(ingredient[0].text(), ingredient[1].toInt(), update), {x, 0});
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
        ->addButton("ok", "button_mobile_green_ipad", {0, 0, 1.59, 0.94}, G::cnt->getLockit(craftText),
                    bind(this, &MobileCraftingRecipePopup::craft))
        ->setEnabled(hasAll);
}

void MobileCraftingRecipePopup::addCraftNowButton(int price) {
    action_->addButton("buy_premium", "button_gold_ipad", {0, 0, 1.59, 0.94},
                       G::cnt->getLockit(craftNowText) + priceLabel(GameEnum::PREMIUM, price),
                       bind(this, &MobileCraftingRecipePopup::askToCraftNow));
    if (price >= ResourceUtil::convertToPremiumWithDiscount(recipe_["ingredients"], 1)) return;  // nothing is saved
    // The parameter is a fraction, shown as a percentage with at most two decimals: 0.125 gives
    // 12.5.
    const double percent = std::round(G::cnt->getParameter("craft_now_discount").toReal() * 1e4) / 100;
    addPromotionStar(*action_, {196, -3, 0.5}, "-" + Value(percent).toText() + "%");
}

// An offer may have ended meanwhile: nobody pays a price that they have not seen.
bool MobileCraftingRecipePopup::refreshPrice() {
    // shownPrice_ may be empty, so a price that appears or vanishes counts as a change as well.
    // True tells a button's handler that the button has been redrawn and the tap should go no
    // further.
    if (CraftingBehaviour::premiumPriceOf(recipe_) == shownPrice_) return false;
    updateMainButton();
    return true;
}

// Where nothing is missing, the free button stands here.
void MobileCraftingRecipePopup::askToCraftNow() {
    if (refreshPrice()) return;
    // Works the cost out when the question asks for it. The result of refreshPrice() is ignored
    // here because the question is to show the new price; should the price have vanished, the cost
    // is 0.
    const PriceTag tag = bind(this, [this](Value& cost) {
        refreshPrice();
        cost = CostUtil::costOf(GameEnum::PREMIUM, shownPrice_.value_or(0));
    });
    askBeforePaying(tag, bind(this, &MobileCraftingRecipePopup::craft));
}

// Serves both the free button and the paid one, where no price counts as 0. Premium is checked
// here but not taken.
void MobileCraftingRecipePopup::craft() {
    if (refreshPrice()) return;
    const int price = shownPrice_.value_or(0);
    if (!G::player->hasEnough("premium", price)) return G::partnerMgr->requestMorePremium(price);
    // The windows go before the callback, so that what it opens is not closed with them. recipe_
    // and craft_ are still read after remove(), so this window has to live until the method
    // returns.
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
    // Pairs with showHeartsHud() from the constructor; craft() closes by way of remove() too, so
    // the counter goes then as well.
    hideHeartsHud();
}

}  // namespace fern
