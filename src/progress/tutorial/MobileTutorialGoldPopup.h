#pragma once

#include "progress/tutorial/TutorialExplainer.h"

namespace fern {

// The round from seeds to gold.
class MobileTutorialGoldPopup : public TutorialExplainer {
public:
    static Ref<MobilePopupWindow> create(const Value&) { return make<MobileTutorialGoldPopup>(); }
    MobileTutorialGoldPopup();
};

}  // namespace fern
