#pragma once

#include <memory>

#include "platform/stage/DisplayObject.h"

namespace fern::platform {

enum class TextAlign { left, center, right };

struct TextFormat {
    std::string font;  // a family; empty means the system's own
    double size = 12;
    std::uint32_t color = 0;
    double alpha = 1;
    bool bold = false;
    bool italic = false;
    bool underline = false;
    TextAlign align = TextAlign::left;
    double leftMargin = 0;
    double rightMargin = 0;
    double indent = 0;
    double leading = 0;
    bool operator==(const TextFormat&) const = default;
};

// Text in system fonts: any script, with fallback from font to font. Indexes count UTF-16 units.
//
// As an input field it sends "change", "textInput", "focusIn" and "focusOut", and the key events while it has the
// focus.
class TextField : public DisplayObject {
public:
    enum class AutoSize { none, left, center, right };

    TextField();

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
    void setMultiline(bool multiline);
    void setBorder(bool border, std::uint32_t color = 0);
    void setBackground(bool background, std::uint32_t color = 0xffffff);

    // Measures of the text itself, exact and quick.
    double textWidth() const;
    double textHeight() const;
    double lineHeight(int line = 0) const;
    int lineCount() const;
    Rectangle characterBounds(int index) const;  // empty outside the text

    // --- Typing
    void setEditable(bool editable);
    bool isEditable() const { return editable_; }
    void setMaxChars(int count);  // limits typing only; 0 means any number
    void setSelectable(bool selectable);
    void select(int begin, int end);
    void selectAll();

protected:
    Rectangle contentBounds() const override;
    void paint(_cairo* canvas) const override;

private:
    friend class Keyboard;
    struct Layout;

    std::string text_;
    TextFormat format_;
    double boxWidth_ = 100;
    double boxHeight_ = 100;
    bool editable_ = false;
    std::shared_ptr<Layout> layout_;
};

}  // namespace fern::platform
