/*
 * Runs whole frames and checks what reaches the screen and with how many draw calls: nesting,
 * mirroring, sorting, clipping at the screen's edge, shared textures, large crowds, meddling
 * listeners and a lost context. The fixture registers one flat texture per colour, and image()
 * makes rectangles from them, so a pixel tells which image covered it. Scenes are stepped a few
 * frames before the first look at them. The screen is 64 pixels wide and black unless something is
 * drawn.
 */
#include <gtest/gtest.h>

#include "lumencore/clips/Clip.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/particles/Particles.h"
#include "lumencore/scene/Image.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/gpu/Gpu.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

struct ScenePassTest : ::testing::Test {
    ScenePassTest() {
        for (const std::uint32_t color : {0xff0000u, 0x00ff00u, 0x0000ffu}) scene.addTexture(name(color), color);
    }

    // Written in decimal, so 0xff0000 becomes "color16711680".
    static std::string name(std::uint32_t color) { return "color" + std::to_string(color); }

    Ref<Image> image(std::uint32_t color, double x, double y, double width, double height) {
        const Ref<Image> image = make<Image>(scene.device->materialMgr->materialBasicAlphaDefault);
        image->textureResource = scene.device->textureMgr->loadTexture(name(color));
        image->setShapeRect(x, y, width, height);
        return image;
    }
    // Draws a frame first, so the figure includes changes made just before the call.
    int drawCalls() {
        scene.step();
        return scene.device->gpu->figures().drawCalls;
    }

    TestScene scene;
};

}  // namespace

TEST_F(ScenePassTest, DrawsNestedAndMirroredNodes) {
    const Ref<Node> parent = scene.show(image(0xff0000, 0, 0, 10, 10), 40, 10);
    const Ref<Node> child = make<Node>();
    child->addRenderable(image(0x00ff00, 0, 0, 5, 5));
    child->setPosition(10, 0);
    parent->addChild(child);
    parent->setScaleX(-2);
    scene.step(3);
    // At scale -2 the parent runs from 40 down to 20. The child begins 10 * 2 further left and is
    // 5 * 2 wide, so it covers 10 to 20, and 10 to 15 in height. The points lie on both sides of
    // these edges.
    const struct {
        int x, y;
        std::uint32_t color;
    } cases[] = {{39, 10, 0xff0000}, {40, 10, 0}, {20, 19, 0xff0000}, {19, 10, 0x00ff00},
                 {10, 14, 0x00ff00}, {9, 10, 0},  {19, 15, 0}};
    for (const auto& c : cases) EXPECT_EQ(c.color, scene.pixel(c.x, c.y)) << c.x << "," << c.y;

    child->setVisible(false);
    scene.step();
    EXPECT_EQ(0u, scene.pixel(15, 10));
    parent->setScaleX(0);
    // A node without width is left out altogether.
    EXPECT_EQ(0, drawCalls());
}

TEST_F(ScenePassTest, WhoStandsFurtherDownCoversTheOthers) {
    scene.device->rootNode->setSortingEnabled(true);
    // The image reaches 20 above and below its node, so both images cover (15, 25) wherever red
    // stands. Red is added first and would lie below without sorting.
    const Ref<Node> red = scene.show(image(0xff0000, 0, -20, 20, 40), 0, 30);
    scene.show(image(0x00ff00, 0, -20, 20, 40), 10, 20);
    scene.step(3);
    EXPECT_EQ(0xff0000u, scene.pixel(15, 25));
    red->setY(10);
    scene.step();
    EXPECT_EQ(0x00ff00u, scene.pixel(15, 25));
}

TEST_F(ScenePassTest, LeavesOutWhatIsOffTheScreen) {
    const Ref<Node> node = scene.show(image(0xff0000, 0, 0, 10, 10));
    scene.step(3);
    // One visible pixel is enough for a draw call. At x = -9 the image covers -9 to 1. Mirrored,
    // it lies to the left of x, so 73 still covers pixel 63 and 74 covers nothing.
    const struct {
        int x;
        double scale;
        int drawCalls;
    } cases[] = {{-10, 1, 0}, {-9, 1, 1}, {63, 1, 1}, {64, 1, 0}, {0, -1, 0}, {1, -1, 1}, {73, -1, 1}, {74, -1, 0}};
    for (const auto& c : cases) {
        node->setX(c.x);
        node->setScaleX(c.scale);
        EXPECT_EQ(c.drawCalls, drawCalls()) << c.x << " x " << c.scale;
    }
}

TEST_F(ScenePassTest, DrawsNeighboursOfFourTexturesTogether) {
    for (const std::uint32_t color : {0xffff00u, 0xff00ffu}) scene.addTexture(name(color), color);
    const std::uint32_t colors[] = {0xff0000, 0x00ff00, 0xff0000, 0x0000ff, 0xffff00, 0x00ff00, 0xff00ff, 0xff0000};
    // Each image overlaps the next by 4 pixels, and the check below reads 2 pixels into each one.
    // The later image has to win there although they are drawn together.
    for (int x = 0; const std::uint32_t color : colors) scene.show(image(color, 8 * x++, 0, 12, 9));
    scene.step(8);
    // The first six images need four textures. The seventh brings a fifth and starts the second
    // call, which red joins.
    EXPECT_EQ(2, drawCalls());
    for (int x = 0; const std::uint32_t color : colors) EXPECT_EQ(color, scene.pixel(8 * x++ + 2, 4)) << x;
}

