#pragma once

#include "platform/stage/Sprite.h"
#include "platform/stage/Stage.h"

namespace fern {

// Dims the screen while the social network is reached: a turning ring of dots, and two lines of text.
class ThrobberBlendeView : public platform::Sprite {
public:
    explicit ThrobberBlendeView(const platform::Stage& screen);

    void setTexts(const std::string& waiting, const std::string& tap);

private:
    void addThrobber();
    Ref<platform::TextField> addLabel(double size);
    void spin();

    const Point screen_;
    const double scale_;
    const Ref<platform::Sprite> throbber_ = make<platform::Sprite>();
    double throbberHeight_ = 0;
    Ref<platform::TextField> waitingLabel_;
    Ref<platform::TextField> tapLabel_;
};

}  // namespace fern
