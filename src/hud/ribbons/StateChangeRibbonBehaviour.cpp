/*
 * Shows a running wait of an object's state machine as a bar with the time left, and offers state
 * changes as buttons. update() copies the start and end of the wait from the machine, and
 * updateGraphics() draws from these copies on each tick of the timer. A change of the machine
 * leads to update() one frame later, while use() refreshes both at once. destroy() undoes the
 * registrations and clears target_, which use() checks to learn that the ribbon has closed.
 */
#include "hud/ribbons/StateChangeRibbonBehaviour.h"

#include "buildings/production/CraftingBehaviour.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/magic/StateChangeManager.h"
#include "economy/RewardUtil.h"
#include "gui/pictures/GUIAssets.h"
#include "hud/ribbons/HudRibbon.h"
#include "hud/ribbons/ResourceRibbonButton.h"

namespace fern {

namespace {
using Self = StateChangeRibbonBehaviour;
constexpr int speedUpText = 4997;
}  // namespace

StateChangeRibbonBehaviour::StateChangeRibbonBehaviour(const Ref<WorldObject>& target, const Value& stateChanges)
    : target_(target), machine_(target->dfa), stateChanges_(stateChanges) {
    machine_->stateChanged.add(bind(this, &Self::onChanged));
    machine_->metaChanged.add(bind(this, &Self::onChanged));
}

std::vector<Ref<GUIContainer>> StateChangeRibbonBehaviour::getButtons() {
    return ResourceRibbonButton::forRows(stateChanges_, bind(this, &Self::use));
}

int StateChangeRibbonBehaviour::getCaption() const { return speedUpText; }

void StateChangeRibbonBehaviour::onPaperTapped() {
    // With several changes on offer a tap on the paper would be ambiguous, so the player has to
    // pick a button.
    if (stateChanges_.size() == 1) use(stateChanges_[0]);
}

void StateChangeRibbonBehaviour::setupAdditionalGraphics(HudRibbon& ribbon) {
    const Ref<GUIContainer> info = ribbon.addSign({1, -target_->getHeight() / 2});
    bar_ = info->add(make<GUIProgressBar>(ProgressbarStyle::YELLOW, 202, 39));
    timeLeft_ = info->addText("spd_up_wand", {-130, -19, 260, 38}, {}, {.vAlign = IText::MIDDLE});
    if (stateChanges_[0]["target_type"] == "building") addBuildingName(*info);

    // The times have to be read before the first drawing: with end_ still 0, updateGraphics()
    // would close the ribbon at once.
    update();
    G::timeMgr->timer.add(bind(this, &Self::updateGraphics));
    updateGraphics();
}

void StateChangeRibbonBehaviour::addBuildingName(GUIContainer& info) const {
    const auto name = info.addText("spd_up_wand", {-118, -60, 236.95, 35.25}, target_->getName());
    if (target_->data["building_type"] != Tables::CRAFTING_BUILDING) return;
    const Value recipe = refCast<CraftingBehaviour>(refCast<Building>(target_)->buildingBehaviour)->currentRecipe;
    if (recipe.isNothing()) return;

    constexpr int side = 33;
    const Ref<GUIImage> product = GUIAssets::getImage(
        recipe["img"].toText(), RewardUtil::getRewardData(recipe["rewards"][0])["img_folder"].toText());
    product->setMaxSize(side, side);
    // Half the text, a gap of 10 and half the picture: a text 100 wide gives 50 + 10 + 16 = 76, as
    // 33 / 2 is cut to 16.
    info.add(product, {name->getProperTextWidth() / 2 + 10 + side / 2, -46});
}

void StateChangeRibbonBehaviour::use(const Value& stateChange) {
    G::scMgr->changeTargetsState({target_}, stateChange["id"].text());
    // The change may have ended the wait and closed the ribbon. destroy() has then cleared
    // target_, and there is nothing left to refresh.
    if (!target_) return;
    update();
    updateGraphics();
}

// The machine has not begun its next wait while it tells of a change.
void StateChangeRibbonBehaviour::onChanged() { G::enterFrame.addOnce(bind(this, &Self::update)); }

void StateChangeRibbonBehaviour::update() {
    start_ = machine_->getTimeoutStart();
    end_ = machine_->getTimeoutEnd();
}

void StateChangeRibbonBehaviour::updateGraphics() {
    const std::int64_t now = G::timeMgr->getCurrentTime();
    // This also covers a machine without a wait, whose end is 0. The return keeps the code below
    // from drawing on a closed ribbon.
    if (now >= end_) return HudRibbon::destroyCurrent();
    // The bar counts from the start of the wait: from 100 to 160, at 130, it stands at 30 of 60
    // and the text tells the remaining 30.
    bar_->setMax(double(end_ - start_));
    bar_->setValue(double(now - start_));
    timeLeft_->setText(LockitUtil::getFormattedTimeText(int(end_ - now)));
}

void StateChangeRibbonBehaviour::destroy() {
    machine_->stateChanged.remove(bind(this, &Self::onChanged));
    machine_->metaChanged.remove(bind(this, &Self::onChanged));
    // A change in the last frame may have left an update() pending.
    G::enterFrame.remove(bind(this, &Self::update));
    G::timeMgr->timer.remove(bind(this, &Self::updateGraphics));
    target_ = nullptr;
}

}  // namespace fern
