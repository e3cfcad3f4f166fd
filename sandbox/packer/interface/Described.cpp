/*
 * Pictures described in JSON become drawings. The constructor completes each description from the
 * one it is `like`; `draw` then paints its widget, face and borrowed drawing, and recurses into
 * the layers on top. Borrowed drawings come from figures, from clips of the village or from SVG
 * sheets. The last two are kept in `standing_` and `sheets_` from their first use, so drawing
 * changes the object and must not run on two threads at once. `drawThumbnails` stands apart and
 * shares just the helpers.
 */
#include "sandbox/packer/interface/Described.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/figures/Face.h"
#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/interface/Widgets.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/Plan.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

constexpr char wardrobe[] = "figures/person.svg";

Point pointOf(const Value& pair) { return {pair[0].toReal(), pair[1].toReal()}; }

// What was really drawn: the bounds of a drawing are generous.
Rectangle inkOf(const Drawing& drawing) {
    const Picture picture = drawing.render(1);
    return {double(picture.left), double(picture.top), double(picture.width), double(picture.height)};
}

// Scales `area` so that its middle lands on `middle`. An area from 10 to 30 with scale 2 and
// middle 50 is shifted by 50 - 20 * 2 = 10 and lies from 30 to 70.
Matrix fitting(const Rectangle& area, double scaleX, double scaleY, Point middle) {
    const double x = area.x + area.width / 2, y = area.y + area.height / 2;
    return {scaleX, 0, 0, scaleY, middle.x - x * scaleX, middle.y - y * scaleY};
}

// Where a layer lies: its middle goes `at` that far from the middle of what is below it.
Matrix placeOf(const Value& layer, Point size) {
    const double angle = layer["turn"].toReal() * turn / 360, side = layer["mirror"].isTrue() ? -1 : 1;
    // `side` changes the sign of the layer's own x axis alone, so a layer is mirrored first and
    // turned afterwards.
    const double a = std::cos(angle) * side, b = std::sin(angle) * side, c = -std::sin(angle), d = std::cos(angle);
    const Point own = drawnSize(layer), at = pointOf(layer["at"]);
    // The shift brings the turned middle to its place. Without a turn, a layer 20 wide in a
    // picture 100 wide with `at` 10 starts at 10 + (100 - 20) / 2 = 50, and its middle is at 60.
    return {a, b, c, d, at.x + (size.x - a * own.x - c * own.y) / 2, at.y + (size.y - b * own.x - d * own.y) / 2};
}

// Gathers the part of each address before the '#', through nested layers too. The set drops
// repeated names and keeps them sorted.
void collectSources(const Value& description, std::set<std::string>& sources) {
    if (description["of"].isText()) {
        const std::string address = description["of"].toText();
        sources.insert(address.substr(0, address.find('#')));
    }
    if (description.has("wears")) sources.insert(wardrobe);
    for (auto& layer : description["with"].items()) collectSources(layer, sources);
}

// What a clip shows when it is at its best: a building at work, a ripe crop, a whole piece of path.
const Animation& bestOf(const Clip& clip) {
    // The order is the preference. Where there is a "4", "3" is taken instead of "1"; if none of
    // the names exists, the first animation serves, so a clip needs at least one. The result
    // points into the clip, which has to outlive it.
    auto& animations = clip.animations;
    for (auto name : {"work", "ew", animations.contains("4") ? "3" : "1"}) {
        if (auto found = animations.find(name); found != animations.end()) return found->second;
    }
    return animations.begin()->second;
}

// `standing` asks for the first three kinds; "joins" can be had through `drawThumbnails` alone.
std::vector<Clip> clipsOf(const std::string& kind, const fs::path& art) {
    if (kind == "buildings") return makeBuildings(art);
    if (kind == "decorations") return makeDecorations(art);
    if (kind == "plants") return makePlants(art);
    if (kind == "joins") return makeJoins();
    throw std::runtime_error("no clips are called " + kind);
}

}  // namespace

// "drawn" wins over "size". Placing and scaling both go through here, so they agree on how large a
// picture is.
Point drawnSize(const Value& description) { return pointOf(description[description.has("drawn") ? "drawn" : "size"]); }

Described::Described(const fs::path& file, fs::path art) : art_(std::move(art)) {
    const Value rows = readJson(readText(file));
    // Rows are completed one after the other, and `completed` looks among those already stored, so
    // a model has to stand before the pictures that are like it.
    for (auto [name, description] : rows.members()) descriptions_.set(name, completed(description));
}

// `sheets_` owns its SvgSource objects, and destroying them needs the full type, which is included
// here.
Described::~Described() = default;

Value Described::completed(const Value& description) const {
    Value whole = Value::object();
    if (description.has("like")) {
        const std::string model = description["like"].toText();
        if (!descriptions_.has(model)) throw std::runtime_error("no picture above is called " + model);
        // A copy, so that the members set below do not reach the model.
        whole = descriptions_[model].clone();
    }
    // Own members replace the model's whole: with a model of size 40 and radius 0.2, a description
    // that gives size 80 keeps the radius.
    for (auto [name, member] : description.members()) whole.set(name, member);
    // Without layers of its own a picture keeps those of its model, which are complete already.
    // With them, its list replaces the model's and nothing is merged.
    if (!description.has("with")) return whole;

    Value layers = Value::list();
    for (auto& layer : description["with"].items()) layers.push(completed(layer));
    whole.set("with", layers);
    return whole;
}

