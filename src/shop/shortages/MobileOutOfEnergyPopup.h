#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The hero is tired: how long until the next point of energy, and three ways not to wait for it.
class MobileOutOfEnergyPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileOutOfEnergyPopup();
    ~MobileOutOfEnergyPopup() override;

private:
    void addHero();
    void addCards();
    void onStatusChanged(const std::string& what);
    void showTime();

    Ref<GUITextField> explanation_, timerHeaderTextField_, timerTextField_;
};

}  // namespace fern
