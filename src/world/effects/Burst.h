#pragma once

#include "lumencore/particles/Particles.h"
#include "lumencore/scene/Node.h"

namespace fern {

// Rings of particles that fly apart on the ground. The layer of objects holds it for the seconds that it lasts.
class Burst : public lumencore::Node {
public:
    template<class Kind>
    static void show(Point place) {
        const Ref<Kind> shown = make<Kind>(place.x, place.y);
    }

protected:
    using Spawner = lumencore::ParticleSpawnerNova;

    struct Ring {
        const char* texture;
        int count;
        Spawner::ColorRange startColor, endColor;
        Spawner::Range startSize, endSize, omega, velocity, life, radius;
        platform::BlendFactor destBlendFactor = platform::BlendFactor::oneMinusSourceAlpha;
    };

    void addRing(const Ring& ring);
    void begin(Point place, double flattening);
    virtual void end() { detachFromParent(); }
};

}  // namespace fern
