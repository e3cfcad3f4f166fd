/*
 * Runs one step from beginStep() to its end. The step registers itself as the running one, closes
 * the HUD and the land, shows its tip and lets the subclass start. onCompleted() then cleans up,
 * reports the id and begins the next step or finishes the tutorial, while a reload ends the step
 * through clearTutorial() without a report. The spotlight is drawn from a frame listener into
 * Tutorial::blend, which the steps share, so each step has to hide it when it ends.
 */
#include "quests/tutorial/TutorialStep.h"

#include <algorithm>
#include <cmath>

#include "core/Config.h"
#include "core/G.h"
#include "gui/widgets/GUIContainer.h"
#include "link/ClientToServer.h"
#include "progress/tutorial/MobileTutorialTip.h"
#include "quests/tutorial/Blend.h"
#include "quests/tutorial/GUIElementFinder.h"
#include "quests/tutorial/Tutorial.h"
#include "quests/tutorial/TutorialArrow.h"
#include "quests/tutorial/TutorialReach.h"
#include "world/camera/Camera.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

constexpr std::string_view BLEND_RECT = "rect", BLEND_CIRCLE = "circle", BLEND_TILES = "tiles";
constexpr double extraBlendRectOffset = 10;
constexpr int beforeTheScene = 100;

// Clips to the screen first and adds the margin afterwards, so the hole may reach 10 beyond the
// edge. A target at x -20 that is 100 wide gives left 0 and right 80, hence a hole from -10 with a
// width of 100.
Rectangle holeAround(const Rectangle& rect) {
    const double left = std::max(rect.x, 0.0), right = std::min<double>(rect.right(), G::stage->fullScreenWidth());
    const double top = std::max(rect.y, 0.0), bottom = std::min<double>(rect.bottom(), G::stage->fullScreenHeight());
    constexpr double margin = extraBlendRectOffset;
    return {left - margin, top - margin, right - left + 2 * margin, bottom - top + 2 * margin};
}

// The far edges count as tiles themselves: x 4 with width 2 covers rows 4, 5 and 6. The corner
// tiles' centres are pushed out by half a zoomed tile and rounded outwards, so that the outline
// does not cut into them. The order is right, bottom, left, top.
std::array<Point, 4> cornersOfTiles(const Rectangle& tiles) {
    const auto centre = [](double row, double column) {
        return TransformationUtil::tileCoordsToStage({int(row), int(column)});
    };
    const double across = Config::TRANSFORMED_TILE_WIDTH * G::camera->currentZoom() / 2;
    const double down = Config::TRANSFORMED_TILE_HEIGHT * G::camera->currentZoom() / 2;
    const Point right = centre(tiles.x, tiles.bottom()), bottom = centre(tiles.right(), tiles.bottom());
    const Point left = centre(tiles.right(), tiles.y), top = centre(tiles.x, tiles.y);
    return {Point{std::ceil(right.x + across), std::round(right.y)},
            Point{std::round(bottom.x), std::ceil(bottom.y + down)},
            Point{std::floor(left.x - across), std::round(left.y)}, Point{std::round(top.x), std::floor(top.y - down)}};
}

}  // namespace

// blend_ is declared before misclicksNum_, so it is ready when the count is read from it.
TutorialStep::TutorialStep(const Value& row)
    : stepContent_(row), blend_(row["blend"]), misclicksNum_(blend_[1].toInt()) {}

TutorialStep::~TutorialStep() = default;

Value TutorialStep::specificOf(const Value& row) {
    const Value& specific = row["specific_properties"];
    if (specific.items().empty()) throw Error("no specific_properties set in content (" + row["id"].toText() + ")");
    return specific;
}

// --- Beginning and end

void TutorialStep::beginStep() {
    const Ref<TutorialStep> self = this;  // many complete at once
    Tutorial::setRunningStep(self);
    isRunning_ = true;
    // This has to come before onStart(), where a kind opens what it waits for. onStart() stays
    // last because it may complete the step at once.
    TutorialReach::closeHudAndLand();
    showTip(stepContent_["tip"]);
    if (showsBlendAtOnce())
        G::enterFrame.add(bind(this, &TutorialStep::updateBlend));
    else if (blend_.size() > 0)
        G::stage->addEventListener("touchBegin", bind(this, &TutorialStep::onPress), beforeTheScene);
    G::c2s->gameWillReload.addOnce(bind(this, &TutorialStep::clearTutorial));
    onStart();
}

void TutorialStep::onCompleted() {
    // The flag drops before anything else, so a second callback, or a call from within
    // onCompleting(), ends here.
    if (!std::exchange(isRunning_, false)) return;
    // destroy() makes the tutorial let go of this step, but its id and next_ are still needed
    // afterwards.
    const Ref<TutorialStep> self = this;
    guarded([this] { onCompleting(); });
    destroy();
    G::c2s->tutorialStepCompleted(getId());
    // The next step begins inside this call, so steps that complete at once are nested, and their
    // ids are reported in the order of the chain.
    next_ ? std::exchange(next_, nullptr)->beginStep() : Tutorial::finish();
}

// Skips onCompleting() and the report, so the step does not count as done. It also drops the steps
// that follow and gives the player all controls back.
void TutorialStep::clearTutorial() {
    if (!std::exchange(isRunning_, false)) return;
    destroy();
    next_ = nullptr;
    TutorialReach::release();
}

