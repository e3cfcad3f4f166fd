/*
 * Compares how one picture looks after block compression for phones and for desktops. The picture
 * has a different kind of surface in each quarter; seen draws it over grass in a fresh scene and
 * reads the pixels back, and closeness turns the error of a quarter into decibels. Texels hold red
 * in their lowest byte, pixels and the grass constant in their third, so the shifts run in
 * opposite directions.
 */
#include <cmath>

#include <gtest/gtest.h>

#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Image.h"
#include "lumencore/textures/TextureManager.h"
#include "sandbox/packer/paint/Drawing.h"
#include "sandbox/packer/texture/Texture.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::packer;

namespace {

constexpr int side = 64;
constexpr std::uint32_t grass = 0xa5cf5b;

// A leaf with an outline, a sky, a soft shadow, and stripes.
Picture everyKindOfSurface() {
    Picture picture(side, side);
    Drawing leaf;
    leaf.shape(Path::rounded({4, 4, 22, 20}, 8), Colour(0x7fb83d));
    leaf.shape(Path::rounded({10, 10, 8, 7}, 2), Colour(0xd8473a));
    picture.put(leaf.render(1, {0, 0, 32, 32}), 0, 0);
    for (int y = 0; y < 32; ++y)
        for (int x = 0; x < 32; ++x) {
            // At most 4 * 31 + 3 * 31 = 217, so the channels stay between 100 and 235 and none
            // spills into its neighbour.
            const auto level = unsigned(4 * x + 3 * y);
            picture.at(32 + x, y) = 0xff000000 | (235 - level / 8) << 16 | (160 + level / 4) << 8 | (100 + level / 3);
            // Black with alpha only: 140 in the middle and 0 from about 15.6 texels outwards. The
            // maximum keeps negative values from being converted to unsigned.
            picture.at(x, 32 + y) = unsigned(std::max(0.0, 140 - 9 * std::hypot(x - 16, y - 16))) << 24;
            picture.at(32 + x, 32 + y) = x / 2 % 2 == y / 8 % 2 ? 0xff3f6ba0 : 0xff5f8bc0;
        }
    return picture;
}

// What the GPU makes of it with these blocks, over grass.
std::vector<std::uint32_t> seen(const Picture& picture, Devices devices) {
    lumencore::TestScene scene;
    if (devices == Devices::phones) scene.write("application.xml", "<textureBlocks>etc2</textureBlocks>");
    scene.application->loseGpuContext();
    scene.step(3);
    scene.addTexture("grass", grass);
    scene.write("picture.atf", blockTexture(picture, devices));
    // The grass comes first so that the picture is drawn over it.
    for (const auto& texture : {scene.device->textureMgr->loadTexture("grass"),
                                scene.device->textureMgr->loadCompressedTexture("picture", "picture.atf")}) {
        const auto image = make<lumencore::Image>(scene.device->materialMgr->materialBasicDefault);
        image->setShapeRect(0, 0, side, side);
        image->textureResource = texture;
        scene.show(image);
    }
    scene.step(4);
    std::vector<std::uint32_t> pixels;
    for (int i = 0; i < side * side; ++i) pixels.push_back(scene.pixel(i % side, i / side));
    return pixels;
}

// Of a quarter, in decibels: 48 where every colour is off by one.
double closeness(const Picture& picture, const std::vector<std::uint32_t>& pixels, int left, int top) {
    // A quarter holds 32 * 32 * 3 = 3072 values. If each is off by one, squares is 3072 and the
    // result 10 * log10(255 * 255), about 48.
    double squares = 0;
    for (int y = top; y < top + side / 2; ++y)
        for (int x = left; x < left + side / 2; ++x)
            for (const int shift : {0, 8, 16}) {
                const std::uint32_t texel = picture.at(x, y), pixel = pixels[std::size_t(y * side + x)];
                // Colours are premultiplied, so grass is only added: alpha 140 lets 115 / 255 of
                // it through.
                const double behind = double(grass >> (16 - shift) & 255) * (255 - Picture::alpha(texel)) / 255;
                squares += std::pow((texel >> shift & 255) + behind - (pixel >> (16 - shift) & 255), 2);
            }
    return 10 * std::log10(255.0 * 255 * 3 * side * side / 4 / squares);
}

TEST(Blocks, PhonesShowTheSameAsDesktops) {
    const Picture picture = everyKindOfSurface();
    const auto phone = seen(picture, Devices::phones), desktop = seen(picture, Devices::desktops);
    for (const int top : {0, side / 2})
        for (const int left : {0, side / 2}) {
            // 32 decibels is an error of about 6 in 255. Judging quarters separately keeps a poor
            // one from hiding behind the others.
            const double close = closeness(picture, phone, left, top);
            EXPECT_GT(close, 32) << left << ", " << top;
            EXPECT_GT(close, closeness(picture, desktop, left, top) - 1) << left << ", " << top;
        }
}

}  // namespace
