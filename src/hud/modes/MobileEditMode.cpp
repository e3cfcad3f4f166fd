/*
 * Fills the strip shown while something is placed or moved, with texts that follow the state
 * manager's move mode. Both leaving and switching to moving go through the bottom panel's
 * cancelBuild(), and both do nothing until the tutorial is completed.
 */
#include "hud/modes/MobileEditMode.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/GUITextField.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "platform/base/Utf.h"
#include "quests/tutorial/Tutorial.h"
#include "world/GameState.h"

namespace fern {

namespace {
constexpr int placingHeaderText = 4053;
constexpr int placingHintText = 4051;
constexpr int movingHeaderText = 4054;
constexpr int movingHintText = 4050;
constexpr int moveText = 3685;
}  // namespace

MobileEditMode::MobileEditMode(double scale) : StripMode(EDIT_MODE, scale) {}

MobileEditMode::~MobileEditMode() = default;

void MobileEditMode::setupGraphics() {
    StripMode::setupGraphics();
    // Made here once; updateTexts() writes to the label and so needs this to have run.
    moveButton_ = addLeftElement(false);
    moveLabel_ = addStumpButton(*moveButton_, "button_magic_wand_blue_close", {-19, 23},
                                bind(this, &MobileEditMode::changeToMoving));
}

void MobileEditMode::updateTexts() {
    const bool isMoving = G::stateMgr->isInMoveMode();
    setTexts(isMoving ? movingHeaderText : placingHeaderText, isMoving ? movingHintText : placingHintText);
    moveLabel_->setText(toUpper(G::cnt->getLockit(moveText)));
    // The button has nowhere to lead once objects are being moved, so it shows only while placing.
    moveButton_->setVisible(!isMoving);
}

void MobileEditMode::leave() {
    if (Tutorial::isCompleted()) G::gui->bottomPanel->cancelBuild();
}

void MobileEditMode::changeToMoving() {
    if (!Tutorial::isCompleted()) return;
    // What is being placed is given up first, so that move mode does not begin with a build still
    // open.
    G::gui->bottomPanel->cancelBuild();
    G::stateMgr->activateMoveMode();
}

}  // namespace fern
