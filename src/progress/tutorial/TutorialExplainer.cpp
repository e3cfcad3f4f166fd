#include "progress/tutorial/TutorialExplainer.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "hud/MobileUIScale.h"
#include "publisher/OrboIntegration.h"
#include "world/camera/Camera.h"

namespace fern {

namespace {
constexpr int okText = 159;
constexpr int firstNumberText = 4181;
}  // namespace

TutorialExplainer::TutorialExplainer(int titleText, std::string_view reportedStep)
    : MobilePopupWindow({.overTopPanel = true}) {
    center();
    listeners.on(G::camera->screenResized, bind(this, &TutorialExplainer::center));
    addBackdrop(*this, {.skyline = "village_brown"});
    const int firstOfBar = numChildren();
    addTitleBar(*this, {.title = titleText, .closeButton = false});
    for (int i = firstOfBar; i < numChildren(); ++i) getChildAt(i)->setY(-MobileUIScale::TOP_PANEL_HEIGHT);
    if (!reportedStep.empty()) G::orboIntegration->report("ce_tutorial_step", {reportedStep});
}

void TutorialExplainer::addStage(int index, Point place, std::string_view picture, int captionText) {
    const Ref<GUIContainer> stage = addGroup(place);
    stage->addImage("tutorial_stage");
    const Ref<GUIImage> image = stage->add(make<GUIImage>(), {0, captionText != 0 ? -30 : 0});
    GUIAssets::drawImage(*image, picture, true);
    stage->addImage("tutorial_number", {-132, -78});
    stage->addText("sign", {-160, -104, 60, 50}, G::cnt->getLockit(firstNumberText + index), {.vAlign = IText::MIDDLE});
    if (captionText != 0) addCaption(captionText, {place.x - 140, place.y + 34, 280, 58});
}

void TutorialExplainer::addArrow(Point place, double degrees, std::string_view icon) {
    addImage("tutorial_flow_arrow", {place.x, place.y, 1, 1, degrees});
    if (icon.empty()) return;
    const bool isUpright = int(degrees) % 180 != 0;
    addImage(icon, {place.x + (isUpright ? 72 : 0), place.y - (isUpright ? 0 : 66)})->setMaxSize(56, 56);
}

void TutorialExplainer::addCaption(int textId, const TextBox& box) {
    addText("hint_2", box, G::cnt->getLockit(textId), {.vAlign = IText::MIDDLE});
}

void TutorialExplainer::addClosingLine(int textId) {
    addText("ink", {-470, 292, 660, 76}, G::cnt->getLockit(textId), {.vAlign = IText::MIDDLE});
}

void TutorialExplainer::addOkButton() {
    addButton("ok", "button_mobile_green_ipad", {340, 330, 0.85}, G::cnt->getLockit(okText),
              bind(this, &TutorialExplainer::handleClose));
}

}  // namespace fern
