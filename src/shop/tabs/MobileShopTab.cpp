/*
 * Fills in the look of a shop tab: the id of the special shop gets the premium pair of
 * backgrounds, and other ids the plain pair.
 */
#include "shop/tabs/MobileShopTab.h"

#include "core/content/Tables.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIImage.h"

namespace fern {

namespace {
bool isSpecial(std::string_view id) { return id == Tables::SPECIAL_SHOP; }
}  // namespace

// The id also finds the label's row in `SHOP_TABLES`, and goes out with the selection events.
MobileShopTab::MobileShopTab(std::string_view icon, std::string_view id, double width)
    : Bookmark(id, {.unselected = isSpecial(id) ? "bookmark_premium_ipad" : "bookmark_ipad",
                    .selected = isSpecial(id) ? "bookmark_premium_active_ipad" : "bookmark_active_ipad",
                    .icon = icon,
                    .labelsTable = Tables::SHOP_TABLES,
                    .popup = PopupEnum::SHOP_POPUP,
                    .width = width}) {}

}  // namespace fern
