#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class MobileRequiredResourceSlot;
class Multipacket;

// What a building still needs before it is finished, with a button that buys all that is missing and finishes it.
class MobileFinishBuildPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    // The callback charges the whole cost, which the player then holds.
    MobileFinishBuildPopup(Value buildingData, Callback<> completeNow);
    ~MobileFinishBuildPopup() override;

    void handleClose() override;

private:
    void addSite(const Rectangle& view);
    void addCards();
    void updateCart();
    void onCompleteNow();
    void finish();
    bool canBuyWhatIsMissing() const;
    bool buyWhatIsMissing();

    const Value data_;
    const Callback<> completeNow_;
    const Ref<Multipacket> allResourcesPacket_;
    std::vector<Ref<MobileRequiredResourceSlot>> resourceSlots_;
    Place buttonPlace_;
    Ref<GUIButton> completeNowButton_;
};

}  // namespace fern
