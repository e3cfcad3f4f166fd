#pragma once

#include "characters/enemies/Opponent.h"
#include "characters/heroes/ICharacterAnimation.h"

namespace fern {

class AnimationFx;
class Hero;

// Somebody who stands on the map until the player beats him. He takes up no tile, and the server keeps him. Under fog
// he waits unseen until land beside him is free.
class Enemy : public Opponent, public ICharacterAnimation {
public:
    const Value enemyState;  // as it came: {id, type, x, y, orientation, current_health, max_health}
    Ref<Hero> character;     // while he is shown

    bool isDead() const { return isDead_; }
    bool destroyed() const { return isDestroyed_; }
    void canBeTappable(bool tappable) const;
    std::string toString() const;

    virtual void resetOnVillageDestroy();  // leaves the screen for a visit
    void recreate();                       // shows him again after the visit
    void animateCharacter() override;
    virtual void destroy();

    std::string getActionName() const override { return "attack_enemy"; }
    std::string getId() const override { return enemyState["type"].toText(); }
    Value getUId() const override { return enemyState["id"]; }
    Point getPosition() const override;
    Ref<Tile> getTile() const override;
    int getGuiX() const override;
    int getGuiY() const override;
    const Ref<lumencore::Node>& getNode() const override;
    const Ref<WorldHudIndicator3d>& getIndicator() const override;
    bool hasBeenPointed() const override;

protected:
    explicit Enemy(const Value& state);
    ~Enemy() override;

    void created() override;
    virtual void init();  // shows him
    virtual void onClicked() = 0;

    void die();
    void removeFromMap();  // he escapes, and is destroyed then

private:
    void onModeChanged();
    void onTap();
    void stand();
    void stopIdling();
    void releaseCharacter();

    Ref<AnimationFx> escapeFx_;
    bool isDead_ = false;
    bool isDestroyed_ = false;
};

}  // namespace fern
