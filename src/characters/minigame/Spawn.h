#pragma once

#include "gui/widgets/GUIContainer.h"
#include "platform/run/Tween.h"

namespace fern::minigame {

class MinigameCharacter;

// A place where characters rise, stay for a while, and duck away again.
class Spawn : public GUIContainer {
public:
    struct Transform {
        double x, y;
        int direction;            // -1 mirrors the character
        double offsetX, offsetY;  // to where it stands when it is up
        double startRotation, endRotation;
        double scale;
    };

    static constexpr double characterScale = 1.5;  // so that even the farthest can be hit with a finger

    explicit Spawn(const Transform& where);
    ~Spawn() override;

    const Transform transform;
    Signal<const Ref<Spawn>&> enemyAdded;
    Signal<const Ref<Spawn>&, bool> enemyRemoved;  // whether it was beaten; it is still there

    const Ref<MinigameCharacter>& enemy() const { return enemy_; }
    void addEnemy(const Value& entry, double offset = 0);
    void removeEnemy(bool byKill = false);
    void pause();
    void resume();

    void dispose() override;

private:
    void stayUp(double seconds);
    void duckAway();
    void fade();
    void moveEnemy(const platform::Tween::Targets& targets, const Callback<>& then);

    Ref<MinigameCharacter> enemy_;
    Ref<platform::Tween> tween_;
};

}  // namespace fern::minigame
