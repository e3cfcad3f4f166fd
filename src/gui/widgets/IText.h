#pragma once

#include "gui/widgets/GUIImage.h"

namespace fern {

// A text in a box, in the game's fonts (`GUITextField`) or in the system's (`GUIUnicodeTextField`). It shrinks until it
// fits, begins centred at the top, and takes no touches. Its origin is the top left corner of the box.
class IText : public GUIImage {
public:
    enum Alignment { LEFT = 0, TOP = 0, CENTER = 1, MIDDLE = 1, RIGHT = 2, BOTTOM = 2 };

    // In the game's fonts, unless they lack one of its letters.
    static Ref<IText> create(std::string_view style, double width, double height, std::string_view text,
                             const TextParameters& parameters = {});

    // A line break and a double quote may be written with a backslash.
    virtual void setText(std::string_view text, const TextParameters& parameters = {}) = 0;
    virtual std::string text() const = 0;  // as it is shown
    virtual void setStyle(std::string_view style) = 0;
    const std::string& styleName() const { return styleName_; }

    virtual void setHAlign(int alignment) = 0;
    virtual void setVAlign(int alignment) = 0;
    void setTextBehaviour(std::string_view justify);  // "left", "center" or "right"
    virtual void setMultiline(bool multiline) = 0;    // has to be called before the text is set

    virtual void updateDimensions(double width, double height) = 0;
    virtual double getTextWidth() const = 0;  // the width of the box
    virtual double getTextHeight() const = 0;
    virtual double getProperTextWidth() const = 0;  // the width of the letters
    virtual int getNumLines() const = 0;

protected:
    IText() { setMouseEnabled(false); }
    std::string inCaseOfStyle(std::string text) const;

    std::string styleName_;
};

}  // namespace fern
