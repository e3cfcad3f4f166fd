/*
 * Runs the interface packer on tiny sheets and checks which steps it repeats, which names it
 * refuses and what the image map says of a picture. Each test writes its sources into a temporary
 * art folder and packs them. It may then change a source and pack again into the same package
 * folder, and the report of that second run is what counts.
 */
#include <algorithm>
#include <fstream>

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Packer.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;
using Lines = std::vector<std::string>;

class InterfacePackerTest : public testing::Test {
protected:
    void SetUp() override { fs::create_directories(art / "interface/sheets"); }
    void TearDown() override { fs::remove_all(folder); }

    // Writes a sheet and the drawings it names as two files. With "spare_folders" as the key of
    // its folder list, a sheet gives way to another that has the same name in the same folder.
    void addSheet(const std::string& name, const std::string& pictures, const std::string& folders = "folders") {
        std::ofstream(art / "interface/sheets" / (name + ".json"))
            << R"({"drawings": [")" << name << R"(.json"], ")" << folders << R"(": ["popups"], "scale": 2})";
        std::ofstream(art / (name + ".json")) << "{\n    " << pictures << "\n}";
    }

    void drawDot(int radius) {
        std::ofstream(art / "dot.svg") << R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">)"
                                       << R"(<g id="dot"><circle cx="20" cy="20" r=")" << radius << R"("/></g></svg>)";
    }

    // The steps are sorted, so the expected lists do not depend on the order in which they were
    // made.
    PackReport packSheets() {
        Plan plan(folder);
        planInterface(plan);
        auto report = run(plan, folder / "package");
        std::sort(report.made.begin(), report.made.end());
        return report;
    }

    // Reads the packed map from disk, so packSheets must come first.
    Value region(const std::string& name) {
        const Value map = readAmf3(readBytes(folder / "package/textures/popups_ios/image_map.amf"));
        return map["images_mobile/popups/" + name];
    }

    const std::string button = R"("ok": {"is": "button", "size": [60, 40]})";
    // Must stand before art, which is built from it. The process number keeps parallel runs apart.
    fs::path folder = fs::temp_directory_path() / ("fern-sheet-test-" + std::to_string(getpid()));
    fs::path art = folder / "art";
};

TEST_F(InterfacePackerTest, RepacksOnlyTheSheetWhoseDrawingChanged) {
    drawDot(8);
    addSheet("shop", button);
    addSheet("stash", R"("spot": {"of": "dot.svg#dot", "size": [20, 20], "origin": [0, 20]})");
    EXPECT_EQ((Lines{"sheet maps", "sheet shop", "sheet stash"}), packSheets().made);

    drawDot(9);
    EXPECT_EQ((Lines{"sheet maps", "sheet stash"}), packSheets().made);
    // The button names no origin, so its offset is half its width of 60, to the left.
    EXPECT_EQ(-30, region("ok")["offset"]["x"].toReal());
    EXPECT_EQ(2, region("ok")["scale"]["x"].toReal());
    // Here the origin is given, and its y of 20 becomes an offset of -20.
    EXPECT_EQ(-20, region("spot")["offset"]["y"].toReal());
}

TEST_F(InterfacePackerTest, RefusesANameThatStandsTwice) {
    addSheet("shop", button + ",\n    " + button);
    EXPECT_EQ("sheet shop: ok stands twice", packSheets().errors.at(0));

    // Each sheet is sound by itself now, so the clash first shows in the step that joins the maps.
    addSheet("shop", button);
    addSheet("stash", button);
    EXPECT_EQ(Lines{"sheet maps: popups/ok stands twice: on the sheets shop and stash"}, packSheets().errors);

    addSheet("shop", button, "spare_folders");
    EXPECT_EQ(Lines{}, packSheets().errors);
    EXPECT_EQ("stash", region("ok")["name"].toText());
}

}  // namespace
}  // namespace fern::packer
