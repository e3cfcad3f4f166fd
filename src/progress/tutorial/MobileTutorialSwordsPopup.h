#pragma once

#include "progress/tutorial/TutorialExplainer.h"

namespace fern {

// How guards are driven off.
class MobileTutorialSwordsPopup : public TutorialExplainer {
public:
    static Ref<MobilePopupWindow> create(const Value&) { return make<MobileTutorialSwordsPopup>(); }
    MobileTutorialSwordsPopup();
};

}  // namespace fern
