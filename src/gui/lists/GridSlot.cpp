/*
 * Builds a card's content once, through setupGraphics(), until destroySlot() clears it for the
 * next init().
 */
#include "gui/lists/GridSlot.h"

#include <utility>

namespace fern {

void GridSlot::init() {
    if (!std::exchange(isBuilt_, true)) setupGraphics();
}

void GridSlot::destroySlot() {
    removeAllChildren(true);
    isBuilt_ = false;
}

void GridSlot::dispose() {
    destroySlot();
    GUIContainer::dispose();
}

}  // namespace fern
