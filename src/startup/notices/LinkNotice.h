#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The game cannot go on as it is: the squirrel says why, and one button rebuilds it. Nothing else closes the notice.
class LinkNotice : public MobilePopupWindow {
public:
    void accept() { answer(bind(this, &LinkNotice::reload)); }  // what its button does

protected:
    LinkNotice(int titleText, std::string_view message, int buttonText);

    virtual void reload() = 0;
};

}  // namespace fern
