/*
 * Runs the top bar: it creates the counters and their two boards, passes changes of the player's
 * status to the right counter and answers taps. Counters are found by the name of the
 * characteristic they show, so a status change reaches its counter without a further table. Those
 * of buyable resources are also kept in a list, through which friend visits and purchase locks
 * reach them. initHud() has to run before the places and boards are asked for, as it creates what
 * they use.
 */
#include "hud/top/MobileTopPanel.h"

#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "gui/GuiLocableElements.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileUIScale.h"
#include "hud/top/MobileEnergyElementHud.h"
#include "hud/top/MobileGoldElementHud.h"
#include "hud/top/MobileHappinessElementHud.h"
#include "hud/top/MobileHappinessProgress.h"
#include "hud/top/MobileXpElementHud.h"
#include "hud/top/MobileXpProgress.h"
#include "media/SoundEffectManager.h"
#include "platform/stage/Stage.h"
#include "shop/OutOfResourceUtil.h"

namespace fern {

MobileTopPanel::MobileTopPanel() {
    containerId = "top_panel";
    setPosition(G::stage->fullScreenWidth() / 2.0, 23 * G::uiScale->topPanelScale);
    G::player->statusChanged.add(bind(this, &MobileTopPanel::updatePanel));
}

MobileTopPanel::~MobileTopPanel() = default;

// The order matters: the happiness board needs the experience board, and the counters need both.
// Position and scale of the panel have to be set by now, since they are used for the boards: with
// x = 500 and a scale of 0.5, the happiness board lands at 500 + 145.5 = 645.5.
void MobileTopPanel::initHud() {
    xpProgress = make<MobileXpProgress>();
    happinessProgress = make<MobileHappinessProgress>(xpProgress);
    happinessProgress->setPosition(x() + 291 * scaleX(), MobileProgressBoard::parkedY * scaleY());
    xpProgress->setPosition(x() + 394 * scaleX(), MobileProgressBoard::parkedY * scaleY());

    addImage("upper_bar_background");
    addCounters();
    updateAll();
}

void MobileTopPanel::addCounters() {
    // The name serves as key in topPanelElements, as the characteristic in status changes and as
    // the resource passed to getMore(), so it cannot be changed in one place alone.
    const struct {
        const char* name;
        int x;
        Ref<MobileBasicElementHud> counter;
    } layout[] = {
        {"gold", -408, make<MobileGoldElementHud>()},
        {"premium", -236, make<MobileResourceElementHud>("premium", "rune_upper_bar")},
        {"food", 96, make<MobileResourceElementHud>("food", "food_upper_bar")},
        {"energy", -67, make<MobileEnergyElementHud>()},
        {"happiness_proper", 298,
         make<MobileHappinessElementHud>(happinessProgress, bind(this, &MobileTopPanel::lowerHappinessBoard))},
        {"xp", 444, make<MobileXpElementHud>(xpProgress, bind(this, &MobileTopPanel::updateXpProgress))},
    };
    for (const auto& entry : layout) {
        topPanelElements[entry.name] = add(entry.counter, {entry.x, 7});
        // The cast fails for happiness, which cannot be bought, so it gets no getMore() and
        // ignores the purchase locks.
        if (const auto buyable = refCast<MobileResourceElementHud>(entry.counter)) {
            buyable->clicked.add(bind(this, &MobileTopPanel::getMore, std::string(entry.name)));
            resourceCounters_.push_back(buyable);
        }
    }
    // A second pass, so that the texts come after the pictures of the last counter. Each gets the
    // position of its counter, or the two would drift apart.
    for (const auto& entry : layout) add(entry.counter->labels, {entry.x, 7});
}

void MobileTopPanel::reinitAfterReload() {
    G::player->statusChanged.add(bind(this, &MobileTopPanel::updatePanel));
    // The energy counter is updated once more in the next call, because returning home rebuilds
    // it.
    updateAll();
    deactivateFriendVisitMode();
}

// --- Counters

void MobileTopPanel::updatePanel(const std::string& name) {
    if (name == "max_energy") return updateEnergyBar();
    if (name == "xp_for_next_level" || name == "level") return updateXpBar();
    updateElement(name);
}

void MobileTopPanel::updateElement(std::string_view name) {
    // The player also reports characteristics without a counter, and these are passed over.
    if (const auto found = topPanelElements.find(name); found != topPanelElements.end()) found->second->update();
}

void MobileTopPanel::updateAll() {
    for (const auto& [name, counter] : topPanelElements) counter->update();
}

void MobileTopPanel::activateFriendVisitMode() {
    for (const auto& counter : resourceCounters_) counter->onFriendVisit();
    // onFriendVisit() has rebuilt the energy counter without values, and its maximum is another
    // one here.
    updateEnergyBar();
}

void MobileTopPanel::deactivateFriendVisitMode() {
    for (const auto& counter : resourceCounters_) counter->onReturnHome();
    updateEnergyBar();
}

void MobileTopPanel::setPacketPurchasePosibility(bool allowed) {
    // This leaves the look of the counters alone, apart from the "+". A later switch to or from a
    // friend's village sets the permission anew.
    for (const auto& counter : resourceCounters_) counter->setPurchasePosibility(allowed);
}

void MobileTopPanel::getMore(const std::string& resource) {
    const bool isGold = resource == "gold";
    // Gold and premium are not asked for again while the premium shop is open. The tap then stays
    // silent.
    if ((isGold || resource == "premium") && G::popwMgr->getCurrentPopupType() == PopupEnum::PREMIUM_SHOP) return;
    G::sndEffectMgr->playEffect("button_click");
    // This check follows the sound, so a tap on the locked gold button still clicks.
    if (isGold && G::unlockMgr->checkIfFullyLocked(GuiLocableElements::GOLD_ADD_BUTTON)) return;
    OutOfResourceUtil::getMoreResource(resource);
}

// --- Places

std::optional<Rectangle> MobileTopPanel::getElementBounds(std::string_view name) const {
    const auto found = topPanelElements.find(name);
    return found == topPanelElements.end() ? std::nullopt : found->second->getBounds();
}

Point MobileTopPanel::getElementCorner(std::string_view name) const {
    // An unknown name gives the corner of a default rectangle instead of failing.
    const Rectangle bounds = getElementBounds(name).value_or(Rectangle());
    return {bounds.x, bounds.y};
}

Point MobileTopPanel::getGoldCoords() const {
    // Unlike the lookups above, at() does not tolerate a missing entry, so the counters have to
    // exist.
    return refCast<MobileGoldElementHud>(topPanelElements.at("gold"))->getGoldCoords();
}

Point MobileTopPanel::getHouseCoords() const {
    return refCast<MobileHappinessElementHud>(topPanelElements.at("happiness_proper"))->getHouseCoords();
}

// --- Boards

void MobileTopPanel::updateXpProgress() {
    // A tap or call before initHud() finds no boards. Both are made there together, so one check
    // covers the two.
    if (!xpProgress) return;
    happinessProgress->slideUp();
    xpProgress->slideDown();
}

void MobileTopPanel::lowerHappinessBoard() {
    // The other board goes up first, so that the two do not stay down side by side.
    xpProgress->slideUp();
    happinessProgress->slideDown();
}

void MobileTopPanel::raiseBoards() {
    // Either board may still be null here. One that is already in is left alone, which spares it a
    // needless tween.
    for (const Ref<MobileProgressBoard>& board : {happinessProgress, xpProgress})
        if (board && board->isOut()) board->slideUp();
}

void MobileTopPanel::showHappinessProgress() {
    happinessProgress->setVisible(true);
    happinessProgress->update();
}

}  // namespace fern
