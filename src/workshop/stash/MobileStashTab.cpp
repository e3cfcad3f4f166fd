/*
 * Dresses a bookmark in the stash's pictures and keeps its badge in step with the holdings of its
 * table.
 */
#include "workshop/stash/MobileStashTab.h"

#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/Stash.h"
#include "gui/controls/TabLabel.h"
#include "gui/PopupEnum.h"

namespace fern {

MobileStashTab::MobileStashTab(std::string_view icon, std::string_view id)
    : Bookmark(id, {.unselected = "stash_bookmark_ipad",
                    .selected = "stash_bookmark_active_ipad",
                    .icon = icon,
                    .labelsTable = Tables::STASH_TABLES,
                    .popup = PopupEnum::STASH_POPUP,
                    .width = WIDTH}) {
    updateCounter();
}

// Counts copies and not kinds: holdings of 3 and 5 give 8. The resources tab skips the sum and
// passes 0 to its label.
void MobileStashTab::updateCounter() {
    std::int64_t sum = 0;
    if (id() != Tables::STASH_RESOURCES)
        for (const Ref<StashedObject>& holding : G::stash->getStashedObjectsListByType(id())) sum += holding->count;
    label_->setCount(sum);
}

}  // namespace fern
