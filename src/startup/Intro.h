#pragma once

#include <string>
#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"
#include "platform/base/Signal.h"
#include "platform/run/Timer.h"

namespace fern {

namespace platform {
class TouchEvent;
}
class GUIContainer;
class GUITextField;

// The comic that a new player sees. Its captions and its music come at labels of the clip. A tap anywhere shows
// for three seconds the button that skips it.
class Intro : public Object {
public:
    Signal<> started;    // its pictures are there
    Signal<> completed;  // it is over, or skipped

    explicit Intro(std::vector<std::string> textureNames);
    ~Intro() override;

    void start();

private:
    void addPage();
    void addSkipButton();
    void loadTextures();
    void play();

    void onLabel(std::string_view label);
    void showCaption(std::string_view number);
    void removeCaption();

    void onTap(platform::TouchEvent& tap);
    void disarmSkip();
    void end();

    std::vector<std::string> textureNames_;  // textures that only the intro shows
    const Ref<lumencore::Node> node_ = make<lumencore::Node>();
    Ref<lumencore::Clip> clip_;
    Ref<GUIContainer> skipButton_;
    Ref<GUITextField> caption_;
    Ref<platform::Timer> skipTimer_;  // runs while the button shows
    bool hasMusic_ = false;
};

}  // namespace fern
