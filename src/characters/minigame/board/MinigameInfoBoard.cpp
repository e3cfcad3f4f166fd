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

// Each star brings its share of the rewards.
void playStar(RankLevelComponent& stars, RankComponent& rewards) {
    if (!stars.hasNextStep()) return;
    stars.playNextStep(1);
    rewards.playNextStep(1);
}

}  // namespace

void MinigameInfoBoard::addBoard() {
    hide();
    show();
    addStretched(*container_, "wood_board_ipad", {-368, -262, 736, 465});
}

Ref<GUITextField> MinigameInfoBoard::addLabel(double y, int text) {
    return container_->addText("information", {-310, y - 22, 180, 44}, G::cnt->getLockit(text),
                               {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

Ref<RankComponent> MinigameInfoBoard::addRankLine(double y, int points, int earned) {
    if (MinigameRank(points).current.isObject()) addLabel(y, rankText);
    const auto progress = container_->add(make<RankProgressComponent>(points, earned), {valuesMiddle, y});
    progress->setVisible(MinigameRank(points).current.isObject());
    return progress;
}

void MinigameInfoBoard::showStartBoard(int points) {
    addBoard();
    container_->addText("information", {-310, -220, 620, 110}, G::cnt->getLockit(startText), {.vAlign = IText::MIDDLE});
    addRankLine(-40, points, 0);
    addLabel(90, rewardsText);
    container_->add(make<RankRewardsComponent>(points, true), {valuesMiddle, 90});
}

void MinigameInfoBoard::showFinishBoard(const Result& result, const Callback<>& quit, const Callback<>& restart) {
    addBoard();
    const auto stars = container_->add(make<RankLevelComponent>(result.level), {0, -246});
    container_->addText(result.success ? "condition_done" : "info_choose_save", {-310, -190, 620, 56},
                        G::cnt->getLockit(result.success ? wonText : lostText), {.vAlign = IText::MIDDLE});
    const Ref<RankComponent> progress = addRankLine(-72, result.points, result.earned);
    const Ref<GUITextField> label = addLabel(44, pointsText);
    const auto points = container_->add(make<RankPointsComponent>(result.earned), {valuesMiddle, 44});
    const auto rewards = container_->add(make<RankRewardsComponent>(result.points, false), {valuesMiddle, 44});
    rewards->setVisible(false);
    addButtons(result.success, quit, restart);

    stars->onAnimationStepFinished.add(bind(stars, [row = stars.get(), rewards] { playStar(*row, *rewards); }));
    if (result.success)
        progress->onAnimationStepFinished.addOnce(bind(this, [=] {
            points->setVisible(false);
            rewards->setVisible(true);
            label->setText(G::cnt->getLockit(rewardsText));
            playStar(*stars, *rewards);
        }));
    beginning_ = platform::Tween::delayedCall(0.5, bind(this, [=] {
                                                  progress->playNextStep(3);
                                                  points->playNextStep(3);
                                              }));
}

void MinigameInfoBoard::addButtons(bool success, const Callback<>& quit, const Callback<>& restart) {
    const bool offersRestart = !success && restart;
    container_->addButton("ok", "button_mobile_green_ipad", {offersRestart ? -150 : 0, 132, 0.85},
                          G::cnt->getLockit(success ? collectText : closeText), quit);
    if (offersRestart)
        container_->addButton("ok", "button_mobile_red_ipad", {150, 132, 0.85}, G::cnt->getLockit(restartText),
                              restart);
}

void MinigameInfoBoard::hide() {
    if (beginning_) std::exchange(beginning_, nullptr)->kill();
    MobileTab::hide();
}

}  // namespace fern
