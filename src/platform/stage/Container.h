#pragma once

#include "platform/stage/DisplayObject.h"

namespace fern::platform {

class Container : public DisplayObject {
public:
    bool mouseChildren = true;  // otherwise pointers find the container in place of what it holds

    ~Container() override;

    // On top, or at an index. A child of any parent moves here.
    void addChild(const Ref<DisplayObject>& child);
    void addChildAt(const Ref<DisplayObject>& child, int index);
    void removeChild(DisplayObject* child);  // nothing when it is none
    void removeChildren();
    int childCount() const { return int(children_.size()); }
    Ref<DisplayObject> childAt(int index) const;  // empty outside
    Ref<DisplayObject> childNamed(std::string_view name) const;
    int indexOf(const DisplayObject* child) const;  // -1 when it is none

    DisplayObject* hit(Point point) override;

protected:
    std::span<const Ref<DisplayObject>> children() const override { return children_; }

private:
    std::vector<Ref<DisplayObject>> children_;
};

}  // namespace fern::platform
