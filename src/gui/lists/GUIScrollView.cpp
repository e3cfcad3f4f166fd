/*
 * Scrolls items by moving the one container that holds them, whose coordinate is 0 at the first
 * item and negative further on. Drags, glides and jumps set that coordinate and then go through
 * refresh(), which shows or hides items, blends their looks and sends the signals. `items_` has to
 * stay in step with the container's children. Set the spacing and the number of visible positions
 * before adding items, since neither setter moves or refreshes those already there.
 */
#include "gui/lists/GUIScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

namespace {

constexpr double OBJECTS_END_SPEED_REDUCTION = 0.1;  // the share of a drag that counts beyond an end
constexpr double MINIMUM_SPEED_FOR_INERTIA = 1;
constexpr double INERTIA_DISTANCE_MULTIPLIER = 1;  // items for each unit of speed
constexpr double INERTIA_TIME_MULTIPLIER = 33;     // milliseconds of a frame
constexpr double INERTIA_SPEED_MULTIPLIER = 0.25;
constexpr double longestGlide = 2;  // seconds

constexpr double shownMargin = 1.5;  // positions on both sides of the view

}  // namespace

GUIScrollView::GUIScrollView(bool snapping) : snapping_(snapping), container_(addGroup()) {}

void GUIScrollView::dispose() {
    removeAllChildren(true);
    // The override above empties only `container_`, after stopping its glide; this call removes
    // `container_` itself.
    GUIContainer::removeAllChildren(true);
    for (Signal<>* signal : {&positionUpdated, &updateSignal, &completeSignal}) signal->removeAll();
    GUIContainer::dispose();
}

// --- Shape

void GUIScrollView::initialize(Point offset, double visiblePositions) {
    setOffset(offset);
    setVisiblePositions(visiblePositions);
}

void GUIScrollView::setOffset(Point offset) {
    // Positions are divided by the spacing, so it must be above 0. The larger coordinate also
    // picks the axis: {0, 120} makes a column.
    if (!(std::max(offset.x, offset.y) > 0)) throw Error("The items of a list need a spacing.");
    isHorizontal_ = offset.x > offset.y;
    spacing_ = std::max(offset.x, offset.y);
}

void GUIScrollView::setPositionParams(int position, const PositionParams& record) {
    // A new record replaces the old one whole: a property it leaves out goes back to `otherwise`
    // at this position.
    for (Blend& known : blends_) known.values.erase(position);
    for (const auto& [name, value] : record) {
        auto known = std::ranges::find(blends_, name, &Blend::name);
        if (known == blends_.end()) known = blends_.insert(known, {std::string(name)});
        known->values[position] = value;
    }
}

void GUIScrollView::fadeOutsideView() {
    // Items are shown up to 1.5 positions outside the view, and blend() reads the whole positions
    // on both sides of an item. With 3 in view, one at -1.5 needs -2 and -1, and one at 4.5 needs
    // 4 and 5.
    const int count = int(visiblePositions_);
    for (const int outside : {-2, -1, count, count + 1, count + 2}) setPositionParams(outside, {{"alpha", 0}});
}

void GUIScrollView::place(GUIContainer& widget, double where) const {
    isHorizontal_ ? widget.setX(where) : widget.setY(where);
}

double GUIScrollView::endPosition() const {
    // With 10 items, 4 in view and a spacing of 100 this is -600. A list that fits into the view
    // gets 0.
    return std::trunc(-spacing_ * std::max(0.0, getChildrenAmount() - visiblePositions_));
}

double GUIScrollView::withinEnds(double where) const { return std::clamp(where, endPosition(), 0.0); }

// --- Items

void GUIScrollView::addScrollableItem(const Ref<IScrollableItem>& item) {
    insert(item, getChildrenAmount());
    refreshItem(getChildrenAmount() - 1);
}

void GUIScrollView::addScrollableItemAtFront(const Ref<IScrollableItem>& item) {
    insert(item, 0);
    // The older items have moved on by one spacing; moving the container back by as much keeps
    // them in place on the screen.
    place(*container_, position() - spacing_);
    refresh();
}

