#pragma once

#include <string>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern::lumencore {
class Clip;
class Node;
}  // namespace fern::lumencore
namespace fern::platform {
class SoundChannel;
}

namespace fern {

class AnimationFx;
struct TileCoords;

// The merchant's ship as it is seen and heard: it glides in, lies at the pier and glides away.
class Ship : public Object {
public:
    // The row is of "c_trading_buildings". The whole approach takes so many seconds; the ship leaves at the same speed.
    Ship(const Value& row, const TileCoords& harbour, int arrivalSeconds, Callback<> tapped);
    ~Ship() override;

    static Point placeOf(const Value& offset, const TileCoords& harbour);  // [rows, columns], in the world

    bool isMoving() const { return voyageSeconds_ > 0; }
    double departureSeconds() const;

    void arriveIn(double seconds);  // from as far out as that takes
    void moor();
    void depart();
    void remove();

private:
    struct Stop {
        std::string animation;
        Point place;
    };

    static Stop readStop(const Value& stop, const TileCoords& harbour);
    void show(const std::string& animation, Point place);
    void sailTo(Point place, double seconds, double (*ease)(double), const Callback<>& arrived);
    void stop();
    void startSound();

    const std::string clipName_, soundId_;
    const Stop appearing_, pier_, disappearing_;
    const int arrivalSeconds_;
    const Callback<> tapped_;
    const Ref<AnimationFx> animationFx_;
    Ref<lumencore::Node> node_;  // while it is in sight
    Ref<lumencore::Clip> clip_;
    Ref<platform::SoundChannel> sound_;
    double voyageSeconds_ = 0;  // of the one under way
};

}  // namespace fern
