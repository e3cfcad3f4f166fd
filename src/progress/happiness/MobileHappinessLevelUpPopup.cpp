/*
 * Announces a new level of happiness, with the number of extra buildings and a button to the shop.
 * Both ways out, the button and a plain close, end in handleClose, which sends the house picture
 * flying to the top bar, removes the window and then dispatches an event for the icon there. A
 * running tween on the window blocks both. The house leaves the window's widget tree for its
 * flight, so it outlives the window.
 */
#include "progress/happiness/MobileHappinessLevelUpPopup.h"

#include "core/content/Content.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

using platform::Ease;
using platform::Tween;

namespace {

constexpr int titleText = 4070;
constexpr int headlineText = 3920;
constexpr int hintText = 3958;
constexpr int shopText = 3919;

}  // namespace

Ref<MobilePopupWindow> MobileHappinessLevelUpPopup::create(const Value& arguments) {
    return make<MobileHappinessLevelUpPopup>(arguments[0].toInt());
}

MobileHappinessLevelUpPopup::MobileHappinessLevelUpPopup(int bonusCount) {
    addBoardFrame(*this, {.title = titleText});
    const Rectangle page = getPage(*this), words{-210, page.y + 34, 420, 350};
    addLandscape(*this, page, {.picture = "view_sky", .trees = Trees::none});
    addImage("humming_gardener", {(page.x + words.x) / 2 + 4, 170});
    addImage("humming_fisher", {(page.right() + words.right()) / 2 - 4, 170});
    addStretched(*this, "card", words);
    addText("heading", {words.x + 16, words.y + 18, words.width - 32, 60}, G::cnt->getLockit(headlineText),
            {.vAlign = IText::MIDDLE});
    addStretched(*this, "inset_green", {words.x + 20, words.y + 88, words.width - 40, 168});
    house_ = addImage("happiness_house", {-64, words.y + 170});
    bonus_ = addText("heading_large", {16, words.y + 134, 150, 76}, {}, {.vAlign = IText::MIDDLE});
    addText("ink", {words.x + 16, words.y + 264, words.width - 32, 76}, G::cnt->getLockit(hintText),
            {.vAlign = IText::MIDDLE});
    addButton("open_shop", "button_mobile_green_ipad", buttonPlace({-150, words.bottom() + 30, 300, 84}),
              G::cnt->getLockit(shopText), bind(this, &MobileHappinessLevelUpPopup::openShop));
    // Has to follow the making of bonus_, which it writes to.
    updateBonusCount(bonusCount);
    center();
}

MobileHappinessLevelUpPopup::~MobileHappinessLevelUpPopup() = default;

// Further levels can be added to an open window: made with 2 and then given 3, it shows +5.
void MobileHappinessLevelUpPopup::updateBonusCount(int amount) {
    bonusCount_ += amount;
    bonus_->setText("+" + std::to_string(bonusCount_));
}

void MobileHappinessLevelUpPopup::openShop() {
    // handleClose makes the same test, but too late for this method: the shop would be added while
    // this window stayed open.
    if (Tween::isRunningOn(this)) return;
    if (Tutorial::isCompleted()) G::gui->bottomPanel->cancelBuild();
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"happiness_level_up", Tables::DISTRIBUTION_SHOP});
    handleClose();
}

void MobileHappinessLevelUpPopup::handleClose() {
    // Lets the flight start once only, since flyHouse takes the house out of house_ and a second
    // run would find null.
    if (isRemoved() || Tween::isRunningOn(this)) return;
    // Must come before remove, as the flight starts from the place and scale that the house has
    // inside the window.
    flyHouse();
    remove();
    G::eventBus->dispatchEvent(make<HappinessEvent>("h_rattle_icon"));
}

// Its tweens keep it alive, beyond the window.
void MobileHappinessLevelUpPopup::flyHouse() {
    const Ref<GUIImage> house = std::exchange(house_, nullptr);
    // The derived position includes that of the parents, so it is read before the house is taken
    // from the window.
    const Point start{double(house->derivedX()), double(house->derivedY())};
    const Point counter = G::gui->topPanel->getHouseCoords();
    // Bends the path three quarters of the way across, 100 towards the counter's side in height.
    // From (400, 500) to a counter at (800, 40), the bend lies at (700, 400).
    const Point bend{start.x + 0.75 * (counter.x - start.x), start.y + (counter.y < start.y ? -100 : 100)};
    removeChild(house);
    house->setMouseEnabled(false);
    // In its new layer the house no longer inherits the window's place and scale, so both are set
    // by hand to avoid a jump.
    house->setPosition(start.x, start.y);
    house->setScale(getPopupScale());
    G::layers->topBarLayer->addChild(house->node);

    Tween::to(house, 1.2, {{"scale", 0.4 * G::gui->topPanel->scaleX()}}, {.ease = Ease::quintOut});
    Tween::along(house, 1.2, {bend, {counter.x + 1, counter.y - 2}}, {.ease = Ease::quintOut});
    // The house was put into the layer as a bare node, not as a child widget, so the node is
    // detached directly before the picture is disposed of.
    const auto vanish = [](const Ref<GUIImage>& image) {
        Tween::killOf(image.get());
        image->node->detachFromParent();
        image->dispose();
    };
    // The fade ends last, at 0.5 + 1 = 1.5 against 1.2 for the flight and the shrinking, so the
    // cleanup hangs on it.
    Tween::to(house, 1, {{"alpha", 0}}, {.delay = 0.5, .onComplete = unowned(vanish, house)});
}

}  // namespace fern
