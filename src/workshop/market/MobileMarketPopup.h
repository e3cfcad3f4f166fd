/*
 * Declares a popup that is made from a collection's id and opens at the page of that collection.
 */
#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// All collections, one a page.
class MobileMarketPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileMarketPopup(std::string_view selectedCollection);

    void handleClose() override;

private:
    void addPages(std::string_view selectedCollection);
};

}  // namespace fern
