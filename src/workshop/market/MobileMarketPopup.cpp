/*
 * Builds a popup with one swiped page per row of the positions table and opens it at the
 * collection the caller names. Rows are put in order before any page is made, so the page number
 * noted while adding is still right for the jump at the end. A page's speed-up signal removes the
 * whole window.
 */
#include "workshop/market/MobileMarketPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/PaginationDots.h"
#include "gui/windows/Frames.h"
#include "workshop/market/MarketFrame.h"
#include "workshop/market/MobileCollectionSlot.h"

namespace fern {

namespace {
constexpr int titleText = 129;
}  // namespace

Ref<MobilePopupWindow> MobileMarketPopup::create(const Value& arguments) {
    return make<MobileMarketPopup>(arguments[0].text());
}

MobileMarketPopup::MobileMarketPopup(std::string_view selectedCollection) {
    MarketFrame::addBackdrop(*this, titleText);
    addPages(selectedCollection);
    center();
}

void MobileMarketPopup::addPages(std::string_view selectedCollection) {
    const Value table = G::cnt->getTable(Tables::COLLECTION_POPUP_POSITIONS);
    std::vector<Value> rows(table.items().begin(), table.items().end());
    // The sort is stable, so rows with equal positions keep their table order.
    std::ranges::stable_sort(rows, {}, [](const Value& row) { return row["popup_position"].toReal(); });

    const auto grid = add(make<GUISwipedGridContainer>(1, 1, 0, 0, getEffectivePopupWidth()));
    // Page 0 stays the choice when no row matches the requested collection.
    int firstPage = 0;
    for (const Value& row : rows) {
        const auto page =
            make<MobileCollectionSlot>(G::cnt->getData(Tables::COLLECTION, row["collection_id"]), getPage(*this).width);
        page->speededUp.addOnce(bind(this, &MobileMarketPopup::remove));
        grid->addSlot(page);
        // Read right after addSlot, the last page is the one just added.
        if (row["collection_id"].text() == selectedCollection) firstPage = grid->lastPage();
    }
    grid->gotoPage(firstPage);
    PaginationDots::addBelow(*this, *grid, 353);
}

void MobileMarketPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

}  // namespace fern