std::vector<fs::path> Described::sources() const {
    std::set<std::string> names;
    for (auto [name, description] : descriptions_.members()) collectSources(description, names);
    std::vector<fs::path> found;
    for (auto& name : names) found.push_back(art_ / name);
    return found;
}

Drawing Described::draw(const Value& description) {
    Drawing drawing;
    if (description.has("is")) drawing = drawWidget(description, drawnSize(description));
    // Width and height are scaled apart, so the face fills the picture's size even if the
    // proportions differ.
    if (description.has("wears"))
        drawing.draw(drawFace(description, readText(art_ / wardrobe)),
                     fitting(headAndShoulders, drawnSize(description).x / headAndShoulders.width,
                             drawnSize(description).y / headAndShoulders.height,
                             {drawnSize(description).x / 2, drawnSize(description).y / 2}));
    if (description.has("of")) drawing.draw(drawBorrowed(description), {});
    // Later layers cover earlier ones. Each is drawn complete with its own layers first, then
    // placed and faded as one drawing.
    for (auto& layer : description["with"].items()) {
        drawing.draw(draw(layer), placeOf(layer, drawnSize(description)), layer["alpha"].toReal(1));
    }
    return drawing;
}

Drawing Described::drawBorrowed(const Value& description) {
    const Drawing whole = borrow(description["of"].toText(), description);
    const Value& part = description["part"];
    const Rectangle area = description.has("part")
                               ? Rectangle{part[0].toReal(), part[1].toReal(), part[2].toReal(), part[3].toReal()}
                               : inkOf(whole);
    const Point size = drawnSize(description);
    // The smaller scale shows the whole area: 120 by 40 in a picture of 60 by 40 gets 0.5 and
    // fills 60 by 20 in the middle. With "stretch" it would fill 60 by 40.
    const double scale = std::min(size.x / area.width, size.y / area.height);
    const bool isStretched = description["stretch"].isTrue();

    Drawing fitted;
    // The clip follows the picture's box, not `part`, so what lies beside the part still shows
    // where the box has room.
    fitted.clip(Path::rounded({0, 0, size.x, size.y}, description["radius"].toReal(0.1)));
    fitted.draw(whole, fitting(area, isStretched ? size.x / area.width : scale,
                               isStretched ? size.y / area.height : scale, {size.x / 2, size.y / 2}));
    fitted.unclip();
    return fitted;
}

Drawing Described::borrow(const std::string& address, const Value& description) {
    const auto mark = address.find('#');
    if (mark == std::string::npos) throw std::runtime_error("\"" + address + "\" is not FILE#NAME");
    const std::string file = address.substr(0, mark), name = address.substr(mark + 1);

    Drawing drawing;
    if (file == "figures") {
        const Clip clip = readFigure(art_ / file, name);
        const auto pose = clip.animations.find(description.has("pose") ? description["pose"].toText() : "stance");
        if (pose == clip.animations.end()) throw std::runtime_error(name + " has no such pose");
        // The frame number is cut to a whole one, and `at` throws if it lies past the last frame.
        drawFrame(drawing, clip, pose->second.frames.at(std::size_t(description["frame"].toReal())), {});
        return drawing;
    }
    if (file == village) {
        const Clip& clip = standing(name);
        drawFrame(drawing, clip, bestOf(clip).frames.front(), {});
        return drawing;
    }
    std::map<std::string, std::string> colours;
    std::string key = file;
    for (auto [from, to] : description["colours"].members()) {
        colours[std::string(from)] = to.toText();
        key.append(from).append(to.toText());
    }
    const double line = description["line"].toReal(1);
    // A new key starts with an empty pointer. If reading the file throws, it stays empty and the
    // next call tries again.
    auto& sheet = sheets_[key + std::to_string(line)];
    if (!sheet) sheet = std::make_unique<SvgSource>(relined(readText(art_ / file), line), colours);
    sheet->draw(drawing, name);
    return drawing;
}

const Clip& Described::standing(const std::string& name) {
    if (standing_.empty()) {
        // Moving takes place in the assignment, after `clip.name` has served as the key. Of two
        // clips with the same name, the later one stays.
        for (auto kind : {"buildings", "decorations", "plants"})
            for (auto& clip : clipsOf(kind, art_)) standing_[clip.name] = std::move(clip);
    }
    const auto found = standing_.find(name);
    if (found == standing_.end()) throw std::runtime_error("nothing in the village is called " + name);
    return found->second;
}

std::map<std::string, Drawing> drawThumbnails(const std::string& kind, const fs::path& art) {
    constexpr double width = 124, height = 112;
    std::map<std::string, Drawing> thumbnails;
    for (auto& clip : clipsOf(kind, art)) {
        Drawing whole;
        drawFrame(whole, clip, bestOf(clip).frames.front(), {});
        const Rectangle area = inkOf(whole);
        // Small clips grow by 1.2 at most: 50 by 50 becomes 60 by 60. One of 248 by 112 is halved
        // to 124 by 56.
        const double scale = std::min({1.2, width / area.width, height / area.height});
        thumbnails[clip.name].draw(whole, fitting(area, scale, scale, {}));
    }
    return thumbnails;
}

}  // namespace fern::packer
