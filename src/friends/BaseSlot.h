#pragma once

#include "gui/lists/IScrollableItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// An item of a list that has content only while it is near the view.
class BaseSlot : public GUIContainer, public IScrollableItem {
public:
    void show() override {
        if (!std::exchange(isShown_, true)) build();
    }
    void hide() override {
        if (std::exchange(isShown_, false)) release();
    }
    bool isShown() const { return isShown_; }

protected:
    virtual void build() = 0;
    virtual void release() { removeAllChildren(true); }

private:
    bool isShown_ = false;
};

}  // namespace fern
