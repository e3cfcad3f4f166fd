#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class Doghouse;

// Here the dog gets its name, its meal before it goes out to dig, and for premium an early end to its rest.
class MobileDoghousePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileDoghousePopup(const std::string& dogName, const Callback<std::string>& nameChanged, Callback<> boneGiven,
                        bool isSleeping);
    ~MobileDoghousePopup() override;

private:
    void addKennel(const std::string& dogName, const Callback<std::string>& nameChanged);
    void addButtons();
    void showValley(std::string_view picture);
    void showResting();
    void showReady();
    void updateCountdown();

    void giveBone();
    void askToWake();
    void skipCooldown();

    const Callback<> boneGiven_;
    const WeakRef<Doghouse> doghouse_;
    const Value goOutCost_, skipCooldownCost_;
    Callback<> countdown_;  // while it runs
    Ref<GUITextField> title_, hint_, label_, sleepTimeLeftText_;
    Ref<GUIContainer> valley_, hungryDog_, sleepContainer_;
    Ref<GUIButton> feed_, wake_;
};

}  // namespace fern
