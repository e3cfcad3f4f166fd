/*
 * Draws the splashes, launch images, icons and symbols of the game and writes them out as PNG.
 * planSplashes adds two jobs over the same sources: one renders whole pictures at fixed sizes, the
 * other hands its drawings to a SymbolWriter, which stores each part as a picture of its own and
 * notes where it belongs. Those notes stay in memory until finish() writes them, so finish() has
 * to come last. Within a drawing, later calls paint over earlier ones, so the order of calls runs
 * from back to front.
 */
#include <algorithm>
#include <cmath>
#include <functional>

#include "platform/io/Formats.h"
#include "sandbox/packer/interface/Widgets.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/scenes/Scenery.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

// Splashes are as high as the screen and wide enough for any; what matters lies in the middle 1024. The loading screen
// stretches its own picture, which is less wide.
constexpr double width = 1720, height = 768, loadingWidth = 1360;
// What a splash has on either side beyond the loading picture: (1720 - 1360) / 2 = 180. This holds
// only as long as the loading picture is cut from the middle, as packLoadingScreen does.
constexpr double margin = (width - loadingWidth) / 2;
constexpr Rectangle screen{0, 0, width, height};

// The ground is filled 4 units beyond the screen, so that its rounded, softened border falls
// outside the picture.
Drawing drawStudio(const Scenery& scenery) {
    Drawing drawing;
    drawing.fill(Path::rounded(screen.grown(4), 0.1), Paint(Paint::down, Colour(0x3f7f5a), Colour(0x24493a)));
    drawing.fill(Path::ellipse({width / 2, 340}, 460, 460), Paint::glowing(Colour(0xbfe58a, 0.55)));
    // The side is -1 or 1 and mirrors both the foot and the lean, so the fronds spread away from
    // the middle at 860.
    for (double side : {-1.0, 1.0}) {
        drawFrond(drawing, {width / 2 + side * 120, 452}, 240, side * 13, 44);
        drawFrond(drawing, {width / 2 + side * 150, 456}, 190, side * 20, 38);
    }
    scenery.putProp(drawing, "interface/portraits", "squirrel_portrait_connection", {width / 2 - 10, 330}, 2.6);
    const Path name = lettering("Kovrane", "Lobster Two", 120).moved(width / 2, 590);
    // The wide strokes come before the fill, which then covers their inner half and keeps the
    // letters at full weight. The first stroke is 5 lower and 2 wider, so it shows below the
    // second like a shadow.
    drawing.stroke(name.moved(0, 5), Colour(0x16301f), 20);
    drawing.stroke(name, Colour(0x24493a), 18);
    drawing.fill(name, Paint(Paint::down, Colour(0xfffbe8), Colour(0xf3d9a0)));
    const Path line = lettering("small games with big leaves", "Comic Neue", 30).moved(width / 2, 648);
    drawing.fill(line, Colour(0xd6ecb8));
    return drawing;
}

// Shared by the title and the loading screen, so a change here shows in both. The middle 1024 runs
// from 348 to 1372; what is placed outside it, such as the bakery at 320, may be cut on narrow
// screens. Figures are put in afterwards by the callers, in front of the village.
void drawVillageScene(Drawing& drawing, const Scenery& scenery) {
    scenery.drawLand(drawing, width, height, 330);
    scenery.putBuilding(drawing, "windmill", {480, 440}, 0.8);
    scenery.putTree(drawing, "wide", Colour(0x5c9f3f), {610, 492}, 0.9);
    scenery.putTree(drawing, "round", Colour("autumn"), {1048, 466}, 0.8);
    scenery.putBuilding(drawing, "cottage_red", {1190, 470}, 0.9);
    scenery.putBuilding(drawing, "cottage_blue", {1380, 520}, 0.95);
    scenery.putTree(drawing, "conifer", Colour("pine"), {1560, 478}, 1.1);
    scenery.putTree(drawing, "wide", Colour(0x5c9f3f), {1660, 520}, 1.1);
    scenery.putTree(drawing, "round", Colour("autumn"), {150, 486}, 1);
    scenery.putTree(drawing, "wide", Colour(0x5c9f3f), {40, 530}, 1.1);
    scenery.putBuilding(drawing, "bakery", {320, 540}, 1);
}

