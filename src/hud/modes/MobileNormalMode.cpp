/*
 * Builds the widgets of ordinary play and brings them in by one of three ways: staggered after
 * loading, in groups for the tutorial, or together at a switch of modes. setupGraphics fills the
 * entries_ table, from which the rest works; a widget becomes a child when addAllElements or
 * addElement registers it with the base class. isAppearing_ marks the staggered start, and a
 * switch of modes clears it so that the remaining steps stop.
 */
#include "hud/modes/MobileNormalMode.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileInventorySlider.h"
#include "hud/bottom/MobileSpecialOfferIndicator.h"
#include "hud/bottom/SideMenuSlide.h"
#include "hud/buttons/MobileGachaButton.h"
#include "hud/buttons/MobileMagicWandElement.h"
#include "hud/buttons/MobileMoreGamesButton.h"
#include "hud/buttons/MobileShopButton.h"
#include "hud/MobileGUI.h"
#include "hud/MobileUIScale.h"
#include "hud/quests/MobileNotificationPanel.h"
#include "hud/top/MobileTopPanel.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Ease;

namespace {

// Ids in the order they come in, which is not the drawing order of entries_. Each must be the
// containerId of an entry, since appear uses what find returns without a check.
constexpr std::string_view orderOfAppearance[] = {"quest_notifications", "shop",  "offer_indicator", "side_menu",
                                                  "magic_wand",          "stash", "friends",         "gacha",
                                                  "more_games"};

// The pointer popup is captured as it is, so its string must live as long as the button.
Ref<MobileHudAnimatedButton> buttonForWindow(const char* id, const char* clip, const char* popup) {
    const auto button = make<MobileHudAnimatedButton>(id, clip);
    button->tapped.add(unowned([popup] { G::popwMgr->addPopup(popup); }));
    return button;
}

}  // namespace

MobileNormalMode::MobileNormalMode(double scale) : MobileMode(NORMAL_MODE, scale) {}

MobileNormalMode::~MobileNormalMode() = default;

void MobileNormalMode::setupGraphics() {
    shopButton = make<MobileShopButton>();
    offerIndicator = make<MobileSpecialOfferIndicator>();
    sideSlider = make<MobileInventorySlider>();
    questPanel = make<MobileNotificationPanel>();
    wandButton = make<MobileMagicWandElement>();
    stashButton = buttonForWindow("stash", "fx_hud_stash_button", PopupEnum::STASH_POPUP);
    friendsButton = buttonForWindow("friends", "fx_hud_friend_button", PopupEnum::FRIENDS_LIST_POPUP);
    gachaButton = make<MobileGachaButton>();
    moreGamesButton = make<MobileMoreGamesButton>();
    // Made before the table, which asks it for the closed place of the side menu.
    slide_ =
        make<SideMenuSlide>(*this, sideSlider, Point{screen_.x - 121 * scale_, screen_.y / 2 - 50 * scale_}, scale_);

    const Point down{0, 200}, below{0, 100};
    const Point column{60 * scale_, G::uiScale->getTopPanelHeight() + 60 * scale_};
    // The values are position, outOffset, showInTutorial, startOffset and alsoShownIn. The shop
    // button first rises from 150 units below, but leaves by 200 to the right and 200 down. The
    // quest column stays when the next mode is FRIEND_VISIT.
    entries_ = {
        {shopButton, {fromRight(112, 47), {200, 200}, true, Point{0, 150}}},
        {offerIndicator, {fromRight(297, 105), down}},
        {questPanel, {column, {-400, 0}, true, {}, FRIEND_VISIT}},
        {wandButton, {fromLeft(54, 56), down, true, below}},
        {stashButton, {fromLeft(155, 56), down, true, below}},
        {friendsButton, {fromLeft(256, 56), down, true, below}},
        {gachaButton, {fromLeft(357, 56), down, true, below}},
        {moreGamesButton, {fromLeft(458, 56), down, true, below}},
        {sideSlider, {slide_->closedPlace(), {200, 0}, true, Point{100, 0}}},
    };
    for (const auto& [element, params] : entries_)
        element->setTutorialAnimation(params.position, element == questPanel ? Ease::quadOut : Ease::bounceOut);
}

const MobileNormalMode::Entry* MobileNormalMode::find(std::string_view id) const {
    for (const Entry& entry : entries_)
        if (entry.element->containerId == id) return &entry;
    return nullptr;
}

// --- Coming and going

void MobileNormalMode::displayMode() {
    finishAppearing();
    setVisible(true);
    animateIn();
    slide_->restartShut(true);
}

void MobileNormalMode::deactivateMode() {
    finishAppearing();
    slide_->restartShut(false);
    // Runs when the slide is over, so the wand button's animation is not stopped while it is still
    // moving out.
    animateOut(bind(this, [this] {
        wandButton->deactivateAnimation();
        deactivated();
    }));
}

void MobileNormalMode::hideSlider() {
    if (slide_) slide_->close();
}

void MobileNormalMode::reinitAfterReload() {
    offerIndicator->update();
    wandButton->reinitAfterReload();
}

// --- The first appearance

void MobileNormalMode::addAllElements() {
    for (const auto& [element, params] : entries_) addContainerToAnimate(element, params);
}

// A switch of modes moves the elements itself, and so ends this or takes its place.
void MobileNormalMode::showModeAtStart() {
    // Set even when another mode shows, so that finishAppearing finds the flag and still shows the
    // happiness progress.
    isAppearing_ = true;
    if (nextMode != NORMAL_MODE) return finishAppearing();
    slide_->restartShut(true);
    appear(0);
}

void MobileNormalMode::appear(std::size_t step) {
    // Steps 0 to 8 each bring in one element; step 9, the size of the list, ends the appearance.
    if (!isAppearing_ || step == std::size(orderOfAppearance)) return finishAppearing();
    // Not chained to the element's own move, which a finger on the side menu may take over.
    find(orderOfAppearance[step])->element->startTutorialAnimation();
    platform::Tween::delayedCall(HudElement::revealSeconds, bind(this, &MobileNormalMode::appear, step + 1));
}

// Exchanging the flag lets the progress show once per appearance, however many callers arrive.
void MobileNormalMode::finishAppearing() {
    if (std::exchange(isAppearing_, false)) G::gui->topPanel->showHappinessProgress();
}

// --- For the tutorial

void MobileNormalMode::addElement(std::string_view id) {
    const Entry* entry = find(id);
    if (!entry) return;
    tutorialAnims_.push_back(entry->element);
    addContainerToAnimate(entry->element, entry->params);
    if (entry->element == sideSlider) slide_->restartShut(nextMode == NORMAL_MODE);
}

void MobileNormalMode::showModeAtTutorial() {
    // The list is emptied as it is taken, so a second call does not replay elements that have
    // already come in.
    for (const Ref<HudElement>& element : std::exchange(tutorialAnims_, {})) element->startTutorialAnimation();
    slide_->restartShut(true);
}

void MobileNormalMode::enableButton(std::string_view id) {
    setMouseEnabled(true);
    // All go off before the one is turned on; an id without an entry leaves all of them off, apart
    // from the column's case below.
    disableAllButtons();
    if (const Entry* entry = find(id)) entry->element->setMouseEnabled(true);
    if (id.find("_notification") != id.npos) questPanel->setMouseEnabled(true);  // an icon of the column
}

void MobileNormalMode::setButtonsEnabled(bool enabled) {
    for (const Entry& entry : entries_) entry.element->setMouseEnabled(enabled);
}

}  // namespace fern
