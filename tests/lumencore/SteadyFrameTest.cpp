/*
 * Checks that a scene that has warmed up draws its frames without touching the heap. Fifty
 * animated clips, a text and a particle system are stepped ten times, then the counter of
 * allocations is read on both sides of ten frames that are cleared and rendered straight on the
 * device. The labels told along the way prove that the animations really ran.
 */
#include <gtest/gtest.h>

#include "lumencore/clips/VariableSpeedClip.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/particles/Particles.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/text/Text.h"
#include "lumencore/textures/TextureManager.h"
#include "tests/lumencore/TestScene.h"
#include "tests/support/Allocations.h"

using namespace fern;
using namespace fern::lumencore;

TEST(SteadyFrame, AllocatesNothing) {
    TestScene scene;
    Device& device = *scene.device;
    const Ref<TextureResource> texture =
        device.textureMgr->createTextureBitmapData("white", make<platform::Bitmap>(2, 2, 0xffffffff));
    // The three frames share one quad, so only the playing differs. The label is too long for the
    // space std::string keeps inside itself, so copying it into one would show in the count.
    const Value walk{{"totalFrames", 3},
                     {"vertexData", Value::list({0, 0, 0, 0, 1, 0, 8, 0, 1, 1, 8, 0, 1, 0, 1, 8, 8, 1, 1, 1})},
                     {"frameVertexRangeBegin", Value::list({0, 0, 0})},
                     {"frameVertexRangeLength", Value::list({4, 4, 4})},
                     {"frameIndexRangeLength", Value::list({6, 6, 6})},
                     {"frameTexture", Value::list({"white", "white", "white"})},
                     {"labels", Value::list({Value::list({1, "a label that is longer than short texts are"})})}};
    const Ref<ClipData> data = make<ClipData>();
    data->fromObject({{"bounds", Value::list({0, 0, 8, 8})}, {"animations", {{"walk", walk}}}}, *device.textureMgr);

    int told = 0;
    for (int i = 0; i < 50; ++i) {
        const Ref<VariableSpeedClip> clip = make<VariableSpeedClip>(data, device.materialMgr->materialBasicDefault);
        clip->playAnimationWithStep(i % 2 ? 1 : 0.7, "walk");
        clip->addListener(Clip::LABEL_REACHED, unowned([&](std::string_view) { ++told; }));
        scene.show(clip, i, i);
    }
    const Ref<Text> text = make<Text>(device.materialMgr->newMaterialDistanceFieldOutline());
    text->setFont(device.fontMgr->debugFont());
    text->setText("Steady as she goes");
    scene.show(text);
    const Ref<Particles> sparks = make<Particles>(device.materialMgr->materialLinearParticlesDefault, device);
    const Ref<ParticleSpawnerNova> spawner = make<ParticleSpawnerNova>();
    spawner->life = {0.1, 0.2};
    sparks->spawner = spawner;
    sparks->textureResource = texture;
    sparks->setQuota(50);
    sparks->spawnRate = 100;
    const Ref<Node> moving = scene.show(sparks);
    scene.step(10);

    const int before = allocations;
    for (int i = 0; i < 10; ++i) {
        // Moving the node keeps the measured frames from being those of a scene at rest.
        moving->setX(i);
        device.clear();
        device.renderScene();
    }
    EXPECT_EQ(0, allocations - before);
    // Fifty clips telling their label once each would give exactly 50; one more takes a clip that
    // came round to it again.
    EXPECT_GT(told, 50);
}
