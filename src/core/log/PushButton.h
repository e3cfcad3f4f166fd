#pragma once

#include "platform/stage/Sprite.h"
#include "platform/stage/TextField.h"

namespace fern {

// A coloured box with a text, to be tapped.
class PushButton : public platform::Sprite {
public:
    Signal<> tapped;

    PushButton(double width, double height, std::uint32_t color, const std::string& label = {}, double textSize = 15);

    void setColor(std::uint32_t color);
    const std::string& label() const { return label_->text(); }

private:
    double width_;
    double height_;
    Ref<platform::TextField> label_;
};

}  // namespace fern
