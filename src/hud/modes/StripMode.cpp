/*
 * Shows a strip with a header and a hint at the bottom of the screen, and a button that closes the
 * mode. displayMode starts listening to the back key, sets the texts and slides the elements in;
 * once they rest, showTexts brings up the words. The button and the back key both end in close,
 * which calls the subclass's leave. deactivateMode stops the listening and slides everything out,
 * after which the words are made transparent for the next time.
 */
#include "hud/modes/StripMode.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/modes/GUIAnimateUtil.h"
#include "platform/base/Utf.h"
#include "world/input/UserInputManager.h"

namespace fern {

namespace {
constexpr int closeText = 216;
}

StripMode::StripMode(Id id, double scale) : MobileMode(id, scale) {}

StripMode::~StripMode() = default;

void StripMode::setupGraphics() {
    const auto strip = make<GUIContainer>();
    strip->addImage("mode_content_blend");
    bottomTextsContainer_ = strip->addGroup();
    header_ = bottomTextsContainer_->addText("option_title", {-150, -62, 300, 40}, {}, {.vAlign = IText::MIDDLE});
    hint_ = bottomTextsContainer_->addText("collection_time_left", {-296, -14, 592, 66}, {}, {.vAlign = IText::MIDDLE});
    addContainerToAnimate(strip, {{screen_.x / 2, screen_.y - 60 * scale_}, {0, 200}});

    const auto closeButton = make<GUIContainer>();
    closeLabel_ = addStumpButton(*closeButton, "button_magic_wand_close", {}, bind(this, &StripMode::close));
    // With showInTutorial false, the button does not slide in until the tutorial is completed.
    addContainerToAnimate(closeButton, {fromRight(80, 55), {100, 200}, false});
}

Ref<GUIContainer> StripMode::addLeftElement(bool showInTutorial) {
    const auto element = make<GUIContainer>();
    addContainerToAnimate(element, {fromLeft(99, 78), {-100, 200}, showInTutorial});
    return element;
}

Ref<GUITextField> StripMode::addStumpButton(GUIContainer& element, std::string_view picture, Point at,
                                            const lumencore::Listener& onTap) {
    element.addImage("hud_wood_log_3", {at.x + 1, at.y + 30});
    // The listener sits on the picture, not on the log behind it.
    element.addImage(picture, at)->addListener("touchTap", onTap);
    return element.addText("edit_hud", {at.x - 60, at.y - 19, 120, 34}, {},
                           {.vAlign = IText::MIDDLE, .multiline = false});
}

void StripMode::displayMode() {
    setVisible(true);
    listenToBackKey(true);
    updateTexts();
    animateIn();
}

void StripMode::deactivateMode() {
    listenToBackKey(false);
    animateOut(bind(this, &StripMode::deactivated));
}

void StripMode::showTexts() {
    // The base call clears this mode's moving bit; without it no mode would get its touches back.
    MobileMode::showTexts();
    GUIAnimateUtil::showObjectsUp({bottomTextsContainer_});
}

void StripMode::deactivated() {
    MobileMode::deactivated();
    bottomTextsContainer_->setAlpha(0);
}

void StripMode::setTexts(int headerText, int hintText) {
    header_->setText(G::cnt->getLockit(headerText));
    hint_->setText(G::cnt->getLockit(hintText));
    closeLabel_->setText(toUpper(G::cnt->getLockit(closeText)));
}

void StripMode::listenToBackKey(bool listens) {
    // Built anew at each call, so removal depends on callbacks of the same object and method being
    // equal.
    const Callback<> listener = bind(this, &StripMode::onBackKey);
    listens ? G::inputMgr->backSignal.add(listener) : G::inputMgr->backSignal.remove(listener);
}

void StripMode::onBackKey() {
    if (G::popwMgr->hearsBackKey(*this)) close();
}

void StripMode::close() {
    // Touches are off during a slide, so a back key pressed then does not call leave.
    if (mouseEnabled()) leave();
}

}  // namespace fern
