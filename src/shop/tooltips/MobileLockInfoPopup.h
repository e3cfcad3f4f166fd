#pragma once

#include "gui/dialogs/MobileTutorInfoPopup.h"

namespace fern {

// The tutor says why something is locked.
class MobileLockInfoPopup : public MobileTutorInfoPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileLockInfoPopup(Value lock) : lock_(std::move(lock)) {}

protected:
    void setup() override;

private:
    const Value lock_;
};

}  // namespace fern
