#include "gui/controls/LabelledTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/controls/TabLabel.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {
constexpr double bookmarkWidth = 144, bookmarkPitch = 150;
}

LabelledTab::LabelledTab() { bookmarkLabel_->setMouseEnabled(false); }
LabelledTab::~LabelledTab() = default;

Ref<MobileRadioButton> LabelledTab::addTo(MobilePopupWindow& window, MobileRadioButtonGroup& bookmarks, int number,
                                          const Pictures& pictures) {
    const Point place{tabsLeft(window) + bookmarkWidth / 2 + number * bookmarkPitch, tabFoot - 42};
    const auto bookmark = make<MobileRadioButton>(number, Ref<LabelledTab>(this), pictures.open, pictures.closed);
    bookmark->addTo(window, place.x, place.y);
    bookmarks.addToGroup(bookmark);
    window.add(Ref<LabelledTab>(this));
    bookmarkLabel_->setPosition(place.x, place.y);
    return bookmark;
}

void LabelledTab::setLabel(std::string_view icon, int titleText) {
    label_ = bookmarkLabel_->add(make<TabLabel>(icon, G::cnt->getLockit(titleText), bookmarkWidth));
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
