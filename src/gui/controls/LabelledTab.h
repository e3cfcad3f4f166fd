#pragma once

#include "gui/controls/MobileTab.h"
#include "gui/controls/TabLabel.h"

namespace fern {

class MobilePopupWindow;
class MobileRadioButton;
class MobileRadioButtonGroup;

// A tab that brings what is written on its bookmark.
class LabelledTab : public MobileTab {
public:
    struct Pictures {
        std::string_view open, closed;
    };
    // The window has a tab board. The bookmark that this answers shows nothing before `setPressed`.
    Ref<MobileRadioButton> addTo(MobilePopupWindow& window, MobileRadioButtonGroup& bookmarks, int number,
                                 const Pictures& pictures);

    void show() override;
    void hide() override;

protected:
    void setLabel(std::string_view icon, int titleText);

private:
    Ref<TabLabel> label_;  // empty on a visit, where no tabs are shown
};

}  // namespace fern
