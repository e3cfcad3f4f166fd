#pragma once

#include <array>

#include "gui/display/VekSprite.h"

namespace fern {

// Slots on the display list, row by row and a page at a time.
class GridContainer : public VekSprite {
public:
    using Slots = std::vector<Ref<platform::DisplayObject>>;
    using Button = Ref<platform::DisplayObject>;

    GridContainer(int rows, int columns, double slotHeight, double slotWidth, double xGap = 15, double yGap = 10);

    Signal<> layoutUpdated;

    void showSlots(Slots slots, int showItemNr = -1);  // the page of this slot, else the current one
    void addEmptySlots(Slots& slots, const std::function<Ref<platform::DisplayObject>()>& makeSlot) const;
    void gotoPage(int page);
    int currentPage() const { return currentPage_; }
    int lastPage() const { return (int(slots_.size()) + perPage_ - 1) / perPage_ - 1; }

    // --- Buttons. They show only in the modes of the game in which the player is free to leaf.
    void setSideButtons(const Button& previous, const Button& next, bool doAddChild = true);
    void setFastForwardButtons(const Button& toFirst, const Button& toLast);
    void shiftSideButtons(const Button& button, double x, double y);
    void updateButtonsView();
    void showButtons() { setButtonsVisible(true); }
    void hideButtons() { setButtonsVisible(false); }

    void center(const platform::DisplayObject& centerTo);  // with the side buttons beside it

private:
    void takePageOff();
    void layOut();
    void turnPage(int step);
    void setButtonsVisible(bool visible);

    const int columns_;
    const int perPage_;
    const Point space_;  // from one slot to the next
    Slots slots_;
    int currentPage_ = 0;
    std::array<Button, 2> sideButtons_, fastForwardButtons_;  // backwards, onwards
};

}  // namespace fern
