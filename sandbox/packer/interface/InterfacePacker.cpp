#include <algorithm>
#include <map>
#include <regex>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/interface/Widgets.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/PictureSheet.h"
#include "sandbox/packer/texture/Texture.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

constexpr int smallScale = 8;  // every sheet has a copy of an eighth of its size, shown until the sheet is there

constexpr double plainScale = 0.5;  // large plain surfaces need less than the rest of their sheet

const std::string sheetFolder = "textures/popups_ios/";

Value typed(const char* type, std::vector<std::string> names, std::vector<Value> values) {
    return Shape::instantiate(make<Shape>(std::move(names), type), std::move(values));
}

std::vector<std::string> groupNames(const std::string& svg) {
    static const std::regex group("<g id=\"([^\"]+)\"");
    std::vector<std::string> names;
    for (std::sregex_iterator i(svg.begin(), svg.end(), group), end; i != end; ++i) names.push_back((*i)[1]);
    return names;
}

// The drawings of a source: widgets that are described, or the groups of an SVG sheet.
void readDrawings(const fs::path& file, std::map<std::string, Drawing>& drawings) {
    const std::string text = readText(file);
    if (file.extension() == ".json") {
        const Value widgets = readJson(text);
        for (auto [name, widget] : widgets.members()) drawings[std::string(name)] = drawWidget(widget);
        return;
    }
    const SvgSource source(text);
    for (auto& name : groupNames(text)) source.draw(drawings[name], name);
}

// What a clip shows when it is at its best: a building at work, a ripe crop, a whole piece of path.
const Animation& bestOf(const Clip& clip) {
    auto& animations = clip.animations;
    for (auto name : {"work", "ew", animations.contains("4") ? "3" : "1"}) {
        if (auto found = animations.find(name); found != animations.end()) return found->second;
    }
    return animations.begin()->second;
}

// A small picture of a clip, for shops and rewards.
Drawing thumbnail(const Clip& clip) {
    constexpr double width = 124, height = 112;
    Drawing whole, small;
    drawFrame(whole, clip, bestOf(clip).frames.front(), {});
    const Rectangle area = whole.bounds();
    const double scale = std::min({1.2, width / area.width, height / area.height});
    small.draw(whole, placedAt(0, 0, scale));
    return small;
}

std::vector<Clip> clipsOf(const std::string& kind, const fs::path& art) {
    if (kind == "buildings") return makeBuildings(art);
    if (kind == "decorations") return makeDecorations(art);
    if (kind == "plants") return makePlants(art);
    if (kind == "joins") return makeJoins();
    throw std::runtime_error("no clips are called " + kind);
}

class Sheet {
public:
    Sheet(std::string name, const Value& recipe, const fs::path& folder) : name_(std::move(name)), recipe_(recipe) {
        std::map<std::string, Drawing> drawings;
        for (auto& file : recipe["drawings"].items()) readDrawings(folder / file.toText(), drawings);
        for (auto& kind : recipe["clips"].items()) {
            for (auto& clip : clipsOf(kind.toText(), folder)) drawings[clip.name] = thumbnail(clip);
        }
        for (auto& [image, drawing] : drawings) {
            const Rectangle area = drawing.bounds();
            const double scale = recipe["scale"].toReal(1) * (area.width * area.height > 500000 ? plainScale : 1);
            images_.push_back({image, scale});
            pictures_.push_back(drawing.render(scale));
        }
        if (!sheet_.add(pictures_)) throw std::runtime_error("the images of " + name_ + " do not fit on a sheet");
    }

    void write(Output& output) const {
        const Picture page = sheet_.compose(), small = page.halved().halved().halved();
        if (isPacked()) output.write(sheetFolder + "atf/" + name_ + ".atf", blockTexture(page));
        output.write(sheetFolder + "jpgxr/" + name_ + ".jpgxr", plainTexture(page));
        output.write(sheetFolder + "atf_small/" + name_ + ".atf", plainTexture(small));
        output.write(sheetFolder + "png_small/" + name_ + ".png", small.png());
    }

    // Where each image lies, under the names by which the game asks for it.
    void addTo(Value& map) const {
        const double w = sheet_.width(), h = sheet_.height();
        for (std::size_t i = 0; i < images_.size(); ++i) {
            const auto& [image, scale] = images_[i];
            const auto place = sheet_.placeOf(pictures_[i]);
            Value area = typed("Rectangle", {"x", "y", "width", "height"},
                               {place.x / w, place.y / h, pictures_[i].width / w, pictures_[i].height / h});
            Value graphics = typed(
                "Graphics", {"name", "rect", "offset", "scale"},
                {name_, area, typed("Point", {"x", "y"}, {0.0, 0.0}), typed("Point", {"x", "y"}, {scale, scale})});
            for (auto& folder : recipe_["folders"].items()) {
                map.set("images_mobile/" + folder.toText() + "/" + image, graphics);
            }
        }
    }

    // Also into blocks, for GPUs that read them: good for many small pictures.
    bool isPacked() const { return recipe_["packed"].isTrue(); }

private:
    struct Image {
        std::string name;
        double scale;
    };

    std::string name_;
    Value recipe_;
    std::vector<Image> images_;
    std::vector<Picture> pictures_;  // of the images
    PictureSheet sheet_{4096, smallScale, 0};
};

void packSheets(Output& output, const fs::path& folder) {
    const Value recipes = readJson(readText(folder / "interface/sheets.json"));
    std::vector<std::string> names;
    for (auto [name, recipe] : recipes.members()) names.emplace_back(name);

    std::vector<Value> maps(names.size()), formats(names.size());
    inParallel(names.size(), [&](std::size_t i) {
        Sheet sheet(names[i], recipes[names[i]], folder);
        sheet.write(output);
        maps[i] = Value::object();
        sheet.addTo(maps[i]);
        Value presets = Value::object();
        for (auto preset : {"HIGH", "MEDIUM", "LOW", "SCALED", "DESKTOP"}) presets.set(preset, sheet.isPacked());
        formats[i] = {{"useCompressed", presets}, {"usePreview", false}, {"scale", 1}};
    });

    Value images = Value::object(), files = Value::object();
    for (std::size_t i = 0; i < names.size(); ++i) {
        for (auto [name, graphics] : maps[i].members()) images.set(name, graphics);
        files.set(names[i], formats[i]);
    }
    output.write(sheetFolder + "image_map.amf", writeAmf3(images));
    output.write(sheetFolder + "file_map.amf", writeAmf3(files));
}

}  // namespace

// The sheets of the interface, and the maps that say where each image lies.
void planInterface(Plan& plan) {
    const auto sources = plan.files("art", "");  // thumbnails show everything
    if (!fs::exists(plan.folder() / "art/interface/sheets.json")) return;
    plan.add("interface", sources, [folder = plan.folder() / "art"](Output& output) { packSheets(output, folder); });
}

}  // namespace fern::packer