// Only where wide screens have room for whole ones: a narrow one would cut them to slivers.
void drawFerns(Drawing& drawing) {
    // Edge 0 is the border of the whole splash and 180 that of the loading picture, so both get
    // ferns at their sides. The innermost foot stands at 180 + 84 = 264, still outside the middle
    // 1024, which begins at 348.
    for (double edge : {0.0, margin}) {
        // The first entry spells out the tuple and so gives the type; the ones in braces take it
        // over.
        for (auto [x, length, lean] : {std::tuple(14.0, 250.0, -9.0), {50.0, 290.0, 3.0}, {84.0, 190.0, 8.0}}) {
            // The feet are 22 below the picture, so nobody sees where a frond begins.
            drawFrond(drawing, {edge + x, height + 22}, length, lean, length * 0.2);
            drawFrond(drawing, {width - edge - x, height + 22}, length, -lean, length * 0.2);
        }
    }
}

// The logo is enlarged by 1.2 to 624 by 276 around (860, 170). It reaches from 32 down to 308 and
// so stays above the horizon at 330.
Drawing drawTitle(const Scenery& scenery) {
    Drawing drawing;
    drawVillageScene(drawing, scenery);
    drawing.draw(drawLogo(), {1.2, 0, 0, 1.2, width / 2, 170});
    scenery.putFigure(drawing, "he", "idle1", 24, {742, 704}, 2.5, true);
    scenery.putFigure(drawing, "she", "stance", 10, {972, 708}, 2.5);
    scenery.putFigure(drawing, "dog", "stance", 10, {1114, 716}, 2);
    drawFerns(drawing);
    return drawing;
}

Drawing drawLoading(const Scenery& scenery) {
    Drawing drawing;
    drawVillageScene(drawing, scenery);
    scenery.putFigure(drawing, "gardener", "crop", 12, {680, 610}, 1.7);
    scenery.putFigure(drawing, "chicken", "1", 20, {940, 600}, 1.6);
    scenery.putFigure(drawing, "chicken", "1", 2, {1062, 618}, 1.6, true);
    scenery.putFigure(drawing, "cat", "1", 2, {1162, 640}, 1.6);
    // The ferns come before the dark strip, so that the strip dims them too and the text stays
    // readable across the whole width. The strip reaches 4 units over the picture at the sides and
    // below, which hides its own border.
    drawFerns(drawing);
    // The game writes small letters here.
    drawing.fill(Path::rounded({-4, height - 70, width + 8, 74}, 0.1),
                 Paint(Paint::down, Colour(0x2f4a1f, 0), Colour(0x2f4a1f, 0.8)));
    return drawing;
}

// What shows before anything else could load.
Drawing drawLaunch() {
    // Needs no scenery and therefore nothing from the art folder, unlike the other splashes:
    // everything here is made of plain shapes and fronds.
    Drawing drawing;
    drawing.fill(Path::rounded(screen.grown(4), 0.1), Paint(Paint::down, Colour(0x3f7f5a), Colour(0x24493a)));
    drawing.fill(Path::ellipse({width / 2, height / 2}, 430, 430), Paint::glowing(Colour(0xbfe58a, 0.5)));
    for (auto [x, length, lean] : {std::tuple(0.0, 330.0, 8.0), {44.0, 270.0, 17.0}, {-44.0, 270.0, -17.0}}) {
        drawFrond(drawing, {width / 2 + x, 540}, length, lean, length * 0.19);
    }
    return drawing;
}

