/*
 * Draws a modal board out of vector plates, text fields and buttons, all built in the constructor.
 * The message and an optional face are measured first, then the buttons are placed below them, and
 * the resulting height sizes the board drawn behind both. Lengths are in board units, 500 across,
 * and one scale at the end fits them to the stage. The box only reports through its signals;
 * removing it is left to whoever listens.
 */
#include "platform/device/DialogBox.h"

#include <algorithm>
#include <cairo.h>
#include <numbers>

#include "platform/base/Utf.h"
#include "platform/io/Files.h"
#include "platform/io/ImageDecoder.h"
#include "platform/stage/Canvas.h"
#include "platform/stage/KeepTouches.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Stage.h"
#include "platform/stage/TextField.h"

namespace fern::platform {

namespace {

constexpr std::uint32_t outline = 0x4a3022, ink = 0x6b4226, ribbonLine = 0x241d51;
constexpr double boardWidth = 500;
constexpr double margin = 30;
constexpr double buttonHeight = 52;
constexpr double buttonGap = 22;
constexpr double faceSize = 136;
constexpr double bolder = 0.016;                        // as the letters of the game are
constexpr const char* facePicture = "notice_face.png";  // in the package, if it has one

// Colours are 0xRRGGBB. With just two of them given, a plate gets the common outline and is
// opaque; `alpha` affects the fill and not the line.
struct Look {
    std::uint32_t top;
    std::uint32_t bottom;
    std::uint32_t line = outline;
    double lineWidth = 2.6;
    double alpha = 1;
};

// `edge` colours the plate that shows below the face, and `textOutline` the rim of the letters.
struct ButtonLook {
    Look face;
    std::uint32_t edge;
    std::uint32_t textOutline;
};
const ButtonLook goingOn{{0x8bd54c, 0x629933}, 0x3d6020, 0x2f4918};
const ButtonLook otherWay{{0xffab3e, 0xc57928}, 0x7b4c19, 0x5e3a13};

// Splits 0xRRGGBB into parts from 0 to 1: 0xffab3e has red 1.0 and blue 62 / 255, about 0.24.
void setColor(cairo_pattern_t* pattern, double offset, std::uint32_t color, double alpha) {
    cairo_pattern_add_color_stop_rgba(pattern, offset, (color >> 16 & 0xff) / 255.0, (color >> 8 & 0xff) / 255.0,
                                      (color & 0xff) / 255.0, alpha);
}

// A rounded plate that runs from a lighter to a darker tone.
class Plate : public DisplayObject {
public:
    Plate(double width, double height, double radius, Look look)
        : width_(width), height_(height), radius_(radius), look_(look) {}

protected:
    // The line is centred on the path, so half of it lies outside: 1.3 units for a width of 2.6.
    Rectangle ownBounds() const override { return Rectangle{0, 0, width_, height_}.grown(look_.lineWidth / 2); }

