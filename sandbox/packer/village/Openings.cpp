
/*
 * Draws each kind of opening onto a wall, with drawOpening choosing the painter by the kind's
 * name. Shapes are laid out in tiles, with y going up from the foot of the wall, and pass through
 * the face matrix. Line widths, and circles whose centre goes through face.apply, are given in
 * units of the drawing and so are not slanted. Parts are painted from back to front, which makes
 * the order of calls matter.
 */
#include "sandbox/packer/village/House.h"

// Doors and windows. They are drawn in tiles on the face that they sit in, and the face puts them into perspective.
namespace fern::packer {
namespace {

Path arch(double width, double height, double round) {
    Path path;
    path.moveTo({0, 0});
    path.lineTo({0, height - round});
    // The curve's crown stays a little below `height`, by 0.175 of `round`: a door of 0.66 with a
    // round of 0.18 peaks near 0.63.
    path.curveTo({0, height + round * 0.1}, {width, height + round * 0.1}, {width, height - round});
    path.lineTo({width, 0});
    path.close();
    return path;
}

void drawDoor(Drawing& drawing, const Matrix& face, const Opening& opening, const Colour& trim) {
    constexpr double w = 0.42, h = 0.66;
    const Colour wood = opening.colour;
    // The frame is 0.1 wider than the leaf and moved back by half of that, so it shows 0.05 on
    // both sides.
    drawing.shape(arch(w + 0.1, h + 0.05, 0.2).moved(-0.05, 0).on(face), trim.mixed(Colour("stone"), 0.5), 2);
    auto leaf = arch(w, h, 0.18).on(face);
    drawing.shape(leaf, Paint::lit(wood), 1.8);
    for (double u : {0.105, 0.21, 0.315}) {
        drawing.stroke(Path::line({{u, 0.01}, {u, h - 0.05}}).on(face), wood.lit(0.62), 1.3);
    }
    for (double v : {0.14, 0.44}) {
        drawing.stroke(Path::line({{0.02, v}, {0.2, v}}).on(face), Colour("iron").lit(0.7), 3);
    }
    // Only the centre is put into perspective, so the knob stays a true circle.
    drawing.shape(Path::ellipse(face.apply(Point{w - 0.07, 0.3}), 2.6, 2.6), Colour("gold"), 1.2);
}

void drawFlowers(Drawing& drawing, const Matrix& face, double width) {
    // The box hangs below y = 0, so the matrix passed in must have its origin on the window's
    // sill.
    drawing.shape(Path::polygon({{-0.05, -0.1}, {width + 0.05, -0.1}, {width + 0.07, -0.01}, {-0.07, -0.01}}).on(face),
                  Paint::lit(Colour("plank")), 1.7);
    const Colour petals[] = {Colour("heart"), Colour("gold"), Colour(0xfff4f0), Colour("rose")};
    for (int i = 0; i < 6; ++i) {
        // Six tufts run from 0.03 before the window to 0.03 past it, and hide the upper rim of the
        // box before the flowers go on.
        const Point leaf = face.apply(Point{-0.03 + i * (width + 0.06) / 5, 0.0});
        drawing.fill(Path::ellipse({leaf.x, leaf.y + 1}, 4.6, 3.6), Colour("leaf").lit(0.86));
    }
    for (int i = 0; i < 5; ++i) {
        // Five flowers span the window exactly and alternate between heights 0.035 and 0.05; the
        // fifth takes the first petal colour again.
        const Point p = face.apply(Point{i * width / 4, 0.035 + 0.015 * (i % 2)});
        drawing.shape(Path::ellipse(p, 3.7, 3.7), petals[i % 4], 0.9, Colour(0x7a2f38));
        drawing.fill(Path::ellipse(p, 1.2, 1.2), Colour(0xffe9a0));
    }
}

void drawWindow(Drawing& drawing, const Matrix& face, const Opening& opening, const Colour& trim, bool boxed) {
    constexpr double w = 0.36, h = 0.38;
    Matrix up = face;
    const Point low = face.apply(Point{0, 0.32});
    // Only the origin moves, 0.32 up the wall; slant and scale stay those of the face. Everything
    // below is measured from the sill.
    up.tx = low.x, up.ty = low.y;
    // These come before the frame, which reaches 0.01 over the inner edge of each: the left
    // shutter ends at -0.03 and the frame begins at -0.04.
    for (double u : {-0.17, w + 0.03}) {  // shutters
        if (!boxed) break;
        auto shutter = Path::rounded({u, 0, 0.14, h}, 0.02).on(up);
        drawing.shape(shutter, Paint::lit(opening.colour), 1.6);
        for (double v : {0.09, 0.19, 0.29}) {
            drawing.stroke(Path::line({{u + 0.03, v}, {u + 0.11, v}}).on(up), opening.colour.lit(0.66), 1.3);
        }
    }
    drawing.shape(arch(w + 0.08, h + 0.07, 0.1).moved(-0.04, -0.03).on(up), trim, 1.8);
    auto glass = arch(w, h, 0.09).on(up);
    drawing.shape(glass, Paint(Paint::slanted, Colour(0xbcecf6), Colour(0x5fa6c4)), 1.4);
    // The gleam reaches up to 0.4, above the glass at 0.38, so it is cut to the pane. The clip
    // must end before the bars and flowers, which would be cut as well.
    drawing.clip(glass);
    drawing.fill(Path::polygon({{0.02, 0.12}, {0.2, 0.4}, {0.3, 0.4}, {0.08, 0.06}}).on(up), Colour(0xffffff, 0.42));
    drawing.unclip();
    drawing.stroke(Path::line({{w / 2, 0}, {w / 2, h}}).on(up), trim, 2.6);
    drawing.stroke(Path::line({{0, h / 2}, {w, h / 2}}).on(up), trim, 2.6);
    if (boxed) drawFlowers(drawing, up, w);
}

void drawRoundWindow(Drawing& drawing, const Matrix& face, const Colour& trim) {
    // All circles share this centre. The bars reach 0.12 from it, just within the glass of radius
    // 0.125, so their ends meet the frame.
    auto centre = [&](double r) { return Path::ellipse({0.15, 0.62}, r, r).on(face); };
    drawing.shape(centre(0.17), trim, 1.8);
    drawing.shape(centre(0.125), Paint(Paint::slanted, Colour(0xbcecf6), Colour(0x5fa6c4)), 1.4);
    drawing.stroke(Path::line({{0.15, 0.5}, {0.15, 0.74}}).on(face), trim, 2);
    drawing.stroke(Path::line({{0.03, 0.62}, {0.27, 0.62}}).on(face), trim, 2);
}

// A wide barn door with a cross of boards.
void drawGate(Drawing& drawing, const Matrix& face, const Opening& opening, const Colour& trim) {
    constexpr double w = 0.72, h = 0.72;
    drawing.shape(Path::rounded({-0.04, 0, w + 0.08, h + 0.04}, 0.03).on(face), trim, 1.8);
    // Two leaves of 0.36 each carry one slanting board, from low left to high right: on the first
    // it runs from (0.03, 0.05) to (0.33, 0.67).
    for (double u : {0.0, w / 2}) {
        auto leaf = Path::rounded({u, 0, w / 2, h}, 0.01).on(face);
        drawing.shape(leaf, Paint::lit(opening.colour), 1.6);
        drawing.stroke(Path::line({{u + 0.03, 0.05}, {u + w / 2 - 0.03, h - 0.05}}).on(face), ink::outline, 6.5);
        drawing.stroke(Path::line({{u + 0.03, 0.05}, {u + w / 2 - 0.03, h - 0.05}}).on(face), trim, 3.6);
    }
}

void drawKennelDoor(Drawing& drawing, const Matrix& face) {
    drawing.shape(arch(0.36, 0.4, 0.17).on(face), Paint(Paint::down, Colour(0x2e1c14), Colour(0x5b3b26)), 2);
}

// Logs wait in it for the fire.
void drawOven(Drawing& drawing, const Matrix& face) {
    drawing.shape(arch(0.62, 0.62, 0.3).moved(-0.08, 0).on(face), Paint::lit(Colour("stone")), 2);
    auto mouth = arch(0.46, 0.48, 0.22).on(face);
    drawing.shape(mouth, Paint(Paint::down, Colour(0x2e1c14), Colour(0x5b3b26)), 1.8);
    // Thick strokes would poke out past the mouth, so the logs are cut to it.
    drawing.clip(mouth);
    for (const auto& log : {Path::line({{0.02, 0.05}, {0.4, 0.13}}), Path::line({{0.06, 0.14}, {0.44, 0.05}})}) {
        drawing.stroke(log.on(face), ink::outline, 9);
        drawing.stroke(log.on(face), Colour("log").lit(0.8), 6);
    }
    drawing.unclip();
}

}  // namespace

void drawOpening(Drawing& drawing, const Matrix& face, const Opening& opening, const Colour& trim) {
    // The names exclude each other, so at most one painter runs. A kind that is not listed draws
    // nothing and raises no error; a new kind needs its own line here.
    if (opening.kind == "door") drawDoor(drawing, face, opening, trim);
    if (opening.kind == "window") drawWindow(drawing, face, opening, trim, true);
    if (opening.kind == "plain_window") drawWindow(drawing, face, opening, trim, false);
    if (opening.kind == "round_window") drawRoundWindow(drawing, face, trim);
    if (opening.kind == "gate") drawGate(drawing, face, opening, trim);
    if (opening.kind == "oven") drawOven(drawing, face);
    if (opening.kind == "kennel_door") drawKennelDoor(drawing, face);
}

}  // namespace fern::packer