Drawing drawAppIcon(const Scenery& scenery) {
    Drawing drawing;
    const auto frame = Path::rounded({2, 2, 252, 252}, 56);
    // Everything up to unclip() is cut to the rounded frame. Hill and ferns reach beyond it on
    // purpose, with the feet of the ferns at 268 in a picture 256 high.
    drawing.clip(frame);
    scenery.drawSky(drawing, 256, 190);
    scenery.drawHill(drawing, {{-20, 170}, {60, 140}, {150, 156}, {280, 130}}, 260, Colour("grass"));
    scenery.putBuilding(drawing, "cottage_red", {130, 186}, 0.72);
    for (auto [x, lean] : {std::pair(34.0, 10.0), {78.0, 18.0}, {222.0, -10.0}, {178.0, -18.0}}) {
        drawFrond(drawing, {x, 268}, 120, lean, 26);
    }
    drawing.unclip();
    // Drawn after unclip(), as the clip would cut away the outer half of the line.
    drawing.stroke(frame, Colour(0x4f7d26), 7);
    return drawing;
}

// Beside the words of a notice.
Drawing drawNoticeFace(const Scenery& scenery) {
    const auto around = Path::ellipse({80, 80}, 75, 75);
    Drawing drawing;
    drawing.clip(around);
    drawing.fill(around, Paint(Paint::down, Colour(0xd4f3fa), Colour(0xa9cfe0)));
    scenery.putProp(drawing, "interface/portraits", "tutor_sad_ipad", {80, 219}, 1);
    drawing.unclip();
    // The ring has a radius of 75 and a line of 9, so it ends at 79.5 and just fits the 160 by 160
    // that packSplashes renders. The thinner line on top leaves 2.25 of the dark one on either
    // side.
    drawing.stroke(around, ink::outline, 9);
    drawing.stroke(around, Colour("plank"), 4.5);
    return drawing;
}

// The launch images of telephones are stored upright and turned back by the game.
Picture turned(const Picture& picture) {
    // A quarter turn clockwise: width and height change places, and the top left texel lands at
    // the top right. A picture of 960 by 640 becomes 640 by 960, with (0, 0) going to (639, 0).
    Picture upright(picture.height, picture.width);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) upright.at(picture.height - 1 - y, x) = picture.at(x, y);
    }
    return upright;
}

// The middle of a splash, on a screen of this size.
Picture onScreen(const Drawing& drawing, double wide, double high) {
    // The larger of the two scales fills the screen in both directions and cuts what is too much;
    // the smaller one would leave empty borders. For 1136 by 640 it is max(0.833, 0.660) = 0.833.
    const double scale = std::max(high / height, wide / width);
    // The screen's size in units of the drawing, centred in the splash. 1024 by 768 has scale 1
    // and shows x from 348 to 1372; 1136 by 640 shows a width of 1363 at full height.
    const double w = wide / scale, h = high / scale;
    return drawing.render(scale, {(width - w) / 2, (height - h) / 2, w, h});
}

// Each job builds its own drawings and writes files of its own; they share only the scenery, which
// is const, and the output. A drawing is built once and rendered at every size it is needed in.
void packSplashes(Output& output, const std::filesystem::path& sources) {
    const Scenery scenery(sources);
    const std::vector<std::function<void()>> jobs = {
        [&] {
            const auto studio = drawStudio(scenery);
            output.write("splash_kovrane.png", studio.render(1, screen).png());
            output.write("splash_kovrane_retina.png", studio.render(2, screen).png());
        },
        [&] {
            const auto title = drawTitle(scenery);
            output.write("splash_fh.png", title.render(1, screen).png());
            output.write("splash_fh_retina.png", title.render(2, screen).png());
        },
        [&] {
            const auto launch = drawLaunch();
            output.write("Default-Landscape.png", onScreen(launch, 1024, 768).png());
            output.write("Default-Landscape@2x.png", onScreen(launch, 2048, 1536).png());
            output.write("Default@2x.png", turned(onScreen(launch, 960, 640)).png());
            output.write("Default-568h@2x.png", turned(onScreen(launch, 1136, 640)).png());
        },
        [&] {
            output.write("icon.png", drawAppIcon(scenery).render(2, {0, 0, 256, 256}).png());
            output.write("notice_face.png", drawNoticeFace(scenery).render(2, {0, 0, 160, 160}).png());
        },
    };
    // The jobs refer to the scenery and the list in this function, so all of them must have ended
    // before it returns.
    inParallel(jobs.size(), [&](std::size_t i) { jobs[i](); });
}

