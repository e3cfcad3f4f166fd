/*
 * Packs small clips into a temporary package and reads the written files back, to see whether each
 * picture appears where its frame puts it. packClips writes a clip's geometry as .amf and its
 * pictures as .atf; PackedClip goes the way of a renderer, from the frame's quads through their
 * texture coordinates to a texel. The remaining tests look at single steps: drawing after a
 * flattened shape, and the colours a compressed block gives when decoded by hand.
 */
#include "sandbox/packer/clips/Clip.h"

#include <array>
#include <cstring>
#include <filesystem>

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/base/Value.h"
#include "platform/gpu/AtfFile.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Packer.h"
#include "sandbox/packer/texture/Texture.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

// What a packed clip shows at a place: the texel of the last quad there, as the renderer finds it.
class PackedClip {
public:
    // The clip is read first because it names its texture. Only the texture of the first frame of
    // "1" is loaded, so at suits clips whose pictures share one texture.
    PackedClip(const fs::path& package, const std::string& name) {
        file_ = readAmf3(readBytes(package / "our_assets/clips" / (name + ".amf")));
        texture_ = readBytes(package / "our_assets/textures" / (texture("1") + ".atf"));
    }

    const Value& animation(const char* name) const { return file_["animations"][name]; }
    std::string texture(const char* name) const { return animation(name)["frameTexture"][0].toText(); }

    std::array<int, 4> at(int frame, double x, double y) const {
        const Value& a = animation("1");
        // The range counts vertices, not quads, hence the steps of 4. Later quads overwrite found,
        // as they are drawn on top; where none covers the place, the zeros remain.
        const int first = a["frameVertexRangeBegin"][frame].toInt(), count = a["frameVertexRangeLength"][frame].toInt();
        std::array<int, 4> found{};
        for (int quad = first; quad < first + count; quad += 4) {
            // A vertex has five floats, of which 0 to 3 are used here: x, y, u, v. Part 2 of
            // corner 1 in the quad at 4 starts at byte ((4 + 1) * 5 + 2) * 4 = 108. Copying avoids
            // reading a float from an unaligned address.
            auto number = [&](int corner, int part) {
                float value;
                std::memcpy(&value, a["vertexData"].bytes().data() + ((quad + corner) * 5 + part) * 4, 4);
                return double(value);
            };
            // Corner 1 lies across from corner 0 and corner 2 below it, so this works for upright
            // quads but not for turned ones.
            const double across = (x - number(0, 0)) / (number(1, 0) - number(0, 0));
            const double down = (y - number(0, 1)) / (number(2, 1) - number(0, 1));
            // The far edges are left out, so a place on the border of two adjoining quads belongs
            // to one of them.
            if (across < 0 || across >= 1 || down < 0 || down >= 1) continue;
            found = texel(number(0, 2) + across * (number(1, 2) - number(0, 2)),
                          number(0, 3) + down * (number(2, 3) - number(0, 3)));
        }
        return found;
    }

private:
    std::array<int, 4> texel(double u, double v) const {
        const auto page = platform::AtfFile::read(texture_, 2048);
        // Takes the nearest texel of the largest level without blending, so the expected colours
        // can be compared exactly.
        const auto index = std::size_t(int(v * page.height) * page.width + int(u * page.width));
        std::array<int, 4> texel;
        for (std::size_t c = 0; c < 4; ++c) texel[c] = page.levels[0][index * 4 + c];
        return texel;
    }

    Value file_;
    std::vector<std::uint8_t> texture_;
};

class ClipPackerTest : public testing::Test {
protected:
    // Runs after a failed test too, so no package is left for the next test, which uses the same
    // path.
    void TearDown() override { fs::remove_all(package); }

    // The process id keeps test programs that run side by side out of each other's folders.
    fs::path package = fs::temp_directory_path() / ("fern-clip-test-" + std::to_string(getpid()));
};

