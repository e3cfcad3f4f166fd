/*
 * Checks that drawing a frame takes no memory from the heap once a scene has settled. The global
 * operator new is replaced by one that counts, a scene of clips, an image, a text and particles is
 * stepped a few times, and then the count must stay the same over ten more frames. The replacement
 * holds for the whole program, so only the difference between two readings means anything.
 */
#include <cstdlib>
#include <gtest/gtest.h>
#include <new>

#include "lumencore/clips/Clip.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/particles/Particles.h"
#include "lumencore/scene/Image.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/text/Text.h"
#include "lumencore/textures/TextureManager.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

static int allocations = 0;

// The standard new[] calls this function, so arrays are counted too. Direct calls of malloc are
// not.
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Memory from malloc has to go back through free, so both forms of delete are replaced along with
// new.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

TEST(Allocation, ASteadyFrameNeedsNone) {
    TestScene scene;
    Device& device = *scene.device;
    const MaterialManager& materials = *device.materialMgr;
    const Ref<TextureResource> texture =
        device.textureMgr->createTextureBitmapData("color", make<platform::Bitmap>(2, 2, 0xffff0000));

    // Both frames share one quad: 20 numbers are 4 vertices of 5 numbers, and each range begins at
    // 0.
    const Value animation{{"totalFrames", 2},
                          {"vertexData", Value::list(std::vector<Value>(20, 1))},
                          {"frameVertexRangeBegin", Value::list({0, 0})},
                          {"frameVertexRangeLength", Value::list({4, 4})},
                          {"frameIndexRangeLength", Value::list({6, 6})},
                          {"frameTexture", Value::list({"color", "color"})}};
    const Ref<ClipData> data = make<ClipData>();
    data->fromObject({{"bounds", Value::list({0, 0, 9, 9})}, {"animations", {{"idle", animation}}}},
                     *device.textureMgr);

    const Ref<Node> map = make<Node>();
    map->setSortingEnabled(true);
    device.rootNode->addChild(map);
    int loops = 0;
    for (int i = 0; i < 20; ++i) {
        const Ref<Clip> clip = make<Clip>(data, materials.materialBasicDefault);
        clip->addListener(Clip::LOOP_FINISHED, unowned([&] { ++loops; }));
        clip->playAnimation("idle");
        const Ref<Node> node = make<Node>();
        node->addRenderable(clip);
        node->setY(i);
        map->addChild(node);
    }
    const Ref<Image> image = make<Image>(materials.materialBasicAlphaDefault);
    image->textureResource = texture;
    image->setShapeRect(0, 0, 9, 9);
    scene.show(image);
    const Ref<Text> text = make<Text>(materials.newMaterialDistanceFieldOutline());
    text->setFont(device.fontMgr->debugFont());
    text->setText("Steady");
    scene.show(text);
    const Ref<Particles> particles = make<Particles>(materials.materialLinearParticlesDefault, device);
    particles->textureResource = texture;
    particles->setQuota(50);
    particles->spawnRate = 100;
    scene.show(particles);
    // Gives buffers and caches the chance to reach their size before the count is read.
    scene.step(3);

    const int before = allocations;
    for (int frame = 0; frame < 10; ++frame) {
        // Moves a child to 0, 3, 6 and so on up to 27, across others that were placed from 0 to
        // 19, so that sorting has work to do.
        map->getChild(0)->setY(frame * 3);
        device.clear();
        device.resetStateVariables();
        device.renderScene();
    }
    EXPECT_EQ(before, allocations);
    // Without a finished loop the clips might have stood still, and an unchanged count would prove
    // little.
    EXPECT_GT(loops, 0);
}