TEST_F(ScenePassTest, AFullBufferIsDrawnAndFilledAgain) {
    const Ref<Node> crowd = scene.show(image(0xff0000, 0, 0, 64, 64));
    for (int i = 0; i < 6000; ++i) crowd->addRenderable(image(0x00ff00, 0, 0, 1, 1));
    // Added last, so it shows whether quads still arrive after the buffer has been emptied, as the
    // large red image does for those before.
    crowd->addRenderable(image(0x0000ff, 32, 0, 32, 64));
    scene.step(3);
    EXPECT_EQ(0x00ff00u, scene.pixel(0, 0));
    EXPECT_EQ(0xff0000u, scene.pixel(5, 5));
    EXPECT_EQ(0x0000ffu, scene.pixel(40, 5));
}

TEST_F(ScenePassTest, ListenersMayChangeTheSceneAndFail) {
    // An animation of a single frame, so its loop ends in the first step after it starts to play.
    const Value frame{{"totalFrames", 1},
                      {"frameVertexRangeBegin", Value::list({0})},
                      {"frameTexture", Value::list({name(0x00ff00)})}};
    const Ref<ClipData> data = make<ClipData>();
    data->fromObject({{"bounds", Value::list({0, 0, 9, 9})}, {"animations", {{"idle", frame}}}},
                     *scene.device->textureMgr);

    const Ref<Node> before = scene.show(image(0xff0000, 0, 0, 10, 10));
    const Ref<Particles> sparks =
        make<Particles>(scene.device->materialMgr->materialLinearParticlesDefault, *scene.device);
    sparks->textureResource = scene.device->textureMgr->loadTexture(name(0xff0000));
    sparks->setQuota(1);
    before->addRenderable(sparks);
    const Ref<Clip> clip = make<Clip>(data, scene.device->materialMgr->materialBasicDefault);
    const Ref<Node> meddler = scene.show(clip);
    const Ref<Image> unfinished = image(0xff0000, 20, 0, 10, 10);
    // The pass has to get past an image without a material.
    unfinished->material = nullptr;
    meddler->addRenderable(unfinished);
    scene.show(image(0x00ff00, 20, 0, 10, 10));
    scene.step(3);
    clip->addListener(Clip::LOOP_FINISHED, unowned([&] {
                          // Takes away the node just drawn and the one being drawn. The test keeps
                          // no reference to the red image, yet its pixels must still reach the
                          // screen.
                          before->removeRenderables();
                          before->detachFromParent();
                          meddler->detachFromParent();
                          // The error must end neither the step nor the drawing of the nodes that
                          // follow.
                          throw Error("A listener fails.");
                      }));
    clip->playAnimation("idle");
    scene.step();
    EXPECT_EQ(1, scene.device->rootNode->numChildren());
    EXPECT_EQ(0xff0000u, scene.pixel(5, 5)) << "drawn before it was taken away";
    EXPECT_EQ(0x00ff00u, scene.pixel(25, 5)) << "what comes later is drawn all the same";
}

TEST_F(ScenePassTest, EverythingComesBackAfterALostContext) {
    scene.show(image(0xff0000, 0, 0, 30, 30));
    scene.show(image(0x00ff00, 20, 20, 20, 20))->setAlpha(0.5);
    const Ref<Particles> particles =
        make<Particles>(scene.device->materialMgr->materialLinearParticlesDefault, *scene.device);
    const auto spawner = make<ParticleSpawnerUniformBehaviour>();
    // The two pictures can only be equal if nothing changes in between, hence the long life and
    // the equal sizes and colours at start and end.
    spawner->life = {100, 100};
    spawner->startSize = spawner->endSize = {8, 8};
    spawner->startColor = spawner->endColor = {{1, 1, 1, 1}, {1, 1, 1, 1}};
    particles->spawner = spawner;
    particles->setQuota(1);
    // About 33 are due in the first frame, but the quota lets one through.
    particles->spawnRate = 1000;
    particles->textureResource = scene.device->textureMgr->loadTexture(name(0x0000ff));
    scene.show(particles, 50, 50);
    scene.step(4);
    const Ref<platform::Bitmap> before = scene.application->capture();
    // Makes sure the particle is in the first picture, or the comparison could succeed without it.
    EXPECT_EQ(0x0000ffu, scene.pixel(50, 50));

    scene.application->loseGpuContext();
    // These frames have to bring back the context, the textures and the particle.
    scene.step(6);
    EXPECT_TRUE(std::ranges::equal(before->pixels(), scene.application->capture()->pixels()));
}
