/*
 * Joins a tab with its bookmark: `addTo` makes the radio button, enters it in the group and adds
 * the tab to the window. The label is a child of the tab and opens and closes with it.
 */
#include "gui/controls/LabelledTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {
constexpr double bookmarkWidth = 144, bookmarkPitch = 150;
}

Ref<MobileRadioButton> LabelledTab::addTo(MobilePopupWindow& window, MobileRadioButtonGroup& bookmarks, int number,
                                          const Pictures& pictures) {
    // Number 2 is centred at the left edge plus 72 + 300.
    const Point place{tabsLeft(window) + bookmarkWidth / 2 + number * bookmarkPitch, tabMiddle};
    const auto bookmark = make<MobileRadioButton>(number, Ref<LabelledTab>(this), pictures.open, pictures.closed);
    bookmark->addTo(window, place.x, place.y);
    bookmarks.addToGroup(bookmark);
    window.add(Ref<LabelledTab>(this));
    // Only a label set before `addTo` gets its place here.
    if (label_) label_->setPosition(place.x, place.y);
    return bookmark;
}

void LabelledTab::setLabel(std::string_view icon, int titleText) {
    label_ = add(make<TabLabel>(icon, G::cnt->getLockit(titleText), bookmarkWidth));
}

void LabelledTab::show() {
    MobileTab::show();
    if (label_) label_->setOpen(true);
}

void LabelledTab::hide() {
    MobileTab::hide();
    if (label_) label_->setOpen(false);
}

}  // namespace fern
