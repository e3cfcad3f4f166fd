#include "world/tasks/WorkBar.h"

#include <algorithm>
#include <cmath>

#include "characters/heroes/Hero.h"
#include "characters/heroes/HeroState.h"
#include "core/Config.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/GUITextField.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "world/camera/Camera.h"
#include "world/IActionObject.h"
#include "world/map/TransformationUtil.h"
#include "world/tasks/ActionDataObject.h"

namespace fern {

namespace {

constexpr int barWidth = 66, barHeight = 13;
constexpr int nameWidth = 200, nameAbove = 42, counterWidth = 70;
constexpr int heightOfWorker = 100;  // with room for the disc

std::string_view toolFor(const ActionDataObject& data) {
    const std::string_view work = data.worldObjectCommandType;
    if (work == WorldObjectCommandEnum::BUILD_PROGRESS) return "task_build";
    if (work == WorldObjectCommandEnum::COLLECT_FISHING) return "task_fish";
    if (work.starts_with("collect")) return "task_collect";
    if (work.starts_with("water")) return "task_water";
    return data.animation == HeroState::CHOP ? "task_cut" : "task_crop";
}

int lowestBarY(const IActionObject& target) {
    constexpr int overTheGround = 38;
    return target.getNode()->y() - overTheGround;
}

// Below the top bar it slips down over the target, and leaves the screen together with it.
int keptInSight(int barY, const IActionObject& target) {
    const double top = TransformationUtil::stageToWorld({0, G::uiScale->getTopPanelHeight()}).y;
    return std::max(barY, std::min(int(top) + nameAbove, lowestBarY(target)));
}

int barY(const IActionObject& target) { return keptInSight(std::min(target.getGuiY(), lowestBarY(target)), target); }

// Whoever works close behind or beside the target looks out from under the bar.
int barY(const IActionObject& target, const Hero& worker) {
    constexpr int reachOfBar = 75;  // to either side, with half a face
    const int overTarget = barY(target);
    if (std::abs(worker.node->x() - target.getGuiX()) > reachOfBar) return overTarget;
    return keptInSight(std::min(overTarget, int(worker.node->y()) - heightOfWorker), target);
}

}  // namespace

Rectangle WorkBar::boundsOver(const IActionObject& target) {
    constexpr int toolWidth = 27, below = 12;
    const int lowest = barY(target), behind = target.getNode()->y() - int(Config::TRANSFORMED_TILE_HEIGHT);
    const int highest = std::min(lowest, keptInSight(behind - heightOfWorker, target));
    return {double(target.getGuiX() - barWidth / 2 - toolWidth), double(highest - nameAbove),
            toolWidth + barWidth + counterWidth, double(lowest - highest + nameAbove + below)};
}

WorkBar::WorkBar(IActionObject& target)
    : target_(&target), bar_(make<GUIProgressBar>("progressbar_task", barWidth, barHeight)),
      name_(bar_->addText("floating_text", {-nameWidth / 2.0, -nameAbove, nameWidth, 30})),
      count_(bar_->addText("counting", {barWidth / 2.0, -15, counterWidth, 30})) {}

WorkBar::~WorkBar() = default;

void WorkBar::show(const ActionDataObject& work, const Ref<Hero>& worker, int maximum) {
    worker_ = worker;
    bar_->disposeChild(std::exchange(tool_, bar_->addImage(toolFor(work), {-barWidth / 2.0 - 8, 0})));
    joinLayer();
    std::erase(shown_, this);
    shown_.push_back(this);
    showSign(false);
    G::camera->zoomChanged.add(bind(this, &WorkBar::onZoomChanged));
    onZoomChanged();
    bar_->setMax(std::max(maximum, 1));
    name_->setText(worker ? work.label : "");
}

void WorkBar::hide() {
    G::camera->zoomChanged.remove(bind(this, &WorkBar::onZoomChanged));
    bar_->node->detachFromParent();
    std::erase(shown_, this);
    showSign(true);
}

void WorkBar::dismissWorker() {
    worker_ = nullptr;
    name_->setText("");
    if (!bar_->node->parent() || !target_.alive()) return;  // nothing is left to do
    joinLayer();
    place();
}

void WorkBar::setValue(int value) { bar_->setValue(value); }
void WorkBar::setCount(std::string_view count) { count_->setText(count); }

// The name of a step that runs lies over the bars of those that wait.
void WorkBar::joinLayer() {
    lumencore::Node& bars = *G::layers->ingameGuiLayer;
    bars.addChildAt(bar_->node, worker_.alive() ? bars.numChildren() : 0);
}

// The sign over the target gives its place to the bar.
void WorkBar::showSign(bool shown) {
    const Ref<IActionObject> target = target_.lock();
    const Ref<WorldHudIndicator3d> sign = target ? target->getIndicator() : nullptr;
    if (sign) sign->stepAside(!shown);
}

// The view moves, too.
void WorkBar::onZoomChanged() {
    constexpr double leastZoomOfBars = 0.7;  // farther away there are only their discs
    const bool isNear = G::camera->currentZoom() >= leastZoomOfBars;
    bar_->setBarVisible(isNear);
    name_->setVisible(isNear);
    if (target_.alive()) place();
}

// Where two work side by side, the upper bar makes way, so that their names do not run into one. What still waits for
// its worker shows no name, and keeps its bar.
void WorkBar::place() {
    constexpr double width = 150, height = 58;
    const IActionObject& target = *target_.peek();
    heightOfTarget_ = worker_.alive() ? barY(target, *worker_.peek()) : barY(target);
    place_ = {double(target.getGuiX()), heightOfTarget_};
    for (bool makesWay = worker_.alive(); makesWay;) {
        makesWay = false;
        for (const WeakRef<WorkBar>& each : shown_) {
            const WorkBar* lower = each.peek();
            if (!lower || !lower->worker_.alive() || !lower->standsBelow(*this)) continue;
            if (std::abs(lower->place_.x - place_.x) >= width) continue;
            if (lower->place_.y - place_.y >= height) continue;
            place_.y = lower->place_.y - height;
            makesWay = true;
        }
    }
    bar_->node->setPosition(place_.x, place_.y);
}

bool WorkBar::standsBelow(const WorkBar& other) const {
    return std::pair(heightOfTarget_, this) > std::pair(other.heightOfTarget_, &other);
}

}  // namespace fern
