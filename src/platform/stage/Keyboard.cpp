/*
 * Edits a text field on behalf of its user. `type` filters and shortens the text, `press` handles
 * single keys, and both change the text through `replaceSelection`; `compose` only sets the
 * unfinished text. `anchor_` and `caret_` are byte offsets into UTF-8 and may stand in either
 * order, while the length limit counts UTF-16 units.
 */
#include "platform/stage/Keyboard.h"

#include <algorithm>

#include "platform/base/Utf.h"
#include "platform/stage/TextField.h"
#include "platform/stage/TextLayout.h"

namespace fern::platform {

namespace {

// As much of the text as has room, without half a character.
std::string_view cutToUnits(std::string_view text, std::size_t units) {
    // Whole characters go, so the result can be shorter than allowed: a letter and an emoji take 3
    // units, and cut to 2 only the letter stays.
    while (utf16Length(text) > units) {
        while ((text.back() & 0xC0) == 0x80) text.remove_suffix(1);
        text.remove_suffix(1);
    }
    return text;
}

}  // namespace

void Keyboard::replaceSelection(TextField& field, std::string_view text) {
    // Equal ends insert and empty text deletes. With "hello", anchor 4 and caret 1, typing "ip"
    // gives "hipo" and puts the caret at 3.
    const auto [begin, end] = std::minmax(field.anchor_, field.caret_);
    field.text_.replace(std::size_t(begin), std::size_t(end - begin), text);
    field.runs_.clear();
    field.composition_.clear();
    field.moveCaret(begin + int(text.size()), false);
    field.layoutChanged();
    field.dispatchEvent("change");
}

void Keyboard::type(TextField& field, std::string_view typed) {
    if (!field.isEditable()) return;
    std::string text = toUtf8(toUtf16(typed));
    // Bytes of longer characters are negative where char is signed, so they must be kept from the
    // comparison with the space.
    std::erase_if(text, [&](char c) { return (c >= 0 && c < ' ' && !(c == '\n' && field.multiline_)) || c == 0x7F; });
    if (field.maxChars_ > 0) {
        // The selection makes room because it is replaced: with a limit of 10, 8 letters and 3 of
        // them selected, 5 more fit.
        const int kept = int(utf16Length(field.text_)) - (field.selectionEnd() - field.selectionBegin());
        text = cutToUnits(text, std::size_t(std::max(field.maxChars_ - kept, 0)));
    }
    if (!text.empty() && field.dispatchEvent("textInput")) replaceSelection(field, text);
}

void Keyboard::compose(TextField& field, std::string_view text) {
    if (!field.isEditable()) return;
    field.composition_ = toUtf8(toUtf16(text));
    field.layoutChanged();
}

void Keyboard::press(TextField& field, const KeyEvent& key) {
    // While an input method is composing, keys do not touch the text.
    if (!field.isEditable() || !field.composition_.empty()) return;
    const bool selected = field.anchor_ != field.caret_;
    const auto next = [&](int step) { return field.layout().neighbour(field.caret_, step); };

    switch (key.keyCode) {
    case KeyEvent::backspace:
    case KeyEvent::erase:
        // Moving the caret alone selects one neighbour, which is then deleted. If the caret cannot
        // move, nothing is changed or reported.
        if (!selected) field.caret_ = next(key.keyCode == KeyEvent::backspace ? -1 : 1);
        if (field.anchor_ != field.caret_) replaceSelection(field, "");
        return;
    case KeyEvent::enter:
        return type(field, "\n");
    case KeyEvent::left:
    case KeyEvent::right: {
        const int step = key.keyCode == KeyEvent::left ? -1 : 1;
        // With 2 to 5 selected, left goes to 2 and right to 5; with shift the caret itself moves
        // on.
        const auto [begin, end] = std::minmax(field.anchor_, field.caret_);
        const int edge = step < 0 ? begin : end;  // where a selection collapses to
        return field.moveCaret(selected && !key.shiftKey ? edge : next(step), key.shiftKey);
    }
    case KeyEvent::up:
    case KeyEvent::down: {
        const Rectangle caret = field.layout().caret(field.caret_);
        // A point just outside the caret's box falls on the neighbouring line, at the same x.
        const double y = key.keyCode == KeyEvent::up ? caret.y - 1 : caret.bottom() + 1;
        return field.moveCaret(field.layout().indexAt({caret.x, y}), key.shiftKey);
    }
    case KeyEvent::home:
        return field.moveCaret(0, key.shiftKey);
    case KeyEvent::end:
        return field.moveCaret(int(field.text_.size()), key.shiftKey);
    case 'A':
        if (key.controlKey) field.selectAll();
        return;
    }
}

}  // namespace fern::platform
