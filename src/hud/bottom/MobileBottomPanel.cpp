/*
 * Runs the lower part of the HUD as a set of modes, one of them displayed at a time, and the
 * button that cancels the work queue. Changes of the game's state reach `showMode` through
 * `followMode` a frame later, while some callers ask for a mode directly. `setupGraphics` builds
 * everything, and until then a missing cancel button tells the other methods that there is nothing
 * to show or reset. Around a reload the queue's callbacks are taken off and put back.
 */
#include "hud/bottom/MobileBottomPanel.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/GUIImage.h"
#include "gui/widgets/GUITextField.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileInventorySlider.h"
#include "hud/buttons/MobileMagicWandElement.h"
#include "hud/modes/MobileEditMode.h"
#include "hud/modes/MobileFriendVisitMode.h"
#include "hud/modes/MobileMagicWandMode.h"
#include "hud/modes/MobileNormalMode.h"
#include "hud/modes/MobilePlantMode.h"
#include "hud/modes/MobileVisitMarkersMode.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "platform/run/Tween.h"
#include "platform/stage/DoubleTap.h"
#include "platform/stage/Stage.h"
#include "quests/tutorial/Tutorial.h"
#include "startup/Main.h"
#include "world/effects/WandTeaser.h"
#include "world/GameState.h"
#include "world/tasks/QueueManager.h"

