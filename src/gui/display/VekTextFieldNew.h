#pragma once

#include <string>
#include <string_view>

#include "platform/stage/Sprite.h"
#include "platform/stage/TextField.h"

namespace fern {

// A text on the display list in one of the game's styles. It shrinks until it fits its box.
//
// Placeholder: parameters, pictures within the line, highlights, and typing.
class VekTextFieldNew : public platform::Sprite {
public:
    const Ref<platform::TextField> label = make<platform::TextField>();
    Signal<> updated;  // after every new text

    VekTextFieldNew(std::string_view style, double width, double height, std::string_view text = {});

    void setText(std::string_view text);
    const std::string& text() const { return label->text(); }
    void setTextBehaviour(platform::TextAlign align);
    double getTextWidth() const { return label->textWidth(); }

private:
    void fit();

    const double boxWidth_;
    const double boxHeight_;
};

}  // namespace fern
