/*
 * Draws the interface's widgets as vector drawings and turns text into paths. drawWidget looks up
 * the "is" of a description in the table of kinds and hands the function found there an empty
 * Drawing and a Widget, which bundles size, colour and description. That function paints from back
 * to front, with the upper left corner of the size on the origin, and reads further options from
 * the description itself. Random details start from seeds that are fixed or come from the size, so
 * a widget looks the same on each run. lettering uses Cairo only to get outlines, which drawDisc
 * then paints like other paths.
 */
#include "sandbox/packer/interface/Widgets.h"

#include <algorithm>
#include <map>
#include <random>
#include <stdexcept>

#include <cairo.h>

namespace fern::packer {
namespace {

constexpr double beyond = 8;  // what is laid side by side or stretched goes on past its edges

struct Widget {
    double width;
    double height;
    Colour colour;
    // Only a reference, so the description must outlive the Widget; here that is the length of one
    // call.
    const Value& description;

    // The edge is often half the width of an outline, which keeps the line inside the size: 1.5
    // for a line of 3. A negative one makes the area larger, as drawGradient needs.
    Rectangle inner(double edge) const { return {edge, edge, width - 2 * edge, height - 2 * edge}; }
    // A "radius" in the description wins over the one that the kind would choose.
    double radius(double otherwise) const { return description["radius"].toReal(otherwise); }
};

// Half the height as radius makes the ends fully round. The white thins out downwards to 0.35 of
// its strength, so 0.42 ends at about 0.15.
void gloss(Drawing& drawing, const Rectangle& area, double strength) {
    drawing.fill(Path::rounded(area, area.height / 2),
                 Paint(Paint::down, Colour(0xffffff, strength), Colour(0xffffff, strength * 0.35)));
}

void drawButton(Drawing& drawing, const Widget& w) {
    constexpr double lip = 6;  // the darker edge below
    const double radius = w.radius((w.height - lip) * 0.36);
    // The face leaves room for the lip, which is the same shape moved down by 6 and painted first.
    // At a height of 80 the face runs from 1.5 to 72.5 and the lip shows down to 78.5.
    const Rectangle face{1.5, 1.5, w.width - 3, w.height - 3 - lip};
    drawing.shape(Path::rounded({face.x, face.y + lip, face.width, face.height}, radius), w.colour.lit(0.56), 3);
    drawing.shape(Path::rounded(face, radius), Paint(Paint::down, w.colour.lit(1.2), w.colour.lit(0.88)), 3);
    // The line lies 3 further in, and its radius is 3 smaller, so that it keeps an even distance
    // in the corners.
    drawing.stroke(Path::rounded({face.x + 3, face.y + 3, face.width - 6, face.height - 6}, radius - 3),
                   w.colour.lit(1.4).faded(0.55), 1.6);
    gloss(drawing, {face.x + 8, face.y + 5, face.width - 16, face.height * 0.36}, 0.42);
}

void drawDisc(Drawing& drawing, const Widget& w) {
    // Taken from the width alone, so the size should be as high as it is wide.
    const double r = w.width / 2 - 1.5;
    drawing.shape(Path::ellipse({w.width / 2, w.height / 2 + 1.5}, r, r - 1), w.colour.lit(0.56), 3);
    drawing.shape(Path::ellipse({w.width / 2, w.height / 2 - 2}, r, r - 2), Paint::round(w.colour), 3);
    gloss(drawing, {w.width * 0.24, w.height * 0.1, w.width * 0.52, w.height * 0.26}, 0.5);
    if (!w.description["mark"].isText()) return;
    // An "x" is made of two lines; any other mark is set in letters.
    if (w.description["mark"].text() != "x") {
        // lettering centres the text on x = 0 with its baseline on y = 0, so this move puts the
        // baseline at 0.7 of the height.
        const auto letter =
            lettering(w.description["mark"].toText(), "Comic Neue", w.width * 0.72).moved(w.width / 2, w.height * 0.7);
        drawing.stroke(letter, w.colour.lit(0.42), 6.5);
        return drawing.shape(letter, Colour("paper"), 2, Colour("paper"));
    }
    // The cross sits 2 above the middle, like the upper ellipse. At a width of 60, k is 10.2: the
    // dark lines are 15.2 wide and the light ones on top 9.2, which leaves a rim of 3 on each
    // side.
    const double k = w.width * 0.17, x = w.width / 2, y = w.height / 2 - 2;
    const auto cross = Path::line({{x - k, y - k}, {x + k, y + k}}) + Path::line({{x + k, y - k}, {x - k, y + k}});
    drawing.stroke(cross, w.colour.lit(0.42), k * 1.1 + 4);
    drawing.stroke(cross, Colour("paper"), k * 0.9);
}

void drawGrain(Drawing& drawing, const Path& area, const Rectangle& box, const Colour& wood) {
    // The seed comes from the size of the box, so equal boxes get the same grain. drawPlanks
    // varies the width for this reason.
    std::mt19937 random(unsigned(box.width * 7 + box.height));
    std::uniform_real_distribution<double> chance(0, 1);
    // Lines start in the first 0.7 of the width and are up to 130 long, so they can run over the
    // edge and are cut here. Without the unclip at the end, whatever is drawn later would be cut
    // too.
    drawing.clip(area);
    for (double y = box.y + 9; y < box.bottom(); y += 15 + 9 * chance(random)) {
        const double x = box.x + box.width * chance(random) * 0.7, length = 40 + 90 * chance(random);
        Path line;
        line.moveTo({x, y});
        line.bendTo({x + length / 2, y + 5 * chance(random) - 2}, {x + length, y + 2});
        drawing.stroke(line, wood.lit(0.7).faded(0.4), 2);
    }
    drawing.unclip();
}

void drawBoard(Drawing& drawing, const Widget& w) {
    const auto area = Path::rounded(w.inner(2), w.radius(30));
    drawing.shape(area, Paint(Paint::down, w.colour.lit(1.2), w.colour.lit(0.8)), 4);
    drawGrain(drawing, area, w.inner(2), w.colour);
    // Comes after the grain, so that the light line isn't crossed by it.
    drawing.stroke(Path::rounded(w.inner(5.5), w.radius(30) - 3), w.colour.lit(1.45).faded(0.45), 2);
}

// The area and radius are passed separately because the paper of a window is smaller than the
// widget, while the colours still come from the widget and its description.
void drawSheet(Drawing& drawing, const Widget& w, const Rectangle& area, double radius) {
    const auto paper = Path::rounded(area, radius);
    const Colour low = colourOf(w.description, "to", "#f2dcaf");
    drawing.shape(paper, Paint(Paint::down, w.colour.lit(1.02), low), 3, colourOf(w.description, "edge", "wood"));
    drawing.stroke(Path::rounded({area.x + 5, area.y + 5, area.width - 10, area.height - 10}, radius - 4),
                   Colour(0xffffff, 0.55), 2);
}

void drawPaper(Drawing& drawing, const Widget& w) { drawSheet(drawing, w, w.inner(1.5), w.radius(22)); }

// Cream paper on a wooden frame.
void drawWindow(Drawing& drawing, const Widget& w) {
    // The frame gets its own Widget in the colour of wood, which leaves the widget's colour to the
    // paper. The description goes along, so a "radius" shapes both: 30 for the frame means 22 for
    // the paper.
    drawBoard(drawing, {w.width, w.height, Colour("log"), w.description});
    drawSheet(drawing, w, w.inner(13), w.radius(30) - 8);
}

void drawRibbon(Drawing& drawing, const Widget& w) {
    const double tail = w.height * 0.5, fold = w.height * 0.16, low = w.height - 3;
    for (double side : {0.0, 1.0}) {
        // Mirrors the right side: at a width of 300, x(3) is 3 on the left and 297 on the right,
        // so one set of corners serves both tails.
        auto x = [&](double value) { return side > 0 ? w.width - value : value; };
        drawing.shape(Path::polygon({{x(3), fold + 4},
                                     {x(tail + 14), fold + 4},
                                     {x(tail + 14), low},
                                     {x(3), low},
                                     {x(3 + tail * 0.45), (fold + 4 + low) / 2}}),
                      Paint(Paint::down, w.colour.lit(0.92), w.colour.lit(0.68)), 3, w.colour.lit(0.38));
        // The dark fold joins the tail to the front. At a height of 100 it begins at 81, just
        // above the front's lower edge at 82, and reaches down to the tail's lower edge at 97.
        drawing.shape(Path::polygon({{x(tail), low - fold}, {x(tail + 14), low - fold}, {x(tail + 14), low}}),
                      w.colour.lit(0.45), 2, w.colour.lit(0.38));
    }
    // Painted last, because it has to cover the inner 14 units of both tails and the upper edges
    // of the folds.
    const Rectangle front{tail, 2, w.width - 2 * tail, w.height - fold - 4};
    drawing.shape(Path::rounded(front, 12), Paint(Paint::down, w.colour.lit(1.18), w.colour.lit(0.82)), 3,
                  w.colour.lit(0.38));
    drawing.stroke(Path::rounded({front.x + 5, front.y + 5, front.width - 10, front.height - 10}, 8),
                   w.colour.lit(1.5).faded(0.5), 1.8);
}

void drawBar(Drawing& drawing, const Widget& w) {
    // The browns are fixed; the widget's colour has no effect here. The radius is half the inner
    // height, which makes the ends fully round.
    drawing.shape(Path::rounded(w.inner(1.5), w.height / 2 - 1.5),
                  Paint(Paint::down, Colour(0x3e2717), Colour(0x6b4a33)), 3, Colour(0x3a2417));
}

void drawFill(Drawing& drawing, const Widget& w) {
    drawing.shape(Path::rounded(w.inner(1), w.radius(w.height / 2 - 1)),
                  Paint(Paint::down, w.colour.lit(1.25), w.colour.lit(0.78)), 2, w.colour.lit(0.5));
    // The shine keeps 0.3 of the height away from either end: on 200 by 40 it runs from 12 to 188.
    // The widget has to be wider than 0.6 of its height for any to be left.
    gloss(drawing, {w.height * 0.3, w.height * 0.15, w.width - w.height * 0.6, w.height * 0.3}, 0.5);
}

void drawSlot(Drawing& drawing, const Widget& w) {
    const double radius = w.radius(16);
    drawing.shape(Path::rounded(w.inner(1.5), radius),
                  Paint(Paint::down, w.colour.mixed(Colour("clay"), 0.45), w.colour.lit(1.02)), 2.6, Colour("wood"));
    drawing.stroke(Path::rounded(w.inner(4.5), radius - 3), Colour(0xffffff, 0.4), 2);
}

// A frame with a view inside, for faces.
void drawMedal(Drawing& drawing, const Widget& w) {
    const Point middle{w.width / 2, w.height / 2};
    const double r = w.width / 2 - 2;
    drawing.shape(Path::ellipse(middle, r, r), Paint(Paint::down, Colour("log").lit(1.25), Colour("log").lit(0.8)), 4);
    // Leaves a ring 10 wide: at a width of 100 the radii are 48 and 38. The ring is always of
    // wood, and the widget's colour goes to the view.
    drawing.shape(Path::ellipse(middle, r - 10, r - 10), Paint(Paint::down, w.colour.lit(1.15), w.colour.lit(0.88)),
                  2.6);
}

// Its tail, so long, points "left" or "down".
void drawBubble(Drawing& drawing, const Widget& w) {
    const double length = w.description["length"].toReal(14), half = length * 0.6;
    // Any other "tail", or none, points down.
    const bool isLeft = w.description["tail"].text() == "left";
    // The body gives up the tail's length on the side where it points. On 200 by 100 with a length
    // of 14, a left tail leaves 183 by 94 from x = 14, and one that points down leaves 194 by 83.
    const Rectangle area{isLeft ? length : 3, 3, w.width - 3 - (isLeft ? length : 3),
                         w.height - 3 - (isLeft ? 3 : length)};
    const double x = w.width / 2, y = w.height * 0.5;
    const Path tail =
        isLeft ? Path::polygon({{length + 4, y - half}, {3, y + half}, {length + 4, y + half}})
               : Path::polygon({{x - half, area.bottom() - 2}, {x, w.height - 3}, {x + half, area.bottom() - 2}});
    const auto body = Path::rounded(area, w.radius(std::min(44.0, area.height * 0.3)));
    const Colour low = w.colour.mixed(Colour(0xe8c98f), 0.4);
    // Body and tail are outlined together before either is filled. The fills then cover the inner
    // half of the line, and with it the part that would cross the joint.
    drawing.stroke(body + tail, ink::outline, 6);
    // The tail gets the colour that the body has where they meet: halfway down its gradient on the
    // left, the lowest one below.
    drawing.fill(tail, isLeft ? w.colour.mixed(low, 0.5) : low);
    drawing.fill(body, Paint(Paint::down, w.colour, low));
}

// A flat surface that may run down to another colour, with an outline in the colour "edge" if there is one.
void drawPlain(Drawing& drawing, const Widget& w) {
    const Colour low = w.description.has("to") ? colourOf(w.description, "to", "paper") : w.colour;
    // Without an outline the surface can fill its whole size; with one it is drawn 1.5 further in
    // to make room for the line.
    if (!w.description.has("edge"))
        return drawing.fill(Path::rounded(w.inner(0), w.radius(0.1)), Paint(Paint::down, w.colour, low));
    drawing.shape(Path::rounded(w.inner(1.5), w.radius(0.1)), Paint::lit(w.colour, 0.5), 2.6,
                  Colour(w.description["edge"].text()));
}

// Only the edge, `thick` wide: around what the game puts inside. A "bare" one has no outline of its own.
void drawRim(Drawing& drawing, const Widget& w) {
    const double thick = w.description["thick"].toReal(6);
    const bool isBare = w.description["bare"].isTrue();
    // With a thickness of 6 the line lies 5.5 inside, and its outline, 10.4 wide, begins 0.3 from
    // the edge. A bare one lies 3 inside, so its colour reaches the edge.
    const auto line = Path::rounded(w.inner(thick / 2 + (isBare ? 0 : 2.5)), w.radius(12));
    if (!isBare) drawing.stroke(line, ink::outline, thick + 4.4);
    drawing.stroke(line, w.colour, thick);
}

// A wall of boards that runs from one side of the screen to the other.
void drawPlanks(Drawing& drawing, const Widget& w) {
    // Boards are at least about 76 high, and there is always one: a height of 200 gives 2 boards
    // of 98 each.
    const int count = std::max(1, int(w.height / 76));
    const double high = (w.height - 4) / count;
    for (int i = 0; i < count; ++i) {
        // The factors 0.96, 1.04 and 1 take turns, so that neighbouring boards can be told apart.
        const Colour wood = w.colour.lit(1 + 0.04 * (i * 2 % 3 - 1));
        const Rectangle area{-beyond, 2 + i * high, w.width + 2 * beyond + i, high};
        const auto plank = Path::rounded(area, 0.1);
        drawing.shape(plank, Paint(Paint::down, wood.lit(1.1), wood.lit(0.88)), 3, wood.lit(0.55));
        drawing.stroke(Path::line({{area.x, area.y + 4}, {area.right(), area.y + 4}}), wood.lit(1.4).faded(0.5), 2);
        // The grain is drawn in stretches of about 300. The small additions to the width give each
        // stretch another seed than the ones beside and below it, which would otherwise show the
        // same lines.
        for (double x = 0; x < w.width; x += 300) drawGrain(drawing, plank, {x, area.y, 300 + x / 100 + i, high}, wood);
    }
    for (double y : {2.0, w.height - 2})
        drawing.stroke(Path::line({{-beyond, y}, {w.width + beyond, y}}), ink::outline, 4);
}

// Grass with tufts and daisies: a "round" patch, or a strip with a wavy upper edge.
void drawMeadow(Drawing& drawing, const Widget& w) {
    std::mt19937 random(5);
    std::uniform_real_distribution<double> chance(0, 1);
    Path area = Path::ellipse({w.width / 2, w.height / 2}, w.width / 2 - 2, w.height / 2 - 2);
    if (!w.description["round"].isTrue()) {
        std::vector<Point> edge;
        // The points start at -200 and go on past the width, so that the ends of the curve and the
        // outline at the sides lie out of sight. The height of the edge varies between 6 and 28.
        for (double x = -200; x < w.width + 400; x += 170) edge.push_back({x, 6 + 22 * chance(random)});
        area = Path::smooth(edge, false);
        area.lineTo({w.width + 200, w.height + beyond});
        area.lineTo({-200, w.height + beyond});
        area.close();
    }
    const Colour edge = w.description["edge"].isText() ? Colour(w.description["edge"].text()) : w.colour.lit(0.55);
    drawing.shape(area, Paint(Paint::down, w.colour.lit(1.08), w.colour.lit(0.84)), 2.6, edge);
    drawing.clip(area);
    // One tuft for every 3200 square units, and a daisy on every fourth, beginning with the first:
    // 640 by 100 gets 20 tufts and 5 daisies. The clip cuts those that stick out of the patch.
    for (int i = 0; i < w.width * w.height / 3200; ++i) {
        const double x = w.width * chance(random), y = w.height * (0.24 + 0.7 * chance(random));
        drawing.stroke(Path("M-6,-6 L-3,0 M0,-9 L0,0 M6,-6 L3,0").moved(x, y), w.colour.lit(0.7), 2);
        if (i % 4 == 0) drawing.shape(Path::ellipse({x, y - 11}, 3, 3), Colour("gold"), 2.6, Colour("white"));
    }
    drawing.unclip();
}

void drawGradient(Drawing& drawing, const Widget& w) {
    const Colour low = w.description["to"].isText() ? Colour(w.description["to"].text()) : w.colour;
    const auto way = w.description["across"].isTrue() ? Paint::across : Paint::down;
    // Filled past the size on all sides, so that the margin which a sheet renders around the
    // picture gets colour too.
    drawing.fill(Path::rounded(w.inner(-beyond), 0.1), Paint(way, w.colour, low));
}

// The village against the evening sky.
void drawSkyline(Drawing& drawing, const Widget& w) {
    std::mt19937 random(12);
    std::uniform_real_distribution<double> chance(0, 1);
    // The far row comes first: paler, smaller and on higher ground. At a height of 100 it stands
    // at 62 with a unit of 26, the near one at 78 with a unit of 34.
    for (int row = 0; row < 2; ++row) {
        const Colour colour = row == 0 ? w.colour.faded(0.45) : w.colour;
        const double ground = w.height * (row == 0 ? 0.62 : 0.78), unit = w.height * (row == 0 ? 0.26 : 0.34);
        // A row is gathered into one path and filled once, since in a faded colour shapes filled
        // one by one would show darker where they overlap.
        Path all = Path::rounded({0, ground, w.width, w.height - ground}, 0.1);
        for (double x = unit * chance(random) * 0.5; x < w.width - unit; x += unit * (1 + 0.9 * chance(random))) {
            const double high = unit * (0.7 + 0.4 * chance(random));
            if (chance(random) < 0.4) {  // a tree
                all = all + Path::ellipse({x + unit * 0.4, ground - high * 0.55}, unit * 0.34, high * 0.5) +
                      Path::rounded({x + unit * 0.36, ground - high * 0.3, unit * 0.08, high * 0.4}, 1);
                continue;
            }
            // A house: its walls reach 2 into the ground so that no gap shows, and the roof juts
            // out by 0.1 of a unit on both sides.
            all = all + Path::polygon({{x, ground + 2},
                                       {x, ground - high * 0.6},
                                       {x - unit * 0.1, ground - high * 0.55},
                                       {x + unit * 0.42, ground - high * 1.15},
                                       {x + unit * 0.94, ground - high * 0.55},
                                       {x + unit * 0.84, ground - high * 0.6},
                                       {x + unit * 0.84, ground + 2}});
        }
        drawing.fill(all, colour);
    }
}

void drawShade(Drawing& drawing, const Widget& w) {
    drawing.shadow(Path::ellipse({w.width / 2, w.height / 2}, w.width * 0.36, w.height * 0.3), w.height * 0.2, 0.4);
}

// Dark, for white letters, but bright while it is "open". Its "colour" is for the one that stands out.
void drawTab(Drawing& drawing, const Widget& w) {
    // Read again from the description, because w.colour is already "paper" if none was given, and
    // a tab has other defaults.
    const Colour colour = colourOf(w.description, "colour", w.description["open"].isTrue() ? "#ffd968" : "log");
    Path tab;
    // The sides and top lie 2 inside, but the lower edge is right on the height. Both upper
    // corners are rounded over 14 units.
    tab.moveTo({2, w.height});
    tab.lineTo({2, 16});
    tab.bendTo({2, 2}, {16, 2});
    tab.lineTo({w.width - 16, 2});
    tab.bendTo({w.width - 2, 2}, {w.width - 2, 16});
    tab.lineTo({w.width - 2, w.height});
    tab.close();
    drawing.shape(tab, Paint(Paint::down, colour.lit(1.1), colour.lit(0.94)), 3.4);
}

// A new widget needs its function and an entry here. The table is filled when the program starts,
// so drawWidget must not be called while another file's globals are still being set up.
const std::map<std::string_view, void (*)(Drawing&, const Widget&)> kinds = {
    {"button", drawButton}, {"disc", drawDisc},       {"board", drawBoard},   {"paper", drawPaper},
    {"window", drawWindow}, {"ribbon", drawRibbon},   {"bar", drawBar},       {"fill", drawFill},
    {"slot", drawSlot},     {"medal", drawMedal},     {"bubble", drawBubble}, {"gradient", drawGradient},
    {"shade", drawShade},   {"skyline", drawSkyline}, {"tab", drawTab},       {"plain", drawPlain},
    {"rim", drawRim},       {"planks", drawPlanks},   {"meadow", drawMeadow},
};

}  // namespace

// The size is passed apart from the description, so the caller decides how large to draw. An
// unknown "is" throws.
Drawing drawWidget(const Value& description, Point size) {
    auto kind = kinds.find(description["is"].text());
    if (kind == kinds.end()) throw std::runtime_error("no widget is a \"" + description["is"].toText() + "\"");
    const Colour colour = colourOf(description, "colour", "paper");
    Drawing drawing;
    kind->second(drawing, {size.x, size.y, colour, description});
    return drawing;
}

Path lettering(const std::string& text, const std::string& family, double size) {
    // Nothing is painted on this surface: it only gives Cairo a context in which to lay out the
    // text, and with no extents it has no bounds.
    auto surface = cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr);
    auto cairo = cairo_create(surface);
    // Cairo takes another font without an error if the family isn't installed, and the letters
    // then come out different.
    cairo_select_font_face(cairo, family.c_str(), CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(cairo, size);
    cairo_text_extents_t extents;
    cairo_text_extents(cairo, text.c_str(), &extents);
    // Centres the ink rather than the advance: with a width of 100 and a bearing of 5 the pen
    // starts at -55, and the letters reach from -50 to 50.
    cairo_move_to(cairo, -extents.width / 2 - extents.x_bearing, 0);
    cairo_text_path(cairo, text.c_str());

    Path path;
    auto copy = cairo_copy_path(cairo);
    // An element is a header followed by its points, and its length counts both: 4 for a curve. So
    // the points of an element start at 1, and the length leads to the next header.
    for (int i = 0; i < copy->num_data; i += copy->data[i].header.length) {
        auto point = [&](int n) { return Point{copy->data[i + n].point.x, copy->data[i + n].point.y}; };
        switch (copy->data[i].header.type) {
        case CAIRO_PATH_MOVE_TO:
            path.moveTo(point(1));
            break;
        case CAIRO_PATH_LINE_TO:
            path.lineTo(point(1));
            break;
        case CAIRO_PATH_CURVE_TO:
            path.curveTo(point(1), point(2), point(3));
            break;
        case CAIRO_PATH_CLOSE_PATH:
            path.close();
            break;
        }
    }
    // The copy, the context and the surface are all owned here, and each needs its own call.
    cairo_path_destroy(copy);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    return path;
}

}  // namespace fern::packer
