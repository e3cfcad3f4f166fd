/*
 * Builds the clips for plants, stones and crops from a JSON table and two SVG drawings. planPlants
 * registers the work; when it runs, makePlants reads the art, collects one maker for each clip,
 * runs the makers in parallel and adds the mist and posts at the end. Animations are named by
 * number, one for each stage. Random numbers start from fixed seeds, so a rebuild with the same
 * library gives the same pictures.
 */
#include <cmath>
#include <functional>
#include <random>

#include "platform/io/Formats.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/village/Land.h"
#include "sandbox/packer/village/Plants.h"
#include "sandbox/packer/village/Projection.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

// The plant leans to and fro about its foot. `lean` is a sideways step for each step up.
Animation leaning(int picture, int frames, const std::function<double(double share)>& lean, double height) {
    Animation animation;
    // Each frame shows the same picture under another slant. The share runs from 0 to 1 inclusive,
    // so 15 frames step by 1/14; the max keeps a single frame from dividing by zero.
    for (int i = 0; i < frames; ++i) {
        // Heights are negative above the foot, hence the minus sign: a lean of 0.07 moves a point
        // 50 above the ground 3.5 to the right, and the foot at y = 0 stays put.
        animation.frames.push_back({{picture, {1, 0, -lean(double(i) / std::max(1, frames - 1)), 1, 0, 0}}});
    }
    animation.points = {{"meta_gui_anchor", {0, -height}}, {"tile", {0, 0}}};
    return animation;
}

// What is cleared: held on its first frame, it shakes and raises dust when it is struck, and comes to rest again.
void addShaking(Clip& clip, const std::string& name, Drawing drawing, double strength) {
    // Measured before the drawing is moved into the clip. The top edge is negative, so the sign is
    // turned to get a height.
    const double height = -drawing.bounds().y;
    // Two and a half swings that die away. The sine is 0 at the start and the factor (1 - share)
    // is 0 at the end, so both end frames stand upright. With strength 0.07 the lean at share 0.1
    // is 0.07 * 0.9 = 0.063.
    clip.animations[name] = leaning(
        clip.add(std::move(drawing)), 15,
        [=](double share) { return strength * (1 - share) * std::sin(share * turn * 2.5); }, height);
    clip.animations[name].points.push_back({"fx_puff_small", {0, -8}});
}

// What grows for ever sways in the wind.
void addSwaying(Clip& clip, const std::string& name, Drawing drawing) {
    const double height = -drawing.bounds().y;
    // One full sine over 120 frames begins and ends upright, so the loop closes without a jump. A
    // top 100 above the ground moves 1.4 at most.
    clip.animations[name] = leaning(
        clip.add(std::move(drawing)), 120, [](double share) { return 0.014 * std::sin(share * turn); }, height);
}

// --- Trees

Tree treeOf(const Value& row, unsigned seed) {
    Tree tree;
    // A row without a text here keeps the shape that Tree starts with.
    if (row["shape"].isText()) tree.shape = row["shape"].toText();
    tree.leaves = colourOf(row, "leaves", "leaf");
    tree.trunk = colourOf(row, "trunk", "plank");
    tree.size = row["scale"].toReal(1);
    tree.seed = seed;
    return tree;
}

// A few strokes later: a notch in the trunk, and a smaller crown.
Drawing hewnTree(Tree tree) {
    // The tree comes by value, so shrinking it below leaves the caller's tree alone. Shadow and
    // trunk must be drawn before that, at full size.
    Drawing drawing;
    drawTreeShadow(drawing, tree.size);
    drawTrunk(drawing, tree);
    const double k = tree.size;
    drawing.shape(Path("M-10,-24 L3,-18 L-8,-11 Z").on({k, 0, 0, k, 0, 0}), Colour(0xf0d09a), 2);
    // Crown positions are scaled with the size too, so the crown sinks as it shrinks: a puff at
    // -88 comes down to -70.4.
    tree.size *= 0.8;
    drawCrown(drawing, tree);
    return drawing;
}

