#include <algorithm>
#include <fstream>

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/base/Value.h"
#include "platform/gpu/AtfFile.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Packer.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

TEST(FontPacker, LettersAreEquallyStrongAtEverySize) {
    const auto folder = fs::temp_directory_path() / ("fern-font-test-" + std::to_string(getpid()));
    fs::create_directories(folder);
    std::ofstream(folder / "fonts.json") << R"({
        "characters": [[32, 32], [65, 90]],
        "atlases": {"fnt_plain": {"faces": [{"family": "Comic Neue"}], "size": 48, "space": 0.25, "softness": 5.12,
                                  "outline": 0.05, "fonts": ["plain"]}}})";
    Plan plan(folder);
    planFonts(plan);
    ASSERT_EQ(std::vector<std::string>{}, run(plan, folder / "package").errors);

    const auto texture = readBytes(folder / "package/our_assets/fonts/fnt_plain.atf");
    const Value font = readJson(readText(folder / "package/our_assets/fonts/descriptions/plain.fnt"));
    fs::remove_all(folder);
    EXPECT_EQ(12, font["glyphs"][0][7].toInt());  // the space

    const auto atlas = platform::AtfFile::read(texture, 4096);
    ASSERT_EQ(3U, atlas.levels.size());
    std::vector<double> ink;  // of all letters, as the game fills them
    for (std::size_t i = 0; i < atlas.levels.size(); ++i) {
        const double size = 48.0 / double(1 << i);
        double sum = 0;
        for (const std::uint8_t depth : atlas.levels[i])
            sum += std::clamp((depth / 255.0 - 0.45) * size / 5.12, 0.0, 1.0);
        ink.push_back(sum / (size * size));
    }
    EXPECT_NEAR(1, ink[1] / ink[0], 0.03);
    EXPECT_NEAR(1, ink[2] / ink[0], 0.1);
}

}  // namespace
}  // namespace fern::packer
