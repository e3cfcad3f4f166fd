#pragma once

#include "shop/tabs/Bookmark.h"

namespace fern {

// The tab of one shop table.
class MobileShopTab : public Bookmark {
public:
    static constexpr int PITCH = 123;

    MobileShopTab(std::string_view icon, std::string_view id, bool isSpecial = false);
};

}  // namespace fern
