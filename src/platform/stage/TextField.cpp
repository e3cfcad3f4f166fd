/*
 * Keeps a text with its formats, box and selection, and draws it through a TextLayout that is
 * built only when a measure, a hit test or a picture needs it. Setters that alter the shape of the
 * text drop the layout in layoutChanged, and the next call of layout() builds a new one. Positions
 * are bytes inside and UTF-16 units in the public calls, with bytesOf and unitsOf between the two.
 * While an editable field has the focus, presses and moves of the pointer set the caret,
 * enterFrame makes it blink, and textOrigin shifts the text to keep it in view.
 */
#include "platform/stage/TextField.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>

#include "platform/base/Utf.h"
#include "platform/run/Clock.h"
#include "platform/stage/Canvas.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Stage.h"
#include "platform/stage/TextLayout.h"

namespace fern::platform {

namespace {

constexpr std::uint32_t selectionColor = 0x3d8bfd;
constexpr double selectionAlpha = 0.4;
constexpr double blinkTime = 500;

// Steps over whole UTF-8 characters by their first byte until the units are used up. A character
// of four bytes takes two units, so an index inside such a pair lands behind it: with a one-byte
// letter before it, 2 units give byte 5. Counts below 1 give 0, and counts past the end give the
// size.
int bytesOf(std::string_view text, int units) {
    std::size_t place = 0;
    while (units > 0 && place < text.size()) {
        const auto lead = static_cast<unsigned char>(text[place]);
        const int length = lead < 0xC0 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
        place += std::size_t(length);
        units -= length == 4 ? 2 : 1;
    }
    return int(std::min(place, text.size()));
}

int unitsOf(std::string_view text, int bytes) { return int(utf16Length(text.substr(0, std::size_t(bytes)))); }

}  // namespace

TextField::TextField() = default;
TextField::~TextField() = default;

// --- Text and look

void TextField::setText(std::string text) {
    // Given a length, g_utf8_validate also rejects zero bytes, so these are erased here as well.
    // The layout needs valid UTF-8.
    if (!g_utf8_validate(text.data(), gssize(text.size()), nullptr)) {
        text = toUtf8(toUtf16(text));
        std::erase(text, '\0');
    }
    // The same text again leaves the runs and the selection alone. A new text drops the runs,
    // because their byte positions belong to the old one.
    if (text == text_) return;
    text_ = std::move(text);
    runs_.clear();
    anchor_ = caret_ = int(text_.size());
    layoutChanged();
}

void TextField::setFormat(const TextFormat& format) {
    // An equal format still has work to do when there are runs, since it must replace them.
    if (format == format_ && runs_.empty()) return;
    format_ = format;
    runs_.clear();
    layoutChanged();
}

void TextField::setFormat(const TextFormat& format, int begin, int end) {
    const TextRun run{bytesOf(text_, begin), bytesOf(text_, end), format};
    if (run.begin >= run.end) return;
    runs_.push_back(run);
    layoutChanged();
}

void TextField::setSize(double width, double height) {
    if (width == boxWidth_ && height == boxHeight_) return;
    boxWidth_ = width;
    boxHeight_ = height;
    layoutChanged();
}

void TextField::setAutoSize(AutoSize side) {
    if (std::exchange(autoSize_, side) != side) layoutChanged();
}
void TextField::setWordWrap(bool wrap) {
    if (std::exchange(wordWrap_, wrap) != wrap) layoutChanged();
}
void TextField::setMultiline(bool multiline) {
    if (std::exchange(multiline_, multiline) != multiline) layoutChanged();
}

void TextField::setBackground(bool background, std::uint32_t color) {
    background_ = background;
    backgroundColor_ = color;
    changed();
}

// --- Measures

void TextField::layoutChanged() {
    layout_.reset();
    changed();
}

TextLayout& TextField::layout() const {
    if (layout_) return *layout_;

    std::string shown = text_;
    // The composition is not part of text_ yet, only shown at the caret. From there on, bytes in
    // the layout lie further along than in text_ by its size. That is why the runs give way below
    // to a single underlined one until it ends.
    shown.insert(std::size_t(caret_), composition_);
    // One byte replaces one byte, so indexes into the layout still fit the text.
    if (!multiline_)
        std::ranges::replace_if(
            shown, [](char c) { return c == '\n' || c == '\r'; }, ' ');
    std::vector<TextRun> runs = runs_;
    if (!composition_.empty()) {
        runs = {{caret_, caret_ + int(composition_.size()), format_}};
        runs.back().format.underline = true;
    }
    layout_ = std::make_unique<TextLayout>(shown, format_, runs);
    const bool followsText = autoSize_ != AutoSize::none && !wordWrap_;
    // A field that follows its text passes 0, and its lines then align within the widest of them.
    // Otherwise the gutter comes off both sides: a box of 100 leaves 96.
    layout_->fit(followsText ? 0 : boxWidth_ - 2 * gutter, wordWrap_);
    return *layout_;
}

double TextField::textWidth() const { return layout().width(); }
double TextField::textHeight() const { return layout().height(); }
int TextField::lineCount() const { return layout().lineCount(); }
double TextField::lineHeight(int line) const { return line >= 0 && line < lineCount() ? layout().lineHeight(line) : 0; }

Rectangle TextField::characterBounds(int index) const {
    const int place = bytesOf(text_, index);
    if (index < 0 || place >= int(text_.size())) return {};
    Rectangle bounds = layout().character(place);
    bounds.x += textOrigin().x;
    bounds.y += textOrigin().y;
    return bounds;
}

Rectangle TextField::ownBounds() const {
    if (autoSize_ == AutoSize::none) return {0, 0, boxWidth_, boxHeight_};

    const double height = textHeight() + 2 * gutter;
    if (wordWrap_) return {0, 0, boxWidth_, height};
    const double width = textWidth() + 2 * gutter;
    // The share of the spare width that goes to the left of the text. With a box of 100 and a text
    // of 56, the width is 60, so x is 0, 20 or 40. A text wider than the box makes x negative and
    // grows out over the side that is not held.
    const double share = autoSize_ == AutoSize::left ? 0 : autoSize_ == AutoSize::center ? 0.5 : 1;
    return {share * (boxWidth_ - width), 0, width, height};
}

Point TextField::textOrigin() const {
    const Rectangle box = ownBounds();
    Point origin{box.x + gutter, box.y + gutter};
    if (!hasFocus()) return origin;

    // What is typed stays in view.
    const Rectangle caret = layout().caret(caret_ + int(composition_.size()));
    // Shifts only by what the caret exceeds: at 120 in an inner width of 96, the text moves 24 to
    // the left. Painting and hit tests both start from this origin, so they agree.
    origin.x -= std::max(caret.x - (box.width - 2 * gutter), 0.0);
    origin.y -= std::max(caret.bottom() - (box.height - 2 * gutter), 0.0);
    return origin;
}

// --- Typing

void TextField::setEditable(bool editable) {
    if (editable_ == editable) return;
    // hasFocus is false as soon as editable_ is, so the focus must go before the flag changes.
    if (hasFocus()) stage()->setFocus(nullptr);
    editable_ = editable;
    if (editable) {
        addEventListener("mouseDown", bind(this, &TextField::onPointer));
        addEventListener("mouseMove", bind(this, &TextField::onPointer));
        addEventListener("focusIn", bind(this, &TextField::onFocus));
        addEventListener("focusOut", bind(this, &TextField::onFocus));
    }
    changed();
}

void TextField::select(int begin, int end) {
    anchor_ = bytesOf(text_, begin);
    moveCaret(bytesOf(text_, end), true);
}
void TextField::selectAll() {
    anchor_ = 0;
    moveCaret(int(text_.size()), true);
}
int TextField::selectionBegin() const { return unitsOf(text_, std::min(anchor_, caret_)); }
int TextField::selectionEnd() const { return unitsOf(text_, std::max(anchor_, caret_)); }

void TextField::moveCaret(int index, bool selecting) {
    caret_ = index;
    if (!selecting) anchor_ = index;
    // Each move starts the blinking anew with the caret shown, so it can be seen while it travels.
    caretMoved_ = Clock::preciseNow();
    caretShown_ = true;
    changed();
}

bool TextField::hasFocus() const {
    const Stage* home = editable_ ? stage() : nullptr;
    return home && home->focus() == this;
}

void TextField::onFocus() {
    const EventListener blinking = bind(this, &TextField::blink);
    // This runs for focusIn and focusOut alike. Removing first keeps the field from blinking twice
    // a frame, and without the focus the listener stays off.
    removeEventListener("enterFrame", blinking);
    if (hasFocus()) addEventListener("enterFrame", blinking);
    composition_.clear();
    moveCaret(caret_, true);
    layoutChanged();
}

// The tap that begins an edit selects the text, so that typing replaces it. Its second half leaves it selected.
void TextField::onPointer(MouseEvent& event) {
    // During a composition the layout holds bytes that text_ lacks, so an index from it would not
    // fit the text.
    if (!hasFocus() || !composition_.empty()) return;
    if (event.type == "mouseDown") keepsSelection_ = event.isSecondHalf;
    if (keepsSelection_) return;
    const Point place = stageToLocal({event.stageX, event.stageY}), origin = textOrigin();
    const int index = layout().indexAt({place.x - origin.x, place.y - origin.y});
    moveCaret(index, event.shiftKey || event.type == "mouseMove");
}

void TextField::blink() {
    // A full cycle takes 1000: at 1300 after the last move the rest is 300 and the caret shows, at
    // 1700 it is 700 and the caret hides. A redraw is asked for only when this flips.
    const bool shown = std::fmod(Clock::preciseNow() - caretMoved_, 2 * blinkTime) < blinkTime;
    if (std::exchange(caretShown_, shown) != shown) changed();
}

// --- Drawing

void TextField::paint(cairo_t* canvas) const {
    const Rectangle box = ownBounds();
    if (background_) {
        Canvas::setColor(canvas, backgroundColor_, 1);
        cairo_rectangle(canvas, box.x, box.y, box.width, box.height);
        cairo_fill(canvas);
    }

    cairo_rectangle(canvas, box.x, box.y, box.width, box.height);
    cairo_clip(canvas);
    const Point origin = textOrigin();
    cairo_translate(canvas, origin.x, origin.y);
    if (hasFocus()) paintTyping(canvas);
    layout().paint(canvas);
}

void TextField::paintTyping(cairo_t* canvas) const {
    Canvas::setColor(canvas, selectionColor, selectionAlpha);
    for (const Rectangle& part : layout().selection(std::min(anchor_, caret_), std::max(anchor_, caret_)))
        cairo_rectangle(canvas, part.x, part.y, part.width, part.height);
    // One fill for all parts, so that the half-transparent color does not get darker where they
    // overlap.
    cairo_fill(canvas);
    if (anchor_ != caret_ || !caretShown_) return;

    const Rectangle caret = layout().caret(caret_ + int(composition_.size()));
    Canvas::setColor(canvas, format_.color, 1);
    cairo_rectangle(canvas, caret.x, caret.y, std::max(1.0, caret.height / 16), caret.height);
    cairo_fill(canvas);
}

}  // namespace fern::platform
