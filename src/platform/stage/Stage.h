#pragma once

#include "platform/stage/Container.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/TextField.h"

namespace fern::platform {

// The root of the display list, and where input arrives.
//
// Events beyond those of the display list: "enterFrame", "activate", "deactivate", "resize", touch, mouse and key
// events. Positions are pixels. They leave the stage's area while a finger that came from inside is down.
class Stage : public Container {
public:
    Stage(int width, int height) : width_(width), height_(height) {}

    int stageWidth() const { return width_; }
    int stageHeight() const { return height_; }
    // The whole screen; the same as the stage, since the window keeps its size.
    int fullScreenWidth() const { return width_; }
    int fullScreenHeight() const { return height_; }
    double dotsPerInch() const;
    double mouseX() const { return mouseX_; }
    double mouseY() const { return mouseY_; }
    bool isActive() const { return active_; }  // in the foreground

    // The field that is typed into; empty for none. It hears "focusIn" and "focusOut".
    Ref<TextField> focus() const { return focus_.lock(); }
    void setFocus(const Ref<TextField>& field);

private:
    friend class Application;
    friend class Input;

    int width_;
    int height_;
    double mouseX_ = 0;
    double mouseY_ = 0;
    bool active_ = true;
    WeakRef<TextField> focus_;
};

}  // namespace fern::platform
