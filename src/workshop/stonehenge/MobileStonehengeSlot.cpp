/*
 * Leads the player through a draw as a state machine, in which enter sets the state and refreshes
 * what depends on it. A tap makes the window draw and the reel stop; the answer reaches the reel
 * through rewardDrawn, and its drawCompleted signal leads to reveal. The next tap sends the reel
 * flying to a card or counter, after which pickUpCompleted has the window credit the reward and
 * sets up a new reel. While gachaDrawAnim_ is null, taps do nothing.
 */
#include "workshop/stonehenge/MobileStonehengeSlot.h"

#include "buildings/special/Stonehenge.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "economy/RewardUtil.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "platform/stage/Stage.h"
#include "workshop/stonehenge/ComboStar.h"
#include "workshop/stonehenge/GachaDrawAnimation.h"
#include "workshop/stonehenge/MobileGachaPopup.h"
#include "workshop/stonehenge/StonehengeAnim.h"

namespace fern {

namespace {

constexpr int readyText = 6253;
constexpr int drawText = 6255;
constexpr int stoppingText = 6257;
constexpr int claimText = 6258;
constexpr int revealedText = 6259;
constexpr int countdownText = 6261;

// By state.
constexpr struct {
    // The rows must keep the order of State, since enter picks one by int(state). Labels and
    // headings are text ids.
    const char* button;
    int label, heading;
} looks[] = {{"button_mobile_green_ipad", drawText, readyText},
             {"button_gold_ipad", drawText, readyText},
             {"button_mobile_green_ipad", claimText, stoppingText},
             {"button_mobile_green_ipad", claimText, revealedText}};

// By the number of menhirs: those that there are, clockwise.
constexpr int glowsOrder[][Stonehenge::mostMenhirs] = {{}, {1}, {1, 2}, {1, 3, 2}, {1, 3, 4, 2}, {1, 3, 5, 4, 2}};

// The longer the row of draws, the finer what the reel promises.
std::vector<std::string> getImagesToDrawAnim() {
    const int attempt = G::player->getCharacteristic("gacha_attempt");
    const Value rows = G::cnt->getTable(Tables::GACHA_IMAGES);
    std::vector<std::string> pictures;
    // Both limits are inclusive, and a max_attempt of 0 means no upper limit: at attempt 4 a row
    // from 3 to 0 is taken, one from 1 to 3 is not.
    for (const Value& row : rows.items())
        if (const int last = row["max_attempt"].toInt();
            row["min_attempt"].toInt() <= attempt && (last == 0 || attempt <= last))
            pictures.push_back("resources/" + row["img"].toText());
    // The reel gets at least one picture, even if no row matches.
    if (pictures.empty()) pictures.push_back("resources/gift");
    return pictures;
}

}  // namespace

MobileStonehengeSlot::MobileStonehengeSlot(const Ref<Stonehenge>& circle, MobileGachaPopup& window, double width)
    : circle_(circle), window_(window) {
    topText_ = addText("sign", {-236, -228, 472, 56}, {}, {.vAlign = IText::MIDDLE});
    stonehengeAnim_ = add(make<StonehengeAnim>(width * 0.76), {0, 108});
    stonehengeAnim_->addListener("touchTap", bind(this, &MobileStonehengeSlot::userTriggered));
    timeLeftText_ = addText("hint_1_white", {-20, 342, 256, 30}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    comboStar_ = add(make<ComboStar>(), {-194, 298});

    circle->getOwner()->dfa->stateChanged.add(bind(this, &MobileStonehengeSlot::onBuildingStateChanged));
    G::timeMgr->timer.add(bind(this, &MobileStonehengeSlot::showCountdown));
    // Replaces the initial state by the circle's own. It comes after the children are added,
    // because enter writes to them.
    followCircle();
    // Until the loading has completed there is no reel, and userTriggered ignores taps.
    GUIAssets::registerForLoadingCompleted(bind(this, &MobileStonehengeSlot::setupDrawAnim));
}

MobileStonehengeSlot::~MobileStonehengeSlot() = default;

void MobileStonehengeSlot::dispose() {
    // The time manager goes on without the panel, so the listener from the constructor is taken
    // back here.
    G::timeMgr->timer.remove(bind(this, &MobileStonehengeSlot::showCountdown));
    GUIContainer::dispose();
}

// --- States

void MobileStonehengeSlot::enter(State state) {
    currentState_ = state;
    const auto& look = looks[int(state)];
    std::string label = G::cnt->getLockit(look.label);
    if (state == State::empty) label += " " + priceLabel(G::cnt->getParameter("gacha_draw_cost"));
    // Each state gets a new button with its own picture. The new one is stored before the old is
    // disposed of, which may be the one whose tap led here.
    disposeChild(std::exchange(drawBtn_, addButton("ok", look.button, {108, 298, 0.8, 0.9}, label,
                                                   bind(this, &MobileStonehengeSlot::userTriggered))));
    drawBtn_->setEnabled(state != State::stopping);

    // Ground and stones pass on taps only for a claim; a draw is started by the button alone.
    stonehengeAnim_->setMouseEnabled(state == State::rewardToClaim);
    topText_->setText(G::cnt->getLockit(look.heading));
    showCountdown();
    comboStar_->setCombo(G::player->getCharacteristic("gacha_attempt") + 1);
    stonehengeAnim_->showMenhirs(circle_->menhirCount);
}

void MobileStonehengeSlot::followCircle() { enter(circle_->isFreeDrawAvailable() ? State::charged : State::empty); }

// What changes during a draw is picked up at its claim.
void MobileStonehengeSlot::onBuildingStateChanged() {
    // dispose removes only the timer's listener, so this one checks for itself whether the panel
    // is gone.
    if (!isDisposed() && (currentState_ == State::charged || currentState_ == State::empty)) followCircle();
}

void MobileStonehengeSlot::showCountdown() {
    const Ref<Building> building = circle_->getOwner();
    // In the other states, or without a building to ask, the text is cleared so that no old time
    // stays on screen.
    if (currentState_ != State::empty || !building || !building->dfa) return timeLeftText_->setText("");
    const int seconds = int(building->dfa->getTimeoutEnd() - G::timeMgr->getCurrentTime());
    timeLeftText_->setText(G::cnt->getLockit(countdownText) + " " + LockitUtil::getFormattedTimeText(seconds));
}

void MobileStonehengeSlot::userTriggered() {
    // There is no reel before loading has completed or while a reward flies. In the stopping state
    // the draw is already made and its result still to be shown.
    if (!gachaDrawAnim_ || window_.isRemoved() || currentState_ == State::stopping) return;
    currentState_ == State::rewardToClaim ? collectReward() : stopSpinning();
}

// --- A draw

void MobileStonehengeSlot::setupDrawAnim() {
    // Loading may complete after the panel has been disposed of.
    if (isDisposed()) return;
    gachaDrawAnim_ = add(make<GachaDrawAnimation>(getImagesToDrawAnim()), {0, 112});  // clear of the stone behind
    gachaDrawAnim_->imageChanged.add(bind(this, &MobileStonehengeSlot::showGlowAtNextMenhir));
    gachaDrawAnim_->drawCompleted.add(bind(this, &MobileStonehengeSlot::reveal));
    gachaDrawAnim_->startAnimation();
    stonehengeAnim_->showAltarFx();
    // The first step then lands on the first entry of the order: (-1 + 1) % count = 0.
    lastDisplayedGlow_ = -1;
}

void MobileStonehengeSlot::showGlowAtNextMenhir() {
    const int count = circle_->menhirCount;
    // Without menhirs there is nothing to light, and the remainder below would divide by zero.
    if (count == 0) return;
    lastDisplayedGlow_ = (lastDisplayedGlow_ + 1) % count;
    // The table counts from 1, the stones from 0. With three menhirs the glow visits 0, 2, 1 and
    // begins again.
    stonehengeAnim_->showFxAtMenhir(StonehengeAnim::GLOW_FX, glowsOrder[count][lastDisplayedGlow_] - 1);
}

void MobileStonehengeSlot::stopSpinning() {
    // Asked first: if the draw is refused, the reel keeps spinning and the state stays as it was.
    if (!window_.draw()) return;
    gachaDrawAnim_->stopAnimation();
    enter(State::stopping);
}

void MobileStonehengeSlot::rewardDrawn(const Value& reward) {
    // Kept for placeOfCounter, which needs the type at the claim.
    lastReward_ = reward;
    // The count is still the one before this reward, which applyRewards adds only after the
    // flight.
    gachaDrawAnim_->rewardDrawn(reward, circle_->menhirCount);
}

void MobileStonehengeSlot::cancelDraw() {
    // The reel has been told to stop, so a new one takes its place.
    disposeChild(std::exchange(gachaDrawAnim_, nullptr));
    followCircle();
    setupDrawAnim();
}

void MobileStonehengeSlot::reveal() {
    stonehengeAnim_->hideAltarFx();
    stonehengeAnim_->hideMenhirFxOfType(StonehengeAnim::GLOW_FX);
    stonehengeAnim_->showAllMenhirFxOfType(StonehengeAnim::STARS_FX, false);
    enter(State::rewardToClaim);
}

void MobileStonehengeSlot::collectReward() {
    stonehengeAnim_->hideAllMenhirFx();
    // Also turns the grid to the reward's page, so the card is in view when the reel flies there.
    const std::optional<Point> card = window_.collectReward();
    // Clearing the member shuts out taps during the flight. The local reference goes into the
    // callback, so that pickUpCompleted can dispose of the reel.
    const Ref<GachaDrawAnimation> reel = std::exchange(gachaDrawAnim_, nullptr);
    reel->collectReward();
    // The card's place is the window's, while the reel moves within the panel: a card at x = 255
    // and a panel at -255 give 510.
    RewardUtil::animateDropPickUp(
        reel, 0.7, card ? Point{card->x - x(), card->y - y()} : placeOfCounter(), [](double factor) { return factor; },
        bind(this, &MobileStonehengeSlot::pickUpCompleted, reel));
    followCircle();
    // After followCircle, which has just made a new, enabled button.
    drawBtn_->disable();
}

// A reward without a counter leaves the screen at the lower left.
Point MobileStonehengeSlot::placeOfCounter() const {
    // A stage position becomes the panel's own by taking off the panel's place and dividing by the
    // popup's scale: at scale 2, a distance of 300 becomes 150.
    const Point counter =
        RewardUtil::getDestinationPoint(lastReward_["type"].text(), Point{100, G::stage->stageHeight() + 100.0});
    return {(counter.x - derivedX()) / window_.getPopupScale(), (counter.y - derivedY()) / window_.getPopupScale()};
}

void MobileStonehengeSlot::pickUpCompleted(const Ref<GachaDrawAnimation>& reel) {
    // If the window has closed during the flight, its remove or destroy has applied the reward.
    if (isDisposed()) return;
    window_.applyRewards();
    drawBtn_->enable();
    setupDrawAnim();
    disposeChild(reel);
}

}  // namespace fern
