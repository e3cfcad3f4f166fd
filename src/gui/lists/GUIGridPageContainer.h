#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/lists/IScrollableItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// One page of a grid: cards row by row, built while the page is shown.
class GUIGridPageContainer : public GUIContainer, public IScrollableItem {
public:
    GUIGridPageContainer(int columns, int xOffset, int yOffset)
        : columns_(columns), xOffset_(xOffset), yOffset_(yOffset) {}

    void addSlot(const Ref<IGridSlot>& slot) { addSlotAt(slot, getSlotsAmount()); }
    void addSlotAt(const Ref<IGridSlot>& slot, int index);
    // These give the card, which keeps its content; nothing when the page has no such card.
    Ref<IGridSlot> removeSlot(const Ref<IGridSlot>& slot);
    Ref<IGridSlot> removeSlotAt(int index);
    int getSlotsAmount() const { return int(slots_.size()); }

    void show() override;
    void hide() override;
    void dispose() override;

private:
    void placeSlots();

    const int columns_;
    const int xOffset_;
    const int yOffset_;
    std::vector<Ref<IGridSlot>> slots_;
    bool showed_ = false;
};

}  // namespace fern