Drawing felledTree(const Tree& tree) {
    Drawing drawing;
    drawing.shadow(Path::ellipse({5, 2}, 18 * tree.size, 7 * tree.size), 5, 0.3);
    drawStump(drawing, tree.size, tree.trunk);
    return drawing;
}

Clip makeTree(const std::string& name, const Value& row) {
    // The seed comes from the length of the name, so it is the same on each run, and names of
    // equal length share one. All stages use the same tree, which keeps the crown recognisable.
    const Tree tree = treeOf(row, unsigned(name.size()) * 7);
    Clip clip = named(name);
    addShaking(clip, "1", wholeTree(tree), 0.07);
    addShaking(clip, "2", hewnTree(tree), 0.07);
    addShaking(clip, "3", felledTree(tree), 0.03);
    return clip;
}

Clip makeFruitTree(const std::string& name, const Value& row) {
    Tree tree = treeOf(row, unsigned(name.size()) * 3);
    Clip clip = named(name);
    Drawing seedling, young;
    drawSapling(seedling, 0.75, tree.leaves);
    addSwaying(clip, "1", std::move(seedling));
    // From here one tree is changed step by step, and the order counts: stage 4 is the grown tree
    // without fruit, so it is drawn before the fruits are set for stage 3. The sizes replace the
    // row's scale.
    tree.size = 0.68;
    addSwaying(clip, "2", wholeTree(tree));
    tree.size = 1.05;
    addSwaying(clip, "4", wholeTree(tree));
    tree.fruits = 11;
    tree.fruit = colourOf(row, "fruit", "heart");
    addSwaying(clip, "3", wholeTree(tree));
    return clip;
}

// --- What covers the land

Clip makeStone(const std::string& name, const Value& row) {
    Clip clip = named(name);
    const Colour colour = colourOf(row, "colour", "stone");
    const double wide = row["size"][0].toReal(), high = row["size"][1].toReal();
    for (int stage = 1; stage <= 3; ++stage) {
        Drawing drawing;
        // The stages shrink to 1, 0.82 and 0.64 of the size; the last is flattened as well, to
        // 0.64 * 0.6 = 0.384 of the full height.
        const double k = 1.18 - 0.18 * stage, w = wide * k, h = high * k * (stage == 3 ? 0.6 : 1);
        drawing.shadow(Path::ellipse({6, 2}, w * 0.46, w * 0.17), 6, 0.32);
        // Wide stones get a darker one behind them, so it has to be drawn first.
        if (wide > 60) drawStone(drawing, {w * 0.3, -h * 0.02}, w * 0.55, h * 0.62, colour.lit(0.9), 5);
        // The stage is part of the seed, so the outline changes as pieces break off.
        drawStone(drawing, {-w * 0.06, 2}, w * 0.84, h, colour, unsigned(stage) + unsigned(wide));
        for (int chip = 1; chip < stage; ++chip) {  // pieces that came off
            // Stage 2 has one chip at -0.43 of the width; stage 3 has that one and another at
            // 0.12.
            drawStone(drawing, {w * (0.55 * chip - 0.98), 9}, w * 0.24, h * 0.3, colour.lit(1.05), unsigned(chip));
        }
        if (row["moss"].isTrue()) {
            drawPuff(drawing, {-w * 0.16, -h * 0.86}, w * 0.17, Colour("moss"), 3, 0.5);
            drawPuff(drawing, {w * 0.12, -h * 0.78}, w * 0.12, Colour("leaf"), 4, 0.5);
        }
        addShaking(clip, std::to_string(stage), std::move(drawing), 0.04);
    }
    return clip;
}

Drawing standing(const SvgSource& source, const std::string& name, double scale) {
    Drawing thing, drawing;
    // Drawn on a separate sheet first, because the shadow needs the width but must lie beneath. A
    // thing 100 wide at scale 0.8 gets a shadow 33.6 to each side.
    source.draw(thing, name);
    const double wide = thing.bounds().width * scale * 0.42;
    drawing.shadow(Path::ellipse({4, 2}, wide, wide * 0.36), 5, 0.3);
    drawing.draw(thing, {scale, 0, 0, scale, 0, 0});
    return drawing;
}

