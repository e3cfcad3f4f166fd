/*
 * Draws the tutorial's veil and decides which taps get through it. One of the draw methods sets
 * the outline and resets the fade, then showCurrent makes the veil visible and lets tick darken it
 * frame by frame. A round hole is made by the blend material over a full rectangle, while the
 * other holes are real gaps in the polygon. That is why only taps in a round hole need forwarding.
 */
#include "quests/tutorial/Blend.h"

#include <algorithm>
#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Shape.h"
#include "lumencore/textures/TextureManager.h"
#include "media/Layers.h"
#include "platform/stage/Bitmap.h"
#include "platform/stage/Stage.h"
#include "startup/Main.h"
#include "world/GameState.h"
#include "world/input/UserInputManager.h"

namespace fern {

namespace {

constexpr double framesPerSecond = 30;
constexpr double slit = 0.01;  // joins the hole to the lower edge, so that the veil is one polygon
constexpr double overhang = 100;

Point screenSize() { return {double(G::device->screenWidth()), double(G::device->screenHeight())}; }

}  // namespace

Blend::Blend()
    : materialBlend_(G::device->materialMgr->getMaterialBlend()), shape_(make<lumencore::Shape>(materialBlend_)) {}

Blend::~Blend() = default;

void Blend::init() {
    paint();
    // A recreated context needs its texture made anew, so paint runs again then.
    G::device->addListener(lumencore::Device::CONTEXT_RECREATED, bind(this, &Blend::paint));
    node_->addRenderable(shape_);
    node_->addListener("touchTap", bind(this, &Blend::onTap));
    // Hidden before it joins the layer, so that it neither shows nor takes taps until a hole has
    // been drawn and shown.
    hide();
    G::layers->blendLayer->addChild(node_);
    maxIncorrectClicks_ = G::cnt->getParameter("incorrect_clicks").toInt();
    G::inputMgr->onStageClick.add(bind(this, &Blend::checkBlendAnimation));
}

void Blend::paint() {
    if (!G::device->isContextValid()) return;
    // The texture is fully opaque. The transparency comes from the alpha that tick sets on the
    // shape.
    shape_->textureResource = G::device->textureMgr->createTextureBitmapData(
        "__blendTexture", make<platform::Bitmap>(2, 2, 0xff000000 | COLOR));
}

void Blend::destroy() {
    G::enterFrame.remove(bind(this, &Blend::tick));
    G::inputMgr->onStageClick.remove(bind(this, &Blend::checkBlendAnimation));
}

// --- The hole

void Blend::drawCircle(Point center, double radius) {
    const auto [width, height] = screenSize();
    const Point path[] = {{0, 0}, {width, 0}, {width, height}, {0, height}};
    setOutline(path, true);
    materialBlend_->blendX = center.x;
    materialBlend_->blendY = center.y;
    // The hole starts as wide as the stage, and tick closes it to the target radius.
    materialBlend_->blendRadius = G::stage->stageWidth();
    targetRadius_ = radius;
}

void Blend::drawRectangle(Rectangle hole) {
    const Point screen = screenSize();
    const double left = std::max(hole.x, 0.0), right = std::min(left + hole.width, screen.x);
    const double top = std::max(hole.y, 0.0), bottom = std::min(top + hole.height, screen.y);
    std::string line = "Blend::drawRectangle";
    for (const double number : {left, top, right - left, bottom - top}) line += " " + Value(number).toText();
    Logger::warn(line);

    // On a screen of 800 by 600 with a hole at 300, 200 of 100 by 50, middle is 350. The outline
    // comes up from y 700 at x 350, runs round the hole and goes back down at x 349.99.
    const double middle = (left + right) / 2, farRight = screen.x + overhang, farDown = screen.y + overhang;
    const Point path[] = {{-overhang, -overhang},
                          {farRight, -overhang},
                          {farRight, farDown},
                          {middle, farDown},
                          {middle, bottom},
                          {right, bottom},
                          {right, top},
                          {left, top},
                          {left, bottom},
                          {middle - slit, bottom},
                          {middle - slit, farDown},
                          {-overhang, farDown}};
    setOutline(path, false);
    hide();
}

// A corner beyond the frame would make the outline cross itself.
void Blend::drawTileBounded(std::array<Point, 4> corners) {
    const auto [width, height] = screenSize();
    for (Point& corner : corners)
        corner = {std::clamp(corner.x, 1.0, width - 1), std::clamp(corner.y, 1.0, height - 1)};
    const auto [right, bottom, left, top] = corners;
    const Point path[] = {{0, 0},
                          {width, 0},
                          {width, height},
                          {bottom.x, height},
                          bottom,
                          right,
                          top,
                          left,
                          {bottom.x - slit, bottom.y},
                          {bottom.x - slit, height},
                          {0, height}};
    setOutline(path, false);
    hide();
}

// The material chosen here also tells onTap whether the hole is round. Alpha, weight and the count
// of stage taps start again, so taps made at an earlier hole don't count against the new one.
void Blend::setOutline(std::span<const Point> path, bool isRound) {
    shape_->material = G::device->materialMgr->materialBasicAlphaDefault;
    if (isRound) shape_->material = materialBlend_;
    shape_->setPath(path);
    shape_->setAlphaForAll(0);
    shape_->makePlanarUv();
    G::inputMgr->resetStageClicks();
    weight_ = 0;
}

// --- Showing

void Blend::showCurrent(double duration) {
    show();
    duration_ = duration;
    G::enterFrame.add(bind(this, &Blend::tick));
}

void Blend::setHidden(bool hidden) {
    hidden_ = hidden;
    node_->setVisible(!hidden);
    node_->touchEnabled = !hidden;
}

void Blend::tick() {
    weight_ += 1 / (duration_ * framesPerSecond);
    // The weight stops at exactly 1 and the tick removes itself. A later showCurrent for the same
    // hole therefore leaves the veil at full darkness and does not fade it in again.
    if (weight_ > 1) {
        weight_ = 1;
        G::enterFrame.remove(bind(this, &Blend::tick));
    }
    shape_->setAlphaForAll(weight_ * ALPHA);
    // With a stage 900 wide and a target of 60, the radius is 510 at half weight and 60 at the
    // end.
    materialBlend_->blendRadius = targetRadius_ + G::stage->stageWidth() * (1 - weight_);
}

// --- Taps

// A round hole is only painted, so what falls into it is sent on. The others lie outside the polygon.
void Blend::onTap(const lumencore::Parameter& event) {
    platform::TouchEvent& tap = event;
    const lumencore::MaterialBlend& hole = *materialBlend_;
    if (shape_->material != materialBlend_) return;
    // This is the radius as currently drawn, so during the fade a tap passes wherever the hole is
    // still open.
    if (distance({hole.blendX, hole.blendY}, {tap.stageX, tap.stageY}) > hole.blendRadius) return;
    // The veil must not take the forwarded tap itself, or it would forward it again without end.
    node_->touchEnabled = false;
    guarded([&] { G::device->dispatchInputEvent(tap); });
    // Whoever receives the tap may hide the veil, so its present state is restored, not simply
    // true.
    node_->touchEnabled = !hidden_;
}

void Blend::checkBlendAnimation() {
    // Enough taps since the hole was drawn bring the veil up at double speed, to point the player
    // to it.
    if (G::inputMgr->clicksOnStage() >= maxIncorrectClicks_ && Main::gameStarted && G::stateMgr->isInTutorial())
        showCurrent(0.5);
}

}  // namespace fern
