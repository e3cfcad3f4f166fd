/*
 * Keeps a tree of places and works out where each one stands on the screen. Setters store local
 * values and call markChanged(), which leaves a trail of flags up to the root;
 * updateTransformation() follows that trail down, deriving parents before children and sorting
 * where wanted. getHitNode() reads those derived values. Parents own their children through Ref,
 * while the way back is a plain pointer that every removal must clear.
 */
#include "lumencore/scene/Node.h"

#include <algorithm>

#include "lumencore/base/WholePixels.h"
#include "lumencore/scene/Hitmask.h"
#include "platform/base/Property.h"

namespace fern::lumencore {

// Children and renderables may be held elsewhere and outlive this node, so their pointers back to
// it are cleared here.
Node::~Node() {
    removeChildren();
    removeRenderables();
}

void Node::setX(double x) {
    // Compared as whole numbers, so a move that ends on the same one marks nothing.
    if (x_ == wholePixels(x)) return;
    x_ = wholePixels(x);
    markChanged();
}

void Node::setY(double y) {
    if (y_ == wholePixels(y)) return;
    y_ = wholePixels(y);
    markChanged();
}

void Node::setPosition(double x, double y) {
    setX(x);
    setY(y);
}

void Node::setScaleX(double scale) {
    if (scaleX_ == scale) return;
    scaleX_ = scale;
    markChanged();
}

void Node::setScaleY(double scale) {
    if (scaleY_ == scale) return;
    scaleY_ = scale;
    markChanged();
}

void Node::setScale(double scale) {
    setScaleX(scale);
    setScaleY(scale);
}

void Node::setAlpha(double alpha) {
    alpha_ = alpha;
    markChanged();
}

void Node::setVisible(bool visible) {
    isVisible_ = visible;
    markChanged();
}

void Node::setSortingEnabled(bool enabled) {
    if (isSortingEnabled_ == enabled) return;
    isSortingEnabled_ = enabled;
    markChanged();
}

void Node::copyTransformationFrom(const Node& node) {
    setPosition(node.x_, node.y_);
    setScaleX(node.scaleX_);
    setScaleY(node.scaleY_);
}

// "scale" reads the x scale but writes both: on a node scaled 1 by 2 it reads 1, and writing that
// back makes it 1 by 1.
const Property* Node::property(std::string_view name) const {
    static constexpr Property table[] = {
        fern::property<&Node::x, &Node::setX>("x"),
        fern::property<&Node::y, &Node::setY>("y"),
        fern::property<&Node::scaleX, &Node::setScaleX>("scaleX"),
        fern::property<&Node::scaleY, &Node::setScaleY>("scaleY"),
        fern::property<&Node::scaleX, &Node::setScale>("scale"),
        fern::property<&Node::alpha, &Node::setAlpha>("alpha"),
    };
    return findProperty(table, name, Notifier::property(name));
}

// --- Children

void Node::addChild(const Ref<Node>& child) {
    if (child->parent_ != this) addChildAt(child, numChildren());
}

void Node::addChildAt(const Ref<Node>& child, int index) {
    if (child->parent_ && child->parent_ != this) throw Error("Node is already has a parent.");
    // Looks at this node and all its ancestors before anything is changed. A loop would leave
    // nodes owning each other and the walks up the tree without an end.
    for (const Node* node = this; node; node = node->parent_)
        if (child == node) throw Error("A node cannot stand inside itself.");

    const Ref<Node> added = child;  // the caller may have named it by our own list
    removeChild(added);
    // Counted after the removal: moving A to 2 in A, B, C gives B, C, A. A negative index becomes
    // a huge number and so means the end.
    const std::size_t place = std::min(std::size_t(index), children_.size());
    children_.insert(children_.begin() + std::ptrdiff_t(place), added);
    // Keeps the frame at the same child: with 2 next, an insertion at 0 makes it 3. An insertion
    // at 2 leaves it, so the new child comes next.
    nextChild_ += place < nextChild_;
    added->parent_ = this;
    // Needs parent_ to be set, as the marks climb through it.
    added->markChanged();
}

void Node::removeChild(Node* child) {
    if (!child || child->parent_ != this) return;
    const auto found = std::find(children_.begin(), children_.end(), child);
    // The list may hold the last Ref, so this one keeps the child alive until its parent_ is
    // cleared.
    const Ref<Node> removed = *found;
    nextChild_ -= std::size_t(found - children_.begin()) < nextChild_;
    children_.erase(found);
    removed->parent_ = nullptr;
}

void Node::removeChildren() {
    // Empties the list first, so that children which die at the end of this method find it empty
    // and their parent_ already null.
    const std::vector<Ref<Node>> removed = std::exchange(children_, {});
    nextChild_ = 0;
    for (const Ref<Node>& child : removed) child->parent_ = nullptr;
}

void Node::detachFromParent() {
    if (parent_) parent_->removeChild(this);
}

// --- Renderables

void Node::addRenderableAt(const Ref<Renderable>& renderable, int index) {
    // Holds for this node too: unlike a child, a renderable must be removed before it can change
    // its slot.
    if (renderable->node_) throw Error("Renderable already attached to node.");
    const auto slot = std::size_t(index);
    // Gaps become empty slots: with one renderable, index 3 makes four slots, of which 1 and 2 are
    // null.
    if (slot >= renderables_.size()) renderables_.resize(slot + 1);
    if (renderables_[slot]) renderables_[slot]->node_ = nullptr;
    renderables_[slot] = renderable;
    renderable->node_ = this;
}

void Node::removeRenderable(Renderable* renderable) {
    if (!renderable || renderable->node_ != this) return;
    const auto found = std::find(renderables_.begin(), renderables_.end(), renderable);
    const Ref<Renderable> removed = *found;
    nextRenderable_ -= std::size_t(found - renderables_.begin()) < nextRenderable_;
    // Closes the slot rather than emptying it, so the renderables after it move down by one index.
    renderables_.erase(found);
    removed->node_ = nullptr;
}

void Node::removeRenderables() {
    const std::vector<Ref<Renderable>> removed = std::exchange(renderables_, {});
    nextRenderable_ = 0;
    for (const Ref<Renderable>& renderable : removed)
        if (renderable) renderable->node_ = nullptr;
}

// --- Once a frame

void Node::markChanged() {
    isChanged_ = true;
    // A marked node has only marked nodes above it, so the climb can stop at the first one.
    for (Node* node = parent_; node && !node->hasChangesBelow_; node = node->parent_) node->hasChangesBelow_ = true;
}

void Node::updateTransformation(bool parentChanged) {
    const bool changed = isChanged_ || parentChanged;
    if (!changed && !hasChangesBelow_) return;
    if (changed) derive();
    isChanged_ = hasChangesBelow_ = false;

    bool isOutOfOrder = false;
    for (const Ref<Node>& child : children_) {
        // Must be read before the update below, which clears the child's flag.
        isOutOfOrder |= child->isChanged_;
        child->updateTransformation(changed);
    }
    // Comes after the loop because the sorting weights are renewed in derive().
    if (isSortingEnabled_ && isOutOfOrder) sortChildren();
}

void Node::derive() {
    if (!parent_) {
        derivedX_ = x_;
        derivedY_ = y_;
        derivedScaleX_ = scaleX_;
        derivedScaleY_ = scaleY_;
        derivedAlpha_ = alpha_;
        return;
    }
    // The parent must be derived already. With the parent at 100 and scaled by 2, an x of 10 ends
    // at 120.
    derivedX_ = wholePixels(parent_->derivedX_ + x_ * parent_->derivedScaleX_);
    derivedY_ = wholePixels(parent_->derivedY_ + y_ * parent_->derivedScaleY_);
    derivedScaleX_ = parent_->derivedScaleX_ * scaleX_;
    derivedScaleY_ = parent_->derivedScaleY_ * scaleY_;
    derivedAlpha_ = parent_->derivedAlpha_ * alpha_;
    // y decides as long as siblings lie less than 10000 apart in x: x 500, y 1 gives 10500, before
    // x 30, y 2 with 20030. The cast keeps a large y from overflowing an int.
    sortingWeight_ = std::int64_t(y_) * 10000 + x_;
}

// Insertion sort: stable, and quick for the few that moved.
void Node::sortChildren() {
    const auto isBefore = [](const Ref<Node>& a, const Ref<Node>& b) { return a->sortingWeight_ < b->sortingWeight_; };
    // Weights 1, 3, 2 become 1, 2, 3 by turning the 2 in before the 3. upper_bound() stops behind
    // equal weights, which keeps their order.
    for (auto next = children_.begin(); next != children_.end(); ++next)
        if (next != children_.begin() && isBefore(*next, *std::prev(next)))
            std::rotate(std::upper_bound(children_.begin(), next, *next, isBefore), next, std::next(next));
}

Node* Node::getHitNode(double x, double y) {
    if (!touchEnabled) return nullptr;
    // Goes against the drawing order, children before own renderables and last before first, so
    // what lies on top wins.
    for (std::size_t i = children_.size(); i-- > 0;)
        if (Node* hit = children_[i]->getHitNode(x, y)) return hit;
    for (std::size_t i = renderables_.size(); i-- > 0;) {
        const Hitmask* hitmask = renderables_[i] ? renderables_[i]->getHitmask() : nullptr;
        if (hitmask && hitmask->hitTest(x, y, derivedX_, derivedY_, derivedScaleX_, derivedScaleY_)) return this;
    }
    return nullptr;
}

}  // namespace fern::lumencore
