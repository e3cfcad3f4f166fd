#pragma once

#include <string_view>

#include "gui/windows/MobilePopupWindow.h"

// What windows are made of before their own content comes. What spans the screen fits any screen, and stays in
// place when the window offsets its content.
namespace fern {

class GUIXButton;

struct TitleBar {
    Value title = {};         // a text id, or the text itself
    bool closeButton = true;  // the back key taps it, too
};

// What a window may want to change later.
struct TitleParts {
    Ref<GUITextField> title;
    Ref<GUIXButton> closeButton;
};

// What lies beneath the title bar is the window's own: y from `contentTop` to 360, x from -488 to 488 on every screen.
constexpr double contentTop = -220;

// The whole screen: backdrop and title bar. Content that slides beneath the bar goes between the two calls below.
TitleParts addBoardFrame(MobilePopupWindow& window, const TitleBar& bar);
void addBackdrop(MobilePopupWindow& window, std::string_view picture = "window_bg_ipad");
TitleParts addTitleBar(MobilePopupWindow& window, const TitleBar& bar);
Ref<GUIXButton> addCloseButton(MobilePopupWindow& window);  // stands at the upper right

// Where a page's cards lie beneath the title bar. Its margins stay, so a wider screen has a wider page.
Rectangle getPage(const MobilePopupWindow& window);
double pageMargin(double windowWidth);  // lies at both sides

// A wooden wall with a large board of paper, for a row of tabs that stand on its upper edge, `tabFoot`. Cards lie in
// the area that it returns. No title bar: the close button stands beside the tabs.
constexpr double tabFoot = -228, tabMiddle = tabFoot - 42;
Rectangle addTabBoard(MobilePopupWindow& window);
double tabsLeft(const MobilePopupWindow& window);   // the left end of the first tab
void addTabCloseButton(MobilePopupWindow& window);  // stands in line with the tabs

// --- For windows that leave the village around them in view
Ref<GUITextField> addTitlePlate(GUIContainer& window, double middle, std::string_view title);
void addCloseHint(GUIContainer& window, double top);  // "Tap to close", for those without a button

// The tutor's face in a round frame, which is 269 units wide.
enum class TutorMood { happy, sad, sadForWheat };
void addTutorFace(GUIContainer& window, TutorMood mood, const GUIContainer::Place& place);
// At the left with her speech cloud, where the dialogs have them before their offset.
void addTutor(GUIContainer& window, TutorMood mood);

// A picture across the whole screen.
Ref<GUIImage> addBand(MobilePopupWindow& window, std::string_view picture, double top, double bottom);
// Where a button of the shared pictures fills the area.
inline GUIContainer::Place buttonPlace(const Rectangle& area) {
    return {area.x + area.width / 2, area.y + area.height / 2, area.width / 310, area.height / 84};
}
// A picture that fills the area, whatever its own size. Cards, insets, boards and buttons keep the form of their
// corners.
Ref<GUIImage> addStretched(GUIContainer& parent, std::string_view picture, const Rectangle& area);

}  // namespace fern
