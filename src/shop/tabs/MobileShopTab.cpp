#include "shop/tabs/MobileShopTab.h"

#include "core/content/Tables.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIImage.h"

namespace fern {

MobileShopTab::MobileShopTab(std::string_view icon, std::string_view id, bool isSpecial)
    : Bookmark(id, {.unselected = isSpecial ? "bookmark_premium_ipad" : "bookmark_ipad",
                    .selected = isSpecial ? "bookmark_premium_active_ipad" : "bookmark_active_ipad",
                    .icon = icon,
                    .labelsTable = Tables::SHOP_TABLES,
                    .popup = PopupEnum::SHOP_POPUP,
                    .width = PITCH - 5}) {}

}  // namespace fern
