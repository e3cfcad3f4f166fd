#pragma once

#include "gui/widgets/GUIProgressBar.h"

namespace fern::minigame {

class BoostButton;

// Over one round of the minigame: lives, the health that is beaten, the time, and the boosts, which it registers.
class Hud : public GUIContainer {
public:
    static constexpr double HUD_TOWER_START_X = -278, HUD_TOWER_END_X = 130;

    Hud(double screenWidth, int lives, std::string_view lifePicture, int totalHealth, int seconds);
    ~Hud() override;

    void updateLives(int left);
    void updateProgress(int killed);
    void updateTime(double elapsed, double total);
    void hideBoostsDescription();

private:
    struct Star {
        int threshold;
        Ref<GUIImage> picture;
    };

    void addProgress(int totalHealth);
    void addBoosts(double screenWidth);
    void addBoost(const Ref<BoostButton>& button, double screenWidth);

    Ref<GUIContainer> lives_;
    Ref<GUIProgressBar> bar_;
    std::vector<Star> unlitStars_;  // the lowest first
    Ref<GUITextField> time_;
    int shownSeconds_ = -1;
    Ref<GUIImage> tower_;
    std::vector<Ref<BoostButton>> boosts_;
};

}  // namespace fern::minigame
