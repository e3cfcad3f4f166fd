#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/stage/Event.h"
#include "platform/stage/Filter.h"
#include "platform/stage/Geometry.h"

struct _cairo;

namespace fern::platform {

class Container;
class Stage;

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

    // Size in the parent's units. Writing it scales the object along its own axis.
    double width() const;
    double height() const;
    void setWidth(double width);
    void setHeight(double height);

    const std::vector<Filter>& filters() const { return filters_; }
    void setFilters(std::vector<Filter> filters);

    // Whether pointers find it.
    bool mouseEnabled = true;

    Rectangle bounds() const;  // in its own units, children included, filters not
    Rectangle boundsIn(const DisplayObject* space) const;
    Matrix matrix() const;  // to the parent's units
    Matrix stageMatrix() const;
    Point localToStage(Point point) const;
    Point stageToLocal(Point point) const;

    void removeFromParent();
    const Property* property(std::string_view name) const override;

    // The topmost object that pointers find at a place given in this object's units, or null.
    virtual DisplayObject* hit(Point point);
    // Whether the object or a visible child lies there, for pointers or not.
    virtual bool covers(Point point) const;

    // Draws it with children, filters and transparency, in its own units.
    void draw(_cairo* canvas) const;
    Rectangle paintedBounds() const;  // what `draw` reaches

protected:
    friend class Container;
    friend class DisplayRenderer;

    // Its own picture, without children.
    virtual Rectangle ownBounds() const { return {}; }
    virtual bool ownCovers(Point point) const { return ownBounds().contains(point.x, point.y); }
    virtual void paint(_cairo*) const {}
    virtual std::span<const Ref<DisplayObject>> children() const { return {}; }

    void changed();  // the picture on screen is out of date
    EventTarget* eventParent() const override;

private:
    bool isShown() const { return visible_ && alpha_ > 0 && matrix().isInvertible(); }
    // `part` leaves out what stands elsewhere in the picture on screen.
    void drawPart(_cairo* canvas, const Rectangle* part) const;
    void drawContents(_cairo* canvas, const Rectangle* part) const;
    void drawFiltered(_cairo* canvas) const;
    void sendStageEvent(bool added);

    Container* parent_ = nullptr;
    double x_ = 0, y_ = 0, scaleX_ = 1, scaleY_ = 1, rotation_ = 0, alpha_ = 1;
    bool visible_ = true;
    std::vector<Filter> filters_;

    // For the picture on screen.
    bool changed_ = true;
    bool changedBelow_ = false;
    Rectangle drawnArea_;  // where it stands there, filters included
    Rectangle vacated_;    // where children stood that have left
};

}  // namespace fern::platform
