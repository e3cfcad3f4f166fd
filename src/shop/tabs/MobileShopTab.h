#pragma once

#include "shop/tabs/Bookmark.h"

namespace fern {

// The tab of one shop table.
class MobileShopTab : public Bookmark {
public:
    static constexpr int PITCH = 112;

    MobileShopTab(std::string_view icon, std::string_view id, bool isSpecial = false);

    void selectTab() override;
    void unselectTab() override;

private:
    Ref<GUIContainer> stripe_;  // by which the special tab, whose picture stays the same, shows that it is selected
};

}  // namespace fern
