#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What a step of the tutorial asks for, on a strip of paper: above the map, or below the cards of a window.
class MobileTutorialTip : public GUIContainer {
public:
    MobileTutorialTip(const Value& textId, bool isOverWindow);

    void display();
    void destroy();

private:
    const bool isOverWindow_;
};

}  // namespace fern