namespace fern {

using platform::Tween;

namespace {

// Of the cancel button, from the lower edge of the screen.
constexpr int shownY = -55;
constexpr int hiddenY = 40;
constexpr int stopText = 7275;

// The tutorial waits for its work to be done.
void stopWork() {
    if (Tutorial::isCompleted()) G::queueMgr->cancelQueue();
}

}  // namespace

// `modes_` is indexed by mode id, so its order must match `MobileMode::Id`. It shares the normal
// and the wand mode with the members of their own, which must therefore be declared before it.
MobileBottomPanel::MobileBottomPanel(double scale)
    : normalMode(make<MobileNormalMode>(scale)), scale_(scale),
      wandMode_(make<MobileMagicWandMode>(scale)), modes_{normalMode,
                                                          make<MobileEditMode>(scale),
                                                          make<MobilePlantMode>(scale),
                                                          wandMode_,
                                                          make<MobileFriendVisitMode>(scale),
                                                          make<MobileVisitMarkersMode>(scale)} {
    G::main->loadingBarCompleted.add(bind(this, &MobileBottomPanel::showGUI));
    G::stateMgr->changed.add(bind(this, &MobileBottomPanel::onModeChanged));
}

MobileBottomPanel::~MobileBottomPanel() = default;

void MobileBottomPanel::setupGraphics() {
    addCancelButton();
    watchQueue();
    // Each mode joins the panel before its `init`, and the slider below is read only when the
    // normal mode has been through it.
    for (const Ref<MobileMode>& mode : modes_) add(mode)->init();
    G::stage->addEventListener(platform::GroundQuestion::TYPE, bind(this, &MobileBottomPanel::guardComingElements));
    inventorySlider = normalMode->sideSlider;
}

// The tutorial brings the elements in by itself, unless a reload ends it with a village from elsewhere.
void MobileBottomPanel::showGUI() {
    if (!Tutorial::isCompleted() || normalMode->hasAllElements()) return;
    normalMode->addAllElements();
    // With a window open, the opening display waits until the last one has gone.
    if (!G::popwMgr->showsWindow()) return normalMode->showModeAtStart();
    G::popwMgr->noMorePopups.addOnce(bind(normalMode, &MobileNormalMode::showModeAtStart));
}

// The mode itself ends with the village, perhaps not before the player has answered a question.
void MobileBottomPanel::cleanBeforeReload() {
    // From here on the queue can no longer move the button; `watchQueue` connects it again after
    // the reload.
    G::queueMgr->commandAdded.remove(bind(this, &MobileBottomPanel::switchToCancelAction));
    G::queueMgr->commandsCleared.remove(bind(this, &MobileBottomPanel::switchToDefault));
    if (!cancelButton_) return;
    switchToDefault();
    if (MobileMode::nextMode != MobileMode::NORMAL_MODE) showMode(MobileMode::NORMAL_MODE);
}

void MobileBottomPanel::reinitAfterReload() {
    if (!cancelButton_) return;
    watchQueue();
    wandMode_->reinitAfterReload();
    normalMode->reinitAfterReload();
}

// --- Modes

// A frame later, since one mode may lead straight on to the next: what both show stays where it is.
void MobileBottomPanel::onModeChanged() { G::enterFrame.addOnce(bind(this, &MobileBottomPanel::followMode)); }

void MobileBottomPanel::followMode() {
    const int id = G::stateMgr->panelMode();
    // The mode is read now, not when the change was announced. If the state went to planting and
    // back within the frame, the id equals the one already shown and only the texts are refreshed.
    id == MobileMode::nextMode ? modes_[std::size_t(id)]->updateTexts() : showMode(id);
}

void MobileBottomPanel::showMode(int id) {
    if (!cancelButton_) return;  // nothing is built yet
    // Set before the loop, so that the modes already find the new id while they show or hide
    // themselves.
    MobileMode::nextMode = MobileMode::Id(id);
    // Every mode but the chosen one is deactivated, including those that were not shown, so
    // `deactivateMode` must bear being called on an idle mode.
    for (const Ref<MobileMode>& mode : modes_) mode->getModeName() == id ? mode->displayMode() : mode->deactivateMode();
    cancelButton_->setVisible(id == MobileMode::NORMAL_MODE || id == MobileMode::FRIEND_VISIT);
}

// What slides in must not leave its taps to the map beneath.
void MobileBottomPanel::guardComingElements(platform::GroundQuestion& tap) const {
    // An open window, or a node of the GUI layer already under the finger, needs no guard; only
    // the empty spot where an element is still expected has its tap refused.
    if (G::popwMgr->showsWindow() || G::layers->guiLayer->getHitNode(tap.place.x, tap.place.y)) return;
    if (modes_[MobileMode::nextMode]->expectsElementAt(tap.place)) tap.refuseTap();
}

void MobileBottomPanel::activateNormalMode() { G::stateMgr->switchToNormalMode(); }
void MobileBottomPanel::activateMagicWandMode() { WandTeaser::activateWandMode(); }

// These switch at once and leave the state manager as it is. The next change it announces is
// compared with the mode set here.
void MobileBottomPanel::activateBuildGUIMode() { showMode(MobileMode::EDIT_MODE); }
void MobileBottomPanel::activatePlantMode() { showMode(MobileMode::PLANT_MODE); }
void MobileBottomPanel::activateVisitMarkersMode() { showMode(MobileMode::FRIEND_MARKERS); }
void MobileBottomPanel::deactivateVisitMarkersMode() { showMode(MobileMode::NORMAL_MODE); }
void MobileBottomPanel::activateFriendVisitMode() { showMode(MobileMode::FRIEND_VISIT); }
void MobileBottomPanel::deactivateFriendVisitMode() { showMode(MobileMode::NORMAL_MODE); }

void MobileBottomPanel::cancelBuild() {
    // The listeners belong to one placing: they are told first and then dropped, so that they do
    // not hear the next cancel.
    placingCancelled.dispatch();
    placingCancelled.removeAll();
    G::stateMgr->switchToNormalMode();
    G::sndEffectMgr->playEffect("cancel_button_click");
}

// --- The normal mode

void MobileBottomPanel::hideBothSliders() { normalMode->hideSlider(); }
void MobileBottomPanel::enableButton(std::string_view id) { normalMode->enableButton(id); }
void MobileBottomPanel::enableAllButtons() { normalMode->enableAllButtons(); }

Point MobileBottomPanel::getButtonCorner(std::string_view name) const {
    // Any name other than the shop's or the wand's gives the stash button.
    Ref<MobileHudAnimatedButton> button = name == "shop_button" ? normalMode->shopButton : normalMode->stashButton;
    if (name == "wand_button") button = normalMode->wandButton;
    const Rectangle bounds = *button->getBounds();
    return {bounds.x, bounds.y};
}

Rectangle MobileBottomPanel::getStashButtonBounds() const { return *normalMode->stashButton->getBounds(); }

// --- Cancelling the queue

void MobileBottomPanel::addCancelButton() {
    // Slightly left of the middle, but never less than 569 scaled units from the left. At scale 1
    // a screen 1024 wide gives 569, since 507 is less; one 1200 wide gives 595.
    const double x = std::max(569 * scale_, G::stage->fullScreenWidth() / 2.0 - 5 * scale_);
    cancelButton_ = addGroup({x, G::stage->fullScreenHeight() + hiddenY * scale_, scale_});
    cancelButton_->addImage("hud_wood_log_3", {0, 31});
    cancelButton_->addImage("button_close_action", {-1, 0})->addListener("touchTap", unowned(stopWork));
    cancelLabel_ = cancelButton_->addText("upperbar_number", {-60, 15, 120, 50});
    // The label lies over the button and would otherwise take its taps.
    cancelLabel_->setMouseEnabled(false);
}

void MobileBottomPanel::watchQueue() {
    // Read anew on each call, so after a reload the label shows the text of the content then
    // loaded.
    cancelLabel_->setText(G::cnt->getLockit(stopText));
    G::queueMgr->commandAdded.add(bind(this, &MobileBottomPanel::switchToCancelAction));
    G::queueMgr->commandsCleared.add(bind(this, &MobileBottomPanel::switchToDefault));
}

// Runs for each command added; when the button is already up, the tween just leads to the same
// place. At scale 2 that is 110 above the lower edge of the screen.
void MobileBottomPanel::switchToCancelAction() {
    Tween::to(cancelButton_, 0.5, {{"y", G::stage->fullScreenHeight() + shownY * scale_}},
              {.ease = platform::Ease::bounceOut});
}

// At scale 2 the group's origin comes to rest 80 below the screen's lower edge.
void MobileBottomPanel::switchToDefault() {
    Tween::to(cancelButton_, 0.5, {{"y", G::stage->fullScreenHeight() + hiddenY * scale_}});
}

}  // namespace fern
