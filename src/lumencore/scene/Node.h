#pragma once

#include <limits>
#include <vector>

#include "lumencore/scene/Renderable.h"

namespace fern::lumencore {

// A place in the scene. It shows its renderables, above them its children, each in order.
//
// Positions are whole numbers in the units of the parent. What a node looks like on the screen (the derived values) is
// worked out once a frame, and is out of date for whatever was changed since.
//
// Events: "touchBegin", "touchMove" and "touchEnd" with the stage's `TouchEvent`, "touchTap" with a `NodeTouchEvent`.
class Node : public Notifier {
public:
    Node() = default;
    ~Node() override;

    int x() const { return x_; }
    int y() const { return y_; }
    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    double alpha() const { return alpha_; }
    bool isVisible() const { return isVisible_; }
    void setX(double x);  // fractions are cut
    void setY(double y);
    void setPosition(double x, double y);
    void setScaleX(double scale);  // negative values mirror
    void setScaleY(double scale);
    void setScale(double scale);
    void setAlpha(double alpha);
    void setVisible(bool visible);                  // hides the whole subtree, which can still be touched
    void copyTransformationFrom(const Node& node);  // position and scale

    // False takes the whole subtree out of the reach of touches.
    bool touchEnabled = true;

    // Keeps the children in drawing order by their y, then by their x.
    bool isSortingEnabled() const { return isSortingEnabled_; }
    void setSortingEnabled(bool enabled);

    // On the screen, as of the last frame.
    int derivedX() const { return derivedX_; }
    int derivedY() const { return derivedY_; }
    double derivedScaleX() const { return derivedScaleX_; }
    double derivedScaleY() const { return derivedScaleY_; }
    double derivedAlpha() const { return derivedAlpha_; }

    // --- Children. A child of another node is refused.

    Node* parent() const { return parent_; }
    void addChild(const Ref<Node>& child);  // puts it on top; a child of this node stays where it is
    void addChildAt(const Ref<Node>& child, int index);
    void removeChild(Node* child);
    void removeChild(const Ref<Node>& child) { removeChild(child.get()); }
    void removeChildren();
    void detachFromParent();
    int numChildren() const { return int(children_.size()); }
    const Ref<Node>& getChild(int index) const { return children_.at(std::size_t(index)); }

    // --- Renderables, in slots that may be empty

    void addRenderable(const Ref<Renderable>& renderable) { addRenderableAt(renderable, numRenderables()); }
    void addRenderableAt(const Ref<Renderable>& renderable, int index);  // takes the place of what is there
    void removeRenderable(Renderable* renderable);
    void removeRenderable(const Ref<Renderable>& renderable) { removeRenderable(renderable.get()); }
    void removeRenderables();
    int numRenderables() const { return int(renderables_.size()); }
    const Ref<Renderable>& getRenderable(int index) const { return renderables_.at(std::size_t(index)); }

    // The topmost node of this subtree that a finger at a point of the screen touches, or null.
    Node* getHitNode(double x, double y);

    const Property* property(std::string_view name) const override;

private:
    friend class ScenePass;

    void markChanged();
    void updateTransformation(bool parentChanged);
    void derive();
    void sortChildren();

    int x_ = 0, y_ = 0;
    double scaleX_ = 1, scaleY_ = 1, alpha_ = 1;
    bool isVisible_ = true;
    bool isSortingEnabled_ = false;
    bool isChanged_ = true;         // something has changed since the derived values were worked out
    bool hasChangesBelow_ = false;  // then so has every node above this one

    // Nothing touches a node that no frame has placed yet: its scale is not a number.
    int derivedX_ = 0, derivedY_ = 0;
    double derivedScaleX_ = std::numeric_limits<double>::quiet_NaN(), derivedScaleY_ = derivedScaleX_;
    double derivedAlpha_ = 1;
    std::int64_t sortingWeight_ = 0;

    Node* parent_ = nullptr;
    std::vector<Ref<Node>> children_;
    std::vector<Ref<Renderable>> renderables_;
    // Where the frame that is being drawn goes on. Listeners may change the lists meanwhile.
    std::size_t nextChild_ = 0;
    std::size_t nextRenderable_ = 0;
};

}  // namespace fern::lumencore
