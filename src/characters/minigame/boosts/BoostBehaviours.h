#pragma once

#include "characters/minigame/boosts/IBoostBehaviour.h"
#include "gui/widgets/GUIContainer.h"
#include "platform/stage/InputEvents.h"

namespace fern::minigame {

// Freezes the round; its characters can still be hit.
class MagicWandBoostBehaviour : public IBoostBehaviour {
public:
    using IBoostBehaviour::IBoostBehaviour;

    bool shouldAnimationsBePaused() const override { return true; }
    void onActivated() override;
    void onDeactivated() override;
};

// The moving finger cuts down whoever it passes, friends too.
class MagicSwordBoostBehaviour : public IBoostBehaviour {
public:
    explicit MagicSwordBoostBehaviour(Value data);
    ~MagicSwordBoostBehaviour() override;

    void onActivated() override;
    void onUpdate() override;
    void onDeactivated() override;

private:
    void cut(platform::MouseEvent& move);

    const WeakRef<GUIContainer> window_;
    Ref<GUIImage> sword_;
};

// Is paid for every life that is lost.
class HeartBoostBehaviour : public IBoostBehaviour {
public:
    explicit HeartBoostBehaviour(Value data);

    bool isPassive() const override { return true; }

private:
    void pay();
};

}  // namespace fern::minigame
