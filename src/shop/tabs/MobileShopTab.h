#pragma once

#include "shop/tabs/Bookmark.h"

namespace fern {

// The tab of one shop table.
class MobileShopTab : public Bookmark {
public:
    MobileShopTab(std::string_view icon, std::string_view id, double width);
};

}  // namespace fern
