/*
 * Builds the game's tables, its languages and its configuration from JSON sources. The content
 * step numbers the texts in the tables, refuses wrong names, then writes the tables as AMF with a
 * checksum and one file of texts for each language. A second check has to wait until the art is
 * made: it reads the packed tables back and compares their names with the clips, sounds and
 * pictures in the package. Errors are thrown, so the step that finds them is reported as failed.
 */
#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/content/Names.h"
#include "sandbox/packer/content/Texts.h"
#include "sandbox/packer/content/VillageMap.h"
#include "sandbox/packer/Kinds.h"

namespace fern::packer {

namespace {

namespace fs = std::filesystem;

// Puts the file's name before the reason, since a parser's message alone wouldn't tell which
// source is meant.
Value readSource(const fs::path& file) {
    try {
        return readJson(readText(file));
    } catch (const std::exception& error) {
        throw Error(file.filename().string() + ": " + error.what());
    }
}

Value readTables(const fs::path& folder, Texts& texts) {
    Value tables = Value::list(), masks;
    for (const fs::path& file : Plan(folder).files("content", ".json")) {
        const std::string name = file.stem().string();
        // The masks are an ordinary table too, and are kept here as well for reading the village
        // after the loop. The village is no table of its own: its rows become "parameters".
        if (name == "c_object_mask") masks = readSource(file);
        if (name != "village") tables.push({{"id", name}, {"items", texts.numbered(readSource(file))}});
    }
    const Value rows = readVillageMap(readSource(folder / "content/village.json"),
                                      readSource(folder / "art/valley.json")["water"], masks);
    tables.push({{"id", "parameters"}, {"items", rows}});
    return tables;
}

void refuse(const std::vector<std::string>& wrong) {
    // Reports all wrong names together, one a line, so that they can be mended in one go.
    if (!wrong.empty()) throw Error(join(wrong, "\n"));
}

void makeContent(const fs::path& folder, Output& output) {
    Texts texts(readSource(folder / "lang/numbered.json"));
    const Value tables = readTables(folder, texts);
    // Comes before the first write, so tables with wrong names leave no new content file behind.
    refuse(findWrongNames(tables));
    const Value release = readSource(folder / "config/release.json");
    const std::string version = "content/" + release["version"].toText();

    const Bytes file = writeAmf3({{"data", {{"content", {{"tables", tables}}}}}});
    output.write(version + ".amf", file);
    // The sum is taken from the very bytes written above, so the two files must be made together.
    // Version 7 gives content/7.amf and content/7.amf.md5.
    output.write(version + ".amf.md5", md5Hex(file));
    output.write("content/content.config",
                 "version," + release["version"].toText() + "\nrevision," + release["revision"].toText() + "\n");

    const Value languages = readSource(folder / "lang/languages.json");
    output.write("lang/lang.config", writeJson(languages));
    for (const Value& language : languages.items()) {
        const std::string id = language["id"].toText();
        const fs::path source = folder / "lang" / (id + ".json");
        // A language may be listed before it has translations; it still gets its file, made from
        // an empty value.
        const Value translations = fs::exists(source) ? readSource(source) : Value();
        refuse(texts.findOrphans(translations));
        output.write("lang/Lockit_" + id + ".lockit", texts.translated(translations));
    }
}

// Sounds without the number of their variant, and pictures by the last folder of their name.
Names namesOfArt(const fs::path& package, const std::set<std::string>& packed) {
    Names names;
    for (const fs::path file : packed) {
        const std::string name = file.stem().string();
        if (file.parent_path() == "our_assets/clips") names["clips"].insert(name);
        // Cuts the digits at the end, so "step12" and "step3" both count as "step". A name of
        // digits alone becomes empty, because `npos` + 1 is 0.
        if (file.parent_path() == "sounds")
            names["sounds"].insert(name.substr(0, name.find_last_not_of("0123456789") + 1));
        // An image map names its pictures by path: "ui/icons/axe" is entered as "axe" under
        // "icons".
        if (name != "image_map") continue;
        const Value images = readAmf3(readBytes(package / file));
        for (const auto [image, place] : images.members())
            names[fs::path(image).parent_path().filename().string()].insert(fs::path(image).filename().string());
    }
    return names;
}

// Clips, pictures and sounds can be looked up when all of them have been made.
void checkNamesOfArt(const fs::path& package, const std::set<std::string>& packed) {
    // Reads what was packed rather than the sources, so it also works when the content step was
    // skipped as unchanged. The checksum beside a table ends in .md5 and is passed over.
    for (const fs::path file : packed)
        if (file.parent_path() == "content" && file.extension() == ".amf")
            refuse(findWrongNames(readAmf3(readBytes(package / file))["data"]["content"]["tables"],
                                  namesOfArt(package, packed)));
}

}  // namespace

// Tables and languages share the numbers of their texts, so they are made together.
void planContent(Plan& plan) {
    const fs::path folder = plan.folder();
    std::vector<fs::path> sources = plan.files("content", ".json");
    // Without tables nothing is planned here, the configuration included.
    if (sources.empty()) return;
    for (const fs::path& file : plan.files("lang", ".json")) sources.push_back(file);
    sources.push_back(folder / "art/valley.json");
    sources.push_back(folder / "config/release.json");
    // The step runs after this function has returned, so it keeps its own copy of the folder.
    plan.add("content", sources, [folder](Output& output) { makeContent(folder, output); });
    // Makes no file: its only result is the error it may throw, which keeps it running again until
    // the names fit.
    plan.addLast(
        "names in the content",
        [](Output& output, const std::set<std::string>& packed) { checkNamesOfArt(output.folder(), packed); },
        plan.files(".", ""));

    const fs::path start = folder / "config/start.json", descriptor = folder / "config/application.xml",
                   styles = folder / "config/text_styles.json";
    plan.add("config", {start, descriptor, styles}, [start, descriptor, styles](Output& output) {
        // Reading and writing the JSON again makes a malformed source fail here. The configuration
        // is stored as text inside the AMF, not as an object.
        output.write("config/flashvars.amf", writeAmf3({{"configurations", writeJson(readSource(start))}}));
        output.write("config/text_styles.json", writeJson(readSource(styles)));
        std::string application = readText(descriptor);
        // The last "</" begins the closing tag of the outermost element, so the line becomes its
        // last child. Without any closing tag `insert` throws and the step fails.
        if (output.devices == Devices::phones)
            application.insert(application.rfind("</"), "    <textureBlocks>etc2</textureBlocks>\n");
        output.write("application.xml", application);
    });
}

}  // namespace fern::packer
