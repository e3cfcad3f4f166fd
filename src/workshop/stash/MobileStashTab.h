#pragma once

#include "shop/tabs/Bookmark.h"

namespace fern {

// The tab of one stash table, with a badge that counts what it holds.
class MobileStashTab : public Bookmark {
public:
    static constexpr int WIDTH = 136;

    MobileStashTab(std::string_view icon, std::string_view id);

    void updateCounter();
};

}  // namespace fern
