#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class EditableTextField;

// A message to the support team, which leaves as a mail from the device, and the way to the questions that others
// asked.
class MobileSupportPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileSupportPopup();
    ~MobileSupportPopup() override;

private:
    void send();

    Ref<EditableTextField> message_;
};

}  // namespace fern
