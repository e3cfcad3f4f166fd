#pragma once

#include "quests/tutorial/TutorialStep.h"

namespace fern {

class MobilePopupWindow;

// Opens a window and waits until it has gone: [window id, its arguments...].
class ViewWindowStep : public TutorialStep {
public:
    using TutorialStep::TutorialStep;

protected:
    void onStart() override;
    Ref<MobilePopupWindow> openWindow() const;
};

}  // namespace fern
