/*
 * Turns each recipe in art/interface/sheets into a texture sheet, and then writes two maps for all
 * of them. planInterface plans one job for each recipe; the job builds a Sheet, whose constructor
 * draws every picture and finds its place, and then calls write, which stores the page in several
 * formats along with a file of regions. The job for the maps comes last because writeMaps reads
 * those region files back from the output folder. Names are checked on the way: two equal ones on
 * a sheet, or in a folder that doesn't give way, end the work with an exception.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <regex>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/interface/Described.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/paint/SvgSource.h"
#include "sandbox/packer/texture/PictureSheet.h"
#include "sandbox/packer/texture/Texture.h"
#include "sandbox/packer/village/VillageClips.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

// Sheet::write makes the small copy by halving the page three times, 2 * 2 * 2 = 8, so this number
// and those calls have to change together.
constexpr int smallScale = 8;  // every sheet has a copy of an eighth of its size, shown until the sheet is there
// It is kept as the margin of the image, and regions() takes it off again: the rectangle that is
// written covers only the picture itself.
constexpr int bleed = 4;       // texels around a described picture, so that it keeps its edges when it is stretched

const std::string sheetFolder = "textures/popups_ios/";

// Both the writing in Sheet::write and the reading in writeMaps go through here, so that they
// agree on the path.
std::string regionFile(const std::string& sheet) { return sheetFolder + "regions/" + sheet + ".amf"; }

// The first name belongs to the first value and so on, so both lists must have the same order and
// length.
Value typed(const char* type, std::vector<std::string> names, std::vector<Value> values) {
    return Shape::instantiate(make<Shape>(std::move(names), type), std::move(values));
}

Value typedPoint(Point point) { return typed("Point", {"x", "y"}, {point.x, point.y}); }

// The names that `pattern` finds in a text.
std::vector<std::string> namesIn(const std::string& text, const std::regex& pattern) {
    // Equal names are all kept, because addDescribed counts them to find doubles. Each pattern
    // needs one group in brackets, which is the name.
    std::vector<std::string> names;
    for (std::sregex_iterator i(text.begin(), text.end(), pattern), end; i != end; ++i) names.push_back((*i)[1]);
    return names;
}

// The weights add up to 256, so the shift by 8 brings the sum back into a byte and white stays
// white. A texel with 255 in its lowest byte and 0 in the next two gives 255 * 77 >> 8 = 76, which
// the factor 0x010101 copies into all three. The highest byte stays as it is.
void turnGrey(Picture& picture) {
    for (auto& texel : picture.texels) {
        const std::uint32_t grey = ((texel & 255) * 77 + (texel >> 8 & 255) * 150 + (texel >> 16 & 255) * 29) >> 8;
        texel = (texel & 0xff000000) | grey * 0x010101;
    }
}

// The constructor leaves a finished sheet or throws, so write has nothing to add and can be const.
class Sheet {
public:
    Sheet(std::string name, Value recipe, fs::path art)
        : name_(std::move(name)), recipe_(std::move(recipe)), art_(std::move(art)), scale_(recipe_["scale"].toReal(1)) {
        for (auto& drawings : recipe_["drawings"].items()) {
            const fs::path file = art_ / drawings.toText();
            file.extension() == ".json" ? addDescribed(file) : addGroups(file);
        }
        for (auto& kind : recipe_["clips"].items()) {
            for (auto& [clip, drawing] : drawThumbnails(kind.toText(), art_)) add(clip, drawing);
        }
        // Places are found for all pictures at once, after the last one is added. regions() asks
        // for them with the same pictures, so pictures_ must not change from here on.
        if (!sheet_.add(pictures_)) throw std::runtime_error("its pictures do not fit on a sheet");
    }

    void write(Output& output) const {
        const Picture page = sheet_.compose(), small = page.halved().halved().halved();
        const bool isForPhones = output.devices == Devices::phones, isPacked = recipe_["packed"].isTrue();
        const int levels = recipe_["levels"].toInt(1);  // smaller ones, for pictures that windows also draw small
        // Phones get blocks alone if the sheet is packed, and otherwise both files; desktops get
        // the plain file alone, or both if it is packed. isInBlocks must not promise a format that
        // these two conditions leave out.
        if (isForPhones || isPacked)
            output.write(sheetFolder + "atf/" + name_ + ".atf", blockTexture(page, output.devices, levels));
        if (!isForPhones || !isPacked)  // some desktops read no blocks
            output.write(sheetFolder + "jpgxr/" + name_ + ".jpgxr", plainTexture(page, levels));
        output.write(sheetFolder + "atf_small/" + name_ + ".atf", plainTexture(small));
        output.write(sheetFolder + "png_small/" + name_ + ".png", small.png());
        output.write(regionFile(name_), writeAmf3(regions()));
    }

private:
    struct Image {
        std::string name;
        Point offset;            // of its upper left corner from its origin
        Point scale;             // texels for each unit
        int margin;              // texels around it that are no part of it
        double corner = 0;       // of this size, its corners keep their form
        Point cornerShare = {};  // of its drawn sides
    };

    // Doubles are looked for in the raw text, where an entry counts only if it starts its line
    // behind exactly four spaces and opens a brace. The files must keep that indentation for the
    // check to work; names deeper inside are not counted.
    void addDescribed(const fs::path& file) {
        // A reader of JSON keeps one of two equal names without a word.
        static const std::regex entry("\n    \"([^\"]+)\": *\\{");
        Described described(file, art_);
        std::vector<std::string> names = namesIn(readText(file), entry);
        for (auto [name, description] : described.descriptions().members()) {
            if (std::ranges::count(names, name) > 1) throw twice(std::string(name));
            add(std::string(name), described.draw(description), description);
        }
    }

    // A group is found only if "id" is its first attribute. Groups within other groups are found
    // too, and each becomes a picture of its own.
    void addGroups(const fs::path& file) {
        static const std::regex group("<g id=\"([^\"]+)\"");
        const std::string text = readText(file);
        const SvgSource source(text);
        for (auto& name : namesIn(text, group)) {
            Drawing drawing;
            source.draw(drawing, name);
            add(name, drawing);
        }
    }

    // As large as what was drawn, around the drawing's origin.
    void add(const std::string& name, const Drawing& drawing) {
        // "enlarge" goes into the texels but not into the scale that is stored. With a scale of 2
        // and an "enlarge" of 1.5, a unit of the drawing takes 3 texels, and at 2 texels for each
        // unit it is seen 1.5 times as large.
        Picture picture = drawing.render(scale_ * recipe_["enlarge"].toReal(1));
        const Point offset{std::round(picture.left / scale_), std::round(picture.top / scale_)};
        add({name, offset, {scale_, scale_}, 0}, std::move(picture));
    }

    // Exactly as large as it is described.
    void add(const std::string& name, const Drawing& drawing, const Value& description) {
        const double width = description["size"][0].toReal(), height = description["size"][1].toReal();
        // Both sides are divisors below.
        if (width <= 0 || height <= 0) throw std::runtime_error(name + " has no size");
        const double wanted = description["scale"].toReal(scale_);
        const Point drawn = drawnSize(description);
        // Sides are rounded up to whole texels, and the scale is worked out from the result. If
        // 101 units are wanted at 0.5, that makes 51 texels and a scale of 51 / 101, so the
        // picture is still exactly 101 wide. If it is drawn 200 wide for a size of 100, a wanted
        // scale of 1 gives 200 texels and a scale of 2.
        const double texelsX = std::ceil(drawn.x * wanted), texelsY = std::ceil(drawn.y * wanted);
        const Point scale{texelsX / width, texelsY / height};

        Drawing scaled;
        // The scale is already in this matrix, with a slight stretch to fill the last texel, which
        // is why the drawing is then rendered at 1.
        scaled.draw(drawing, {texelsX / drawn.x, 0, 0, texelsY / drawn.y, 0, 0}, description["alpha"].toReal(1));
        Picture picture = scaled.render(1, Rectangle{0, 0, texelsX, texelsY}.grown(bleed));
        if (description["grey"].isTrue()) turnGrey(picture);
        const Value& origin = description["origin"];
        // Without an "origin" the middle is taken: a width of 101 gives an offset of -50.5.
        const Point offset{-origin[0].toReal(width / 2), -origin[1].toReal(height / 2)};
        const double corner = description["corner"].toReal();
        add({name, offset, scale, bleed, corner, {corner / drawn.x, corner / drawn.y}}, std::move(picture));
    }

    // Both other forms of add end here, so a name must be unique on the whole sheet, whichever
    // file or clip it comes from.
    void add(Image image, Picture picture) {
        if (std::ranges::count(images_, image.name, &Image::name) > 0) throw twice(image.name);
        images_.push_back(std::move(image));
        pictures_.push_back(std::move(picture));
    }

    static std::runtime_error twice(const std::string& name) { return std::runtime_error(name + " stands twice"); }

    // Where each image lies, by its name.
    Value regions() const {
        const double w = sheet_.width(), h = sheet_.height();
        Value map = Value::object();
        for (std::size_t i = 0; i < images_.size(); ++i) {
            const auto& [name, offset, scale, margin, corner, cornerShare] = images_[i];
            const auto place = sheet_.placeOf(pictures_[i]);
            // In shares of the sheet, from 0 to 1. A picture 59 texels wide with a margin of 4,
            // placed at 100 on a sheet 2048 wide, gets x = 104 / 2048 and width = 51 / 2048.
            Value area = typed("Rectangle", {"x", "y", "width", "height"},
                               {(place.x + margin) / w, (place.y + margin) / h, (pictures_[i].width - 2 * margin) / w,
                                (pictures_[i].height - 2 * margin) / h});
            // The "name" is that of the sheet, not of the picture. enter takes its presence as the
            // sign that an entry is there, and names both sheets in its error.
            map.set(name, typed("Graphics", {"name", "rect", "offset", "scale", "corner", "cornerShare"},
                                {name_, area, typedPoint(offset), typedPoint(scale), corner, typedPoint(cornerShare)}));
        }
        return map;
    }

    std::string name_;
    Value recipe_;
    fs::path art_;
    // Must stay below recipe_: members are set in the order of their declaration, and this one is
    // read from recipe_.
    double scale_;
    // Runs in step with pictures_: the same index means the same picture.
    std::vector<Image> images_;
    std::vector<Picture> pictures_;  // of the images
    PictureSheet sheet_{4096, smallScale, 0};
};

// Enters a sheet's pictures under the names by which the game asks for them.
void enter(Value& images, const Value& regions, const Value& folders, bool givesWay) {
    for (auto& folder : folders.items()) {
        for (auto [name, graphics] : regions.members()) {
            const std::string fullName = "images_mobile/" + folder.toText() + (folder.text().empty() ? "" : "/");
            const Value other = images[fullName + std::string(name)];
            if (!other.has("name")) {
                images.set(fullName + std::string(name), graphics);
            } else if (!givesWay) {
                throw std::runtime_error(folder.toText() + "/" + std::string(name) + " stands twice: on the sheets " +
                                         other["name"].toText() + " and " + graphics["name"].toText());
            }
        }
    }
}

// Whether devices with this preset of texture quality get a sheet in blocks. Weaker phones always do: ETC2 leaves no
// bands in gradients, as S3TC would.
bool isInBlocks(const Value& recipe, std::string_view preset, Devices devices) {
    // On phones this leaves "HIGH" and "DESKTOP" to depend on "packed"; on desktops all presets
    // do.
    const bool isWeakPhone = devices == Devices::phones && preset != "HIGH" && preset != "DESKTOP";
    return isWeakPhone || recipe["packed"].isTrue();
}

void writeMaps(Output& output, const std::vector<fs::path>& recipes) {
    Value images = Value::object(), files = Value::object();
    // All "folders" of all recipes are entered before the first of the "spare_folders", so a spare
    // name never takes a place that a later recipe claims. Between two spare ones the earlier
    // recipe wins.
    for (const bool isSpare : {false, true}) {
        for (auto& file : recipes) {
            const std::string name = file.stem().string();
            const Value recipe = readJson(readText(file));
            const Value regions = readAmf3(readBytes(output.folder() / regionFile(name)));
            enter(images, regions, recipe[isSpare ? "spare_folders" : "folders"], isSpare);

            Value presets = Value::object();
            for (auto preset : {"HIGH", "MEDIUM", "LOW", "SCALED", "DESKTOP"}) {
                presets.set(preset, isInBlocks(recipe, preset, output.devices));
            }
            // Depends on nothing that changes between the passes, so the second one sets the same
            // entry again.
            files.set(name, {{"useCompressed", presets}, {"usePreview", false}, {"scale", 1}});
        }
    }
    output.write(sheetFolder + "image_map.amf", writeAmf3(images));
    output.write(sheetFolder + "file_map.amf", writeAmf3(files));
}

// Collects what a sheet is made of without drawing it. A file can be in the list more than once,
// as when two descriptions share a source.
std::vector<fs::path> sourcesOf(const fs::path& recipeFile, const Plan& plan) {
    const fs::path art = plan.folder() / "art";
    const Value recipe = readJson(readText(recipeFile));
    std::vector<fs::path> sources = recipe.has("clips") ? villageSources(plan) : std::vector<fs::path>();
    sources.push_back(recipeFile);
    for (auto& drawings : recipe["drawings"].items()) {
        const fs::path file = art / drawings.toText();
        sources.push_back(file);
        if (file.extension() != ".json") continue;
        for (auto& source : Described(file, art).sources()) {
            // A source with the village's name stands for all the sources of the village, a folder
            // for the files in it, and anything else for itself. Only the last part of a folder's
            // path is used, so it has to lie directly in "art".
            const auto files = source.filename() == Described::village ? villageSources(plan)
                               : fs::is_directory(source)              ? plan.files("art" / source.filename(), "")
                                                                       : std::vector{source};
            sources.insert(sources.end(), files.begin(), files.end());
        }
    }
    return sources;
}

}  // namespace

// The sheets of the interface, each by itself, and then the maps that say where every picture lies.
void planInterface(Plan& plan) {
    const auto recipes = plan.files("art/interface/sheets", ".json");
    if (recipes.empty()) return;

    std::vector<fs::path> allSources;
    for (auto& file : recipes) {
        const std::string name = file.stem().string();
        std::vector<fs::path> sources;
        // Recipes and descriptions are already read while planning, so an error in them has to be
        // given the name of the sheet here.
        try {
            sources = sourcesOf(file, plan);
        } catch (const std::exception& error) {
            throw std::runtime_error("sheet " + name + ": " + error.what());
        }
        allSources.insert(allSources.end(), sources.begin(), sources.end());
        // The job outlives this turn of the loop and therefore holds copies; the folder of the art
        // is worked out now, so that the job needs no plan.
        plan.add("sheet " + name, sources, [=, art = plan.folder() / "art"](Output& output) {
            Sheet(name, readJson(readText(file)), art).write(output);
        });
    }
    // The regions change with the pictures, so the maps have the sources of all sheets as their
    // own.
    plan.addLast(
        "sheet maps", [=](Output& output, const auto&) { writeMaps(output, recipes); }, allSources);
}

}  // namespace fern::packer
