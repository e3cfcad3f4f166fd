/*
 * Lays out children one after another, measuring each anew whenever one is added or removed.
 */
#include "core/log/Box.h"

namespace fern {

void Box::add(const Ref<DisplayObject>& item) {
    addChild(item);
    arrange();
}

void Box::remove(DisplayObject* item) {
    removeChild(item);
    arrange();
}

void Box::arrange() {
    double place = 0;
    for (int i = 0; i < childCount(); ++i) {
        const Ref<DisplayObject> item = childAt(i);
        const bool across = direction_ == Direction::across;
        item->setPosition(across ? place : 0, across ? 0 : place);
        // Widths of 10 and 20 with a gap of 5 put a third item at 40.
        place += (across ? item->width() : item->height()) + gap_;
    }
}

}  // namespace fern