// --- Symbols: what the game shows above its scene, by name

class SymbolWriter {
public:
    // Keeps only a reference, so the output must outlive the writer.
    explicit SymbolWriter(Output& output) : output_(output) {}

    // Pictures one above the other, each where it was drawn; the file holds `scale` texels for a unit.
    void add(const std::string& name, const std::vector<Drawing>& parts, double scale = 2) {
        // A symbol is a list of frames, and a frame is a list of parts. Here there is a single
        // frame that holds all the parts.
        symbols_.set(name, Value::list({write(name, parts, scale)}));
    }
    // The opposite of add(): many frames with one part each. Frames are numbered from 1 in the
    // file names, so the first of anim_trogger is symbols/anim_trogger_1.png.
    void addFrames(const std::string& name, const std::vector<Drawing>& frames, double scale = 2) {
        Value list = Value::list();
        for (std::size_t i = 0; i < frames.size(); ++i) {
            std::vector<Drawing> one;
            // write() wants a list of parts, so the frame is drawn unmoved into a fresh drawing
            // that is the only one in its list.
            one.emplace_back().draw(frames[i], {});
            list.push(write(name + "_" + std::to_string(i + 1), one, scale));
        }
        symbols_.set(name, list);
    }
    void finish() { output_.write("symbols/symbols.json", writeJson(symbols_)); }

private:
    // Renders and stores the parts of one frame and returns their description, which the caller
    // has to enter into symbols_.
    Value write(const std::string& name, const std::vector<Drawing>& parts, double scale) {
        Value frame = Value::list();
        for (std::size_t i = 0; i < parts.size(); ++i) {
            // Only a frame of several parts has numbers in its file names:
            // progressbar_collector_ipad gives .1.png and .2.png, a logo alone just .png.
            const std::string file = "symbols/" + name + (parts.size() > 1 ? "." + std::to_string(i + 1) : "") + ".png";
            const Picture picture = parts[i].render(scale);
            output_.write(file, picture.png());
            // The picture's corner is counted in texels, so it is divided by the scale to get back
            // to units. With scale 2, a left edge at -120 becomes x = -60, and the game has to
            // draw the picture at 0.5.
            frame.push(
                {{"picture", file}, {"x", picture.left / scale}, {"y", picture.top / scale}, {"scale", 1 / scale}});
        }
        return frame;
    }

    Output& output_;
    Value symbols_ = Value::object();
};

// Puts the middle of the bounds at the origin. The shift applies after the scaling and must be
// scaled as well: bounds from 10 to 50 have their middle at 30, which scale 0.5 brings to 15, so
// the shift is -15.
Drawing centred(const Drawing& drawing, double scale = 1) {
    const Rectangle area = drawing.bounds();
    Drawing moved;
    moved.draw(drawing, {scale, 0, 0, scale, -(area.x + area.width / 2) * scale, -(area.y + area.height / 2) * scale});
    return moved;
}

// The colour is either a name such as "paper" or a value that begins with #.
Drawing widget(const char* kind, double wide, double high, const char* colour) {
    return drawWidget({{"is", kind}, {"colour", colour}}, {wide, high});
}

Drawing at(const Drawing& drawing, double x, double y) {
    Drawing moved;
    moved.draw(drawing, placedAt(x, y));
    return moved;
}

