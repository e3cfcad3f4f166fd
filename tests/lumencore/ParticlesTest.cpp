/*
 * Checks how many particles are born per frame, how long they show and where spawners put them.
 * The Row spawner gives each particle its own white pixel, so births can be counted in the spawner
 * and living particles on the captured screen. The particles ask their spawner for new ones during
 * a frame, within rate, limit and quota. The last tests call the spawners directly, with tick()
 * before spawn() where the origin moves.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "lumencore/material/MaterialManager.h"
#include "lumencore/particles/Particles.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/base/Chance.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

// Puts particles side by side: each shows for a while as a white pixel of its own.
struct Row : ParticleSpawnerBehaviour {
    explicit Row(double life) : life(life) {}
    void tick(double numParticles) override { ticked = numParticles; }
    Particle spawn() override {
        Particle particle;
        particle.life = life;
        // A size of 1 around the middle of a pixel covers just that pixel. born moves the next one
        // a pixel to the right.
        particle.start = {born++ + 0.5, 0.5};
        particle.startSize = 1;
        particle.startColor = particle.endColor = 0xffffffff;
        return particle;
    }
    const double life;
    int born = 0;
    double ticked = 0;
};

struct ParticlesTest : ::testing::Test {
    Ref<Particles> show(const Ref<ParticleSpawnerBehaviour>& spawner, double rate, int quota) {
        const Ref<Particles> particles =
            make<Particles>(scene.device->materialMgr->materialLinearParticlesDefault, *scene.device);
        particles->spawner = spawner;
        particles->spawnRate = rate;
        particles->setQuota(quota);
        particles->textureResource =
            scene.device->textureMgr->createTextureBitmapData("white", make<platform::Bitmap>(2, 2, 0xffffffff));
        scene.show(particles);
        return particles;
    }
    int litPixels() const {
        const Ref<platform::Bitmap> picture = scene.application->capture();
        return int(std::ranges::count(picture->pixels(), 0xffffffff));
    }

    TestScene scene;
};

}  // namespace

TEST_F(ParticlesTest, AreBornAtTheirRateWithinTheLimits) {
    // A frame lasts about 1/30 s, and the extra 0.5 keeps the sums clear of rounding. At 15.5 the
    // shares add up to 0.52, 1.03, 1.55 and 2.07. In the last case 20 and then 5 fill the quota of
    // 25; after 0.09 s the 20 have died and make room in the fourth frame, the 5 in the fifth. A
    // limit of -1 means none.
    const struct {
        const char* what;
        double rate, limit;
        int quota;
        double life;
        std::vector<int> bornByFrame;
    } cases[] = {
        {"one a frame", 30.5, -1, 50, 9, {1, 2, 3, 4}},
        {"fractions add up", 15.5, -1, 50, 9, {0, 1, 1, 2}},
        {"a burst", 600.5, 30, 50, 9, {20, 30, 30, 30}},
        {"no room, and nothing owed", 600.5, -1, 25, 0.09, {20, 25, 25, 45, 50, 50}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        const Ref<Row> row = make<Row>(c.life);
        const Ref<Particles> particles = show(row, c.rate, c.quota);
        // Nothing is born before the first step, so the limit still comes in time.
        particles->spawnLimit = c.limit;
        for (const int born : c.bornByFrame) {
            scene.step();
            EXPECT_EQ(born, row->born);
        }
        particles->node()->detachFromParent();
    }
}

TEST_F(ParticlesTest, LiveOnTheGpu) {
    const Ref<Row> row = make<Row>(0.5);
    const Ref<Particles> particles = show(row, 300.5, 40);
    particles->spawnLimit = 12;
    scene.step(3);
    // About 10 a frame, stopped at 12 by the limit.
    EXPECT_EQ(12, litPixels());
    particles->node()->setScale(2);
    scene.step();
    // At scale 2 each particle covers 2 x 2 pixels.
    EXPECT_EQ(48, litPixels());
    particles->node()->setVisible(false);
    // Time goes on for hidden particles: 20 frames outlast the life of 0.5 s, and the limit allows
    // no new ones.
    scene.step(20);
    particles->node()->setVisible(true);
    scene.step();
    EXPECT_EQ(0, litPixels());

    particles->dispose();
    EXPECT_THROW(particles->advance(), Error);
}

TEST(ParticleSpawner, SpreadsAlongTheWayOfTheOrigin) {
    const auto spawner = make<ParticleSpawnerUniformBehaviour>();
    // Sets the point from which the way of the origin is measured.
    spawner->tick(0);
    spawner->origin = {30, 0};
    spawner->tick(3);
    // Three particles share the way from 0 to 30 in equal steps, beginning at the old origin. The
    // new one is left for the next tick.
    for (const double x : {0.0, 10.0, 20.0}) EXPECT_NEAR(x, spawner->spawn().start.x, 1e-9);
}

TEST(ParticleSpawner, ChoosesWithinItsRanges) {
    // A fixed seed makes every run choose the same values.
    Chance::seed(1);
    const auto nova = make<ParticleSpawnerNova>();
    nova->radius = {30, 31};
    nova->life = {1, 2};
    nova->velocity = {10, 20};
    nova->startSize = {4, 8};
    nova->startColor = {{0.3, 0, 1, 1}, {0.6, 1, 1, 1}};
    for (int i = 0; i < 200; ++i) {
        const Particle particle = nova->spawn();
        const double distance = std::hypot(particle.start.x, particle.start.y);
        const double way = std::hypot(particle.delta.x, particle.delta.y);
        EXPECT_TRUE(distance >= 30 && distance <= 31);
        EXPECT_NEAR(particle.start.x / distance, particle.delta.x / way, 1e-9) << "flies straight outwards";
        // delta is the way over the whole life, so it is the velocity times the life.
        EXPECT_TRUE(way >= 10 * particle.life && way <= 20 * particle.life);
        // No end size is set, so particles shrink to nothing.
        EXPECT_NEAR(0, particle.startSize + particle.deltaSize, 1e-9);
        const double red = (particle.startColor & 0xff) / 255.0, green = (particle.startColor >> 8 & 0xff) / 255.0;
        // One random share serves all channels: half of the green range, 0.5, goes with half of
        // the red one, 0.45. Red is in the lowest byte.
        EXPECT_NEAR(0.3 + 0.3 * green, red, 0.01) << "colours lie on a line";
    }
}
