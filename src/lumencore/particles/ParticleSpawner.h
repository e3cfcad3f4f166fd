#pragma once

#include <cstdint>

#include "platform/base/Object.h"
#include "platform/stage/Geometry.h"

namespace fern::lumencore {

// One particle as it is born. Everything else about it follows from its age.
struct Particle {
    double life = 0;  // seconds
    Point start;      // in the units of the node
    Point delta;      // the way of its whole life
    double startSize = 0;
    double deltaSize = 0;
    double startRotation = 0;  // radians
    double deltaRotation = 0;
    std::uint32_t startColor = 0;  // red in the lowest byte, then green, blue, alpha
    std::uint32_t endColor = 0;
};

// Invents the particles of a system.
class ParticleSpawnerBehaviour : public Object {
public:
    // Once a frame, with the number that is to come; the fraction is left for later frames.
    virtual void tick(double numParticles) = 0;
    virtual Particle spawn() = 0;
};

// Draws every value evenly from a range. The particles of a frame lie along the way that the origin went since the last
// one.
class ParticleSpawnerUniformBehaviour : public ParticleSpawnerBehaviour {
public:
    struct Range {
        double min = 0;
        double max = 0;
    };
    struct Color {  // channels from 0 to 1
        double r = 0, g = 0, b = 0, a = 0;
    };
    struct ColorRange {  // colours on the line between the two
        Color min;
        Color max;
    };

    Range life;      // seconds
    Range angle;     // where it flies: radians, 0 is up, clockwise
    Range velocity;  // pixels a second
    Range startSize;
    Range endSize;
    Range rotation;  // radians
    Range omega;     // radians a second
    ColorRange startColor;
    ColorRange endColor;
    Point origin;

    void tick(double numParticles) override;
    Particle spawn() override;

protected:
    // A particle born away from the origin.
    Particle spawnAt(Point offset);

private:
    Point lastOrigin_;
    Point step_;
    Point position_;
};

// Particles from a ring around the origin.
class ParticleSpawnerCircle : public ParticleSpawnerUniformBehaviour {
public:
    Range radius;

    Particle spawn() override;

protected:
    struct Place {
        Point direction;  // from the origin
        Point offset;
    };
    Place chooseBirthPlace() const;
};

// Particles from a ring that fly straight outwards, whatever their angle.
class ParticleSpawnerNova : public ParticleSpawnerCircle {
public:
    Particle spawn() override;
};

}  // namespace fern::lumencore