void packLoadingScreen(SymbolWriter& symbols, const Scenery& scenery) {
    std::vector<Drawing> background, logo, bar;
    const auto around = Path::polygon({{-loadingWidth / 2, -height / 2},
                                       {loadingWidth / 2, -height / 2},
                                       {loadingWidth / 2, height / 2},
                                       {-loadingWidth / 2, height / 2}});
    auto& valley = background.emplace_back();
    // The valley is a full splash of 1720, moved so that its middle is the origin. The clip cuts
    // 180 from either side and leaves 1360 by 768, which 1.25 texels for a unit turn into 1700 by
    // 960.
    valley.clip(around);
    valley.draw(drawLoading(scenery), placedAt(-width / 2, -height / 2));
    valley.unclip();
    symbols.add("loader_bg_ipad", background, 1.25);
    logo.push_back(at(drawLogo(), 0, 14));  // clear of the screen's edge
    symbols.add("logo_fern_story_loading_screen_ipad", logo);

    // The loading screen stretches the bar, and lets the second part grow to a width of 104.
    bar.push_back(at(widget("bar", 110, 16, "paper"), -60, -8));
    // Bar and filling are two parts of one symbol, so each has its own file and can be changed
    // alone. The filling runs from -57 to 47 inside the bar's -60 to 50, which leaves 3 at both
    // ends.
    bar.push_back(at(widget("fill", 104, 11, "#7fc03a"), -57, -5.5));
    symbols.add("progressbar_collector_ipad", bar, 4);
}

void packBusySign(SymbolWriter& symbols, const Scenery& scenery) {
    std::vector<Drawing> running;
    for (int frame = 0; frame < 10; ++frame) {
        // The new drawing is used at once and no reference to it is kept, since the next
        // emplace_back may move the list.
        scenery.putFigure(running.emplace_back(), "squirrel", "run", frame, {0, 24}, 1.5);
    }
    symbols.addFrames("anim_trogger", running);
}

// The way between two villages, with a dark edge of meadow for a line of text.
Drawing drawJourney(const Scenery& scenery) {
    constexpr double wide = 760, high = 380;
    const auto around = Path::rounded({0, 0, wide, high}, 0.1);
    Drawing drawing;
    // Scene and dark strip are cut to the card; the outline waits for unclip(), so that its full
    // width shows.
    drawing.clip(around);
    scenery.drawLand(drawing, wide, high, 150);
    scenery.putBuilding(drawing, "cottage_red", {110, 215}, 0.7);
    scenery.putTree(drawing, "round", Colour("autumn"), {228, 210}, 0.6);
    scenery.putTree(drawing, "conifer", Colour("pine"), {540, 200}, 0.6);
    scenery.putBuilding(drawing, "windmill", {650, 215}, 0.6);
    scenery.putFigure(drawing, "dog", "stance", 10, {440, 272}, 1.1);
    scenery.putFigure(drawing, "gardener", "walk", 4, {350, 270}, 1.3);
    drawing.fill(Path::rounded({0, high - 120, wide, 120}, 0.1),
                 Paint(Paint::down, Colour(0x2f4a1f, 0), Colour(0x2f4a1f, 0.85)));
    drawing.unclip();
    drawing.stroke(around, ink::outline, 4);
    // The scene is laid out from its top left corner and only now moved, so that the origin is its
    // middle, at (380, 190).
    return at(drawing, -wide / 2, -high / 2);
}

Drawing drawClock() {
    Drawing clock;
    clock.shape(Path::ellipse({0, 0}, 46, 46), Paint::lit(Colour("gold")), 2.5);
    clock.shape(Path::ellipse({0, 0}, 37, 37), Colour("paper"), 1.5);
    // Twelve dots at radius 30. Which one comes first does not matter, as the ring looks the same
    // from every hour.
    for (int hour = 0; hour < 12; ++hour)
        clock.fill(Path::ellipse({30 * std::sin(turn * hour / 12), 30 * std::cos(turn * hour / 12)}, 2, 2),
                   ink::outline);
    // Both hands are one line bent at the centre: 24 long straight up, and about 17.5 long to the
    // lower right.
    clock.stroke(Path::line({{0, -24}, {0, 0}, {15, 9}}), ink::outline, 4.5);
    return clock;
}

