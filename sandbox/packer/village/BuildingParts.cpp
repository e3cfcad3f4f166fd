/*
 * Draws the parts of a building that stand still. stillPart() maps the name of a kind to its
 * drawing function, and these all take the same three arguments: each reads the members of its
 * part, with defaults for many of them, and paints at once into the given drawing. The shadows
 * that parts cast go through drawPartShadow() instead, so that a caller can lay them all down
 * before the first part.
 */
#include "sandbox/packer/village/BuildingParts.h"

#include <map>
#include <sstream>

#include "sandbox/packer/village/House.h"
#include "sandbox/packer/village/Jetty.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {

// A member of another type counts as missing, too, so a number here gives the default.
std::string textOf(const Value& part, const char* member, const char* otherwise) {
    return part[member].isText() ? part[member].toText() : otherwise;
}

Point3 pointOf(const Value& list) { return {list[0].toReal(), list[1].toReal(), list[2].toReal()}; }

// Anything but "left" means right, even a misspelt word; a missing side means left.
Side sideOf(const Value& part) { return textOf(part, "side", "left") == "left" ? Side::left : Side::right; }

namespace {

// The list holds x0, y0, x1 and y1; the other two come from the part itself. `height` is only the
// default of its kind.
Block blockOf(const Value& corners, const Value& part, double height) {
    return {corners[0].toReal(), corners[1].toReal(), corners[2].toReal(),
            corners[3].toReal(), part["z"].toReal(),  part["height"].toReal(height)};
}

// "window 1.05 teal": kind, place along the wall and, if wanted, colour.
void readOpenings(const Value& list, Side side, std::vector<Opening>& openings) {
    for (auto& item : list.items()) {
        std::istringstream words(item.toText());
        Opening opening{"", side, 0, Colour("wood")};
        std::string colour;
        // "door 0.4" leaves the colour empty, so the wood stays. A place that is no number becomes
        // 0, and the stream then fails, so the colour after it isn't read either.
        words >> opening.kind >> opening.at >> colour;
        if (!colour.empty()) opening.colour = Colour(colour);
        openings.push_back(opening);
    }
}

void drawHousePart(Drawing& drawing, const Value& part, const Props&) {
    House house;
    house.block = blockOf(part["house"], part, 1.05);
    house.walls = textOf(part, "walls", "plaster");
    // The walls have to be known first, because log walls get another default colour.
    house.wallColour = colourOf(part, "wall", house.walls == "log" ? "log" : "wall");
    house.roof = textOf(part, "roof", "gable_x");
    house.roofColour = colourOf(part, "roof_colour", "red");
    house.cover = textOf(part, "cover", "tiles");
    house.rise = part["rise"].toReal(0.66);
    house.overhang = part["overhang"].toReal(0.13);
    readOpenings(part["left"], Side::left, house.openings);
    readOpenings(part["right"], Side::right, house.openings);
    drawHouse(drawing, house);
}

void drawTowerPart(Drawing& drawing, const Value& part, const Props&) {
    const auto& t = part["tower"];
    drawTower(drawing, {t[0].toReal(), t[1].toReal()}, t[2].toReal(), part["height"].toReal(1.2),
              colourOf(part, "wall", "wall"), colourOf(part, "roof_colour", "red"), part["rise"].toReal(0.9),
              textOf(part, "cover", "tiles"));
}

void drawBoxPart(Drawing& drawing, const Value& part, const Props&) {
    drawBox(drawing, blockOf(part["box"], part, 0.3), colourOf(part, "colour", "plank"));
}

void drawDeckPart(Drawing& drawing, const Value& part, const Props&) {
    drawDeck(drawing, {blockOf(part["deck"], part, 0.08), part["plank"].toReal(0.2), !part["across"].isTrue()});
}

void drawPostsPart(Drawing& drawing, const Value& part, const Props&) {
    constexpr double height = 0.36, ropes = 0.18;
    const double z = part["z"].toReal();
    std::vector<Point3> feet;
    for (const Value& place : part["posts"].items()) feet.push_back({place[0].toReal(), place[1].toReal(), z});
    for (std::size_t i = 0; i < feet.size(); ++i) {
        // Each rope is drawn before the post at its end, which covers it there. Three posts get
        // two ropes, and a single one gets none.
        if (i > 0) drawRope(drawing, feet[i - 1] + Point3{0, 0, ropes}, feet[i] + Point3{0, 0, ropes});
        drawPost(drawing, feet[i], height);
    }
}

void drawPilesPart(Drawing& drawing, const Value& part, const Props&) {
    for (const Value& place : part["piles"].items()) drawPile(drawing, {place[0].toReal(), place[1].toReal()});
}

void drawShadePart(Drawing& drawing, const Value& part, const Props&) {
    const Block b = blockOf(part["shade"], part, 0);
    drawing.shadow(flat({{b.x0, b.y0, b.z}, {b.x1, b.y0, b.z}, {b.x1, b.y1, b.z}, {b.x0, b.y1, b.z}}),
                   part["softness"].toReal(5), 0.34,
                   part.has("colour") ? colourOf(part, "colour", "").lit(0.6) : ink::shade);
}

void drawYardPart(Drawing& drawing, const Value& part, const Props&) {
    const auto& c = part["yard"];
    const double x0 = c[0].toReal(), y0 = c[1].toReal(), x1 = c[2].toReal(), y1 = c[3].toReal();
    const Colour colour = colourOf(part, "colour", "path");
    const Point a = project({x0, y0, 0}), b = project({x1, y0, 0}), d = project({x1, y1, 0}), e = project({x0, y1, 0});
    auto middle = [](Point p, Point q) { return Point{(p.x + q.x) / 2, (p.y + q.y) / 2}; };
    Path yard;
    // Starts in the middle of a side and bends round each corner to the middle of the next, so the
    // yard touches its rectangle only at four points and has no sharp corner.
    yard.moveTo(middle(a, b));
    yard.bendTo(b, middle(b, d));
    yard.bendTo(d, middle(d, e));
    yard.bendTo(e, middle(e, a));
    yard.bendTo(a, middle(a, b));
    yard.close();
    drawing.shape(yard, colour, 3, colour.lit(0.86));
}

void drawPropPart(Drawing& drawing, const Value& part, const Props& props) {
    const Point at = project(pointOf(part["at"]));
    const double size = part["scale"].toReal(1), mirror = part["mirrored"].isTrue() ? -1 : 1;
    Drawing thing;
    props.things.draw(thing, part["prop"].toText());
    // The negative x scale mirrors the thing about its own origin, so it stays at `at`.
    drawing.draw(thing, {size * mirror, 0, 0, size, at.x, at.y});
}

// A board with an icon, on a face of the house.
void drawSignPart(Drawing& drawing, const Value& part, const Props& props) {
    const double size = part["scale"].toReal(0.5);
    const auto corner = pointOf(part["at"]);
    const Matrix face = sideOf(part) == Side::left ? leftFace(corner) : rightFace(corner);
    drawing.shape(Path::rounded({0, 0, size, size}, size * 0.22).on(face), Paint::lit(Colour("plank")), 2.4);
    drawing.shape(Path::rounded({size * 0.09, size * 0.09, size * 0.82, size * 0.82}, size * 0.16).on(face),
                  colourOf(part, "colour", "paper"), 1.6);
    Drawing icon;
    const auto name = part["sign"].toText();
    (props.goods.has(name) ? props.goods : props.signs).draw(icon, name);
    // Brings 58 units of the icon to 0.72 of the board: at size 0.5 they become 0.36.
    const double k = size * 0.72 / 58;
    const Point middle = face.apply(Point{size / 2, size / 2});
    // c and d are negated to turn the icon's y axis against that of the face, and the icon's
    // origin goes to the middle of the board.
    drawing.draw(icon, {face.a * k, face.b * k, -face.c * k, -face.d * k, middle.x, middle.y});
}

void drawTreePart(Drawing& drawing, const Value& part, const Props&) {
    Tree tree;
    tree.shape = part["tree"].toText();
    tree.leaves = colourOf(part, "leaves", "leaf");
    tree.size = part["scale"].toReal(1);
    tree.fruits = part["fruits"].toInt(0);
    tree.fruit = colourOf(part, "fruit", "heart");
    const Point at = project(pointOf(part["at"]));
    drawing.draw(wholeTree(tree), {1, 0, 0, 1, at.x, at.y});
}

// A door or window on a tower, which has no flat walls of its own.
void drawOpeningPart(Drawing& drawing, const Value& part, const Props&) {
    const auto corner = pointOf(part["at"]);
    const Matrix face = sideOf(part) == Side::left ? leftFace(corner) : rightFace(corner);
    // Its place along the wall is 0, because the face already begins at `at`.
    drawOpening(drawing, face, {part["opening"].toText(), sideOf(part), 0, colourOf(part, "colour", "wood")},
                Colour("white"));
}

}  // namespace

