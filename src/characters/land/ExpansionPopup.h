#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// What both windows of a piece of land show: the land itself between banks of mist, and below it a card with its name.
class ExpansionPopup : public MobilePopupWindow {
protected:
    ExpansionPopup(int titleText, const Value& nameText);

    Rectangle view;
    Rectangle card;  // what is free of it, beside the name

private:
    void addView();
};

}  // namespace fern
