#pragma once

#include "gui/controls/IRadioButtonTab.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// One of several buttons of which one is pressed, perhaps with a tab. It is no widget itself, but has one.
class MobileRadioButton : public Object {
public:
    // A tap on the widget, or on a child that it has now, presses it. Its owner shows that.
    MobileRadioButton(int id, const Ref<IRadioButtonTab>& tab, const Ref<GUIContainer>& widget);
    // One picture for each state, or the first for both. It shows none before `setPressed`.
    MobileRadioButton(int id, const Ref<IRadioButtonTab>& tab, std::string_view pressedAsset,
                      std::string_view unpressedAsset = {});

    const int id;
    Ref<IRadioButtonTab> tab;
    Signal<MobileRadioButton&> onPressedSignal;

    void addTo(GUIContainer& container, double x, double y, int scaleX = 1, int scaleY = 1);
    bool visible() const { return widget_->visible(); }
    void setVisible(bool visible) { widget_->setVisible(visible); }

    bool pressed() const { return pressed_; }
    void setPressed(bool pressed);  // a disabled button stays as it is
    bool isEnabled() const { return enabled_; }
    void enable() { enabled_ = true; }
    void disable() { enabled_ = false; }

    void dispose();  // of the widget too

private:
    void onTap();

    const Ref<GUIContainer> widget_;
    std::string pressedAsset_, unpressedAsset_;  // empty for the widget of an owner
    bool pressed_ = false;
    bool enabled_ = true;
};

}  // namespace fern
