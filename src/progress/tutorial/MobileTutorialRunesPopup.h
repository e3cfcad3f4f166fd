#pragma once

#include "progress/tutorial/TutorialExplainer.h"

namespace fern {

// Announces a present of runes. It is the tutorial's next step that gives them.
class MobileTutorialRunesPopup : public TutorialExplainer {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileTutorialRunesPopup(int amountOfRunes);

    void remove() override;

private:
    void addStars();
    void pulse(double scale);

    Ref<GUIContainer> stars_, amount_;
};

}  // namespace fern
