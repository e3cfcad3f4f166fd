/*
 * Builds the board that the notices share: a title looked up by id, a ready-made message, and one
 * button that goes through accept() to the subclass's reload().
 */
#include "startup/notices/LinkNotice.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"

namespace fern {

namespace {
constexpr double wideScreen = 1200;  // on which two trees have room beside the board
}

LinkNotice::LinkNotice(int titleText, std::string_view message, int buttonText)
    : MobilePopupWindow({.overTopPanel = true, .statisticPrefix = "mobile.ui::"}) {
    const Rectangle screen = getScreenArea().grown(2);
    // At a width of exactly 1200 the setting is still 1; it becomes 2 only above that.
    addLandscape(*this, screen, {.picture = "page_evening", .treesAside = screen.width > wideScreen ? 2 : 1});
    addStretched(*this, "board", {-340, -186, 680, 350});
    addImage("window_title_ipad", {0, -184, 1.3, 1.4});
    // Content must be there by now, for the title and the button's label are looked up here.
    addText("viniette", {-200, -207, 400, 46}, G::cnt->getLockit(titleText),
            {.vAlign = IText::MIDDLE, .multiline = false});
    addTutorFace(*this, TutorMood::sad, {-218, -34, 0.61});
    addText("ink", {-118, -116, 430, 164}, message, {.vAlign = IText::MIDDLE});
    addButton("ok", "button_mobile_green_ipad", {0, 100, 0.9, 0.86}, G::cnt->getLockit(buttonText),
              bind(this, &LinkNotice::accept));
    center();
}

}  // namespace fern
