#pragma once

#include "gui/controls/MobileRadioButton.h"

namespace fern {

// Keeps one of its buttons pressed, and shows only that one's tab.
class MobileRadioButtonGroup : public Object {
public:
    Signal<MobileRadioButton&> onChangedSignal;  // after the old tab has gone, before the new one shows

    void addToGroup(const Ref<MobileRadioButton>& button);
    void removeFromGroup(const Ref<MobileRadioButton>& button);
    Ref<MobileRadioButton> getRadioButton(int index) const;  // empty past the end
    const std::vector<Ref<MobileRadioButton>>& buttons() const { return buttons_; }

    void dispose();  // but not of the buttons

private:
    void onPressed(MobileRadioButton& pressed);

    std::vector<Ref<MobileRadioButton>> buttons_;
};

}  // namespace fern
