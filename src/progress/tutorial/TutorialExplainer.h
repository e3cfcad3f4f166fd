#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// A page of the tutorial that explains a part of the game in pictures. It covers the whole screen.
class TutorialExplainer : public MobilePopupWindow {
protected:
    // The publisher hears of the page under the name of its step, if it has one.
    TutorialExplainer(int titleText, std::string_view reportedStep = {});

    void addStage(int index, Point place, std::string_view picture, int captionText = 0);  // numbered; the first is 0
    void addArrow(Point place, double degrees, std::string_view icon = {});                // at 0 it points right
    void addCaption(int textId, const TextBox& box);
    void addClosingLine(int textId);
    void addOkButton();
};

}  // namespace fern
