#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <set>

#include "platform/io/Formats.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/village/Plants.h"
#include "sandbox/packer/village/Shore.h"

// The valley that the village lies in, put together from a few pictures that repeat.
namespace fern::packer {
namespace {

constexpr double turn = 2 * std::numbers::pi;

constexpr Rectangle whole{0, 0, 5632, 3328};
constexpr double texelsOfTile = 105;  // of pieces that are stored as seen from above

// A piece of so many tiles in the kit's perspective, a little larger than it is.
Path diamond(double columns, double rows, double around = 0.2) {
    const double right = columns + around, low = rows + around;
    return flat({{-around, -around, 0}, {right, -around, 0}, {right, low, 0}, {-around, low, 0}});
}

class Ground {
public:
    explicit Ground(const Value& valley, const SvgSource& wild)
        : plane_{valley["map"][0].toReal(), valley["map"][1].toReal()}, wild_(wild) {
        for (auto& column : valley["water"].items()) {
            for (int row = column[1].toInt(); row <= column[2].toInt(); ++row) water_.insert({column[0].toInt(), row});
        }
        clip_.name = "mw_mobile_background";
    }

    Clip make() {
        layGrass();
        layWater();
        layLake();
        scatterSmallThings();
        plantForest();
        clip_.animations["1"] = {{std::move(frame_)}, {}, {}};
        return std::move(clip_);
    }

private:
    void put(int picture, const Matrix& place) { frame_.push_back({picture, place}); }
    void put(int picture, Point at, double scale = 1, bool mirrored = false) {
        put(picture, {mirrored ? -scale : scale, 0, 0, scale, at.x, at.y});
    }
    double chance() { return std::uniform_real_distribution<double>(0, 1)(random_); }

    bool isWater(double column, double row, double around = 0) const {
        for (double dx : {-around, 0.0, around}) {
            for (double dy : {-around, 0.0, around}) {
                if (water_.contains({int(std::floor(column + dx)), int(std::floor(row + dy))})) return true;
            }
        }
        return false;
    }
    bool isOnMap(double column, double row, double edge = 0) const {
        return column > edge && row > edge && column < plane_.columns - edge && row < plane_.rows - edge;
    }

    // --- Grass: a piece of a few tiles, of which each row and column begins where the last one ends

    void layGrass() {
        constexpr int across = 4, down = 7;
        const double width = across * tileWidth, height = down * tileHeight;
        Drawing piece;
        const Rectangle margin{-20, -20, width + 40, height + 40};
        piece.fill(Path::rounded(margin, 0.1), Colour("grass"));
        for (int i = -1; i <= 2 * across + 1; ++i) {
            for (int j = -1; j <= 2 * down + 1; ++j) {
                if ((i + j) % 2 != 0) continue;
                if (i % 2 != 0) continue;  // every other diamond is a little darker
                const double x = i * tileWidth / 2, y = j * tileHeight / 2;
                piece.fill(Path::polygon({{x, y - tileHeight / 2},
                                          {x + tileWidth / 2, y},
                                          {x, y + tileHeight / 2},
                                          {x - tileWidth / 2, y}}),
                           Colour(0x9fca55));
            }
        }
        const int grass = clip_.add(std::move(piece), {0, 0, width, height});

        const Point right{double(across), -double(across)}, low{double(down), double(down)};
        for (int i = -8; i <= 8; ++i) {
            for (int j = -2; j <= 6; ++j) {
                const Point origin{right.x * i + low.x * j, right.y * i + low.y * j};
                Matrix place = plane_.steps(origin, right, low);
                place.a /= width, place.b /= width, place.c /= height, place.d /= height;
                if (place.apply(Rectangle{0, 0, width, height}).intersects(whole)) put(grass, place);
            }
        }

        // Wide, faint patches keep it from looking like a carpet.
        Drawing patch;
        patch.fill(Path::ellipse({0, 0}, 46, 46), Paint::glowing(Colour(0x6f9c35, 0.3)));
        Drawing glow;
        glow.fill(Path::ellipse({0, 0}, 46, 46), Paint::glowing(Colour(0xd6ee7a, 0.34)));
        const int dark = clip_.add(std::move(patch)), light = clip_.add(std::move(glow));
        for (int i = 0; i < 90; ++i) {
            const double wide = 3 + 5 * chance();
            put(i % 2 ? dark : light, {wide, 0, 0, wide * 0.5, chance() * whole.width, chance() * whole.height});
        }
    }

