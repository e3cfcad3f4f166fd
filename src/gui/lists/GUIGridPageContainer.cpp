/*
 * Keeps a page's cards in `slots_`, for their order, and as child widgets; both change together,
 * and the whole page is then laid out again. `showed_` decides whether a card that comes in is
 * built or emptied at once.
 */
#include "gui/lists/GUIGridPageContainer.h"

#include <algorithm>

namespace fern {

namespace {

Ref<GUIContainer> widgetOf(const Ref<IGridSlot>& slot) { return &dynamic_cast<GUIContainer&>(*slot); }

}  // namespace

void GUIGridPageContainer::addSlotAt(const Ref<IGridSlot>& slot, int index) {
    slots_.insert(slots_.begin() + std::clamp(index, 0, getSlotsAmount()), slot);
    addChild(widgetOf(slot));
    placeSlots();
    showed_ ? slot->init() : slot->destroySlot();
}

Ref<IGridSlot> GUIGridPageContainer::removeSlot(const Ref<IGridSlot>& slot) {
    // For a card that isn't here this is the index after the last, and removeSlotAt() gives null
    // for that.
    return removeSlotAt(int(std::find(slots_.begin(), slots_.end(), slot) - slots_.begin()));
}

Ref<IGridSlot> GUIGridPageContainer::removeSlotAt(int index) {
    if (index < 0 || index >= getSlotsAmount()) return nullptr;
    const Ref<IGridSlot> slot = slots_[std::size_t(index)];
    slots_.erase(slots_.begin() + index);
    removeChild(widgetOf(slot));
    placeSlots();
    return slot;
}

void GUIGridPageContainer::placeSlots() {
    for (int i = 0; i < getSlotsAmount(); ++i) {
        // With 3 columns, card 5 lies in column 2 of row 1, all counted from 0.
        widgetOf(slots_[std::size_t(i)])->setPosition(i % columns_ * xOffset_, i / columns_ * yOffset_);
    }
}

void GUIGridPageContainer::show() {
    // The loop runs over a copy, so a card may change `slots_` while it is built.
    for (const Ref<IGridSlot>& slot : std::vector(slots_)) slot->init();
    showed_ = true;
}

void GUIGridPageContainer::hide() {
    showed_ = false;
    for (const Ref<IGridSlot>& slot : std::vector(slots_)) slot->destroySlot();
}

void GUIGridPageContainer::dispose() {
    slots_.clear();
    GUIContainer::dispose();
}

}  // namespace fern