void drawPartShadow(Drawing& drawing, const Value& part) {
    if (part.has("house")) drawGroundShadow(drawing, blockOf(part["house"], part, 1));
    if (part.has("box") && part["z"].toReal() < 0.1) drawGroundShadow(drawing, blockOf(part["box"], part, 0.3));
    if (part.has("tower")) {
        const auto& t = part["tower"];
        // A square stands in for the round tower: a radius of 0.5 gives 0.36 to each side of the
        // centre.
        const double r = t[2].toReal() * 0.72;
        drawGroundShadow(drawing, {t[0].toReal() - r, t[1].toReal() - r, t[0].toReal() + r, t[1].toReal() + r, 0, 1.4});
    }
    // "shadow" is both a switch and a size: a missing one counts as 1 and gives 20 by 8, 0.5 gives
    // 10 by 4, and 0 gives none.
    if (part.has("prop") && part["shadow"].toReal(1) > 0) {
        const Point at = project(pointOf(part["at"]));
        const double wide = part["shadow"].toReal(1) * 20;
        drawing.shadow(Path::ellipse({at.x + 4, at.y}, wide, wide * 0.4), 5, 0.28);
    }
}

// Returns null for an unknown kind, so the builder can go on to its moving parts. The table is
// built once, even when several threads draw buildings at the same time.
StillPart stillPart(std::string_view kind) {
    static const std::map<std::string_view, StillPart> parts = {
        {"house", drawHousePart}, {"tower", drawTowerPart}, {"box", drawBoxPart},     {"yard", drawYardPart},
        {"deck", drawDeckPart},   {"posts", drawPostsPart}, {"piles", drawPilesPart}, {"shade", drawShadePart},
        {"prop", drawPropPart},   {"sign", drawSignPart},   {"tree", drawTreePart},   {"opening", drawOpeningPart},
    };
    auto part = parts.find(kind);
    return part == parts.end() ? nullptr : part->second;
}

}  // namespace fern::packer