    // --- Pond and stream: the outline of the water tiles, made round

    Path shore(double inward) const { return shoreOf(water_, plane_, inward); }

    void layWater() {
        if (water_.empty()) return;
        Drawing pond;
        const Colour blue("water"), sand("#dcc58e");
        const Path edge = shore(-0.1);
        pond.shape(edge, sand, 7, Colour("grass").lit(0.8));
        pond.fill(edge, sand);
        pond.shape(shore(0.06), blue.lit(0.92), 4, blue.lit(0.62));
        pond.fill(shore(0.2), blue);
        pond.fill(shore(0.46), blue.lit(1.1));
        pond.clip(shore(0.2));
        for (auto [column, row] : water_) {  // ripples
            if (chance() > 0.6) continue;
            const Point p = plane_.at(column + 0.2 + 0.6 * chance(), row + 0.2 + 0.6 * chance());
            const double wide = 12 + 16 * chance();
            Path ripple;
            ripple.moveTo({p.x - wide, p.y});
            ripple.bendTo({p.x, p.y - 5}, {p.x + wide, p.y});
            pond.stroke(ripple, Colour(0xffffff, 0.65), 2.4);
        }
        pond.unclip();

        // Cut into squares, of which empty ones are left out.
        const Rectangle area = pond.bounds().grown(12);
        constexpr double side = 256;
        for (double y = area.y; y < area.bottom(); y += side) {
            for (double x = area.x; x < area.right(); x += side) {
                const Rectangle square{x, y, std::min(side, area.right() - x), std::min(side, area.bottom() - y)};
                const Picture look = pond.render(0.125, square);
                if (std::none_of(look.texels.begin(), look.texels.end(), Picture::alpha)) continue;
                Drawing part;
                part.draw(pond, {});
                put(clip_.add(std::move(part), square), Matrix{});
            }
        }

        Drawing lily;
        for (auto [x, y, r] : {std::tuple(-12.0, 0.0, 11.0), {8.0, 5.0, 9.0}, {4.0, -7.0, 8.0}}) {
            lily.shape(Path::ellipse({x, y}, r, r * 0.5), Colour("leaf").lit(1.05), 1.8, ink::leaf);
            lily.stroke(Path::line({{x, y}, {x + r, y - 1}}), blue, 2.4);
        }
        drawFlower(lily, {-10, -4}, 7, Colour("blossom").lit(1.1), Colour("gold"), 6);
        const int lilies = clip_.add(std::move(lily)), reeds = addWild("reeds", 1);
        for (auto [column, row] : water_) {
            const double x = column + 0.3 + 0.4 * chance(), y = row + 0.3 + 0.4 * chance();
            if (chance() < 0.22 && isInnerWater(column, row)) put(lilies, plane_.at(x, y));
        }
        for (auto [column, row] : water_) {
            if (!isWater(column, row - 1.0) && chance() < 0.45) put(reeds, plane_.at(column + chance(), row + 0.12));
        }
    }

    bool isInnerWater(int column, int row) const {
        return water_.contains({column - 1, row}) && water_.contains({column + 1, row}) &&
               water_.contains({column, row - 1}) && water_.contains({column, row + 1});
    }

    // --- The lake beyond the lower left edge, where ships come from