void packJourney(SymbolWriter& symbols, const Scenery& scenery) {
    // Wraps a single drawing in the list that SymbolWriter wants; all three symbols have 1.5
    // texels for a unit.
    const auto add = [&](const char* name, Drawing drawing) {
        std::vector<Drawing> parts;
        parts.push_back(std::move(drawing));
        symbols.add(name, parts, 1.5);
    };
    add("journey_background", drawJourney(scenery));
    // Shifted by half its size to centre it. At 820 it is wider than the background's 760 and juts
    // out 30 on either side.
    add("journey_bar", at(widget("planks", 820, 40, "log"), -410, -20));
    add("journey_clock", drawClock());
}

void packIcons(SymbolWriter& symbols, const std::filesystem::path& sources) {
    const std::string icons = readText(sources / "art/icons/currencies.svg");
    const SvgSource source(icons);
    // Each name is both the element looked up in the SVG and the name of the symbol, so its
    // spelling must match on both sides.
    for (auto name : {"currency_gold", "currency_magic_rune", "currency_magic_wand", "currency_heart", "currency_food",
                      "currency_wood", "currency_home", "currency_energy", "currency_xp", "currency_stone",
                      "currenct_thick_green"}) {
        Drawing icon;
        source.draw(icon, name);
        std::vector<Drawing> parts;
        // Only ever shrinks: a height of 80 gives 0.5, while a height of 20 gives 40 / 40 = 1 and
        // stays as it is. The width has no limit.
        parts.push_back(centred(icon, 40 / std::max(icon.bounds().height, 40.0)));
        symbols.add(name, parts);
        // The same picture is stored a second time under another name. The string_view makes this
        // compare the letters and not the pointers.
        if (std::string_view(name) == "currenct_thick_green") symbols.add("thick_green", parts);
    }
}

void packWidgets(SymbolWriter& symbols) {
    for (auto [name, kind, wide, high, colour] : {std::tuple("button_green", "button", 180.0, 56.0, "leaf"),
                                                  {"chapter_button_X", "disc", 50.0, 50.0, "#d9483b"},
                                                  {"news_paper", "window", 640.0, 460.0, "paper"},
                                                  {"paper_emboss1", "slot", 260.0, 100.0, "#f2dcae"},
                                                  {"paper_emboss2", "slot", 360.0, 140.0, "#f2dcae"},
                                                  {"arrow_orange_left", "disc", 56.0, 56.0, "energy"},
                                                  {"arrow_orange_right", "disc", 56.0, 56.0, "energy"}}) {
        std::vector<Drawing> parts;
        // These are not centred: the widget stays where drawWidget puts it, and the symbol's x and
        // y follow from that.
        parts.push_back(widget(kind, wide, high, colour));
        symbols.add(name, parts, 1.5);
    }
}

void packSymbols(Output& output, const std::filesystem::path& sources) {
    const Scenery scenery(sources);
    // One writer gathers every symbol, and its list has no lock, so the groups run one after
    // another.
    SymbolWriter symbols(output);
    packLoadingScreen(symbols, scenery);
    packBusySign(symbols, scenery);
    packJourney(symbols, scenery);
    packIcons(symbols, sources);
    packWidgets(symbols);
    symbols.finish();
}

}  // namespace

void planSplashes(Plan& plan) {
    const auto sources = villageSources(plan);
    // Without sources neither job is planned, and nothing is written.
    if (sources.empty()) return;
    // Each job keeps its own copy of the folder and does not refer back to the plan when it runs.
    plan.add("splashes", sources, [folder = plan.folder()](Output& output) { packSplashes(output, folder); });
    plan.add("symbols", sources, [folder = plan.folder()](Output& output) { packSymbols(output, folder); });
}

}  // namespace fern::packer
