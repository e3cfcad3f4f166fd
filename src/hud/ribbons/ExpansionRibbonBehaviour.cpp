/*
 * Shows a fight panel above a formation and keeps it current through three signals: time updates
 * set the refill line, fight updates the circle of the blow under way, and step changes the health
 * bar with its text. The handlers use widgets made in setupAdditionalGraphics, so that has to run
 * before a signal fires. The constructor subscribes, and destroy removes the same bindings.
 */
#include "hud/ribbons/ExpansionRibbonBehaviour.h"

#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/magic/BoostManager.h"
#include "gui/widgets/ButtonUtil.h"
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

constexpr int firstRow = -45;
}  // namespace

// damage_ is read from fight_, so fight_ has to stay declared before it.
ExpansionRibbonBehaviour::ExpansionRibbonBehaviour(const Ref<EnemiesFormation>& formation, const Value& boosts)
    : formation_(formation), fight_(formation->fightComponent), damage_(fight_->multistepComponent),
      boosts_(boosts.size() > 0 ? boosts : G::boostMgr->getBoosts({formation}, formation->getBoostActionName())) {
    fight_->timeUpdateSignal.add(bind(this, &Self::showRefillTime));
    fight_->fightUpdateSignal.add(bind(this, &Self::showFight));
    damage_->stepChanged.add(bind(this, &Self::showHealth));
}

void ExpansionRibbonBehaviour::setupAdditionalGraphics(HudRibbon& ribbon) {
    constexpr int width = 250;
    // Centres a line on the panel, from -125 to 125. Text 0 leaves it empty for a later setText.
    const auto line = [&](const char* style, int y, int text) {
        return panel_->addText(style, {-width / 2, y, width, 26}, text ? G::cnt->getLockit(text) : "",
                               {.vAlign = IText::MIDDLE, .multiline = false});
    };
    panel_ = ribbon.addGroup({0, -200});
    ButtonUtil::takeQuickTaps(*panel_);  // each is a blow
    panel_->addImage("paper_expansion", {0, 0, 0.55})->setMouseEnabled(false);
    addBoosts();
    health_ =
        panel_->add(make<GUIProgressBar>(ProgressbarStyle::EXPANSION_FIGHT, 220, 24, 0, 0, damage_->maxSteps), {0, -5});
    guards_ = line("spd_up_wand", -18, 0);
    refill_ = line("thick_info", 10, fullHealthText);
    line("thick_info", 35, tapText);
    // Fills guards_, which was made empty, and sets the bar to damage done before the panel
    // opened.
    showHealth();
}

Ref<GUIContainer> ExpansionRibbonBehaviour::addCircle(int x) {
    const Ref<GUIContainer> circle = panel_->addGroup({x, firstRow});
    circle->addImage("expansion_circle_ipad", {0, 0, 0.8})->setMouseEnabled(false);
    return circle;
}

// From the right, so that the number beside each takes its taps.
void ExpansionRibbonBehaviour::addBoosts() {
    constexpr int left = -116, pitch = 74, gap = 14;
    const auto label = panel_->addText("thick_info", {left, firstRow - 13, 110, 26}, G::cnt->getLockit(boostText),
                                       {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // The circles start after the label's real width, which depends on its text: a label 60 wide
    // puts the first at -116 + 60 + 14 + 20 = -22 and the second at 52.
    const int first = left + int(label->getProperTextWidth()) + gap + 20;
    for (int place = int(boosts_.size()) - 1; place >= 0; --place)
        addCircle(first + place * pitch)->add(make<ExpansionRibbonButton>(boosts_[place], bind(this, &Self::use)));
}

void ExpansionRibbonBehaviour::showHealth() {
    // Steps count the damage upward, so health is what remains: 3 of 10 steps taken leave 7.
    const int left = damage_->maxSteps - damage_->currentStep;
    health_->setValue(left);
    guards_->setText(G::cnt->getLockit(guardsText), {left, damage_->maxSteps});
}

void ExpansionRibbonBehaviour::showRefillTime(double seconds) {
    const bool isUnhurt = damage_->currentStep == 0;
    const std::string time = LockitUtil::getFormattedTimeText(int(std::lround(seconds)));
    refill_->setText(isUnhurt ? G::cnt->getLockit(fullHealthText) : LockitUtil::getText(recoveryText, {time}));
    // A hurt formation with no time left to count shows nothing here, while at full health the
    // line stays whatever the seconds are.
    refill_->setVisible(isUnhurt || seconds > 0);
}

void ExpansionRibbonBehaviour::showFight(int value, int maximum) {
    // A maximum of -1 means that no blow is left. Both references are cleared, so that the next
    // blow makes a new circle.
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
    // The ring shows how far the blow is, the number in it how many steps are queued.
    fightProgress_->setValue(value, std::to_string(damage_->stepQueue.size()));
}

void ExpansionRibbonBehaviour::destroy() {
    fight_->timeUpdateSignal.remove(bind(this, &Self::showRefillTime));
    fight_->fightUpdateSignal.remove(bind(this, &Self::showFight));
    damage_->stepChanged.remove(bind(this, &Self::showHealth));
}

}  // namespace fern