    void layLake() {
        const Colour blue("water");
        constexpr int side = 6;  // tiles of one piece
        auto kit = [](double x, double y) { return project({x, y, 0}); };
        Drawing water;
        water.fill(diamond(side, side), blue.lit(1.02));
        std::mt19937 random(4);
        std::uniform_real_distribution<double> anywhere(0.4, side - 0.4);
        for (int i = 0; i < 16; ++i) {
            const Point p = kit(anywhere(random), anywhere(random));
            Path wave;
            wave.moveTo({p.x - 20, p.y});
            wave.bendTo({p.x - 10, p.y - 7}, {p.x, p.y});
            wave.bendTo({p.x + 10, p.y - 7}, {p.x + 20, p.y});
            water.stroke(wave, i % 3 ? blue.lit(1.2) : blue.lit(0.84), 2.6);
        }
        const int open = addPiece(water, side, side);

        // The shore: sand, then water that grows deeper. Its line swings once a piece.
        Drawing beach;
        auto band = [&](double from, double swing, const Colour& colour, double line) {
            std::vector<Point> points;
            for (int i = -1; i <= 25; ++i) {
                const double x = side * i / 24.0;
                points.push_back(
                    kit(x, from + swing * std::sin(x / side * turn) + 0.05 * std::sin(x / side * turn * 3)));
            }
            Path path = Path::line(points);
            if (line > 0) beach.stroke(path, colour.lit(0.78), line);
            points.push_back(kit(side + 0.3, 3.2));
            points.push_back(kit(-0.3, 3.2));
            beach.fill(Path::polygon(points), colour);
        };
        band(0.55, 0.22, Colour("#e6cf98"), 5);
        band(1.15, 0.22, blue.lit(0.95).mixed(Colour(0xffffff), 0.5), 0);
        band(1.24, 0.22, blue.lit(1.14), 0);
        band(1.8, 0.18, blue.lit(1.02), 0);
        const int shoreLine = addPiece(beach, side, 3);

        for (int column = -12; column < plane_.columns + 24; column += side) {
            for (int row = int(plane_.rows) + 3; row < plane_.rows + 40; row += side) layPiece(open, column, row);
        }
        for (int column = -12; column < plane_.columns + 24; column += side) {
            layPiece(shoreLine, column, int(plane_.rows));
        }
    }

    // Pieces that lie side by side are stored as seen from above: their edges then are those of their picture, and show
    // no seam at any zoom.
    int addPiece(const Drawing& drawing, double columns, double rows) {
        const Matrix fromAbove = floorAt({0, 0, 0}).inverted().then({texelsOfTile, 0, 0, texelsOfTile, 0, 0});
        constexpr double fine = 1.6;
        Drawing piece;
        piece.draw(drawing.render(fine, diamond(columns, rows).bounds()), fine, fromAbove);
        return clip_.add(std::move(piece), {0, 0, columns * texelsOfTile, rows * texelsOfTile});
    }

    void layPiece(int picture, double column, double row) {
        const Matrix toTiles{1 / texelsOfTile, 0, 0, 1 / texelsOfTile, 0, 0};
        const Matrix place = toTiles.then(plane_.steps({column, row}, {1, 0}, {0, 1}));
        if (place.apply(clip_.windows.at(picture)).intersects(whole)) put(picture, place);
    }

    // --- Tufts, flowers and stones

    int addWild(const std::string& name, double scale) {
        Drawing thing, drawing;
        wild_.draw(thing, name);
        drawing.draw(thing, {scale, 0, 0, scale, 0, 0});
        return clip_.add(std::move(drawing));
    }

