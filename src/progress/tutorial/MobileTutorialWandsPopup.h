/*
 * Declares the page that explains wands, with its own form of numbered card on top of what the
 * base class offers.
 */
#pragma once

#include "progress/tutorial/TutorialExplainer.h"

namespace fern {

// What a magic wand does.
class MobileTutorialWandsPopup : public TutorialExplainer {
public:
    static Ref<MobilePopupWindow> create(const Value&) { return make<MobileTutorialWandsPopup>(); }
    MobileTutorialWandsPopup();

private:
    void addStep(int index, const Rectangle& card, const Stage& step);
};

}  // namespace fern
