#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Placeholder: the icon of a quest, with its labels.
class AbstractNotification : public GUIContainer {
public:
    Callback<> actionOnClick;

    void showNewQuestTip() {}
    void showProgressTip() {}
    void destroy() {}
};

}  // namespace fern