void TutorialStep::destroy() {
    onReleased();
    hideBlend();
    showTip({});
    removeArrows();
    Tutorial::setRunningStep(nullptr);
}

// Works once per step. The press listener goes too, or more misclicks could bring the spotlight
// back.
void TutorialStep::letWork() {
    if (std::exchange(isLettingWork_, true)) return;
    G::stage->removeEventListener("touchBegin", bind(this, &TutorialStep::onPress));
    hideBlend();
    removeArrows();
    if (const Value& tip = stepContent_["working_tip"]; !tip.isMissing()) showTip(tip);
}

// An id that reads as 0 just removes the present tip, which is how destroy() uses it.
void TutorialStep::showTip(const Value& textId) {
    if (tip_) std::exchange(tip_, nullptr)->destroy();
    if (textId.toInt() == 0) return;
    tip_ = make<MobileTutorialTip>(textId, stepContent_["step_type"] == "window_action");
    tip_->display();
}

void TutorialStep::showArrows(const Nodes& nodes, double arrowScaleFactor) {
    if (arrowOptions().size() == 0) return;
    for (const auto& node : nodes) arrows_.push_back(make<TutorialArrow>(node, arrowOptions(), arrowScaleFactor));
}

void TutorialStep::removeArrows() {
    for (const Ref<TutorialArrow>& arrow : std::exchange(arrows_, {})) arrow->destroy();
}

// --- The spotlight

std::optional<Rectangle> TutorialStep::getBlendRect() {
    hideBlend();  // or it would be asked again every frame
    throw Error("override it in a subclass");
}

bool TutorialStep::showsBlendAtOnce() const { return blend_.size() > 0 && blend_[1].toInt() <= 0; }

// With a count of 3, the third press in a row beside the target turns the spotlight on; later ones
// take the count below 0 and do not add the listener again. A press on the target hides the
// spotlight and sets the count back to 3.
void TutorialStep::onPress(platform::TouchEvent& press) {
    if (!isMisclick({press.stageX, press.stageY})) {
        misclicksNum_ = blend_[1].toInt();
        hideBlend();
    } else if (--misclicksNum_ == 0) {
        G::enterFrame.add(bind(this, &TutorialStep::updateBlend));
    }
    onBlendUpdated();
}

// It follows the target when the map moves, but waits for a camera that is on its way.
void TutorialStep::updateBlend() {
    const Point centre = G::camera->getCenterPosition();
    // After hideBlend() there is no old position to match, so the first frame with an unlocked
    // camera goes on even if the camera rests.
    if (G::camera->isLocked() || (oldCameraPos_ && oldCameraPos_->x == centre.x && oldCameraPos_->y == centre.y))
        return;
    const std::optional<Rectangle> rect = getBlendRect();
    if (!rect) return;
    // Stored only once there is a rectangle; otherwise a resting camera would keep a target that
    // appears later from being lit.
    oldCameraPos_ = centre;
    showBlend(*rect);
}

void TutorialStep::showBlend(const Rectangle& rect) {
    Blend& blend = *Tutorial::blend;
    if (blend_[0] == BLEND_RECT) {
        blend.drawRectangle(holeAround(rect));
    } else if (blend_[0] == BLEND_CIRCLE) {
        if (blend_.size() < 3) throw Error("no radius for circle blend");
        blend.drawCircle(rect.center(), blend_[2].toReal() * getBlendRadiusFactor());
    } else if (blend_[0] == BLEND_TILES) {
        blend.drawTileBounded(cornersOfTiles(rect));
    } else {
        return onBlendUpdated();  // the hole of an earlier step would lock the player out
    }
    blend.showCurrent(1);
    blend.getNode()->touchEnabled = blendBlockTap();
    onBlendUpdated();
}

void TutorialStep::hideBlend() {
    G::enterFrame.remove(bind(this, &TutorialStep::updateBlend));
    oldCameraPos_.reset();
    Tutorial::blend->hide();
    Tutorial::blend->destroy();
}

// --- Widgets

Ref<GUIContainer> TutorialStep::findElement(std::string_view id, const GUIContainer& root) const {
    const Ref<GUIContainer> element = GUIElementFinder::find(id, root);
    // The result is still null after the report, so callers have to check it.
    if (!element) G::handleContentError("missing_element", {{"step", getId()}, {"id", id}});
    return element;
}

std::optional<Rectangle> TutorialStep::boundsOf(const GUIContainer& element) {
    const std::optional<Rectangle> bounds = element.getBounds();
    return bounds && !std::isnan(bounds->x) && bounds->width > 0 ? bounds : std::nullopt;
}

// The shift is added to the present position, so a second call would move the element again.
void TutorialStep::arrange(GUIContainer& element, const GUIContainer& root) const {
    const Value specific = getSpecific();
    element.setPosition(element.x() + specific[1].toReal(), element.y() + specific[2].toReal());
    if (specific[3].size() == 0) return;
    for (const auto& widget : GUIElementFinder::findMultipleArray(specific[3], root)) {
        widget->setVisible(false);
        widget->node->dispatch(HIDDEN);
    }
}

}  // namespace fern
