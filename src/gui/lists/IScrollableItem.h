#pragma once

namespace fern {

// What a widget needs to lie in a `GUIScrollView`. Far from the view it may let go of its content.
class IScrollableItem {
public:
    virtual void show() = 0;
    virtual void hide() = 0;

protected:
    virtual ~IScrollableItem() = default;
};

}  // namespace fern
