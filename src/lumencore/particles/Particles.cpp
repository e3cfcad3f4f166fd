/*
 * Runs a ring of particle slots, four vertices each. Every advance adds to a debt of particles,
 * lets the spawner prepare, fills slots whose particles have died and uploads the changed range.
 * After that the shader derives everything from the clock, so a living particle costs no work
 * here.
 */
#include "lumencore/particles/Particles.h"

#include <algorithm>
#include <limits>

#include "lumencore/Device.h"

namespace fern::lumencore {

using platform::VertexForm;

Particles::Particles(Ref<Material> material, Device& device)
    : Renderable(Kind::particles), material(std::move(material)), spawner(make<ParticleSpawnerUniformBehaviour>()),
      device_(device), clockBegin_(device.time()),
      mesh_(device,
            {VertexForm::float4, VertexForm::float4, VertexForm::float4, VertexForm::bytes4, VertexForm::bytes4}) {
    resetSpawner();
}

void Particles::setQuota(int quota) {
    if (quota == this->quota()) return;
    mesh_.dispose();
    // Empty vertices have a life of 0, which the shader draws with size 0, so unused slots stay
    // invisible.
    mesh_.vertices.assign(std::size_t(quota) * 4, {});
    mesh_.fillWithQuads(quota * 6);
    // Minus infinity lies before any birth and marks a slot as free.
    expiries_.assign(std::size_t(quota), -std::numeric_limits<double>::infinity());
    nextSlot_ = 0;
}

void Particles::dispose() {
    mesh_.dispose();
    isDisposed_ = true;
}

double Particles::clock() const { return device_.time() - clockBegin_; }

void Particles::advance() {
    if (isDisposed_) throw Error("Particles object was previously disposed.");

    double owed = spawnRate * device_.timeStep();
    if (spawnLimit >= 0) {
        // The limit shrinks by what is owed now, even if no slot turns out to be free for it.
        owed = std::min(owed, spawnLimit);
        spawnLimit -= owed;
    }
    debt_ += owed;
    spawner->tick(debt_);

    // Births count from the start of the frame, so a slot is free if its particle died before
    // that.
    const double birth = clock() - device_.timeStep();
    int first = quota(), last = -1;
    int looked = 0;
    // Goes round the slots once at most, from where the last search ended. A debt of 2.5 fills two
    // slots and leaves 0.5 for later. With a quota of 0 the loop never runs, so the modulo is
    // never taken by zero.
    for (; looked < quota() && debt_ >= 1; ++looked, nextSlot_ = (nextSlot_ + 1) % quota()) {
        if (expiries_[std::size_t(nextSlot_)] >= birth) continue;
        spawnInto(nextSlot_, birth);
        debt_ -= 1;
        first = std::min(first, nextSlot_);
        last = std::max(last, nextSlot_);
    }
    if (looked == quota()) debt_ = 0;  // no room: what is owed is forgotten
    // One range covers all new slots. If the search wraps from slot 9 to slot 0 of ten, all ten
    // are uploaded.
    if (last >= 0) mesh_.uploadVertices(first * 4, (last - first + 1) * 4);
}

void Particles::spawnInto(int slot, double birth) {
    const Particle particle = spawner->spawn();
    expiries_[std::size_t(slot)] = birth + particle.life;

    Vertex vertex = {float(birth),
                     float(particle.life),
                     0,
                     0,
                     float(particle.start.x),
                     float(particle.start.y),
                     float(particle.delta.x),
                     float(particle.delta.y),
                     float(particle.startSize),
                     float(particle.deltaSize),
                     float(particle.startRotation),
                     float(particle.deltaRotation),
                     particle.startColor,
                     particle.endColor};
    for (int corner = 0; corner < 4; ++corner) {
        // Corners run left to right, then top to bottom. The shader adds 0.5 to get the texture
        // coordinates from them.
        vertex.cornerX = corner % 2 ? 0.5F : -0.5F;
        vertex.cornerY = corner / 2 ? 0.5F : -0.5F;
        mesh_.vertices[std::size_t(slot * 4 + corner)] = vertex;
    }
}

}  // namespace fern::lumencore