TEST_F(ClipPackerTest, ShowsEveryPictureWhereItsFramePutsIt) {
    std::vector<Clip> clips(1);
    clips[0].name = "flags";
    Drawing red, blue;
    red.fill(Path::rounded({0, -20, 10, 20}, 0.1), Colour(0xff0000));
    // The blue square reaches from -5 to 5. Doubled and placed at (40, -10) it covers 30 to 50
    // across and -20 to 0 down, so (48, -18) is inside and (40, -21.5) just above it.
    blue.fill(Path::rounded({-5, -5, 10, 10}, 0.1), Colour(0x0000ff));
    // add returns the number by which frames refer to a picture, so one picture can stand in
    // several frames, as the red one does.
    const int first = clips[0].add(std::move(red)), second = clips[0].add(std::move(blue));
    clips[0].animations["1"] = {
        {{{first, {}}}, {{first, {}}, {second, placedAt(40, -10, 2)}}}, {{1, "wave"}}, {{"tile", {3, 4}}}};
    Output output(package);
    packClips(output, {"flags", "our_assets", Texels::plain, 1, 64}, clips);

    const PackedClip clip(package, "flags");
    constexpr std::array<int, 4> nothing{}, isRed{255, 0, 0, 255}, isBlue{0, 0, 255, 255};
    EXPECT_EQ(isRed, clip.at(0, 5, -10));
    EXPECT_EQ(nothing, clip.at(0, 40, -10));
    EXPECT_EQ(isBlue, clip.at(1, 40, -10));
    EXPECT_EQ(isBlue, clip.at(1, 48, -18));
    EXPECT_EQ(nothing, clip.at(1, 40, -21.5));

    const Value& animation = clip.animation("1");
    // The second frame shows two quads of two triangles each, 2 * 6 = 12 indices.
    EXPECT_EQ(12, animation["frameIndexRangeLength"][1].toInt());
    EXPECT_EQ("wave", animation["labels"][0][1].toText());
    EXPECT_EQ(4, animation["metaNodes"][0]["y"][0].toReal());
    EXPECT_GE(animation["hitmask"]["path"].size(), 8u);
}

TEST_F(ClipPackerTest, KeepsThePicturesOfAClipOnOneTexture) {
    std::vector<Clip> clips(3);
    for (std::size_t i = 0; i < clips.size(); ++i) {
        clips[i].name = "clip" + std::to_string(i);
        for (int p = 0; p < 2; ++p) {
            Drawing drawing;
            drawing.fill(Path::rounded({0, 0, 50, 30}, 0.1), Colour(0x00ff00));
            clips[i].addStill(std::to_string(p + 1), std::move(drawing));
        }
    }
    Output output(package);
    packClips(output, {"green", "our_assets", Texels::plain, 1, 128}, clips);
    for (auto& clip : clips) {
        const PackedClip packed(package, clip.name);
        EXPECT_EQ(packed.texture("1"), packed.texture("2"));
    }

    // The picture is now 300 wide and the page only 128, so packing has to fail rather than write
    // a clip with part of a picture.
    clips[0].pictures.front().fill(Path::rounded({0, 0, 300, 30}, 0.1), Colour(0x00ff00));
    EXPECT_THROW(packClips(output, {"green", "our_assets", Texels::plain, 1, 128}, clips), std::runtime_error);
}

TEST_F(ClipPackerTest, EqualPicturesShareTheirPlaceAndEveryGpuFindsAFile) {
    Plan plan(package);
    plan.add("boxes", {}, [](Output& output) {
        std::vector<Clip> clips(2);
        for (std::size_t i = 0; i < clips.size(); ++i) {
            clips[i].name = "box" + std::to_string(i);
            Drawing box;
            // The second box is moved by 8 but looks the same, so the two clips differ in geometry
            // only, and the library below lists a single texture.
            box.fill(Path::rounded({double(i) * 8, 0, 50, 50}, 0.1), Colour(0x00ff00));
            clips[i].addStill("1", std::move(box));
        }
        packClips(output, {"boxes", "our_assets", Texels::blocks, 1, 64}, clips);
    });
    planLibraries(plan);
    // The packing happens in run, not in add. Without its files the checks below would mean
    // nothing, so an error ends the test here.
    ASSERT_EQ(std::vector<std::string>(), run(plan, package).errors);

    const Value library = readJson(readText(package / "our_assets/config/texturesLibrary.cfg"));
    EXPECT_EQ(1u, library.size());
    for (auto profile : {"HIGH_QUALITY", "MEDIUM_QUALITY", "LOW_QUALITY"}) {
        const Value& entry = library["boxes_1"][profile];
        // The first bytes tell the true format, whatever the file is called.
        EXPECT_TRUE(readText(package / entry["compressedUrl"].toText()).starts_with("ATF")) << profile;
        EXPECT_TRUE(readText(package / entry["uncompressedUrl"].toText()).starts_with("\x89PNG")) << profile;
    }
}