    void scatterSmallThings() {
        std::vector<int> things;
        for (double lean : {-1.0, 0.0, 1.0}) {
            Drawing tuft;
            const Colour green(0x86b544);
            for (double x : {-4.0, 0.0, 4.0}) drawBladeSoft(tuft, x, x * 1.6 + lean * 2, 8 + 3 * (x == 0), green);
            things.push_back(clip_.add(std::move(tuft)));
        }
        const std::size_t tufts = things.size();
        for (auto petals : {0xfff4f0u, 0xffd84au, 0xf48fb1u, 0xb795e6u}) {
            Drawing flower;
            drawFlower(flower, {0, 0}, 5, Colour(petals), Colour(0xe9a52b));
            drawFlower(flower, {11, 5}, 3.8, Colour(petals), Colour(0xe9a52b));
            things.push_back(clip_.add(std::move(flower)));
        }
        Drawing pebbles;
        drawStone(pebbles, {0, 0}, 15, 10, Colour("stone").lit(1.1), 2);
        drawStone(pebbles, {12, 3}, 9, 6, Colour("stone"), 3);
        things.push_back(clip_.add(std::move(pebbles)));

        for (int i = 0; i < 1500; ++i) {
            const double column = -6 + chance() * (plane_.columns + 12), row = -6 + chance() * (plane_.rows + 6.2);
            if (isWater(column, row, 0.25)) continue;
            const bool isTuft = chance() < 0.72;
            const std::size_t kind = isTuft ? std::size_t(chance() * double(tufts))
                                            : tufts + std::size_t(chance() * double(things.size() - tufts));
            const Point at = plane_.at(column, row);
            if (whole.contains(at.x, at.y)) put(things[kind], at, 0.85 + 0.4 * chance(), chance() < 0.5);
        }
    }

    static void drawBladeSoft(Drawing& drawing, double x, double tip, double height, const Colour& colour) {
        Path blade;
        blade.moveTo({x - 2, 0});
        blade.bendTo({x, -height * 0.6}, {tip, -height});
        blade.bendTo({x + 2.5, -height * 0.5}, {x + 2.4, 0});
        blade.close();
        drawing.fill(blade, colour);
    }

    // --- The woods around the map: single trees along their edge, and pieces of closed wood behind

    Drawing tree(const char* shape, const Colour& leaves, double size) {
        Tree tree;
        tree.shape = shape;
        tree.leaves = leaves;
        tree.size = size;
        Drawing drawing;
        drawTreeShadow(drawing, size);
        drawTrunk(drawing, tree);
        drawCrown(drawing, tree);
        return drawing;
    }

    struct Growing {
        Point at;
        int picture;
        double size;
        bool mirrored;
    };

    // A piece whose trees reach over its edges just as those of its neighbours reach into it.
    int makeWood(const std::vector<int>& trees, int side) {
        std::vector<Growing> growing;
        for (double x = 0; x < side; x += 0.75) {
            for (double y = 0; y < side; y += 0.75) {
                const double px = x + 0.5 * chance(), py = y + 0.5 * chance(), size = 0.9 + 0.25 * chance();
                const int kind = trees[std::size_t(chance() * double(trees.size()))];
                const bool mirrored = chance() < 0.5;
                for (int i = -1; i <= 1; ++i) {
                    for (int j = -1; j <= 1; ++j) {
                        growing.push_back({project({px + i * side, py + j * side, 0}), kind, size, mirrored});
                    }
                }
            }
        }
        std::stable_sort(growing.begin(), growing.end(), [](auto& a, auto& b) { return a.at.y < b.at.y; });
        Drawing wood;
        const auto ground = diamond(side, side);
        wood.fill(ground, Colour(0x4f7f35));
        for (auto& tree : growing) {
            const Matrix place{tree.mirrored ? -tree.size : tree.size, 0, 0, tree.size, tree.at.x, tree.at.y};
            auto& picture = clip_.pictures[std::size_t(tree.picture)];
            if (place.apply(picture.bounds()).intersects(ground.bounds())) wood.draw(picture, place);
        }
        wood.fill(ground, Colour(0x1d4a34, 0.16));  // it is darker farther in
        return addPiece(wood, side, side);
    }

