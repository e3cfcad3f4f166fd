#pragma once

#include "gui/widgets/GUIContainer.h"
#include "lumencore/clips/VariableSpeedClip.h"

namespace fern {

// An effect among widgets. It shows nothing until it plays, and takes no touches.
class ClipWidget : public GUIContainer {
public:
    explicit ClipWidget(const std::string& name);

    void play(bool once = false, double step = 1);

private:
    const Ref<lumencore::VariableSpeedClip> clip_;
};

}  // namespace fern
