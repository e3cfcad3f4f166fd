#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Asks for the key to a cage or a chest, or offers to show where one is to be had. The opener takes the key.
class MobileUseKeyPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileUseKeyPopup(const Callback<>& usedClicked, const Callback<>& showMeClicked, int titleLockit,
                      int descriptionLockit, int releaseRsrcAmount, std::string releaseRsrcName);
    ~MobileUseKeyPopup() override;

private:
    void addClearing();
    void addChest();
    void addCage();
    void updateButtons();

    const int releaseRsrcAmount_;
    const std::string releaseRsrcName_;
    Ref<GUIButton> useKey_, showMe_;
};

}  // namespace fern
