#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The jobs of one hero, two a page.
class MobileHeroJobPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileHeroJobPopup(std::string_view heroId, const Callback<std::string>& start);
};

}  // namespace fern
