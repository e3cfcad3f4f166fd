#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class MobileCrewSingleHeroSlot;

// Shows the crew. A hero who has just arrived is greeted with a comic first.
class MobileHeroCrewPopup : public MobilePopupWindow {
public:
    enum Layout { NEW_HERO_LAYOUT = 0, ALL_HEROES_LAYOUT = 1 };

    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileHeroCrewPopup(int layout, std::string_view heroId);
    ~MobileHeroCrewPopup() override;

private:
    void addComic(std::string_view heroId);
    void addCrew(bool animated);
    void onScreenTap();

    Ref<MobileCrewSingleHeroSlot> comic_;  // while it shows
};

}  // namespace fern