Clip makeCover(const std::string& name, double scale, const SvgSource& wild) {
    Clip clip = named(name);
    for (int stage = 1; stage <= 3; ++stage) {
        // The three stages stand at 1, 0.8 and 0.6 of the scale.
        addShaking(clip, std::to_string(stage), standing(wild, name, scale * (1.2 - 0.2 * stage)), 0.08);
    }
    return clip;
}

Clip makeStump(const std::string& name) {
    Clip clip = named(name);
    for (int stage = 1; stage <= 3; ++stage) {
        Tree tree;
        // Sizes 1.25, 1.05 and 0.85; shape and wood are those a Tree starts with.
        tree.size = 1.45 - 0.2 * stage;
        addShaking(clip, std::to_string(stage), felledTree(tree), 0.03);
    }
    return clip;
}

// --- Crops: one plant, set in rows on a tile

struct Rows {
    // Counted along the tile's y axis, while `along` counts on x. The first number of a row's
    // "rows" lands here.
    int across;
    int along;
};

Drawing field(Rows rows, const std::function<void(Drawing&, Point, std::mt19937&)>& plant) {
    Drawing drawing;
    // Every field starts from the same seed, so the plants of a crop keep their places from one
    // stage to the next.
    std::mt19937 random(7);
    std::uniform_real_distribution<double> chance(-1, 1);
    std::vector<Point> places;
    for (int x = 0; x < rows.along; ++x) {
        for (int y = 0; y < rows.across; ++y) {
            const double wide = 0.78, step = 0.02;
            // Plants sit in the middle of equal cells over 0.78 of a tile: with four along, x is
            // -0.2925, -0.0975, 0.0975 and 0.2925, each shifted by up to 0.02.
            places.push_back(project({wide * ((x + 0.5) / rows.along - 0.5) + step * chance(random),
                                      wide * ((y + 0.5) / rows.across - 0.5) + step * chance(random), 0}));
        }
    }
    // Plants lower in the picture are nearer, so they must be drawn later to overlap those behind.
    std::sort(places.begin(), places.end(), [](Point a, Point b) { return a.y < b.y; });
    for (auto& place : places) plant(drawing, place, random);
    return drawing;
}

// The same plant without life: every colour turns to straw.
std::string withered(const std::string& svg) {
    // Works on the SVG text, so the result keeps its ids and is drawn by the same names as the
    // living plants.
    return recoloured(svg, [](const std::string& colour) { return Colour(colour).mixed(Colour(0x94774c), 0.78); });
}

Clip makeCrop(const std::string& name, const Value& row, const SvgSource& alive, const SvgSource& dry) {
    const Rows rows{row["rows"][0].toInt(4), row["rows"][1].toInt(4)};
    const double scale = row["scale"].toReal(1);
    auto plants = [&](const SvgSource& source, const std::string& id, double size, double droop) {
        Drawing plant;
        source.draw(plant, id);
        // field calls this before it returns, so holding `plant` by reference is enough; the
        // drawing is made once and stamped at each place.
        return field(rows, [&, size, droop](Drawing& drawing, Point at, std::mt19937& random) {
            std::uniform_real_distribution<double> chance(-1, 1);
            // Size varies by 6 percent. A drooping plant tilts by up to 24 degrees instead of 4,
            // and is pressed to 0.72 of its height at a droop of 0.28.
            const double k = size * (1 + 0.06 * chance(random)), lean = (droop > 0 ? 24 : 4) * chance(random);
            drawing.draw(plant, Matrix::placed(at.x, at.y, k, k * (1 - droop), lean));
        });
    };
    Clip clip = named(name);
    // One fixed anchor for all stages, so it does not jump as the crop grows.
    const std::vector<ClipPoint> points = {{"meta_gui_anchor", {0, -62}}, {"tile", {0, 0}}};
    // Stages 1 and 2 use drawings shared by all crops; 3 and 4 use the crop's own, alive and then
    // withered.
    clip.addStill("1", plants(alive, "seeds", 0.95, 0), points);
    clip.addStill("2", plants(alive, "sprout", 1.05, 0), points);
    clip.addStill("3", plants(alive, name, scale, 0), points);
    clip.addStill("4", plants(dry, name, scale, 0.28), points);
    return clip;
}

