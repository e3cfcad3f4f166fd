#pragma once

#include "gui/display/VekSprite.h"
#include "gui/display/VekTextFieldElement.h"

namespace fern {

// A text on the display list, with icons in its lines. It takes no touches; `EditableTextField` is for typing.
class VekTextFieldNew : public VekSprite {
public:
    VekTextFieldNew(std::string_view style, double width, double height, std::string_view text = {},
                    const std::vector<Value>& parameters = {});

    const Ref<VekTextFieldElement> label;

    void setText(std::string_view text, const std::vector<Value>& parameters = {}) {
        label->showText(text, parameters);
    }
    const std::string& text() const { return label->text(); }
    double getTextWidth() const { return label->textWidth(); }
    // At the usual priority it finds the icons in their places.
    void addOnTextUpdateListener(const Callback<>& listener, int priority = 0) {
        label->updated.add(listener, priority);
    }

    void setTextBehaviour(platform::TextAlign align);
    void setStyle(std::string_view style);
    void updateDimensions(double width, double height) { label->updateBoundingBox(width, height); }

    void destroy() override;

private:
    void placeIcons();

    std::vector<Ref<platform::DisplayObject>> graphicsList_;
};

}  // namespace fern
