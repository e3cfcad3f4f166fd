#pragma once

#include "gui/display/VekSprite.h"

namespace fern {

// What the buttons of the display list do alike: they feel the pointer as a whole, and count their clicks.
class DisplayButton : public VekSprite {
protected:
    DisplayButton();

    virtual void onClick() = 0;
    virtual void showHover(bool over) = 0;
    void sendClickStatistic(std::string_view buttonName) const;  // as NAME@WINDOW

private:
    void onRollOver();
};

}  // namespace fern