    void paint(cairo_t* canvas) const override {
        constexpr double quarter = std::numbers::pi / 2;
        cairo_new_path(canvas);
        // The four arcs run clockwise from the left end of the top left corner. Cairo joins each
        // arc to the last point with a straight line, which makes the sides.
        cairo_arc(canvas, radius_, radius_, radius_, 2 * quarter, 3 * quarter);
        cairo_arc(canvas, width_ - radius_, radius_, radius_, -quarter, 0);
        cairo_arc(canvas, width_ - radius_, height_ - radius_, radius_, 0, quarter);
        cairo_arc(canvas, radius_, height_ - radius_, radius_, quarter, 2 * quarter);
        cairo_close_path(canvas);

        cairo_pattern_t* shade = cairo_pattern_create_linear(0, 0, 0, height_);
        setColor(shade, 0, look_.top, look_.alpha);
        setColor(shade, 1, look_.bottom, look_.alpha);
        cairo_set_source(canvas, shade);
        // The path is kept because the outline below strokes the same shape.
        cairo_fill_preserve(canvas);
        // The canvas holds its own reference to the pattern, so this gives up only ours.
        cairo_pattern_destroy(shade);

        if (look_.lineWidth > 0) {
            Canvas::setColor(canvas, look_.line, 1);
            cairo_set_line_width(canvas, look_.lineWidth);
            cairo_stroke_preserve(canvas);
        }
        cairo_new_path(canvas);
    }

private:
    const double width_;
    const double height_;
    const double radius_;
    const Look look_;
};

void addPlate(Container& parent, Rectangle place, double radius, const Look& look) {
    const auto plate = make<Plate>(place.width, place.height, radius, look);
    plate->setPosition(place.x, place.y);
    parent.addChild(plate);
}

// As narrow as it can be without another line, so that no word ends up alone.
Ref<TextField> makeText(const std::string& text, const TextFormat& format, double width) {
    constexpr double step = 10;
    const auto field = make<TextField>();
    field->setMultiline(true);
    field->setWordWrap(true);
    field->setFormat(format);
    field->setText(text);
    const auto linesWithin = [&](double limit) {
        field->setSize(limit, 0);
        return field->lineCount();
    };
    // The line count at full width is the one to keep. The loop then narrows in steps of 10 and
    // stops before the first step that would add a line.
    const int lines = linesWithin(width);
    while (width > step && linesWithin(width - step) == lines) width -= step;
    // The last trial may have left the field at a width that was refused, so the accepted one is
    // set again before the height is measured.
    field->setSize(width, 0);
    field->setSize(width, field->textHeight() + 2 * TextField::gutter);
    return field;
}

// White letters with a dark edge, on one line that shrinks to its width.
Ref<TextField> makeLabel(const std::string& text, const char* font, double size, std::uint32_t edge, double width) {
    const auto field = make<TextField>();
    field->setText(text);
    TextFormat format{.font = font, .size = size, .color = 0xffffff, .bold = true, .bolder = bolder};
    field->setFormat(format);
    // The font shrinks in proportion: if 425 units are needed and 340 are there, size 30 becomes
    // 24.
    if (const double needed = field->textWidth() + 2 * TextField::gutter; needed > width) {
        format.size *= width / needed;
        field->setFormat(format);
    }
    field->setSize(field->textWidth() + 2 * TextField::gutter, field->textHeight() + 2 * TextField::gutter);
    // The rim follows the size that was asked for, not the shrunken one: 26 gives a blur of 3.25.
    field->setFilters({{.color = edge, .blurX = size / 8, .blurY = size / 8, .strength = 16, .passes = 3}});
    return field;
}

// A sash with split ends, folded behind its middle part.
void addRibbon(Container& parent, double left, double width) {
    constexpr double tail = 28, fold = 12, top = -20, bottom = 33;
    const auto ends = make<Sprite>();
    ends->graphics.lineStyle(2.6, ribbonLine);
    // Both ends share one set of corners. A positive x points outwards from the edge, and `side`
    // mirrors it. For a ribbon from 110 to 390 the tips lie at 82 and 418.
    for (const double side : {-1.0, 1.0}) {
        const double edge = side < 0 ? left : left + width;
        const auto draw = [&](std::uint32_t color, std::initializer_list<Point> corners) {
            ends->graphics.beginFill(color);
            ends->graphics.moveTo(edge - side * fold, bottom);
            for (const Point& corner : corners) ends->graphics.lineTo(edge + side * corner.x, corner.y);
            ends->graphics.endFill();
        };
        // The notch is cut 14 units into the tail at half its height, y = 6.5.
        draw(0x5f449a, {{-fold, top}, {tail, top}, {tail - 14, (top + bottom) / 2}, {tail, bottom}, {-fold, bottom}});
        // The dark fold fills the gap between the lower edge of the front plate, at 22, and the
        // bottom of the tail, at 33.
        draw(0x28205a, {{0, 22}, {-fold, 22}, {-fold, bottom}});
    }
    // The ends go in first, so that the front plate covers their inner parts.
    parent.addChild(ends);
    addPlate(parent, {left, -32, width, 54}, 8, {0x9c6dd9, 0x694ba2, ribbonLine});
}

// Whoever tells what has happened. A question has nobody.
Ref<Bitmap> faceFor(const std::vector<std::string>& labels) {
    // Stays null unless there is exactly one label and the package has the picture; the text then
    // gets the full width.
    Ref<Bitmap> face;
    if (labels.size() == 1 && Files::package().exists(facePicture))
        guarded([&] { face = decodeImage(Files::package().read(facePicture)); });
    return face;
}

void addCentred(Container& parent, const Ref<TextField>& field, double x, double y) {
    // The position is computed once from the present size, so the field must have its final size
    // before it comes here.
    field->setPosition(x - field->boxWidth() / 2, y - field->boxHeight() / 2);
    parent.addChild(field);
}

class Button : public Sprite {
public:
    Signal<> pressed;

