#include "hud/ribbons/ExpansionRibbonBehaviour.h"

#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/magic/BoostManager.h"
#include "gui/windows/Frames.h"
#include "hud/ribbons/ExpansionRibbonButton.h"
#include "hud/ribbons/HudRibbon.h"

namespace fern {

namespace {
using Self = ExpansionRibbonBehaviour;
constexpr int boostText = 4668;
constexpr int fullHealthText = 5571;
constexpr int recoveryText = 7202;
constexpr int tapText = 7276;
constexpr int guardsText = 7278;

constexpr Rectangle boostTab{-137, -82, 104, 60};  // looks out above the board
}  // namespace

ExpansionRibbonBehaviour::ExpansionRibbonBehaviour(const Ref<EnemiesFormation>& formation, const Value& boosts)
    : formation_(formation), fight_(formation->fightComponent), damage_(fight_->multistepComponent),
      boosts_(boosts.size() > 0 ? boosts : G::boostMgr->getBoosts({formation}, formation->getBoostActionName())) {
    fight_->timeUpdateSignal.add(bind(this, &Self::showRefillTime));
    fight_->fightUpdateSignal.add(bind(this, &Self::showFight));
    damage_->stepChanged.add(bind(this, &Self::showHealth));
}

void ExpansionRibbonBehaviour::setupAdditionalGraphics(HudRibbon& ribbon) {
    panel_ = ribbon.addGroup({0, -200});
    addStretched(*panel_, "card", boostTab)->setMouseEnabled(false);
    panel_->addText("thick_info", {boostTab.x + 6, boostTab.y + 3, boostTab.width - 12, 22},
                    G::cnt->getLockit(boostText), {.vAlign = IText::MIDDLE, .multiline = false});
    panel_->addImage("paper_expansion", {0, 0, 0.55})->setMouseEnabled(false);
    health_ =
        panel_->add(make<GUIProgressBar>(ProgressbarStyle::EXPANSION_FIGHT, 220, 24, 0, 0, damage_->maxSteps), {0, 10});
    refill_ = panel_->addText("thick_info", {-80, -31, 160, 26}, G::cnt->getLockit(fullHealthText));
    ribbon.addHint(tapText, -164);
    addBoosts();
    showHealth();
}

Ref<GUIContainer> ExpansionRibbonBehaviour::addCircle(int x) {
    const Ref<GUIContainer> circle = panel_->addGroup({x, -23});
    circle->addImage("expansion_circle_ipad")->setMouseEnabled(false);
    return circle;
}

// Each further boost has a circle of its own, to the left.
void ExpansionRibbonBehaviour::addBoosts() {
    constexpr int first = -105, pitch = -66;
    Ref<GUIContainer> circle = addCircle(first);
    for (int place = 0; place < int(boosts_.size()); ++place) {
        if (place > 0) circle = addCircle(first + place * pitch);
        circle->add(make<ExpansionRibbonButton>(boosts_[place], bind(this, &Self::use)));
    }
}

void ExpansionRibbonBehaviour::showHealth() {
    const int left = damage_->maxSteps - damage_->currentStep;
    health_->setValue(left, G::cnt->getLockit(guardsText), {left, damage_->maxSteps});
}

void ExpansionRibbonBehaviour::showRefillTime(double seconds) {
    const bool isUnhurt = damage_->currentStep == 0;
    const std::string time = LockitUtil::getFormattedTimeText(int(std::lround(seconds)));
    refill_->setText(isUnhurt ? G::cnt->getLockit(fullHealthText) : LockitUtil::getText(recoveryText, {time}));
    refill_->setVisible(isUnhurt || seconds > 0);
}

void ExpansionRibbonBehaviour::showFight(int value, int maximum) {
    if (maximum == -1) {
        panel_->disposeChild(std::exchange(fightCircle_, nullptr));
        fightProgress_ = nullptr;
        return;
    }
    if (!fightCircle_) {
        fightCircle_ = addCircle(105);
        fightProgress_ = fightCircle_->add(
            make<GUICircleProgressBar>(ProgressbarStyle::CIRCLE_FIGHT, 50, 40, 0, 0, 100, "", "collection_title"),
            {0, 0, 0.5});
    }
    fightProgress_->setMax(maximum);
    fightProgress_->setValue(value, std::to_string(damage_->stepQueue.size()));
}

void ExpansionRibbonBehaviour::destroy() {
    fight_->timeUpdateSignal.remove(bind(this, &Self::showRefillTime));
    fight_->fightUpdateSignal.remove(bind(this, &Self::showFight));
    damage_->stepChanged.remove(bind(this, &Self::showHealth));
}

}  // namespace fern
