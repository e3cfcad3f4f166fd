#include <algorithm>
#include <bit>
#include <cmath>
#include <map>
#include <regex>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/interface/Widgets.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/Atlas.h"
#include "sandbox/packer/texture/Texture.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

constexpr int smallScale = 8;  // every sheet has a copy of an eighth of its size, shown until the sheet is there

struct UiImage {
    std::vector<std::string> names;  // the same picture may have several
    double scale;
    Picture picture;
    Atlas::Place place;
};

// Large plain surfaces need less than the rest of their sheet.
constexpr double plainScale = 0.5;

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
    for (auto& sprite : bestOf(clip).frames.front()) {
        whole.draw(clip.pictures[std::size_t(sprite.picture)], sprite.place, sprite.alpha);
    }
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
    Sheet(std::string name, const Value& recipe, const fs::path& folder)
        : name_(std::move(name)), recipe_(recipe), scale_(recipe["scale"].toReal(1)) {
        std::map<std::string, Drawing> drawings;
        for (auto& file : recipe["drawings"].items()) readDrawings(folder / file.toText(), drawings);
        for (auto& kind : recipe["clips"].items()) {
            for (auto& clip : clipsOf(kind.toText(), folder)) drawings[clip.name] = thumbnail(clip);
        }
        for (auto& [image, drawing] : drawings) add(image, drawing);
    }

    void write(Output& output) {
        const Picture page = compose();
        side_ = {page.width, page.height};
        const bool isPacked = recipe_["packed"].isTrue();  // into blocks: for many small pictures
        output.write("textures/popups_ios/atf/" + name_ + ".atf", isPacked ? blockTexture(page) : plainTexture(page));
        output.write("textures/popups_ios/png_small/" + name_ + ".png", page.halved().halved().halved().png());
    }

    // Where each image lies, under the names by which the game asks for it.
    void addTo(Value& map) const {
        const double w = side_.width, h = side_.height;
        for (auto& image : images_) {
            auto& p = image.picture;
            Value area = typed("Rectangle", {"x", "y", "width", "height"},
                               {image.place.x / w, image.place.y / h, p.width / w, p.height / h});
            Value graphics = typed("Graphics", {"name", "rect", "offset", "scale"},
                                   {name_, area, typed("Point", {"x", "y"}, {0.0, 0.0}),
                                    typed("Point", {"x", "y"}, {image.scale, image.scale})});
            for (auto& folder : recipe_["folders"].items()) {
                for (auto& name : image.names) map.set("images_mobile/" + folder.toText() + "/" + name, graphics);
            }
        }
    }

    const std::string& name() const { return name_; }

private:
    void add(const std::string& name, const Drawing& drawing) {
        const Rectangle area = drawing.bounds();
        const double scale = area.width * area.height > 500000 ? scale_ * plainScale : scale_;
        Picture picture = drawing.render(scale);
        auto isSame = [&](const UiImage& image) {
            return image.picture.width == picture.width && image.picture.texels == picture.texels;
        };
        auto known = std::find_if(images_.begin(), images_.end(), isSame);
        if (known != images_.end()) return known->names.push_back(name);
        images_.push_back({{name}, scale, std::move(picture), {}});
    }

    Picture compose() {
        std::vector<Atlas::Size> sizes;
        for (auto& image : images_) {
            auto rounded = [](int size) { return (size + 2 * smallScale - 1) / smallScale * smallScale; };
            sizes.push_back({rounded(image.picture.width), rounded(image.picture.height)});
        }
        for (int side = 256; side <= 4096; side *= 2) {
            Atlas atlas(side);
            std::vector<Atlas::Place> places;
            if (!atlas.add(sizes, places)) continue;
            Picture page(side, int(std::bit_ceil(unsigned(atlas.usedHeight()))));
            for (std::size_t i = 0; i < images_.size(); ++i) {
                images_[i].place = places[i];
                page.put(images_[i].picture, places[i].x, places[i].y);
            }
            return page;
        }
        throw std::runtime_error("the images of " + name_ + " do not fit on a sheet");
    }

    std::string name_;
    Value recipe_;
    double scale_;
    std::vector<UiImage> images_;
    Atlas::Size side_{};
};

void packSheets(Output& output, const fs::path& folder) {
    const Value recipes = readJson(readText(folder / "interface/sheets.json"));
    std::vector<std::string> names;
    for (auto [name, recipe] : recipes.members()) names.emplace_back(name);

    std::vector<Value> maps(names.size());
    inParallel(names.size(), [&](std::size_t i) {
        Sheet sheet(names[i], recipes[names[i]], folder);
        sheet.write(output);
        maps[i] = Value::object();
        sheet.addTo(maps[i]);
    });

    Value images = Value::object(), files = Value::object();
    for (std::size_t i = 0; i < names.size(); ++i) {
        for (auto [name, graphics] : maps[i].members()) images.set(name, graphics);
        Value presets = Value::object();
        for (auto preset : {"HIGH", "MEDIUM", "LOW", "SCALED", "DESKTOP"}) presets.set(preset, true);
        files.set(names[i], {{"useCompressed", presets}, {"usePreview", false}, {"scale", 1}});
    }
    output.write("textures/popups_ios/image_map.amf", writeAmf3(images));
    output.write("textures/popups_ios/file_map.amf", writeAmf3(files));
}

}  // namespace

// The sheets of the interface, and the maps that say where each image lies.
void planInterface(Plan& plan) {
    const auto sources = plan.files("art", "");  // thumbnails show everything
    if (!fs::exists(plan.folder() / "art/interface/sheets.json")) return;
    plan.add("interface", sources, [folder = plan.folder() / "art"](Output& output) { packSheets(output, folder); });
}

}  // namespace fern::packer