    void plantForest() {
        const std::vector<int> trees = {
            clip_.add(tree("conifer", Colour("pine"), 1.25)), clip_.add(tree("conifer", Colour(0x4a9a78), 1.05)),
            clip_.add(tree("wide", Colour(0x5c9f3f), 1.15)),  clip_.add(tree("round", Colour("leaf"), 1.2)),
            clip_.add(tree("round", Colour(0x86b23e), 1.05)),
        };
        const int bush = addWild("bush", 1.2);

        constexpr int side = 6, belt = 3;  // tiles
        const int wood = makeWood(trees, side), columns = int(plane_.columns), rows = int(plane_.rows);
        for (int i = -6; i <= 12; ++i) {
            for (int j = 0; j < 6; ++j) {
                const int along = i * side, away = belt + j * side;
                if (along < rows) layPiece(wood, -away - side, std::min(along, rows - side));
                if (along < columns + away) layPiece(wood, std::min(along, columns), -away - side);
                if (along < rows) layPiece(wood, columns + away, std::min(along, rows - side));
            }
        }

        std::vector<Growing> growing;
        for (double column = -30; column < plane_.columns + 30; column += 0.85) {
            for (double row = -30; row < plane_.rows - 0.5; row += 0.85) {
                const double c = column + 0.7 * chance(), r = row + 0.7 * chance();
                const double away = std::max({-c, -r, c - plane_.columns});
                if (away < 0.6 || away > belt + 1.2 || isWater(c, r, 0.6)) continue;
                const Point at = plane_.at(c, r);
                if (!Rectangle{-90, -20, whole.width + 180, whole.height + 220}.contains(at.x, at.y)) continue;
                if (chance() > 0.25 + 0.3 * away) continue;
                const bool isLow = away < 1.5 && chance() < 0.5;
                growing.push_back({at, isLow ? bush : trees[std::size_t(chance() * double(trees.size()))],
                                   0.9 + 0.25 * chance(), chance() < 0.5});
            }
        }
        std::sort(growing.begin(), growing.end(), [](auto& a, auto& b) { return a.at.y < b.at.y; });
        for (auto& tree : growing) put(tree.picture, tree.at, tree.size, tree.mirrored);
    }

    MapPlane plane_;
    const SvgSource& wild_;
    std::set<std::pair<int, int>> water_;
    std::mt19937 random_{2024};
    Clip clip_;
    Frame frame_;
};

// The lines between the tiles, shown while one builds. Its origin lies near the map's upper corner.
Clip makeGrid(const Value& valley) {
    constexpr Point origin{2817.45, 534.1};
    const MapPlane plane{valley["map"][0].toReal(), valley["map"][1].toReal()};
    Clip clip;
    clip.name = "tile_border";
    Drawing line;
    line.fill(Path::rounded({0, -1, 32, 2}, 0.1), Colour(0xffffff, 0.5));
    const int picture = clip.add(std::move(line), {0, -2.5, 32, 5});
    Frame frame;
    auto draw = [&](Point from, Point to) {
        const double dx = to.x - from.x, dy = to.y - from.y, length = std::hypot(dx, dy);
        frame.push_back({picture, {dx / 32, dy / 32, -dy / length, dx / length, from.x - origin.x, from.y - origin.y}});
    };
    for (int i = 0; i <= int(plane.columns); ++i) draw(plane.at(i, 0), plane.at(i, plane.rows));
    for (int i = 0; i <= int(plane.rows); ++i) draw(plane.at(0, i), plane.at(plane.columns, i));
    clip.animations["1"] = {{std::move(frame)}, {}, {}};
    return clip;
}

}  // namespace

void planGround(Plan& plan) {
    const auto valley = plan.folder() / "art/valley.json", wild = plan.folder() / "art/plants/wild.svg";
    if (!std::filesystem::exists(valley)) return;
    plan.add("ground", {valley, wild}, [=](Output& output) {
        const Value description = readJson(readText(valley));
        const SvgSource plants(readText(wild));
        std::vector<Clip> clips;
        clips.push_back(Ground(description, plants).make());
        packClips(output, {"ground", "our_assets", Texels::blocks, 1.15}, clips);
        std::vector<Clip> grid;
        grid.push_back(makeGrid(description));
        packClips(output, {"grid", "our_assets", Texels::plain, 1, 64}, grid);
    });
}

}  // namespace fern::packer
