/*
 * Keeps a list of slots and has one page of them on the display list at a time. Every change of
 * page goes through `gotoPage`, which takes the slots off, clamps the page number and lays out the
 * new page. Laying out also refreshes the buttons and then dispatches `layoutUpdated`, so
 * listeners see the finished page.
 */
#include "gui/display/GridContainer.h"

#include <cmath>

#include "core/G.h"
#include "gui/display/DisplayUtil.h"
#include "gui/display/Drawing.h"
#include "media/SoundEffectManager.h"
#include "world/GameState.h"

namespace fern {

namespace {

Ref<platform::Sprite> plainButton() {
    const auto button = make<platform::Sprite>();
    Drawing::drawCircle(button->graphics, 15, 0xffd700);
    return button;
}

// The children stay deaf either way, so that the button is hit as a whole.
void setTouchable(platform::DisplayObject& button, bool touchable) {
    button.mouseEnabled = touchable;
    if (auto* container = dynamic_cast<platform::Container*>(&button)) container->mouseChildren = false;
}

}  // namespace

GridContainer::GridContainer(int rows, int columns, double slotHeight, double slotWidth, double xGap, double yGap)
    : columns_(columns), perPage_(rows * columns), space_{slotWidth + xGap, slotHeight + yGap} {
    // A page of no slots would make `lastPage` divide by zero.
    if (rows < 1 || columns < 1) throw Error("A grid needs a row and a column.");
    // `updateButtonsView` uses both side buttons without a check, so a pair must be there from the
    // start. Hiding comes second, because setting them may show them.
    setSideButtons(plainButton(), plainButton());
    hideButtons();
}

// --- Pages

void GridContainer::showSlots(Slots slots, int showItemNr) {
    // Must come before the new list is stored, since `takePageOff` finds what to remove through
    // `slots_`.
    takePageOff();
    slots_ = std::move(slots);
    // With 6 slots to a page, slot 13 is on page 2, counted from 0.
    gotoPage(showItemNr < 0 ? currentPage_ : showItemNr / perPage_);
}

void GridContainer::addEmptySlots(Slots& slots, const std::function<Ref<platform::DisplayObject>()>& makeSlot) const {
    // With 6 to a page, 4 slots gain 2 more. A list that already fills its pages, or is empty,
    // gains a whole page of 6.
    for (int missing = perPage_ - int(slots.size()) % perPage_; missing > 0; --missing) slots.push_back(makeSlot());
}

void GridContainer::gotoPage(int page) {
    takePageOff();
    // Without slots `lastPage` is -1, so the limit of 0 has to be applied last.
    currentPage_ = std::max(std::min(page, lastPage()), 0);
    layOut();
}

void GridContainer::turnPage(int step) {
    G::sndEffectMgr->playEffect("button_click");
    gotoPage(currentPage_ + step);
}

void GridContainer::takePageOff() {
    for (const auto& slot : slots_) removeChild(slot.get());
}

void GridContainer::layOut() {
    const int first = currentPage_ * perPage_;
    for (int place = 0; place < perPage_ && first + place < int(slots_.size()); ++place) {
        const auto& slot = slots_[std::size_t(first + place)];
        // In a grid of 3 columns, place 4 is column 1 of row 1.
        const int column = place % columns_, row = place / columns_;
        slot->setPosition(std::trunc(column * space_.x), std::trunc(row * space_.y));
        // Each slot goes beneath those before it, and beneath the buttons, so an earlier slot
        // covers a later one where they overlap.
        addChildAt(slot, 0);
    }
    updateButtonsView();
    layoutUpdated.dispatch();
}

// Measures the full grid, empty places and the gap after the last column included. With 3 columns
// 100 apart in something 500 wide, the grid starts at x 100.
void GridContainer::center(const platform::DisplayObject& centerTo) {
    const int rows = perPage_ / columns_;
    const double wide = columns_ * space_.x, high = rows * space_.y;
    setPosition(std::trunc((centerTo.width() - wide) / 2), std::trunc((centerTo.height() - high) / 2));
    sideButtons_[0]->setPosition(-sideButtons_[0]->width(), high / 2);
    sideButtons_[1]->setPosition(wide + sideButtons_[1]->width(), high / 2);
}

// --- Buttons

void GridContainer::setSideButtons(const Button& previous, const Button& next, bool doAddChild) {
    for (const Button& old : sideButtons_) DisplayUtil::removeChild(old);
    sideButtons_ = {previous, next};
    previous->addEventListener("click", bind(this, [this] { turnPage(-1); }));
    next->addEventListener("click", bind(this, [this] { turnPage(1); }));
    for (const Button& button : sideButtons_) {
        button->addEventListener("rollOver", unowned([] { G::sndEffectMgr->playEffect("mouse_over"); }));
        if (doAddChild) addChild(button);
    }
    updateButtonsView();
}

// Unlike the side buttons, these are not added as children here, so the caller has to place them.
void GridContainer::setFastForwardButtons(const Button& toFirst, const Button& toLast) {
    fastForwardButtons_ = {toFirst, toLast};
    toFirst->addEventListener("click", bind(this, [this] { gotoPage(0); }));
    toLast->addEventListener("click", bind(this, [this] { gotoPage(lastPage()); }));
    updateButtonsView();
}

void GridContainer::shiftSideButtons(const Button& button, double x, double y) {
    if (button != sideButtons_[0] && button != sideButtons_[1]) return;
    button->setPosition(std::trunc(button->x() + x), std::trunc(button->y() + y));
}

// Runs after each layout and sets visibility afresh from the game's mode, so what `showButtons` or
// `hideButtons` did lasts until then. On the first or last page the side button that leads nowhere
// vanishes, while its fast forward partner stays in view but takes no touch.
void GridContainer::updateButtonsView() {
    const GameState& mode = *G::stateMgr;
    setButtonsVisible(mode.isInNormalMode() || mode.isInWandMode() || mode.isInFriendMode());
    for (std::size_t side = 0; side < 2; ++side) {
        const bool leadsOn = side == 0 ? currentPage_ > 0 : currentPage_ < lastPage();
        setTouchable(*sideButtons_[side], leadsOn);
        if (!leadsOn) sideButtons_[side]->setVisible(false);
        if (fastForwardButtons_[side]) setTouchable(*fastForwardButtons_[side], leadsOn);
    }
}

void GridContainer::setButtonsVisible(bool visible) {
    for (const auto& pair : {sideButtons_, fastForwardButtons_})
        for (const Button& button : pair)
            if (button) button->setVisible(visible);
}

}  // namespace fern