    Button(const std::string& label, double width, const ButtonLook& look) {
        const double radius = buttonHeight * 0.36;
        mouseChildren = false;
        buttonMode = true;
        // This edge plate lies 5 units lower and stays put. A touch moves only `face_`, by 4, so 1
        // unit of the edge remains visible and the button looks pressed.
        addPlate(*this, {0, 5, width, buttonHeight}, radius, {look.edge, look.edge});
        addChild(face_);
        addPlate(*face_, {0, 0, width, buttonHeight}, radius, look.face);
        // A translucent gloss without a line. Its radius is half its height, which makes the ends
        // fully round.
        addPlate(*face_, {7, 5, width - 14, buttonHeight * 0.36}, buttonHeight * 0.18,
                 {0xffffff, 0xffffff, 0, 0, 0.28});
        addCentred(*face_, makeLabel(label, "Comic Neue", 26, look.textOutline, width - 24), width / 2,
                   buttonHeight / 2);

        addEventListener("touchBegin", bind(this, [this] { face_->setY(4); }));
        // The face must also come back up when the finger leaves the button before lifting.
        for (const char* type : {"touchEnd", "releaseOutside"})
            addEventListener(type, bind(this, [this] { face_->setY(0); }));
        addEventListener("touchTap", bind(this, [this] { pressed.dispatch(); }));
    }

private:
    const Ref<Sprite> face_ = make<Sprite>();
};

}  // namespace

DialogBox::DialogBox(const Stage& stage, const std::string& title, const std::string& message,
                     const std::vector<std::string>& labels, bool lastCancels) {
    // The veil belongs to the box itself and covers the whole stage, at the size the stage has
    // now.
    graphics.beginFill(0x2c1c12, 0.45);
    graphics.drawRect(0, 0, stage.stageWidth(), stage.stageHeight());

    const auto content = make<Sprite>();
    const Ref<Bitmap> face = faceFor(labels);
    // A title needs a higher top margin because the ribbon hangs down into the board. With a face
    // the text starts at 182 and has 288 units; without one it starts at 30 and has 440.
    const double textTop = title.empty() ? margin : 44, textLeft = margin + (face ? faceSize + 16 : 0);
    const double textRoom = boardWidth - margin - textLeft;
    const TextFormat letters{
        .font = "Comic Neue", .size = 24, .color = ink, .bold = true, .bolder = bolder, .align = TextAlign::center};
    const auto text = makeText(message, letters, textRoom);
    const double high = std::max(text->boxHeight(), face ? faceSize : 0);
    if (face) {
        const auto portrait = make<Picture>(face);
        // Only the width sets the scale, so a picture 272 wide is halved and keeps its
        // proportions.
        portrait->setScale(faceSize / face->width());
        portrait->setPosition(margin - 4, textTop);
        content->addChild(portrait);
    }
    addCentred(*content, text, textLeft + textRoom / 2, textTop + high / 2);
    // The board's height is known only after the buttons are placed. The content therefore waits
    // in its own sprite and is added after the plates, which would otherwise cover it.
    const double height = addButtons(*content, textTop + high + 22, labels, lastCancels);

    const auto board = make<Sprite>();
    // Seven units larger on every side than the paper, this plate shows as a frame around it.
    addPlate(*board, {-7, -7, boardWidth + 14, height + 14}, 30, {0xa8744a, 0x6b4226});
    addPlate(*board, {0, 0, boardWidth, height}, 24, {0xfff3d6, 0xf2dcae, 0x8b5a34, 2});
    if (!title.empty()) {
        const auto label = makeLabel(toUpper(title), "Comic Neue", 30, 0x3a2463, boardWidth - 160);
        const double width = std::max(label->boxWidth() + 60, 280.0);
        addRibbon(*board, (boardWidth - width) / 2, width);
        addCentred(*board, label, boardWidth / 2, -5);
    }
    board->addChild(content);

    // The tighter side decides. A stage of 1024 by 768 gives 1.15, so the board is 575 wide and
    // starts at x = 224.5.
    const double scale = std::min(stage.stageWidth() / 1024.0, stage.stageHeight() / 768.0) * 1.15;
    board->setScale(scale);
    board->setPosition((stage.stageWidth() - boardWidth * scale) / 2, (stage.stageHeight() - height * scale) / 2);
    addChild(board);

    keepTouches(*this);
    // With labels, a tap beside the buttons does nothing, and the box never dispatches
    // `dismissed`.
    if (labels.empty()) addEventListener("touchTap", bind(this, [this] { dismissed.dispatch(); }));
    addEventListener("enterFrame", bind(this, &DialogBox::stayOnTop));
}

// Side by side where they fit, else one below the other. Gives the height of the board.
double DialogBox::addButtons(Container& board, double top, const std::vector<std::string>& labels, bool lastCancels) {
    const auto isShort = [](const std::string& label) { return utf16Length(label) < 9; };
    const int count = int(labels.size());
    // Three buttons share a row only if each label has at most 8 UTF-16 units; four or more are
    // always stacked.
    const bool isRow = count <= 2 || (count == 3 && std::ranges::all_of(labels, isShort));

    const double room = boardWidth - 2 * margin, gaps = buttonGap * std::max(count - 1, 0);
    // Two buttons would get 209 each and are held to 180; three get 132. Stacked ones are 352
    // wide. The lower bound of 1 avoids a division by zero without labels.
    const double width = isRow ? std::min((room - gaps) / std::max(count, 1), 180.0) : room * 0.8;
    const double left = (boardWidth - (isRow ? width * count + gaps : width)) / 2;
    const Point step = isRow ? Point{width + buttonGap, 0} : Point{0, buttonHeight + 16};
    for (int i = 0; i < count; ++i) {
        const bool cancels = lastCancels && i == count - 1;
        const auto button = make<Button>(labels[std::size_t(i)], width, cancels ? otherWay : goingOn);
        // Only the place rotates: with "Yes" and "Cancel", "Yes" moves to place 1 and "Cancel" to
        // 0. The signal still carries the index in `labels`.
        const int place = isRow && lastCancels ? (i + 1) % count : i;  // going on is at the right, as in the windows
        button->setPosition(left + place * step.x, top + place * step.y);
        button->pressed.add(bind(this, [this, i] { answered.dispatch(i); }));
        board.addChild(button);
    }
    // A row adds 82 below `top`, and three stacked buttons add 2 * 68 + 82 = 218. Without labels
    // the space of one row is still kept.
    return top + std::max(count - 1, 0) * step.y + buttonHeight + margin;
}

void DialogBox::stayOnTop() {
    // The check spares the display list a change in frames where the box is already last.
    if (parent() && parent()->indexOf(this) != parent()->childCount() - 1) parent()->addChild(this);
}

}  // namespace fern::platform
