/*
 * Keeps children in drawing order, the last on top, and each child's parent_ in step with the
 * list. Removal and adding send stage events, whose listeners may change the tree, so links are
 * settled before an event goes out and checked again after a removal elsewhere.
 */
#include "platform/stage/Container.h"

#include <algorithm>

#include "platform/base/Errors.h"
#include "platform/stage/Stage.h"

namespace fern::platform {

Container::~Container() {
    // Others may still hold a child, which must not point to a parent that is gone.
    for (const auto& child : children_) child->parent_ = nullptr;
}

void Container::addChild(const Ref<DisplayObject>& child) { addChildAt(child, childCount()); }

void Container::addChildAt(const Ref<DisplayObject>& child, int index) {
    // A reference of its own, since child may be an element of children_ that the erase below
    // shifts or destroys.
    const Ref<DisplayObject> added = &*child;
    for (const DisplayObject* above = this; above; above = above->parent_)
        if (above == added.get()) throw Error("A display object cannot be added to itself or to what it holds.");

    const int from = indexOf(added.get());
    if (from >= 0)
        children_.erase(children_.begin() + from);
    else
        added->removeFromParent();
    if (from < 0 && added->parent_) return;  // a listener of the removal took it elsewhere

    // The index counts without the child itself: moving A to 1 in A, B, C gives B, A, C. Clamping
    // turns the old count from addChild into the new end.
    children_.insert(children_.begin() + std::clamp(index, 0, childCount()), added);
    added->parent_ = this;
    added->changed();
    if (from < 0 && stage()) added->sendStageEvent(true);
}

void Container::removeChild(DisplayObject* child) {
    const int index = indexOf(child);
    if (index < 0) return;

    // Keeps the child alive when the list held the last reference.
    const Ref<DisplayObject> removed = children_[std::size_t(index)];
    const bool wasOnStage = stage();
    children_.erase(children_.begin() + index);
    vacated_ = vacated_.united(std::exchange(removed->drawnArea_, {}));
    // Before the link is cut, because it marks the ancestors by way of parent_.
    removed->changed();
    removed->parent_ = nullptr;
    if (wasOnStage) removed->sendStageEvent(false);
}

void Container::removeChildren() {
    // A copy, as removeChild and its listeners alter the list; a child that has left by then is
    // passed over.
    const std::vector<Ref<DisplayObject>> leaving = children_;
    for (const auto& child : leaving) removeChild(child.get());
}

Ref<DisplayObject> Container::childAt(int index) const {
    return index >= 0 && index < childCount() ? children_[std::size_t(index)] : nullptr;
}

Ref<DisplayObject> Container::childNamed(std::string_view name) const {
    const auto found =
        std::ranges::find(children_, name, [](const auto& child) -> std::string_view { return child->name; });
    return found == children_.end() ? nullptr : *found;
}

int Container::indexOf(const DisplayObject* child) const {
    const auto found = std::ranges::find(children_, child, &Ref<DisplayObject>::get);
    return found == children_.end() ? -1 : int(found - children_.begin());
}

DisplayObject* Container::hit(Point point) {
    if (!mouseChildren) return DisplayObject::hit(point);

    // From the top down, so the child seen in front wins.
    for (std::size_t i = children_.size(); i-- > 0;) {
        DisplayObject& child = *children_[i];
        const Matrix place = child.matrix();
        if (!child.visible() || !place.isInvertible()) continue;
        if (DisplayObject* found = child.hit(place.inverted().apply(point))) return found;
    }
    return mouseEnabled && ownCovers(point) ? this : nullptr;
}

}  // namespace fern::platform
