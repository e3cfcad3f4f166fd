#pragma once

#include <string>

#include "gui/widgets/GUIContainer.h"
#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the base of all windows.
class MobilePopupWindow : public GUIContainer {
public:
    std::string windowTypeName = "PopupWindow";
    bool animationCompleted = false;
    Signal<> showed;
    Signal<> animatedIn;
    Signal<> removed;

    virtual void handleClose() {}
    virtual void remove() {}
};

}  // namespace fern
