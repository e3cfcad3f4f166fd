#pragma once

#include <cairo.h>
#include <memory>
#include <pango/pangocairo.h>
#include <span>
#include <string>
#include <vector>

#include "platform/stage/Geometry.h"
#include "platform/stage/TextFormat.h"

namespace fern::platform {

// The part of a text that has a format of its own, in bytes.
struct TextRun {
    int begin = 0;
    int end = 0;
    TextFormat format;
};

// A text in lines, with any script in the fonts that have it. Indexes are bytes. For the text field only.
class TextLayout {
public:
    TextLayout(const std::string& text, const TextFormat& format, std::span<const TextRun> runs);

    // The lines are aligned within this width, and broken to fit when `wrap` is set.
    void fit(double width, bool wrap);

    double width() const { return width_; }
    double height() const { return lines_.back().y + lines_.back().height; }
    int lineCount() const { return int(lines_.size()); }
    double lineHeight(int line) const { return lines_[std::size_t(line)].height; }

    Rectangle character(int index) const;
    Rectangle caret(int index) const;  // without a width
    int indexAt(Point point) const;
    std::vector<Rectangle> selection(int begin, int end) const;
    // The next place for the caret: `step` is -1 or 1.
    int neighbour(int index, int step) const;

    void paint(cairo_t* canvas) const;

private:
    struct Line {
        PangoLayoutLine* line;  // owned by the layout
        double x;
        double y;
        double width;
        double height;
        double baseline;  // from the top of the line
    };
    const Line& lineOf(int index) const;
    double xOf(const Line& line, int index) const;
    void thicken(cairo_t* canvas, const PangoLayoutLine& line) const;

    std::shared_ptr<PangoLayout> layout_;
    TextFormat format_;
    double scale_;  // from the size that texts are laid out in to the size shown
    // Of every line, in Pango's units. Letters that other fonts lend do not lift it off its neighbours' base line.
    double ascent_ = 0;
    double descent_ = 0;
    double width_ = 0;
    std::vector<Line> lines_;
};

}  // namespace fern::platform
