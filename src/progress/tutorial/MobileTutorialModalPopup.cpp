#include "progress/tutorial/MobileTutorialModalPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "world/camera/Camera.h"

namespace fern {

namespace {
constexpr int okText = 159;
}

Ref<MobilePopupWindow> MobileTutorialModalPopup::create(const Value& arguments) {
    return make<MobileTutorialModalPopup>(arguments[0], 200);
}

MobileTutorialModalPopup::MobileTutorialModalPopup(const Value& textId, int offset)
    : MobilePopupWindow({.fullscreen = false, .blocker = false}) {
    addImage("tutorial_speech_paper", {80, -10});
    addImage("tutor_circle_ipad", {-330, -15, 1.1});
    addImage("tutor_happy_portrait", {-332, -4, 0.86});
    addText("information", {-200, -92, 610, 130}, G::cnt->getLockit(textId), {.vAlign = IText::MIDDLE});
    addButton("ok", "button_mobile_green_ipad", {310, 78, 0.6, 0.72}, G::cnt->getLockit(okText),
              bind(this, &MobileTutorialModalPopup::handleClose));
    center();
    setOffset(0, offset);
    listeners.on(G::camera->screenResized, bind(this, &MobileTutorialModalPopup::center));
}

}  // namespace fern
