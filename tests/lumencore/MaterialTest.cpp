/*
 * Draws flat textures through the materials and compares single pixels with colours worked out by
 * hand. The fixture puts a 20 x 20 image on the screen, steps one frame and reads a pixel from the
 * middle. Materials are shared by reference, so a test may change one after its node is shown, and
 * the next frame uses the new values. Nodes are detached after each case, or they would cover or
 * shine through the next one.
 */
#include <gtest/gtest.h>

#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Image.h"
#include "lumencore/scene/Shape.h"
#include "lumencore/textures/TextureManager.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

struct MaterialTest : ::testing::Test {
    // 20 x 20 pixels of one colour, 0xAARRGGBB, in a corner of the screen.
    Ref<Node> show(const Ref<Material>& material, std::uint32_t color, double alpha = 1) {
        // All pixels of the texture are alike, so filtering cannot change the colour.
        const Ref<Image> image = make<Image>(material);
        image->textureResource =
            scene.device->textureMgr->createTextureBitmapData("color", make<platform::Bitmap>(2, 2, color));
        image->setShapeRect(0, 0, 20, 20);
        const Ref<Node> node = scene.show(image);
        node->setAlpha(alpha);
        return node;
    }
    // What the middle of it looks like.
    std::uint32_t result() {
        scene.step();
        return scene.pixel(10, 10);
    }

    TestScene scene;
};

// Compares red, green and blue one by one and ignores the top byte. A difference of 1 is left for
// rounding.
void expectNear(std::uint32_t expected, std::uint32_t color) {
    for (const int shift : {16, 8, 0})
        EXPECT_NEAR(int(expected >> shift & 0xff), int(color >> shift & 0xff), 1)
            << std::hex << expected << " " << color;
}

}  // namespace

TEST_F(MaterialTest, MixesColours) {
    const MaterialManager& materials = *scene.device->materialMgr;
    // Half opacity mixes evenly with the background: red 0xff over 0x40 gives about 0xa0, green
    // 0x80 over 0x60 gives 0x70. The constant is applied before the fading: 0xff8080 less half of
    // green and blue is 0xff0000, which at 0.5 becomes 0xa03040. Where the texture is clear, a
    // constant must not add any colour.
    const struct {
        const char* what;
        Ref<Material> material;
        std::uint32_t texture;
        double alpha;
        std::uint32_t result;  // over 0x406080
    } cases[] = {
        {"opaque", materials.materialBasicDefault, 0xffff8000, 1, 0xff8000},
        {"half clear", materials.materialBasicDefault, 0x80ff8000, 1, 0xa07040},
        {"node opacity unused", materials.materialBasicDefault, 0xffff8000, 0, 0xff8000},
        {"node opacity", materials.materialBasicAlphaDefault, 0xffff8000, 0.5, 0xa07040},
        {"less a colour", materials.getMaterialTexSubConst(0, 0.5, 0.5, 0), 0xffff8080, 1, 0xff0000},
        {"a tint fades", materials.getMaterialTexSubConst(0, 0.5, 0.5, 0), 0xffff8080, 0.5, 0xa03040},
        {"clear stays clear", materials.getMaterialTexSubConst(0.5, 0.5, 0.5, 0), 0, 1, 0x406080},
        {"plus a colour", materials.getMaterialTexAddConst(0, 0.25, 0.25, 0), 0xffff4000, 1, 0xff8040},
        {"a highlight fades", materials.getMaterialTexAddConst(0, 0.25, 0.25, 0), 0xffff4000, 0.5, 0xa07060},
        {"clear stays clear", materials.getMaterialTexAddConst(0.5, 0.5, 0.5, 0), 0, 1, 0x406080},
    };
    scene.device->setClearColor(0x40 / 255.0, 0x60 / 255.0, 0x80 / 255.0);
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        const Ref<Node> node = show(c.material, c.texture, c.alpha);
        expectNear(c.result, result());
        node->detachFromParent();
    }
}

