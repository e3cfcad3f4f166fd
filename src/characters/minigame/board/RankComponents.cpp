/*
 * Draws the moving parts of the rank board: the rank with its bar, the rewards, the points and the
 * stars. playNextStep() picks a range, count() runs a tween over it, and each update hands the
 * value reached to the subclass's show(). The end of the count is signalled, so that the owner can
 * chain the next step. A component stores one tween, so its steps have to follow one another.
 */
#include "characters/minigame/board/RankComponents.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/RewardPicture.h"

namespace fern::minigame {

using platform::Ease;
using platform::Tween;

namespace {

// One share of the rewards for each step; their number also sets the number of stars.
Value winSteps() { return G::cnt->getParameter("minigame_win_steps"); }

}  // namespace

void RankComponent::count(double from, double to, double seconds) {
    counting_ = Tween::empty(
        seconds, {.onUpdate = bind(this, [this, from, to] { show(std::lerp(from, to, counting_->progress())); }),
                  .onComplete = bind(this, [this] { onAnimationStepFinished.dispatch(); })});
}

void RankComponent::dispose() {
    // A count left running would go on calling show() on a disposed component.
    if (counting_) counting_->kill();
    onAnimationStepFinished.removeAll();
    GUIContainer::dispose();
}

// --- The rank

RankProgressComponent::RankProgressComponent(int points, int earned) : points_(points), earned_(earned), rank_(points) {
    name_ = addText("heading_small", {-130, -46, 330, 42}, {}, {.vAlign = IText::MIDDLE});
    bar_ = add(make<GUIProgressBar>("progressbar_orange_ipad", 0, 0), {35, 18, 0.85, 1});
    label_ = addText("edit_hud", {-100, 3, 270, 30}, {}, {.vAlign = IText::MIDDLE});
    badge_ = addGroup({-165, 0});
    badge_->addImage("rank_icon_mini_game");
    number_ = badge_->addText("sign_large", {-36, -24, 72, 48}, {}, {.vAlign = IText::MIDDLE});
    // Needed here because show() fills in the rank only when it changes, and rank_ already matches
    // the points.
    showRank();
    RankProgressComponent::show(points);
}

RankProgressComponent::~RankProgressComponent() = default;

void RankProgressComponent::playNextStep(double seconds) {
    // No change means no count, and so no finish signal either.
    if (earned_ != 0) count(points_, double(points_) + earned_, seconds);
}

void RankProgressComponent::showRank() {
    number_->setText(rank_.current["id"].toText());
    name_->setText(G::cnt->getLockit(rank_.current["name_text_id"]));
    bar_->setMin(rank_.current["points"].toReal());
    bar_->setMax(rank_.next["points"].toReal());
}

void RankProgressComponent::show(double points) {
    // Crossing a border in either direction swaps the rank and the bar's limits before the bar
    // gets its new value.
    if (const MinigameRank rank(points); !rank.current.isSame(rank_.current)) {
        rank_ = rank;
        showRank();
        badge_->setScale(0);
        Tween::to(badge_, 1, {{"scale", 1}}, {.ease = Ease::bounceOut});
    }
    bar_->setValue(points);
    label_->setText(std::to_string(int(points)) + "/" + rank_.next["points"].toText());
}

// --- Its rewards

RankRewardsComponent::RankRewardsComponent(int points, bool showAmounts)
    : rewards_(MinigameRank(points).current["reward"]) {
    constexpr double pitch = 100;
    addRewardRow(*this, rewards_, {0, -14}, pitch, {.size = 64, .amountStyle = {}});
    // Centres the texts around x = 0: for three rewards the left edges are -150, -50 and 50, each
    // text being 100 wide.
    for (std::size_t i = 0; i < rewards_.size(); ++i)
        amounts_.push_back(addText("ink", {pitch * (double(i) - double(rewards_.size()) / 2), 20, pitch, 36}));
    if (showAmounts) RankRewardsComponent::show(1);
}

RankRewardsComponent::~RankRewardsComponent() = default;

void RankRewardsComponent::playNextStep(double seconds) {
    const Value steps = winSteps();
    count(steps[step_ - 1].toReal(), steps[step_].toReal(), seconds);
    ++step_;
}

void RankRewardsComponent::show(double share) {
    for (std::size_t i = 0; i < amounts_.size(); ++i)
        if (const int amount = rewards_[i]["amount"].toInt(); amount != 0)
            amounts_[i]->setText("x" + std::to_string(CostUtil::roundUp(amount * share)));
}

// --- Points and stars

RankPointsComponent::RankPointsComponent(int earned) : earned_(earned) {
    number_ = addText("ink_large", {-110, -22, 110, 44}, {}, {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE});
    addImage("point_icon_mini_game", {34, 0});
    RankPointsComponent::show(std::max(earned, 0));
}

RankPointsComponent::~RankPointsComponent() = default;

void RankPointsComponent::show(double points) {
    // The cast cuts towards zero, so 0.9 shows as 0 without a plus; a loss brings its own minus
    // sign.
    number_->setText((int(points) > 0 ? "+" : "") + std::to_string(int(points)));
}

// Capped at the number of steps, so that filled_ cannot run past the blank stars.
RankLevelComponent::RankLevelComponent(int level) : level_(std::min(level, int(winSteps().size()))) {
    const int stars = int(winSteps().size());
    for (int i = 0; i < stars; ++i) addImage("transparent_white_star_b", {110 * (i - (stars - 1) / 2.0), 0});
}

void RankLevelComponent::playNextStep(double seconds) {
    if (!hasNextStep()) return;
    // The blank stars are the first children, in order, so filled_ finds the next one. The new
    // star joins the end of the list, where show() looks for it.
    addImage("upper_xp_b", {getChildAt(filled_++)->x(), 0})->setScale(0);
    count(0, 1, seconds);
}

void RankLevelComponent::show(double share) { children().back()->setScale(Ease::bounceOut(share)); }

}  // namespace fern::minigame
