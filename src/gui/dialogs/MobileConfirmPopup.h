#pragma once

#include "gui/dialogs/MobileTutorInfoPopup.h"

namespace fern {

// A question with the answers yes and no. The back key says no.
class MobileConfirmPopup : public MobileTutorInfoPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileConfirmPopup(std::string header, std::string text, Callback<> applyCallback, Callback<> denyCallback);

private:
    void setup() override;
    void apply() { answer(applyCallback_); }
    void deny() { answer(denyCallback_); }

    const std::string header_;
    const std::string text_;
    const Callback<> applyCallback_;
    const Callback<> denyCallback_;
};

}  // namespace fern