void GUIScrollView::addScrollableItemAt(const Ref<IScrollableItem>& item, int index) {
    insert(item, std::clamp(index, 0, getChildrenAmount()));
    refresh();
}

void GUIScrollView::insert(const Ref<IScrollableItem>& item, int index) {
    const Ref<GUIContainer> widget = &dynamic_cast<GUIContainer&>(*item);
    widget->setPosition(0, 0);
    // The place comes from the item before, so `index` must not exceed the number of items.
    if (index > 0) place(*widget, along(*items_[std::size_t(index - 1)].widget) + spacing_);
    shiftItems(index, spacing_);
    items_.insert(items_.begin() + index, {item, widget});
    container_->addChild(widget);
}

void GUIScrollView::shiftItems(int first, double distance) {
    for (auto item = items_.begin() + first; item != items_.end(); ++item) {
        place(*item->widget, along(*item->widget) + distance);
    }
}

void GUIScrollView::removeScrollableItem(const Ref<IScrollableItem>& item) {
    const int index = getScrollableItemIndex(item);
    if (index < 0) return;

    container_->removeChild(items_[std::size_t(index)].widget);
    items_.erase(items_.begin() + index);
    // When an item before the selected one goes, the later ones close up, and this keeps them in
    // place on the screen. The selected index follows from the position alone, so the erasing has
    // not changed it.
    if (index < getSelectedChildIndex()) place(*container_, position() + spacing_);
    shiftItems(index, -spacing_);
    if (position() < endPosition() && getChildrenAmount() >= visiblePositions_) place(*container_, endPosition());
    refresh();
}

void GUIScrollView::removeAllChildren(bool destroy) {
    stop();
    items_.clear();
    container_->removeAllChildren(destroy);
    container_->setPosition(0, 0);
}

Ref<IScrollableItem> GUIScrollView::getScrollableItemAt(int index) const {
    if (items_.empty()) return nullptr;
    return items_[std::size_t(std::clamp(index, 0, getChildrenAmount() - 1))].item;
}

int GUIScrollView::getScrollableItemIndex(const Ref<IScrollableItem>& item) const {
    const auto found = std::ranges::find_if(items_, [&](const Item& known) { return known.item.get() == item.get(); });
    return found == items_.end() ? -1 : int(found - items_.begin());
}

// --- Moving

int GUIScrollView::getSelectedChildIndex() const { return int(std::floor(getScrollPosition() + 0.5)); }

void GUIScrollView::moveBy(double delta) {
    // Within the ends the position is cut to whole units. Beyond them a tenth of the drag counts:
    // pulling by 50 from 0 leads to 5.
    const double wanted = std::trunc(position() + delta);
    place(*container_, wanted == withinEnds(wanted) ? wanted : position() + delta * OBJECTS_END_SPEED_REDUCTION);
    refresh();
}

// Beyond an end the list springs back, whatever the speed. Otherwise -60 in 100 milliseconds gives
// -0.6 * 33 * 0.25 = -4.95, which coasts almost five items on. Without an offset or a time the
// speed is 0.
void GUIScrollView::moveByWithInertia(double time, std::optional<double> moveOffset) {
    const double nearestInside = withinEnds(position());
    if (nearestInside != position()) return glideTo(nearestInside, std::abs(nearestInside - position()) / spacing_);

    const double speed =
        moveOffset && time != 0 ? *moveOffset / time * INERTIA_TIME_MULTIPLIER * INERTIA_SPEED_MULTIPLIER : 0;
    if (std::abs(speed) > MINIMUM_SPEED_FOR_INERTIA) return coast(speed);
    if (snapping_) alignToNearestPosition();
}

void GUIScrollView::coast(double speed) {
    double target = withinEnds(position() + spacing_ * speed * INERTIA_DISTANCE_MULTIPLIER);
    // fmod() keeps the sign of the target, so this cuts towards 0: with a spacing of 100, -495
    // becomes -400.
    if (snapping_) target -= std::fmod(target, spacing_);
    glideTo(target, std::abs((target - position()) / speed) / INERTIA_TIME_MULTIPLIER);
}

