#pragma once

#include "gui/widgets/IText.h"

namespace fern::lumencore {
class NativeText;
}

namespace fern {

// A text with letters that the game's fonts lack: the system lends those, and the others keep their face. It shows no
// icons. Every change draws it anew, so it is used only where `GUITextField` cannot serve.
class GUIUnicodeTextField : public IText {
public:
    GUIUnicodeTextField(std::string_view style, double width, double height, std::string_view text = {},
                        const TextParameters& parameters = {});
    ~GUIUnicodeTextField() override;

    void setText(std::string_view text, const TextParameters& parameters = {}) override;
    std::string text() const override;
    void setStyle(std::string_view style) override;

    void setHAlign(int alignment) override;
    void setVAlign(int alignment) override;
    void setMultiline(bool multiline) override;

    void updateDimensions(double width, double height) override;
    double getTextWidth() const override;
    double getTextHeight() const override;
    double getProperTextWidth() const override;
    int getNumLines() const override { return 1; }

    void dispose() override;

private:
    void restoreFontSize();

    const Ref<lumencore::NativeText> nativeText_;
    double fontSize_ = 0;  // of the style
};

}  // namespace fern
