/*
 * Runs the strip and the magic frame while the player uses wands. displayMode() puts the text
 * update on the game timer and slides the frame in; deactivateMode() undoes both, and
 * deactivated() finishes only when the frame has left. Status changes keep the counter current,
 * and running out of wands closes the mode.
 */
#include "hud/modes/MobileMagicWandMode.h"

#include "core/G.h"
#include "core/GameEnum.h"
#include "core/time/TimeManager.h"
#include "economy/magic/StateChangeManager.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/modes/MagicFrame.h"
#include "media/SoundEffectManager.h"
#include "shop/OutOfResourceUtil.h"
#include "world/ObjectManager.h"
#include "world/WorldObject.h"

namespace fern {

namespace {

constexpr int headerText = 4056;
constexpr int somethingToChangeText = 4048;
constexpr int nothingToChangeText = 4049;

// One object with a default state change is enough, so the search stops at the first. A type
// without a list is passed over, and with no match at all the other hint is used.
int chooseHint() {
    for (const std::string_view className : {ObjectType::BUILDING, ObjectType::CROP, ObjectType::FRUIT_TREE})
        if (const auto* objects = G::objectMgr->getObjectTypeList(className))
            for (const Ref<WorldObject>& object : *objects)
                if (!G::scMgr->getDefaultStateChange(*object).empty()) return somethingToChangeText;
    return nothingToChangeText;
}

}  // namespace

MobileMagicWandMode::MobileMagicWandMode(double scale) : StripMode(WAND_MODE, scale) {}

MobileMagicWandMode::~MobileMagicWandMode() = default;

void MobileMagicWandMode::setupGraphics() {
    // Added before the strip's own graphics, so that it lies behind them.
    frame_ = add(make<MagicFrame>(screen_, scale_));
    StripMode::setupGraphics();

    const auto counter = addLeftElement(true);
    counter->addImage("icon_magic_wand_mode");
    counter->addImage("button_add", {50, 41, 1.38})
        ->addListener("touchTap", bind(this, &MobileMagicWandMode::getMoreWands));
    count_ = counter->addText("wand_caunt", {-40, 23, 57, 38}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    reinitAfterReload();
}

void MobileMagicWandMode::reinitAfterReload() {
    // The texts need no update here, as they are on the timer while the mode shows.
    G::player->statusChanged.add(bind(this, &MobileMagicWandMode::onStatusChanged));
}

// The hint keeps up with the village: seeds are sown meanwhile, and work ends.
void MobileMagicWandMode::displayMode() {
    StripMode::displayMode();
    G::timeMgr->timer.add(bind(this, &MobileMagicWandMode::updateTexts));
    frame_->slideIn();
}

// The clouds take longer than the strip.
void MobileMagicWandMode::deactivateMode() {
    G::timeMgr->timer.remove(bind(this, &MobileMagicWandMode::updateTexts));
    // If the mode is shown again before the frame has left, this callback does not come and the
    // mode stays visible.
    frame_->slideOut(bind(this, &MobileMagicWandMode::deactivated));
    animateOut();
}

void MobileMagicWandMode::deactivated() {
    setVisible(false);
    listenToBackKey(false);
    StripMode::deactivated();
}

void MobileMagicWandMode::updateTexts() {
    count_->setText(G::player->getCharacteristicString(GameEnum::WAND));
    setTexts(headerText, chooseHint());
}

void MobileMagicWandMode::onStatusChanged(const std::string& name) {
    // The listener stays on while the mode is hidden, so changes are ignored unless the wand mode
    // is the one wanted.
    if (name != GameEnum::WAND || nextMode != WAND_MODE) return;
    // Before the check, so that the strip already shows the new count as it leaves.
    updateTexts();
    if (!G::player->hasAny(name)) close();
}

void MobileMagicWandMode::leave() { G::gui->bottomPanel->deactivateMagicWandMode(); }

void MobileMagicWandMode::getMoreWands() {
    G::sndEffectMgr->playEffect("button_click");
    OutOfResourceUtil::getMoreResource(GameEnum::WAND);
}

}  // namespace fern
