/*
 * Builds a group when the tab shows and disposes of it when it hides; an empty `container_` is
 * what marks it hidden.
 */
#include "gui/controls/MobileTab.h"

namespace fern {

void MobileTab::show() {
    disposeChild(container_);
    container_ = addGroup();
}

void MobileTab::hide() {
    disposeChild(container_);
    container_ = nullptr;
}

void MobileTab::refresh() {
    if (isHidden()) return;
    hide();
    show();
}

void MobileTab::dispose() {
    if (!isHidden()) hide();
    GUIContainer::dispose();
}

}  // namespace fern
