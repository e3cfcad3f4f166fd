#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The tutor says which resource is short, and leads to more of it.
class MobileOutOfResourcePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileOutOfResourcePopup(std::string resourceName, int neededAmount);  // with 0 it names no quantity

private:
    Ref<PopupOpenedEvent> getOpenedEvent() const override;
    Ref<PopupClosedEvent> getClosedEvent() const override;
    int missing() const;
    void showMissing();
    void getMore();

    const std::string resourceName_;
    const int neededAmount_;
    const int missingAtFirst_;
    bool requestedMore_ = false;
    Ref<GUITextField> amount_;
};

}  // namespace fern
