#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern::minigame {

class HitProgress;

// A foe to be tapped until its health is gone, or a friend to be left alone.
class MinigameCharacter : public GUIContainer {
public:
    static constexpr int HIT_STRENGTH = 1;

    // The id is an enemy's or a hero's; any other word stands for somebody of the crew.
    explicit MinigameCharacter(const std::string& id, bool friendly = false, double starsOffset = 0);
    ~MinigameCharacter() override;

    const bool isFriendly;
    const double offset;  // of its ring of stars, upwards from its origin
    int totalHealth, currentHealth;
    Signal<> onDead;

    void hit(int strength);
    bool isHit(double stageX, double stageY) const;
    bool isEnabled() const { return enabled_; }  // it is not beaten yet
    void pause();
    void resume();

    void setRotation(double degrees) override;
    void dispose() override;

private:
    void onTouched();
    void updateTouches();

    Ref<GUIImage> picture_;
    Ref<HitProgress> stars_;  // of a foe
    bool enabled_ = true;
};

}  // namespace fern::minigame
