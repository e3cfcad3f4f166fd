#pragma once

#include "core/GameEnum.h"
#include "world/WorldObject.h"

namespace fern {

class AnimationFx;

// What covers the land: trees, bushes, grass and stones, which the hero clears step by step. One from the stash begins
// as a sprout, and is watered once.
class Growable : public WorldObject {
public:
    static constexpr const char *SPROUT = "sprout", *GROWN = "grown";

    // A state is {chopped}: the steps that are done, or -1 for a sprout.
    Growable(const Value& row, const Value& state);
    ~Growable() override;

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& saved);
    static Ref<WorldObject> createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement);
    static Ref<lumencore::Node> getPreviewNode(const Value& saved, int dt);

    std::string currentState;

    std::string_view getClassName() const override { return ObjectType::GROWABLE; }
    std::string getBackendType() const override { return "growable"; }
    bool getObjectWalkability() const override;

    void performAction(const Value& boostData = {}) override;
    void onFriendAction() override { performAction(); }
    void friendHelpEffect() override;
    void playTapAnimation() override;
    bool isPlayersActionAvailable() const override { return isSprout() || chopped_ < maxSteps_; }
    bool alwaysShowProgressText() const override { return true; }
    Value getExtraCommandParameters() const override;

    void onPlacedFromStash(const TileCoords& anchor) override;
    void destroy() override;

private:
    void created() override;
    Value createStashDataObject() const override;

    bool isSprout() const { return currentState == SPROUT; }
    void setCurrentState(int stepsDone);
    void takeWildPlace();
    void updateClip();
    void updateTreeDisplay();
    void updateIndicator();

    void onStepCompleted();
    void updateAfterWater();
    void updateAfterChop();

    // --- It shakes whenever the worker's tool strikes
    void startAnimationCheck();
    void stopAnimationCheck();
    void onWorkersLabel(std::string_view label);
    void shake();
    void onCancel();

    const int maxSteps_;
    const bool isWalkable_;  // at every stage of its clearing
    int chopped_;
    Ref<AnimationFx> animationFx_;
    WeakRef<lumencore::Clip> workersClip_;
};

}  // namespace fern
