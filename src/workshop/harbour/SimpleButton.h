#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A picture that can be tapped, with another one for the time when it cannot.
class SimpleButton : public GUIContainer {
public:
    SimpleButton(std::string activeStyle, std::string inactiveStyle, Callback<> callback, bool isEnabled = true);
    ~SimpleButton() override;

    void enable() { setEnabled(true); }
    void disable() { setEnabled(false); }

private:
    void setEnabled(bool isEnabled);
    void onTap();

    const std::string activeStyle_, inactiveStyle_;
    const Callback<> callback_;
    const Ref<GUIImage> picture_;
    bool isEnabled_ = true;
};

}  // namespace fern
