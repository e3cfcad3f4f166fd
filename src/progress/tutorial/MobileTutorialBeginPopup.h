#pragma once

#include "progress/tutorial/MobileTutorialModalPopup.h"

namespace fern {

// A line of the tutor, at the lower edge of the screen.
class MobileTutorialBeginPopup : public MobileTutorialModalPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments) {
        return make<MobileTutorialBeginPopup>(arguments[0]);
    }
    explicit MobileTutorialBeginPopup(const Value& textId) : MobileTutorialModalPopup(textId) {}
};

}  // namespace fern
