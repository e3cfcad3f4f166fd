/*
 * Builds particle rings on a scene node and keeps that node in the object layer for REMOVE_TIME
 * seconds. Subclasses call addRing for each ring in their constructor and then begin, whose
 * delayed call runs end.
 */
#include "world/effects/Burst.h"

#include <numbers>

#include "core/G.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/textures/TextureManager.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {
// In seconds. It has to outlast the longest particle life, 2.5 in WandNova, or particles vanish
// before they have faded.
constexpr double REMOVE_TIME = 3;
}

void Burst::addRing(const Ring& ring) {
    const auto spawner = make<Spawner>();
    spawner->startColor = ring.startColor;
    spawner->endColor = ring.endColor;
    spawner->startSize = ring.startSize;
    spawner->endSize = ring.endSize;
    spawner->rotation = {0, 2 * std::numbers::pi};
    spawner->omega = ring.omega;
    spawner->velocity = ring.velocity;
    spawner->life = ring.life;
    spawner->radius = ring.radius;

    const auto particles =
        make<lumencore::Particles>(G::device->materialMgr->materialLinearParticlesDefault, *G::device);
    particles->textureResource = G::device->textureMgr->loadTexture(ring.texture);
    particles->spawner = spawner;
    particles->destBlendFactor = ring.destBlendFactor;
    particles->spawnRate = 2000;
    particles->spawnLimit = ring.count;
    // As large as the spawn limit, so that the whole ring can be alive at once.
    particles->setQuota(ring.count);
    addRenderable(particles);
}

// The call holds the burst too, so that it ends even when the village goes first.
void Burst::begin(Point place, double flattening) {
    setPosition(place.x, place.y);
    setScaleY(flattening);
    G::layers->object->addChild(this);
    // The call is virtual and comes after construction, so an override such as TapDust::end runs.
    platform::Tween::delayedCall(REMOVE_TIME, bind(this, &Burst::end), this);
}

}  // namespace fern
