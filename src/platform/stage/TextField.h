#pragma once

#include <memory>
#include <vector>

#include "platform/stage/DisplayObject.h"
#include "platform/stage/TextFormat.h"

namespace fern::platform {

class MouseEvent;
class TextLayout;
struct TextRun;

// Text in system fonts: any script, with fallback from font to font. Indexes count UTF-16 units.
//
// As an input field it sends "textInput" before each input that is typed, "change" after it, "focusIn", "focusOut", and
// the key events while it has the focus.
class TextField : public DisplayObject {
public:
    enum class AutoSize { none, left, center, right };  // which side stays in place
    static constexpr double gutter = 2;                 // between the box and the text

    TextField();
    ~TextField() override;

    const std::string& text() const { return text_; }
    void setText(std::string text);
    const TextFormat& format() const { return format_; }
    void setFormat(const TextFormat& format);                      // for all text, present and later
    void setFormat(const TextFormat& format, int begin, int end);  // for a part of the present text

    // The box. Without automatic sizing text outside it is cut.
    void setSize(double width, double height);
    double boxWidth() const { return boxWidth_; }
    double boxHeight() const { return boxHeight_; }
    void setAutoSize(AutoSize side);
    void setWordWrap(bool wrap);
    void setMultiline(bool multiline);  // otherwise line breaks show as blanks
    void setBackground(bool background, std::uint32_t color = 0xffffff);

    // Measures of the text itself, exact and quick.
    double textWidth() const;
    double textHeight() const;
    double lineHeight(int line = 0) const;  // 0 when there is no such line
    int lineCount() const;
    Rectangle characterBounds(int index) const;  // empty outside the text

    // --- Typing
    void setEditable(bool editable);
    bool isEditable() const { return editable_; }
    void setMaxChars(int count) { maxChars_ = count; }  // limits typing only; 0 means any number
    void select(int begin, int end);
    void selectAll();
    int selectionBegin() const;
    int selectionEnd() const;

protected:
    Rectangle ownBounds() const override;
    void paint(_cairo* canvas) const override;

private:
    friend class Keyboard;

    TextLayout& layout() const;
    void layoutChanged();
    Point textOrigin() const;  // where the layout begins, in the field's units
    bool hasFocus() const;
    void moveCaret(int index, bool selecting);
    void paintTyping(_cairo* canvas) const;
    void onPointer(MouseEvent& event);
    void onFocus();
    void blink();

    std::string text_;
    TextFormat format_;
    std::vector<TextRun> runs_;
    double boxWidth_ = 100;
    double boxHeight_ = 100;
    AutoSize autoSize_ = AutoSize::none;
    bool wordWrap_ = false;
    bool multiline_ = false;
    bool background_ = false;
    std::uint32_t backgroundColor_ = 0;

    bool editable_ = false;
    int maxChars_ = 0;
    int anchor_ = 0;  // the selection lies between anchor and caret, in bytes
    int caret_ = 0;
    std::string composition_;  // what an input method is still working on, at the caret
    bool caretShown_ = true;
    double caretMoved_ = 0;        // when; it blinks from then on
    bool keepsSelection_ = false;  // whatever this press does

    mutable std::unique_ptr<TextLayout> layout_;
};

}  // namespace fern::platform
