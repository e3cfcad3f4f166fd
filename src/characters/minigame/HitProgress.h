#pragma once

#include "gui/widgets/GUIContainer.h"
#include "platform/run/Tween.h"

namespace fern::minigame {

// The stars that circle over a foe's head: one for each point of its health, lit when that is taken.
class HitProgress : public GUIContainer {
public:
    explicit HitProgress(int count);

    void update(int left);
    void pause() { turning_->pause(); }
    void resume() { turning_->resume(); }
    void dispose() override;

private:
    void placeStars();

    Ref<platform::Tween> turning_;
    int left_;
};

}  // namespace fern::minigame
