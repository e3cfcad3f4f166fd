#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

namespace minigame {
class Hud;
class Spawn;
}  // namespace minigame
class CaesarEnemy;
class MinigameInfoBoard;

// The fight against the king of the Thorns, whose tower rolls closer while his folk peep out of the bushes:
//
//     start board -> countdown -> round -> finish board -> countdown ...
//
// The enemy reports each round to the server.
class MobileWhackAMoleGamePopup : public MobilePopupWindow {
public:
    static constexpr int COUNTDOWN = 4, NUM_PLANES = 5;
    static constexpr double TOWER_START_Y = 50, TOWER_END_Y = 200, TOWER_START_SCALE = 0.4, TOWER_END_SCALE = 1;

    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileWhackAMoleGamePopup(const Ref<CaesarEnemy>& enemy);
    ~MobileWhackAMoleGamePopup() override;

    void handleClose() override;
    void remove() override;
    void dispose() override;

private:
    void addScene();
    void prepareGame();
    void createBoss();
    void onStartTap();
    void restart();

    void showCountdown(double elapsed, double total);
    void onTime(double elapsed, double total);
    void onLifeLost(const Ref<minigame::Spawn>& point, int left);
    void onFinished(bool success, double progress);
    void askToQuit();

    const Value fightCost_;
    const Value lifeCost_;  // [resource, lives of a round]
    Value difficulty_;      // [total health, health on the field, seconds]
    bool awaitsStart_ = false;
    int lastCountdown_ = COUNTDOWN;

    Ref<GUIContainer> farPlane_, floatingTexts_, hudLayer_;
    Ref<MinigameInfoBoard> board_;
    Ref<GUIContainer> startHint_;
    Ref<GUITextField> countdown_;
    Ref<GUIImage> tower_;
    Ref<minigame::Hud> hud_;
};

}  // namespace fern