TEST_F(MaterialTest, CutsARoundHole) {
    scene.device->setClearColor(1, 1, 1);
    // The centre is the middle of pixel (10, 10), so pixel (15, 10) lies exactly 5 away.
    const Ref<MaterialBlend> spotlight = scene.device->materialMgr->getMaterialBlend(10.5, 10.5, 4);
    const Ref<Node> node = show(spotlight, 0xff000000);
    // The black is clear at the radius and gains opacity over the falloff: with radius 0 and
    // falloff 10, distance 5 gives one half, so 0x80. A falloff of 5 or less has reached full
    // black there.
    const struct {
        double radius, falloff;
        std::uint32_t atFive;  // pixels from the centre
    } cases[] = {{5, 10, 0xffffff}, {0, 10, 0x808080}, {0, 5, 0}, {0, 1, 0}};
    for (const auto& c : cases) {
        spotlight->blendRadius = c.radius;
        spotlight->blendFalloff = c.falloff;
        scene.step();
        expectNear(c.atFive, scene.pixel(15, 10));
    }
}

TEST_F(MaterialTest, DrawsLettersWithAnOutline) {
    scene.device->setClearColor(0, 0, 1);
    const Ref<MaterialDistanceFieldOutline> letters = scene.device->materialMgr->newMaterialDistanceFieldOutline();
    letters->setColor(0x336699);
    letters->setOutlineColor(0xff0000);
    // The distance sits in the red channel. At alpha 0.5 the letter mixes with the blue behind it:
    // 0x33 / 2 is 0x19, and 0x99 / 2 + 0xff / 2 is 0xcc. Red from the outline would show up in the
    // first channel.
    const struct {
        std::uint32_t distance;
        double alpha;
        std::uint32_t result;
    } cases[] = {{0xffff0000, 1, 0x336699},     // within the letter
                 {0xff600000, 1, 0xff0000},     // its outline
                 {0xff200000, 1, 0x0000ff},     // outside
                 {0xffff0000, 0.5, 0x1933cc}};  // fading: its outline does not show through
    for (const auto& c : cases) {
        letters->setAlpha(c.alpha);
        // The same material draws both parts: a node opacity of 0 gives the outline, 1 the letter.
        // The outline is shown first so that the letter lies on top.
        const Ref<Node> outline = show(letters, c.distance, 0), letter = show(letters, c.distance);
        expectNear(c.result, result());
        outline->detachFromParent();
        letter->detachFromParent();
    }
}

TEST_F(MaterialTest, ShapesFadeAndHaveHoles) {
    scene.device->setClearColor(1, 1, 1);
    const Ref<lumencore::Shape> shade = make<lumencore::Shape>(scene.device->materialMgr->materialBasicAlphaDefault);
    shade->textureResource =
        scene.device->textureMgr->createTextureBitmapData("black", make<platform::Bitmap>(2, 2, 0xff000000));
    // A square of 64 with a hole from 20 to 40 both ways. The path enters the hole along y = 30
    // and returns along y = 29.99, which makes it one outline without crossings.
    const Point path[] = {{0, 0},   {64, 0},  {64, 64}, {0, 64},  {0, 30},     {20, 30},
                          {20, 40}, {40, 40}, {40, 20}, {20, 20}, {20, 29.99}, {0, 29.99}};
    shade->setPath(path);
    shade->makePlanarUv();
    const Ref<Node> node = scene.show(shade);
    // The shape is clear until its points are given an opacity.
    expectNear(0xffffff, result());
    shade->setAlphaForAll(0.8);
    // Black at 0.8 leaves a fifth of the white: 255 * 0.2 is 51, or 0x33.
    expectNear(0x333333, result());
    expectNear(0xffffff, scene.pixel(30, 30));
    EXPECT_EQ(node.get(), node->getHitNode(10, 10));
    // The hole lets touches through as well as light.
    EXPECT_EQ(nullptr, node->getHitNode(30, 30));
}