void GUIScrollView::alignToNearestPosition() {
    // With a spacing of 100, -130 steps by 30 to -100, while at -170 the step of 70 becomes -30
    // and leads to -200. Beyond an end the step is left alone, as the change could lead further
    // out.
    double step = -std::fmod(position(), spacing_);
    if (position() == withinEnds(position()) && step > spacing_ / 2) step -= spacing_;
    glideTo(position() + step, std::abs(step) / spacing_);
}

void GUIScrollView::moveByOneItem(double direction) {
    if (direction == 0) return alignToNearestPosition();
    moveToItem(getSelectedChildIndex() + (direction < 0 ? 1 : -1));
}

void GUIScrollView::moveToItem(int index) {
    // Callers may pass an index just outside the list, as for a swipe past the last page; the list
    // then settles on the nearest item.
    if (!holds(index)) return alignToNearestPosition();
    const double target = withinEnds(-index * spacing_);
    glideTo(target, std::abs(target - position()) / spacing_ / 2);
}

void GUIScrollView::goToChildWithIndex(int index) {
    if (!holds(index)) return;
    // A glide still running would carry the container away from its new place.
    stop();
    place(*container_, withinEnds(-index * spacing_));
    refresh();
}

void GUIScrollView::glideTo(double target, double seconds) {
    stop();
    Tween::to(container_, std::min(seconds, longestGlide), {{isHorizontal_ ? "x" : "y", target}},
              {.ease = platform::Ease::cubicOut,
               .onUpdate = bind(this, &GUIScrollView::refresh),
               .onComplete = bind(this, [this] { completeSignal.dispatch(); })});
}

void GUIScrollView::stop() { Tween::killOf(container_.get()); }

bool GUIScrollView::isScrolling() const { return Tween::isRunningOn(container_.get()); }

// --- What follows from the position

void GUIScrollView::refresh() {
    for (int i = 0; i < getChildrenAmount(); ++i) refreshItem(i);
    const int selected = getSelectedChildIndex();
    // The new index is stored before the signal goes out, so a listener that moves the list
    // doesn't get the same change twice.
    if (std::exchange(lastSelectedChildIndex_, selected) != selected) positionUpdated.dispatch();
    updateSignal.dispatch();
}

void GUIScrollView::refreshItem(int index) {
    const Item item = items_[std::size_t(index)];  // a copy: showing it may change the list
    const double viewPosition = (along(*item.widget) + position()) / spacing_;
    const bool isNear = viewPosition >= -shownMargin && viewPosition <= visiblePositions_ + shownMargin;
    // Stored before show() or hide() runs, so that a refresh from within them doesn't call them
    // again.
    items_[std::size_t(index)].isShown = isNear;
    if (isNear != item.isShown) isNear ? item.item->show() : item.item->hide();
    blend(*item.widget, viewPosition);
}

void GUIScrollView::blend(GUIContainer& widget, double viewPosition) {
    const bool wasSeen = widget.alpha() > 0;
    const int before = int(std::floor(viewPosition));
    for (Blend& each : blends_) {
        // The first item to be blended supplies the property and its usual value for the later
        // ones too.
        if (!each.property) {
            each.property = widget.property(each.name);
            if (!each.property) throw Error("The items of a list have no " + each.name + ".");
            each.otherwise = each.property->get(widget);
        }
        each.property->set(widget, std::lerp(each.at(before), each.at(before + 1), viewPosition - before));
    }
    // An item that has faded away lies over other things, whose touches it must not take.
    if (wasSeen != (widget.alpha() > 0)) widget.setMouseEnabled(!wasSeen);
}

double GUIScrollView::Blend::at(int viewPosition) const {
    const auto found = values.find(viewPosition);
    return found == values.end() ? otherwise : found->second;
}

}  // namespace fern
