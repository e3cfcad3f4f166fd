#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

// One board of the news window, a row of "c_news": a picture, a title, a few words and a button.
class NewsSlot : public GridSlot {
public:
    explicit NewsSlot(Value row);
    ~NewsSlot() override;

    const Value data;
    Signal<> buttonPressed;
    bool visibilityToggle() const { return visibilityToggle_; }  // the player does not want to see it again

    void destroySlot() override;

private:
    void setupGraphics() override;
    void addTexts();
    void addBox();
    void toggleVisibility();

    bool visibilityToggle_ = false;
    Ref<GUIImage> tick_;
};

}  // namespace fern
