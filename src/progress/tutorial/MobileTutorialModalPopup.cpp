/*
 * Shows one line of the tutor with a button that closes it. MobileTutorialBeginPopup is built by
 * the same constructor, so a change to this layout changes that window too.
 */
#include "progress/tutorial/MobileTutorialModalPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Speech.h"

namespace fern {

namespace {
constexpr int okText = 159;
constexpr double aboveTheButtons = 130;  // along the lower edge of the screen
}  // namespace

Ref<MobilePopupWindow> MobileTutorialModalPopup::create(const Value& arguments) {
    return make<MobileTutorialModalPopup>(arguments[0]);
}

MobileTutorialModalPopup::MobileTutorialModalPopup(const Value& textId)
    : MobilePopupWindow({.fullscreen = false, .blocker = false}) {
    // The bubble is made without words, because it has to hold the button as well: the text ends
    // at -92 + 112 = 20, the button takes 28 to 90, and the bubble ends at 104.
    addSpeech(*this, {-232, -104, 660, 208}, 0, Tail::left);
    addTutorFace(*this, TutorMood::happy, {-374, 0, 0.82});
    addText("ink", {-202, -92, 600, 112}, G::cnt->getLockit(textId), {.vAlign = IText::MIDDLE});
    addButton("ok", "button_mobile_green_ipad", buttonPlace({214, 28, 190, 62}), G::cnt->getLockit(okText),
              bind(this, &MobileTutorialModalPopup::handleClose));
    keepCentered();
    setOffset(0, aboveTheButtons);
}

}  // namespace fern
