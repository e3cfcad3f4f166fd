/*
 * Moves a board down from its parked place, keeps it there for a while and brings it back up.
 * slideDown() shows the content and starts the display timer at the end of its tween; the timer,
 * or slideUp(), then calls rise(), which hides the content at the top. Subclasses fill content_
 * and decide in update() when to slide.
 */
#include "hud/top/MobileProgressBoard.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "platform/run/Tween.h"
#include "world/map/MapBuilder.h"

namespace fern {

using platform::Tween;

// The activity parameter is multiplied by 1000 for the timer, so 5 becomes 5000.
MobileProgressBoard::MobileProgressBoard()
    : content_(addGroup()), contentAnimTime_(G::cnt->getParameter("happiness_bar_anim_time").toReal()),
      displayTimer_(make<platform::Timer>(G::cnt->getParameter("happiness_bar_activity").toReal() * 1000, 1)) {
    content_->addImage("hud_bar_luck_needed_board");
    setOut(false);
    displayTimer_->completed.add(bind(this, [this] { rise(contentAnimTime_); }));
    G::mapBuilder->villageInited.add(bind(this, &MobileProgressBoard::updateCaptions));
}

void MobileProgressBoard::addCaption(int textId, const TextBox& box, bool isMultiline) {
    const TextOptions options{.vAlign = IText::MIDDLE, .multiline = isMultiline};
    captions_.push_back({content_->addText("hint_1_white", box, G::cnt->getLockit(textId), options), textId});
}

void MobileProgressBoard::updateCaptions() {
    for (const auto& [field, textId] : captions_) field->setText(G::cnt->getLockit(textId));
}

void MobileProgressBoard::slideDown() {
    if (G::gui) G::gui->bottomPanel->hideBothSliders();
    setOut(true);
    // The target follows the scale of the board: at 0.5 it is 60. The timer waits for the tween,
    // so the slide does not shorten the time on display.
    Tween::to(this, contentAnimTime_, {{"y", 120 * scaleY()}},
              {.ease = platform::Ease::bounceOut, .onComplete = bind(displayTimer_, &platform::Timer::start)});
}

void MobileProgressBoard::rise(double seconds) {
    // After an early slideUp() the timer must not run out and raise the board a second time.
    displayTimer_->reset();
    Tween::to(this, seconds, {{"y", parkedY * scaleY()}}, {.onComplete = bind(this, [this] { setOut(false); })});
}

void MobileProgressBoard::setOut(bool out) {
    isOut_ = out;
    content_->setVisible(out);
}

}  // namespace fern
