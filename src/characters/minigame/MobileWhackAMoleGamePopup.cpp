/*
 * Sets up the shared MinigameManager, draws the field and turns the manager's signals into
 * pictures. createBoss makes a tower and a Hud for each round and lets a tap start it; onStartTap
 * connects the listeners and starts the countdown; onFinished removes both again, books the rank
 * points and shows the board, from which restart begins anew. hud_ and awaitsStart_ tell the
 * phases apart: without a Hud there is no round, and awaitsStart_ means that one is ready but not
 * begun.
 */
#include "characters/minigame/MobileWhackAMoleGamePopup.h"

#include <numbers>

#include "characters/enemies/CaesarEnemy.h"
#include "characters/minigame/board/MinigameInfoBoard.h"
#include "characters/minigame/Hud.h"
#include "characters/minigame/MinigameCharacter.h"
#include "characters/minigame/MinigameManager.h"
#include "characters/minigame/MinigameRank.h"
#include "characters/minigame/Spawn.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "gui/widgets/GUIFloatingText.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/Device.h"
#include "media/MusicManager.h"
#include "world/GameManager.h"

namespace fern {

using minigame::Spawn;

namespace {

constexpr int startHintText = 7091;
constexpr int goText = 7092;

constexpr struct {
    int plane;  // 0 is the nearest
    Spawn::Transform transform;
} SPAWNS[] = {
    {0, {150, 1000, -1, 0, -495, 0, 0, 1}},    {0, {-700, 400, 1, 200, 0, 0, 35, 1}},
    {0, {700, 250, -1, 150, 0, 0, 45, 1}},     {1, {900, -800, -1, 600, 550, 150, 150, 0.8}},
    {2, {550, 75, -1, 200, 0, 0, 40, 0.6}},    {2, {-550, 150, 1, 280, 30, 0, 45, 0.6}},
    {3, {-300, 100, 1, 125, -75, 0, 35, 0.4}}, {3, {550, 50, -1, 775, -25, 0, 40, 0.4}},
    {4, {200, 0, -1, 175, -25, 0, 40, 0.2}},
};

constexpr struct {
    int plane;
    const char* picture;
    Point place;
} scenery[] = {
    {4, "background1", {14, 0}},
    {3, "foreground_4_right", {241, -132}},
    {3, "foreground_4_left", {-234, -70}},
    {2, "foreground_3_left", {-414, -7}},
    {2, "foreground_3_right", {428, -21}},
    {1, "foreground_2_left", {-277, -168}},
    {1, "foreground_2_right", {425, -168}},
    {0, "foreground_left", {-463, 176}},
    {0, "foreground_right", {489, 116}},
};

int rankPoints() { return G::playerState["minigame_rank_points"].toInt(); }
Value winSteps() { return G::cnt->getParameter("minigame_win_steps"); }
std::string pictureOf(const Value& resourceId) {
    return G::cnt->getData(Tables::RESOURCES, resourceId)["img"].toText();
}

// The server's own count follows.
MinigameInfoBoard::Result bookPoints(bool success, double progress) {
    const int level = CaesarEnemy::computeCompletionLevel(progress), previous = rankPoints();
    // A round given up during the countdown changes no points.
    if (!G::minigameMgr->started) return {success, level, previous, 0};

    // Level 1 takes the first step, and level 0 a factor of 1. With 20 points for a win and a step
    // of 0.75, 15 go into the rounding.
    const double factor = level > 0 ? winSteps()[level - 1].toReal() : 1;
    const int earned = success ? CostUtil::roundUp(factor * G::cnt->getParameter("minigame_win_points").toReal())
                               : -G::cnt->getParameter("minigame_lost_points").toInt();
    // In 64 bits, so that the sum cannot overflow. The count stops at 0: with 5 points and a loss
    // of 8, 0 is stored and the result says 0 and 0, not 5 and -8.
    const std::int64_t sum = std::int64_t(previous) + earned;
    G::playerState.set("minigame_rank_points", std::max<std::int64_t>(sum, 0));
    if (sum < 0) return {success, level, 0, 0};
    return {success, level, previous, earned};
}

}  // namespace

Ref<MobilePopupWindow> MobileWhackAMoleGamePopup::create(const Value& arguments) {
    return make<MobileWhackAMoleGamePopup>(arguments[0].as<CaesarEnemy>());
}

MobileWhackAMoleGamePopup::MobileWhackAMoleGamePopup(const Ref<CaesarEnemy>& enemy)
    : MobilePopupWindow({.overTopPanel = true}), fightCost_(enemy->fightCost),
      lifeCost_(G::cnt->getParameter("minigame_cost")[0]) {
    center();
    prepareGame();
    // Comes after prepareGame, whose parameters survive the clearing and supply the lives, and
    // before addScene, whose spawn points it would forget.
    G::minigameMgr->prepareEnemies(G::cnt->getParameter("minigame_enemies"));

    addScene();
    board_ = add(make<MinigameInfoBoard>());
    board_->showStartBoard(rankPoints());
    addBand(*this, "upper_bar_ipad", getScreenArea().y - 2, -306);
    // Stays empty for now and holds the place between the band and the countdown for the Hud that
    // each round brings.
    hudLayer_ = addGroup();
    countdown_ = addText("minigame_countdown", {-300, -100, 600, 200}, {}, {.vAlign = IText::MIDDLE});
    startHint_ = addGroup();
    addStretched(*startHint_, "scene_hint", {-120, 286, 240, 46});
    startHint_->addText("sign", {-112, 288, 224, 42}, G::cnt->getLockit(startHintText),
                        {.vAlign = IText::MIDDLE, .multiline = false});
    add(make<GUIXButton>("mobile", bind(this, &MobileWhackAMoleGamePopup::handleClose)),
        {getEffectivePopupWidth() / 2 - 48, -346, 0.88});

    G::musicMgr->playIntroMusicPartTwoInfinitely();
    listeners.on(G::gameMgr->onDeactivated, bind(this, &MobileWhackAMoleGamePopup::askToQuit));
    G::device->addListener(lumencore::Device::CONTEXT_RECREATED, bind(this, &MobileWhackAMoleGamePopup::askToQuit));
    listeners.onScreenTap(bind(this, &MobileWhackAMoleGamePopup::onStartTap));
    // The Hud and the tower come only when the window is in place; createBoss then sets the flag
    // that lets onStartTap pass.
    animatedIn.addOnce(bind(this, &MobileWhackAMoleGamePopup::createBoss));
}

MobileWhackAMoleGamePopup::~MobileWhackAMoleGamePopup() = default;

void MobileWhackAMoleGamePopup::addScene() {
    // A wider window enlarges the scene, 1700 to 1.25; below 1360 it keeps its size.
    const Ref<GUIContainer> scene = addGroup({0, 0, std::max(getEffectivePopupWidth() / 1360, 1.0)});
    scene->addImage("village_bg", {44, -66});
    Ref<GUIContainer> planes[NUM_PLANES];
    // From the far plane to the near one, as later groups are drawn over earlier ones.
    for (int plane = NUM_PLANES; plane-- > 0;) planes[plane] = scene->addGroup();
    planes[0]->addImage("line_mini_game", {0, 224, 1.1})->setMouseEnabled(false);

    // The points go in before the scenery, which so covers the characters of its own plane.
    for (const auto& [plane, where] : SPAWNS)
        G::minigameMgr->addSpawn(planes[plane]->add(make<Spawn>(where), {where.x, where.y, where.scale}));
    for (const auto& [plane, picture, place] : scenery) planes[plane]->addImage(picture, place)->setMouseEnabled(false);
    farPlane_ = planes[NUM_PLANES - 1];
    // Inside the scene, so that onLifeLost can place its texts in the coordinates of the spawn
    // points.
    floatingTexts_ = scene->addGroup();
}

void MobileWhackAMoleGamePopup::prepareGame() {
    // The row holds the total health, the health on the field at once and the seconds. It depends
    // on the rank, so this runs again after each round.
    difficulty_ = MinigameRank(rankPoints()).current["difficulty"];
    const int total = difficulty_[0].toInt();
    // With a first step of 0.5 and a total of 50, minHealth is 25, and at least 26 must be beaten
    // to win when the time is over.
    G::minigameMgr->prepareParams({.lives = lifeCost_[1].toInt(),
                                   .hps = difficulty_[1].toInt(),
                                   .minHealth = int(winSteps()[0].toReal() * total),
                                   .totalHealth = total,
                                   .finishTimeout = difficulty_[2].toInt(),
                                   .spawnTimeout = G::cnt->getParameter("minigame_spawn_timeout").toInt()});
}

// --- Before a round

void MobileWhackAMoleGamePopup::createBoss() {
    tower_ = farPlane_->addImage("tower_perspective", {0, TOWER_START_Y, TOWER_START_SCALE});
    tower_->setMouseEnabled(false);
    // Its constructor registers the boosts, which stop clears, so every round needs a new Hud.
    hud_ = hudLayer_->add(make<minigame::Hud>(getEffectivePopupWidth(), lifeCost_[1].toInt(), pictureOf(lifeCost_[0]),
                                              difficulty_[0].toInt(), difficulty_[2].toInt()));
    awaitsStart_ = true;
}

void MobileWhackAMoleGamePopup::onStartTap() {
    // Attention is checked first, so a tap meant for another window leaves the flag alone; a tap
    // that counts takes it, and createBoss sets it again.
    if (!hasAttention() || !std::exchange(awaitsStart_, false)) return;
    floatingTexts_->removeAllChildren(true);
    board_->hide();
    hud_->hideBoostsDescription();
    startHint_->setVisible(false);
    // The full number is never shown: with COUNTDOWN at 4 one sees 3, 2, 1 and then the word.
    lastCountdown_ = COUNTDOWN;

    MinigameManager& round = *G::minigameMgr;
    round.onLifeLost.add(bind(this, &MobileWhackAMoleGamePopup::onLifeLost));
    round.onStarted.addOnce(bind(countdown_, &GUIContainer::setVisible, false));
    round.onStartUpdate.add(bind(this, &MobileWhackAMoleGamePopup::showCountdown));
    round.onFoeKilled.add(
        bind(hud_, [hud = hud_.get()](const Ref<Spawn>&, int killed) { hud->updateProgress(killed); }));
    round.onFinished.addOnce(bind(this, &MobileWhackAMoleGamePopup::onFinished));
    round.onFinishUpdate.add(bind(this, &MobileWhackAMoleGamePopup::onTime));
    round.start(COUNTDOWN);
}

void MobileWhackAMoleGamePopup::restart() {
    createBoss();
    // Not clear, which would also forget the spawn points and the boosts that the new Hud has just
    // registered.
    G::minigameMgr->reset();
    onStartTap();
}

void MobileWhackAMoleGamePopup::showCountdown(double elapsed, double total) {
    const int left = int(total - elapsed);
    if (std::exchange(lastCountdown_, left) == left) return;
    countdown_->setText(left > 0 ? std::to_string(left) : G::cnt->getLockit(goText));
    countdown_->setVisible(true);
}

// --- During it

void MobileWhackAMoleGamePopup::onTime(double elapsed, double total) {
    const double share = total > 0 ? elapsed / total : 1;
    tower_->setY(std::lerp(TOWER_START_Y, TOWER_END_Y, share));
    tower_->setScale(std::lerp(TOWER_START_SCALE, TOWER_END_SCALE, share));
    hud_->updateTime(elapsed, total);
}

void MobileWhackAMoleGamePopup::onLifeLost(const Ref<Spawn>& point, int left) {
    hud_->updateLives(left);
    const Spawn::Transform& where = point->transform;
    // The text appears half way up to the ring of stars, along the character's lean; a direction
    // of -1 mirrors both the lean and offsetX. The character must still be at its point when this
    // signal comes.
    const double angle = where.endRotation * where.direction * std::numbers::pi / 180,
                 chest = point->enemy()->offset * Spawn::characterScale / 2;
    const Point place{where.x + (std::sin(angle) * chest + where.offsetX * where.direction) * where.scale,
                      where.y + (-std::cos(angle) * chest + where.offsetY) * where.scale};
    GUIFloatingText::show("-1", place, {.icon = pictureOf(lifeCost_[0]), .parent = floatingTexts_->node});
}

void MobileWhackAMoleGamePopup::onFinished(bool success, double progress) {
    G::minigameMgr->reset();
    farPlane_->disposeChild(std::exchange(tower_, nullptr));
    // An empty hud_ also keeps askToQuit from asking while the board is up.
    hudLayer_->disposeChild(std::exchange(hud_, nullptr));

    const MinigameInfoBoard::Result result = bookPoints(success, progress);
    // Follows the booking, since the new points may mean another rank and so another difficulty.
    prepareGame();
    const bool mayRestart = G::player->hasEnoughResources(G::cnt->getParameter("minigame_cost")) &&
                            G::player->hasEnoughResources(fightCost_);
    board_->showFinishBoard(result, bind(this, &MobileWhackAMoleGamePopup::handleClose),
                            mayRestart ? Callback<>(bind(this, &MobileWhackAMoleGamePopup::restart)) : nullptr);
}

// --- Closing

void MobileWhackAMoleGamePopup::handleClose() {
    // The countdown does not count as running, so the button closes the window at once then;
    // askToQuit called on deactivation does ask during it.
    if (!G::minigameMgr->isRunning())
        MobilePopupWindow::handleClose();
    else
        askToQuit();
}

// The question holds the round until it is answered.
void MobileWhackAMoleGamePopup::askToQuit() {
    if (hasAttention() && hud_ && !awaitsStart_)
        G::popwMgr->addPopupOnTop(PopupEnum::QUIT_MINIGAME_POPUP, {PopupEnum::WHACK_A_MOLE_POPUP});
}

// No round goes on, or begins, while the window slides out.
void MobileWhackAMoleGamePopup::remove() {
    // Drops the listeners without a call to onFinished, so closing in this way books no points.
    if (!isRemoved()) G::minigameMgr->clear();
    MobilePopupWindow::remove();
}

void MobileWhackAMoleGamePopup::dispose() {
    if (isDisposed()) return;
    G::musicMgr->turnOnMusic();
    G::minigameMgr->clear();
    MobilePopupWindow::dispose();
}

}  // namespace fern