Clip makeField() {
    Drawing drawing;
    const Colour soil("soil");
    drawing.shape(flat({{-0.47, -0.47, 0}, {0.47, -0.47, 0}, {0.47, 0.47, 0}, {-0.47, 0.47, 0}}),
                  Paint(Paint::down, soil.lit(1.14), soil.lit(0.94)), 2.4, soil.lit(0.62));
    // Straight ridges would look like planks: these wobble, and clods lie on them.
    std::mt19937 random(3);
    std::uniform_real_distribution<double> jitter(-1, 1);
    for (int i = 0; i < 4; ++i) {
        std::vector<Point> crest;
        for (int step = 0; step <= 8; ++step)
            crest.push_back(project({-0.38 + 0.095 * step, -0.35 + 0.233 * i + 0.022 * jitter(random), 0}));
        const Path ridge = Path::smooth(crest, false);
        drawing.stroke(ridge, soil.lit(0.8), 9);
        // A narrower, lighter line set higher leaves the dark one showing below as shade.
        drawing.stroke(ridge.moved(0, -2.4), soil.lit(1.12), 5.4);
        for (const Point at : crest) {
            const double size = 2 + 0.9 * jitter(random), x = at.x + 3 * jitter(random);
            const Path clod = Path::ellipse({x, at.y - 2 + 3 * jitter(random)}, size * 1.3, size);
            drawing.fill(clod.moved(0.6, 1.2), soil.lit(0.66));
            drawing.fill(clod, soil.lit(1.26));
        }
    }
    Clip clip = named("cropfield");
    clip.addStill("1", std::move(drawing), {{"meta_gui_anchor", {0, -50}}, {"tile", {0, 0}}});
    return clip;
}

}  // namespace

std::vector<Clip> makePlants(const std::filesystem::path& art) {
    const auto folder = art / "plants";
    const Value plants = readJson(readText(folder / "plants.json"));
    const std::string crops = readText(folder / "crops.svg"), dry = withered(crops);
    const std::string wild = readText(folder / "wild.svg");

    std::vector<std::function<Clip()>> makers = {makeField, [] { return makeStump("tree_stump"); }};
    auto each = [&](const char* table, auto make) {
        for (auto [name, row] : plants[table].members()) {
            // The makers run after this loop has ended, so each holds its own copy of name and
            // row. They are named in the capture because a structured binding cannot be captured
            // by default before C++20.
            makers.push_back([=, name = std::string(name), row = row] { return make(name, row); });
        }
    };
    each("trees", makeTree);
    each("fruit_trees", makeFruitTree);
    each("stones", makeStone);
    each("covers", [&wild](const std::string& name, const Value& scale) {
        // The text is held by reference and must outlive all makers. Each job builds its own
        // SvgSource, so jobs share nothing but text that they read.
        return makeCover(name, scale.toReal(), SvgSource(wild));
    });
    each("crops", [&](const std::string& name, const Value& row) {
        return makeCrop(name, row, SvgSource(crops), SvgSource(dry));
    });
    for (auto& name : plants["sprouts"].items()) {
        makers.push_back([&wild, name = name.toText()] {
            Clip clip = named(name);
            addShaking(clip, "1", standing(SvgSource(wild), name, 1), 0.08);
            return clip;
        });
    }

    // Sized beforehand so that each job writes to its own slot without a lock. The clips keep the
    // order of the makers, whichever job ends first.
    std::vector<Clip> clips(makers.size());
    inParallel(makers.size(), [&](std::size_t i) { clips[i] = makers[i](); });
    for (Clip& mark : makeMistAndPosts()) clips.push_back(std::move(mark));
    return clips;
}

// Trees, crops and what else grows or lies on the land.
void planPlants(Plan& plan) {
    const auto sources = plan.files("art/plants", "");
    if (sources.empty()) return;
    // The path is captured by value because the work may run after this function has returned.
    plan.add("plants", sources,
             [art = plan.folder() / "art"](Output& output) { packClips(output, {"plants"}, makePlants(art)); });
}

}  // namespace fern::packer
