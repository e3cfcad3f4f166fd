#pragma once

#include "progress/tutorial/TutorialExplainer.h"

namespace fern {

// From work to a new level.
class MobileTutorialExperiencePopup : public TutorialExplainer {
public:
    static Ref<MobilePopupWindow> create(const Value&) { return make<MobileTutorialExperiencePopup>(); }
    MobileTutorialExperiencePopup();
};

}  // namespace fern
