#include "workshop/stash/MobileStashTab.h"

#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/Stash.h"
#include "gui/controls/TabLabel.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/Widgets.h"

namespace fern {

MobileStashTab::MobileStashTab(std::string_view icon, std::string_view id)
    : Bookmark(id, {.unselected = "stash_bookmark_ipad",
                    .selected = "stash_bookmark_active_ipad",
                    .icon = icon,
                    .labelsTable = Tables::STASH_TABLES,
                    .popup = PopupEnum::STASH_POPUP,
                    .width = WIDTH}) {
    badge_ = addGroup({WIDTH / 2 - 22, 22 - TabLabel::tabHeight / 2, 0.85});
    badge_->setMouseEnabled(false);
    badge_->addImage("count_notify");
    counter_ = badge_->addText("notify_no", {-17, -15, 34, 30}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    updateCounter();
}

MobileStashTab::~MobileStashTab() = default;

void MobileStashTab::updateCounter() {
    std::int64_t sum = 0;
    if (id() != Tables::STASH_RESOURCES)
        for (const Ref<StashedObject>& holding : G::stash->getStashedObjectsListByType(id())) sum += holding->count;
    counter_->setText(std::to_string(sum));
    badge_->setVisible(sum > 0);
}

}  // namespace fern
