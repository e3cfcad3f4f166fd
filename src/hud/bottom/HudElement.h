#pragma once

#include "gui/widgets/GUIContainer.h"
#include "quests/tutorial/ITutorialAnimation.h"

namespace fern {

// One of the nine parts of the normal mode, which hop into their places one by one.
class HudElement : public GUIContainer, public ITutorialAnimation {
public:
    static constexpr double revealSeconds = 0.2;

    void setTutorialAnimation(Point place, platform::EaseFunction ease) override;
    void startTutorialAnimation(const Callback<>& callback = {}) override;

protected:
    explicit HudElement(std::string_view id) { containerId = id; }

private:
    Point place_;
    platform::EaseFunction ease_ = platform::Ease::quadOut;
};

}  // namespace fern
