#pragma once

#include <string>
#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"
#include "platform/base/Signal.h"
#include "platform/run/Timer.h"

namespace fern {

class GUITextField;

// The comic that a new player sees. Its captions and its music come at labels of the clip. A second tap within three
// seconds skips it, which a label says meanwhile.
class Intro : public Object {
public:
    Signal<> started;    // its pictures are there
    Signal<> completed;  // it is over, or skipped

    explicit Intro(std::vector<std::string> textureNames);
    ~Intro() override;

    void start();

private:
    void addPage();
    void addSkipLabel();
    void loadTextures();
    void play();

    void onLabel(std::string_view label);
    void showCaption(std::string_view number);
    void removeCaption();

    void waitWhileAway();
    void onTap();
    void disarmSkip();
    void end();

    std::vector<std::string> textureNames_;  // textures that only the intro shows
    const Ref<lumencore::Node> node_ = make<lumencore::Node>();
    Ref<lumencore::Clip> clip_;
    Ref<GUITextField> skipLabel_;
    Ref<GUITextField> caption_;
    Ref<platform::Timer> skipTimer_;  // runs while the next tap skips
    bool hasMusic_ = false;
};

}  // namespace fern
