#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What a step of the tutorial asks for, on a paper at the upper right of the screen.
class MobileTutorialTip : public GUIContainer {
public:
    explicit MobileTutorialTip(const Value& textId);

    void display();
    void destroy();
};

}  // namespace fern
