/*
 * Draws the starting values of particles at random. Once a frame, tick spreads the coming births
 * along the origin's way; each spawn then takes the next place on it. The circle and nova variants
 * add an offset from a ring, and the nova also replaces the flight.
 */
#include "lumencore/particles/ParticleSpawner.h"

#include <cmath>
#include <numbers>

#include "platform/base/Chance.h"

namespace fern::lumencore {

static double choose(ParticleSpawnerUniformBehaviour::Range range) { return Chance::between(range.min, range.max); }

static std::uint32_t choose(const ParticleSpawnerUniformBehaviour::ColorRange& range) {
    // One share for all channels keeps the colour on the line between the two. From black to (1,
    // 0.5, 0), a share of 0.5 gives the bytes 127, 63 and 0.
    const double share = Chance::next();
    const auto channel = [&](double min, double max) {
        return std::uint32_t(std::clamp(min + share * (max - min), 0.0, 1.0) * 255);
    };
    return channel(range.min.r, range.max.r) | channel(range.min.g, range.max.g) << 8 |
           channel(range.min.b, range.max.b) << 16 | channel(range.min.a, range.max.a) << 24;
}

void ParticleSpawnerUniformBehaviour::tick(double numParticles) {
    position_ = origin;
    if (numParticles > 0) {
        // If the origin went from 0 to 8 and 4 particles are due, they are born at 0, 2, 4 and 6.
        step_ = {(origin.x - lastOrigin_.x) / numParticles, (origin.y - lastOrigin_.y) / numParticles};
        position_ = lastOrigin_;
    }
    lastOrigin_ = origin;
}

Particle ParticleSpawnerUniformBehaviour::spawn() { return spawnAt({}); }

Particle ParticleSpawnerUniformBehaviour::spawnAt(Point offset) {
    Particle particle;
    const double direction = choose(angle), way = choose(velocity);
    particle.life = choose(life);
    particle.start = {position_.x + offset.x, position_.y + offset.y};
    // The whole way, not a speed: angle 0, velocity 100 and life 2 give (0, -200), which is up
    // because y grows downwards.
    particle.delta = {std::sin(direction) * way * particle.life, -std::cos(direction) * way * particle.life};
    position_ = {position_.x + step_.x, position_.y + step_.y};
    particle.startSize = choose(startSize);
    particle.deltaSize = choose(endSize) - particle.startSize;
    particle.startRotation = choose(rotation);
    particle.deltaRotation = choose(omega) * particle.life;
    particle.startColor = choose(startColor);
    particle.endColor = choose(endColor);
    return particle;
}

ParticleSpawnerCircle::Place ParticleSpawnerCircle::chooseBirthPlace() const {
    const double turn = Chance::next() * 2 * std::numbers::pi;
    // The root evens out the density on a full disc: with radii from 0 to 10, a quarter of the
    // particles fall within 5, which is a quarter of the area.
    const double distance = radius.min + std::sqrt(Chance::next()) * (radius.max - radius.min);
    const Point direction = {std::sin(turn), std::cos(turn)};
    return {direction, {direction.x * distance, direction.y * distance}};
}

Particle ParticleSpawnerCircle::spawn() { return spawnAt(chooseBirthPlace().offset); }

Particle ParticleSpawnerNova::spawn() {
    const Place place = chooseBirthPlace();
    Particle particle = spawnAt(place.offset);
    // The velocity is drawn anew, but the life must be the particle's own, as the way covers all
    // of it.
    const double way = choose(velocity) * particle.life;
    particle.delta = {place.direction.x * way, place.direction.y * way};
    return particle;
}

}  // namespace fern::lumencore
