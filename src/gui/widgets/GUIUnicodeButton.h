#pragma once

#include "gui/widgets/GUIButton.h"
#include "gui/widgets/GUIUnicodeTextField.h"

namespace fern {

// A button whose label is in the system's font, for letters that the game's fonts lack.
class GUIUnicodeButton : public GUIButton {
public:
    using GUIButton::GUIButton;

protected:
    Ref<IText> createTextField(std::string_view textStyle, double width, double height) override {
        return make<GUIUnicodeTextField>(textStyle, width, height);
    }
};

}  // namespace fern
