/*
 * Packs a small font atlas from a recipe written on the spot and measures how heavy its letters
 * look at each stored size. The test plans and runs the packer in a temporary folder, reads the
 * texture and the font description back into memory, removes the folder and then compares the ink
 * of the smaller levels with that of the full one.
 */
#include <algorithm>
#include <fstream>
#include <span>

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

// As the game fills them on a wide screen, and on a narrow one.
constexpr double wide = 5.12, narrow = 8.64;

// Total ink of a level, in squares of the letter size, so that levels of different sizes compare.
// Ink begins at a depth of 0.45, and size / softness sets how steeply it grows to full.
double inkOf(std::span<const std::uint8_t> level, double size, double softness) {
    double sum = 0;
    for (const std::uint8_t depth : level) sum += std::clamp((depth / 255.0 - 0.45) * size / softness, 0.0, 1.0);
    return sum / (size * size);
}

TEST(FontPacker, LettersAreEquallyStrongAtEverySizeAndOnNarrowScreens) {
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
    // 48 * 0.25, from the size and the space in the recipe.
    EXPECT_EQ(12, font["glyphs"][0][7].toInt());  // the space

    const auto atlas = platform::AtfFile::read(texture, 4096);
    ASSERT_EQ(3U, atlas.levels.size());
    // Each level halves the letters: 48, 24 and 12 texels.
    const auto ink = [&](std::size_t level, double softness) {
        return inkOf(atlas.levels[level], 48.0 / double(1 << level), softness);
    };
    const double usual = ink(0, wide);
    EXPECT_NEAR(1, ink(1, wide) / usual, 0.03);
    EXPECT_NEAR(1, ink(2, wide) / usual, 0.1);
    EXPECT_LT(0.75, ink(1, narrow) / usual);
}

}  // namespace
}  // namespace fern::packer
