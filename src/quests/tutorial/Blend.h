#pragma once

#include <array>
#include <span>

#include "lumencore/scene/Node.h"
#include "platform/stage/Geometry.h"

namespace fern {

namespace lumencore {
class MaterialBlend;
class Shape;
}  // namespace lumencore

// The tutorial's spotlight: a dark veil over the whole screen with one hole, through which the player sees and taps.
class Blend : public Object {
public:
    static constexpr std::uint32_t COLOR = 0x302600;
    static constexpr double ALPHA = 0.8;

    Blend();
    ~Blend() override;
    void init();

    // --- The hole, in pixels of the screen. The veil is clear until it is faded in.

    void drawCircle(Point center, double radius);
    void drawRectangle(Rectangle hole);
    void drawTileBounded(std::array<Point, 4> corners);  // right, bottom, left, top

    void showCurrent(double duration = 1);  // fades it in; a round hole closes in meanwhile
    void show() { setHidden(false); }
    void hide() { setHidden(true); }
    void destroy();  // ends the fade, and for good the showing after wrong taps

    const Ref<lumencore::Node>& getNode() const { return node_; }

private:
    void paint();
    void setOutline(std::span<const Point> path, bool isRound);
    void setHidden(bool hidden);
    void tick();
    void onTap(const lumencore::Parameter& event);
    void checkBlendAnimation();

    const Ref<lumencore::Node> node_ = make<lumencore::Node>();
    const Ref<lumencore::MaterialBlend> materialBlend_;
    const Ref<lumencore::Shape> shape_;
    int maxIncorrectClicks_ = 0;
    double weight_ = 0;  // how far the fade has come
    double duration_ = 1;
    double targetRadius_ = 0;
    bool hidden_ = true;
};

}  // namespace fern
