#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// A page of the tutorial that explains a part of the game in pictures. It covers the whole screen.
class TutorialExplainer : public MobilePopupWindow {
protected:
    // The publisher hears of the page under the name of its step, if it has one.
    TutorialExplainer(int titleText, std::string_view reportedStep = {});

    struct Stage {
        std::string_view picture;
        int caption = 0;
    };

    // Two rows of cards above the row of the button, with room between them for arrows.
    Rectangle cell(int column, int row) const;
    Rectangle wideCell(int row) const;
    void addStage(int index, const Rectangle& card, const Stage& stage);  // numbered; the first is 0
    void addNumber(int index, const Rectangle& card);
    void addArrow(Point place, double degrees, std::string_view icon = {});  // at 0 it points right
    void addOkButton(int closingText = 0);

    const Rectangle page_;  // below the title bar
};

}  // namespace fern
