#pragma once

#include "gui/windows/MobilePopupWindow.h"
#include "quests/tutorial/TutorialStep.h"

namespace fern {

// Leads the player to one element of the window that shows, or of the next: [id or "id@shop tab", shift x, shift y, ids
// to hide]. It is done when the window has gone; for a tab of the shop, at the tap.
class WindowActionStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

private:
    void onStart() override;
    void takeWindow();
    Ref<GUIContainer> bringUpElement() const;
    std::optional<Rectangle> getBlendRect() override;
    bool isMisclick(Point place) override;
    void onBlendUpdated() override;

    Ref<MobilePopupWindow> window_;
    Ref<GUIContainer> element_;
    bool holdsWindow_ = false;  // it takes no taps until the spotlight guards it
    bool hasStood_ = false;
};

}  // namespace fern
