/*
 * Keeps the list of signs, sets how large each may be, and picks one in sight to hop. Once the
 * village is up, a timer drives `onSecond`, which makes room anew and counts down to the next hop.
 * While a ribbon is open the sizes belong to `giveWayTo`, and `isRibbonOpen_` keeps the timer from
 * overwriting them until `takePlaceAgain`.
 */
#include "world/IndicatorManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "platform/base/Chance.h"
#include "platform/base/Numbers.h"
#include "world/camera/Camera.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {

constexpr int usualPause = 8;                      // seconds
constexpr double signWidth = 84, signHeight = 96;  // in units of the world

bool isInSight(const Ref<BaseHudIndicator>& indicator) {
    const Point middle = G::camera->getCenterPosition();
    return indicator->visible() && std::abs(indicator->node->x() - middle.x) <= G::camera->currentWidth() / 2 &&
           std::abs(indicator->node->y() - middle.y) <= G::camera->currentHeight() / 2;
}

// Every enemy and product has a sign of its own, and needs no row for it.
int secondsAfter(const std::string& sign) {
    if (!G::cnt->hasRow(Tables::INDICATOR_ANIMATION, sign)) return usualPause;
    const Value row = G::cnt->getData(Tables::INDICATOR_ANIMATION, sign);
    // The added 1 lets the upper bound come up: with min 5 and max 7 the draw lies between 5 and
    // 8, and cutting leaves 5, 6 or 7.
    return cutToInt(Chance::between(row["min"].toReal(), row["max"].toReal() + 1));
}

}  // namespace

IndicatorManager::IndicatorManager() {
    G::mapBuilder->villageInited.addOnce(bind(this, &IndicatorManager::startHopping));
}

bool IndicatorManager::has(const Ref<BaseHudIndicator>& indicator) const {
    // A removed sign keeps its old `place_`, which may now belong to another, so the entry itself
    // is compared too.
    return indicator->place_ < indicators_.size() && indicators_[indicator->place_] == indicator;
}

void IndicatorManager::add(const Ref<BaseHudIndicator>& indicator) {
    if (has(indicator)) return;
    indicator->place_ = indicators_.size();
    indicators_.push_back(indicator);
}

void IndicatorManager::remove(const Ref<BaseHudIndicator>& indicator) {
    if (!has(indicator)) return;
    // The last sign fills the gap, so nothing shifts: of five, removing place 1 moves the sign
    // from 4 to 1. The order is not kept.
    const Ref<BaseHudIndicator> last = indicators_.back();
    last->place_ = indicator->place_;
    indicators_[last->place_] = last;
    indicators_.pop_back();
}

void IndicatorManager::removeAllIndicators() {
    while (!indicators_.empty()) {
        const Ref<BaseHudIndicator> indicator = indicators_.front();
        indicator->destroy();
        // Does nothing when the sign has already left on being destroyed; if it has not, this is
        // what lets the loop end.
        remove(indicator);
    }
}

void IndicatorManager::giveWayTo(Point ribbon, const Rectangle& held) {
    constexpr double aside = 12, highest = 330, beside = 330, around = 40;
    const Rectangle cleared{held.x - signWidth / 2 - around, held.y - around, held.width + signWidth + 2 * around,
                            held.height + signHeight + 2 * around};
    isRibbonOpen_ = true;
    for (const Ref<BaseHudIndicator>& indicator : indicators_) {
        const Point sign{double(indicator->node->x()), double(indicator->node->y())};
        const bool isAbove = std::abs(sign.x - ribbon.x) < aside && sign.y < ribbon.y && sign.y > ribbon.y - highest;
        const bool isInTheWay = isAbove || (!held.isEmpty() && cleared.contains(sign.x, sign.y));
        indicator->setRoom(isInTheWay ? 0.01 : distance(sign, ribbon) < beside ? 0.5 : 1);
    }
}

void IndicatorManager::takePlaceAgain() {
    isRibbonOpen_ = false;
    makeRoom();
}

void IndicatorManager::makeRoom() {
    visible_.clear();
    for (const Ref<BaseHudIndicator>& indicator : indicators_)
        if (indicator->visible()) visible_.push_back(indicator->node.get());
    std::ranges::sort(visible_, {}, &lumencore::Node::x);
    for (const Ref<BaseHudIndicator>& indicator : indicators_)
        indicator->setRoom(isCrowded(*indicator->node) ? 0.7 : 1);
}

bool IndicatorManager::isCrowded(const lumencore::Node& sign) const {
    // The list is sorted by x, so only neighbours less than 84 away are looked at. For a sign at
    // 500, 300 another at 560, 250 is 60 and 50 away: crowded, and both shrink to 0.7.
    auto other = std::ranges::upper_bound(visible_, sign.x() - signWidth, {}, &lumencore::Node::x);
    for (; other != visible_.end() && (*other)->x() < sign.x() + signWidth; ++other)
        if (*other != &sign && std::abs((*other)->y() - sign.y()) < signHeight) return true;
    return false;
}

void IndicatorManager::startHopping() { G::timeMgr->timer.add(bind(this, &IndicatorManager::onSecond)); }

void IndicatorManager::onSecond() {
    if (!isRibbonOpen_) makeRoom();
    // A pause of 8 passes seven calls and hops on the eighth. With no sign in sight the count
    // stays, and the next call tries again.
    if (secondsToHop_ > 1) {
        --secondsToHop_;
        return;
    }
    const auto count = std::size_t(std::ranges::count_if(indicators_, isInSight));
    if (count == 0) return;

    // Counted, not gathered: a quiet frame allocates nothing.
    std::size_t toPass = Chance::below(count);
    for (const Ref<BaseHudIndicator>& indicator : indicators_) {
        // Signs out of sight use up nothing of `toPass`: at 2, two in sight are passed and the
        // third hops.
        if (!isInSight(indicator) || toPass-- > 0) continue;
        indicator->playOnce();
        secondsToHop_ = secondsAfter(indicator->getName());
        return;
    }
}

}  // namespace fern
