#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/stage/Event.h"
#include "platform/stage/Geometry.h"

struct _cairo;

namespace fern::platform {

class Container;
class Stage;

// A soft edge or shadow around an object, or a blur of it.
struct Filter {
    enum class Kind { glow, dropShadow, blur };
    Kind kind = Kind::glow;
    std::uint32_t color = 0;
    double alpha = 1;
    double blurX = 0;
    double blurY = 0;
    double strength = 1;
    double distance = 0;  // of a shadow
    double angle = 45;    // of a shadow, in degrees
};

// Something on the display list, which the platform draws above the game's own picture. The list is redrawn and
// uploaded only when something on it changed.
//
// Events: "addedToStage", "removedFromStage", "enterFrame" (on the stage or not), and the input events.
class DisplayObject : public EventTarget {
public:
    std::string name;

    Container* parent() const { return parent_; }
    Stage* stage() const;  // null while off the stage

    double x() const { return x_; }
    double y() const { return y_; }
    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    double rotation() const { return rotation_; }  // degrees
    double alpha() const { return alpha_; }
    bool visible() const { return visible_; }
    void setX(double x);
    void setY(double y);
    void setPosition(double x, double y);
    void setScaleX(double scale);
    void setScaleY(double scale);
    void setScale(double scale);
    void setRotation(double degrees);
    void setAlpha(double alpha);
    void setVisible(bool visible);

    // Size in the parent's units. Writing it scales the object.
    double width() const;
    double height() const;
    void setWidth(double width);
    void setHeight(double height);

    const std::vector<Filter>& filters() const { return filters_; }
    void setFilters(std::vector<Filter> filters);

    // Whether pointers find it.
    bool mouseEnabled = true;

    Rectangle bounds() const;  // in its own units
    Rectangle boundsIn(const DisplayObject* space) const;
    Matrix matrix() const;  // to the parent's units
    Matrix stageMatrix() const;
    Point localToStage(Point point) const;
    Point stageToLocal(Point point) const;

    void removeFromParent();
    const Property* property(std::string_view name) const override;

    // The topmost object at a place given in its own units, or null.
    virtual DisplayObject* hit(Point point);

protected:
    friend class Container;
    friend class DisplayRenderer;

    virtual Rectangle contentBounds() const = 0;
    virtual void paint(_cairo* canvas) const = 0;  // in its own units
    virtual void stageChanged(bool added);
    void changed();  // the picture on screen is out of date
    EventTarget* eventParent() const override;

    Container* parent_ = nullptr;

private:
    double x_ = 0, y_ = 0, scaleX_ = 1, scaleY_ = 1, rotation_ = 0, alpha_ = 1;
    bool visible_ = true;
    std::vector<Filter> filters_;
};

class Container : public DisplayObject {
public:
    bool mouseChildren = true;

    // On top, or at an index. A child of any parent moves here.
    void addChild(const Ref<DisplayObject>& child);
    void addChildAt(const Ref<DisplayObject>& child, int index);
    void removeChild(DisplayObject* child);
    void removeChildren();
    int childCount() const { return int(children_.size()); }
    Ref<DisplayObject> childAt(int index) const;  // empty outside
    Ref<DisplayObject> childNamed(std::string_view name) const;
    int indexOf(const DisplayObject* child) const;  // -1 when it is none

    DisplayObject* hit(Point point) override;

protected:
    Rectangle contentBounds() const override;
    void paint(_cairo* canvas) const override;
    void stageChanged(bool added) override;

private:
    std::vector<Ref<DisplayObject>> children_;
};

}  // namespace fern::platform