constexpr int grass[] = {165, 207, 91};

// What one sees of a block's texel over grass, decoded as the GPU does.
std::array<int, 3> seenOverGrass(const std::uint8_t* block, int index) {
    // A block has 16 bytes: two alpha ends, sixteen alpha codes of 3 bits, two colours of 5, 6 and
    // 5 bits, and sixteen colour codes of 2 bits. The copies expect a little-endian machine.
    std::uint64_t alphas;
    std::uint16_t ends[2];
    std::uint32_t codes;
    std::memcpy(&alphas, block, 8);
    std::memcpy(ends, block + 8, 4);
    std::memcpy(&codes, block + 12, 4);
    const int alphaCode = int(alphas >> (16 + 3 * index) & 7);
    // Codes 0 and 1 are the ends themselves, 2 to 7 the steps between. With ends 255 and 0, code 2
    // gives 255 * 6 / 7 = 218. This holds for blocks whose first alpha end is the greater one.
    const int lower = alphaCode == 0 ? 0 : alphaCode == 1 ? 7 : alphaCode - 1;  // sevenths of the second end
    const int alpha = (block[0] * (7 - lower) + block[1] * lower) / 7;

    auto part = [&](int end, int c) {
        // Red sits in the top five bits, green in the middle six and blue in the lowest five.
        // Dividing by 31 or 63 makes the largest value 255.
        const int five = c == 0 ? ends[end] >> 11 : ends[end] & 31, six = ends[end] >> 5 & 63;
        return c == 1 ? six * 255 / 63 : five * 255 / 31;
    };
    static constexpr int seconds[] = {0, 3, 1, 2};  // thirds of the second end
    const int share = seconds[codes >> (2 * index) & 3];
    std::array<int, 3> seen;
    for (int c = 0; c < 3; ++c)
        seen[std::size_t(c)] = (part(0, c) * (3 - share) + part(1, c) * share) / 3 + grass[c] * (255 - alpha) / 255;
    return seen;
}

TEST(Drawings, GoOnAfterSomethingFlat) {
    Drawing spot, sheet;
    spot.fill(Path::ellipse({8, 8}, 8, 8), Colour(0xff0000));
    // All zeros squeeze the spot into a point. That must not keep the next, ordinary drawing of it
    // from showing.
    sheet.draw(spot, {0, 0, 0, 0, 0, 0});
    sheet.draw(spot, {});
    EXPECT_NE(0u, sheet.render(1, {0, 0, 16, 16}).at(8, 8));
}

TEST(Blocks, LookLikeTheirPicture) {
    Picture outline(4, 4), cloud(4, 4);
    for (int i = 0; i < 16; ++i) {
        // The second column is dark at 40, the others rise from 170 to 200, so the block needs
        // both a hard edge and a gentle slope.
        const int light = i % 4 == 1 ? 40 : 170 + 2 * i;  // across a gradient
        outline.texels[std::size_t(i)] = 0xff000000u | unsigned(light) | unsigned(light * 3 / 4) << 8 | 30u << 16;
        // The multiplication puts the same value into all four bytes: premultiplied white, from 0
        // to 17 * 15 = 255.
        cloud.texels[std::size_t(i)] = 0x01010101u * unsigned(17 * i);  // fades out
    }
    for (const Picture& picture : {outline, cloud}) {
        const auto block = compressBlocks(picture, Devices::desktops);
        ASSERT_EQ(16u, block.size());
        for (int i = 0; i < 16; ++i) {
            const auto seen = seenOverGrass(block.data(), i);
            const std::uint32_t texel = picture.texels[std::size_t(i)];
            for (int c = 0; c < 3; ++c)
                EXPECT_NEAR(int(texel >> (8 * c) & 255) + grass[c] * (255 - Picture::alpha(texel)) / 255,
                            seen[std::size_t(c)], 20)
                    << i;
        }
    }
}

}  // namespace
}  // namespace fern::packer
