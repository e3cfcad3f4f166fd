#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Introduces a hero: picture, name and a few lines.
class MobileNewHeroPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileNewHeroPopup(std::string_view heroId);

private:
    void addHome(std::string_view heroId, const Rectangle& area);  // nothing for a hero without one
};

}  // namespace fern
