#pragma once

#include "hud/bottom/HudElement.h"

namespace fern {

namespace lumencore {
class Clip;
}

// A button of the normal mode, drawn by a clip: "up" plays under the finger, "down" when it leaves.
class MobileHudAnimatedButton : public HudElement {
public:
    MobileHudAnimatedButton(std::string_view id, std::string clipName, int idleFrame = 0, Point place = {0, 22});
    ~MobileHudAnimatedButton() override;

    Signal<> tapped;

    virtual void deactivateAnimation();  // back from being pressed

    // The clip is what is touched and measured.
    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    std::optional<Rectangle> getBounds() const override;

    void reloadTextures() override;

protected:
    virtual void buttonDown();
    virtual void onAnimationFinished() {}
    void play(const std::string& animation, int repeats = 1);
    void showIdle();
    bool isTouched() const { return touched_; }

private:
    void makeClip();
    void buttonUp();
    void onMouseMove();

    const std::string clipName_;
    const int idleFrame_;
    const Ref<GUIContainer> clipHolder_;
    Ref<lumencore::Clip> buttonClip_;
    bool touched_ = false;
};

}  // namespace fern
