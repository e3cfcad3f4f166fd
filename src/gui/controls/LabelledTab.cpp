#include "gui/controls/LabelledTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/controls/TabLabel.h"

namespace fern {

LabelledTab::LabelledTab() { bookmarkLabel->setMouseEnabled(false); }
LabelledTab::~LabelledTab() = default;

void LabelledTab::setLabel(std::string_view icon, int titleText) {
    constexpr double bookmarkWidth = 144;
    label_ = bookmarkLabel->add(make<TabLabel>(icon, G::cnt->getLockit(titleText), bookmarkWidth));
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
