/*
 * Follows the README's own instructions and packs the result, so that its examples cannot fall
 * behind the packer. The test copies the art to a temporary folder, cuts the example files out of
 * the README, plans buildings and figures and looks into the packed clips. Its paths are relative,
 * so it has to run from the top of the repository.
 */
#include <filesystem>
#include <fstream>
#include <regex>

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/base/Value.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Packer.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

// The building and the figure that the package's README tells artists to add, added just so.
TEST(Readme, ItsExamplesWork) {
    const fs::path folder = fs::temp_directory_path() / ("fern-readme-test-" + std::to_string(getpid()));
    fs::create_directories(folder);
    fs::copy("sandbox/package/art", folder / "art", fs::copy_options::recursive);
    const std::string readme = readText("sandbox/package/README.md");
    // Matches a path in backticks with a colon, an empty line and a json block. The first group is
    // the path, the second the text of the file.
    const std::regex example("`(art/[a-z_/]+\\.json)`:\n\n```json\n([^`]*)```");
    for (std::sregex_iterator i(readme.begin(), readme.end(), example), end; i != end; ++i) {
        // An example that names an existing file would overwrite it and prove nothing about adding
        // one.
        EXPECT_FALSE(fs::exists(folder / i->str(1)));
        std::ofstream(folder / i->str(1)) << i->str(2);
    }

    Plan plan(folder);
    planBuildings(plan);
    planFigures(plan);
    EXPECT_EQ(std::vector<std::string>(), run(plan, folder / "package").errors);
    const auto packed = [&folder](const std::string& clip) {
        return readAmf3(readBytes(folder / "package/our_assets/clips" / (clip + ".amf")));
    };
    EXPECT_TRUE(packed("tea_house")["animations"]["work"].isObject());
    // More than one frame, so the figure really moves.
    EXPECT_GT(packed("baker")["animations"]["walk"]["totalFrames"].toInt(), 1);
    fs::remove_all(folder);
}

}  // namespace
}  // namespace fern::packer
