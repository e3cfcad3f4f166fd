/*
 * Builds the board anew for each showing: examples, rank and rewards before a round, stars, result
 * and buttons after it. The finish board is animated by a chain of signals. After a short pause
 * the rank bar and the points count together; on a win, the end of the bar's count swaps the
 * points for the rewards and starts the first star, and the end of each star starts the next.
 */
#include "characters/minigame/board/MinigameInfoBoard.h"

#include "characters/minigame/board/RankComponents.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

using namespace minigame;

namespace {

constexpr int startText = 7129;
constexpr int rankText = 7135;
constexpr int rewardsText = 269;
constexpr int pointsText = 7137;
constexpr int wonText = 7094;
constexpr int lostText = 7093;
constexpr int collectText = 3406;
constexpr int closeText = 216;
constexpr int restartText = 7095;

constexpr double valuesMiddle = 90;
constexpr double rankLine = -80, earnedLine = 20, buttonLine = 132;  // of the board after a round

// Each star brings its share of the rewards.
void playStar(RankLevelComponent& stars, RankComponent& rewards) {
    // The rewards have no end check of their own, so the stars decide for both when the steps run
    // out.
    if (!stars.hasNextStep()) return;
    stars.playNextStep(1);
    rewards.playNextStep(1);
}

}  // namespace

void MinigameInfoBoard::addBoard() {
    // Cancels a finish animation that is still waiting, so it cannot start after its board was
    // replaced.
    hide();
    show();
    addStretched(*container_, "wood_board_ipad", {-368, -280, 736, 474});
}

Ref<GUITextField> MinigameInfoBoard::addLabel(double y, int text) {
    return container_->addText("information", {-310, y - 22, 180, 44}, G::cnt->getLockit(text),
                               {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

// Without a rank the line is hidden but still made, since showFinishBoard() waits for its count to
// end before it shows the rewards.
Ref<RankComponent> MinigameInfoBoard::addRankLine(double y, int points, int earned) {
    if (MinigameRank(points).current.isObject()) addLabel(y, rankText);
    const auto progress = container_->add(make<RankProgressComponent>(points, earned), {valuesMiddle, y});
    progress->setVisible(MinigameRank(points).current.isObject());
    return progress;
}

// Whom to hit, and whom not to.
void MinigameInfoBoard::addExample(const Rectangle& view, std::string_view figure, std::string_view mark) {
    const double middle = view.x + view.width / 2;
    addStretched(*container_, "view_day", view);
    container_->addImage(figure, {middle, view.bottom() - 32, 0.42});
    // The mark sits in the corner nearer the middle of the board: at -340 + 158 - 14 = -196 for
    // the left view, at 182 + 14 = 196 for the right one.
    container_->addImage(mark, {view.x < 0 ? view.right() - 14 : view.x + 14, view.y + 14, 0.66});
}

void MinigameInfoBoard::addCard(const Rectangle& area, int titleText) {
    addStretched(*container_, "card", area);
    container_->addText("ink", {area.x + 12, area.y + 12, area.width - 24, 38}, G::cnt->getLockit(titleText),
                        {.vAlign = IText::MIDDLE});
}

void MinigameInfoBoard::showStartBoard(int points) {
    addBoard();
    addExample({-340, -250, 158, 178}, "thorn_spy", "thick_green_ipad");
    addExample({182, -250, 158, 178}, "gardener", "button_x_ipad");
    container_->addText("ink", {-170, -250, 340, 178}, G::cnt->getLockit(startText), {.vAlign = IText::MIDDLE});

    const bool hasRank = MinigameRank(points).current.isObject();
    // Both layouts span x from -340 to 340. With a rank, its card ends at 70 and the rewards begin
    // at 84; without one, the rewards take the full 680.
    const Rectangle rank{-340, -56, 410, 220},
        rewards = hasRank ? Rectangle{84, -56, 256, 220} : Rectangle{-340, -56, 680, 220};
    if (hasRank) {
        addCard(rank, rankText);
        container_->add(make<RankProgressComponent>(points, 0), {rank.x + rank.width / 2 + 14, 72, 0.92});
    }
    addCard(rewards, rewardsText);
    container_->add(make<RankRewardsComponent>(points, true), {rewards.x + rewards.width / 2, 76});
}

void MinigameInfoBoard::showFinishBoard(const Result& result, const Callback<>& quit, const Callback<>& restart) {
    addBoard();
    const auto stars = container_->add(make<RankLevelComponent>(result.level), {0, -246});
    container_->addText(result.success ? "condition_done" : "info_choose_save", {-310, -190, 620, 56},
                        G::cnt->getLockit(result.success ? wonText : lostText), {.vAlign = IText::MIDDLE});
    const Ref<RankComponent> progress = addRankLine(rankLine, result.points, result.earned);
    const Ref<GUITextField> label = addLabel(earnedLine, pointsText);
    const auto points = container_->add(make<RankPointsComponent>(result.earned), {valuesMiddle, earnedLine});
    const auto rewards = container_->add(make<RankRewardsComponent>(result.points, false), {valuesMiddle, earnedLine});
    rewards->setVisible(false);
    addButtons(result.success, quit, restart);

    // Stays connected, as it has to fire for each star. The raw pointer keeps this closure, stored
    // in the stars' own signal, from capturing a Ref to them.
    stars->onAnimationStepFinished.add(bind(stars, [row = stars.get(), rewards] { playStar(*row, *rewards); }));
    if (result.success)
        progress->onAnimationStepFinished.addOnce(bind(this, [=] {
            points->setVisible(false);
            rewards->setVisible(true);
            label->setText(G::cnt->getLockit(rewardsText));
            playStar(*stars, *rewards);
        }));
    // Equal times keep the two in step: with 30 earned, halfway through the points show +15 while
    // the bar stands 15 above its start.
    beginning_ = platform::Tween::delayedCall(0.5, bind(this, [=] {
                                                  progress->playNextStep(3);
                                                  points->playNextStep(3);
                                              }));
}

void MinigameInfoBoard::addButtons(bool success, const Callback<>& quit, const Callback<>& restart) {
    // A win, or a loss without a restart callback, gets one green button in the middle. Otherwise
    // closing turns red at x = -150 and restarting is green at 150.
    const bool offersRestart = !success && restart;
    container_->addButton("ok", offersRestart ? "button_mobile_red_ipad" : "button_mobile_green_ipad",
                          {offersRestart ? -150 : 0, buttonLine, 0.85},
                          G::cnt->getLockit(success ? collectText : closeText), quit);
    if (offersRestart)
        container_->addButton("ok", "button_mobile_green_ipad", {150, buttonLine, 0.85}, G::cnt->getLockit(restartText),
                              restart);
}

void MinigameInfoBoard::hide() {
    if (beginning_) std::exchange(beginning_, nullptr)->kill();
    MobileTab::hide();
}

}  // namespace fern
