#pragma once

#include "world/WorldObject.h"

namespace fern {

class AnimationFx;

// A fishing spot in the water. It is unseen until the server activates it, and is then good for one catch.
// `FishingManager` keeps the cycle going.
class FishingPond : public WorldObject {
public:
    FishingPond();
    ~FishingPond() override;

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& saved = {});
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);

    bool getAvailability() const { return isAvailable_; }
    void setAvailability(bool available);

    std::string_view getClassName() const override { return "FishingPond"; }
    std::string getBackendType() const override { return "fishing_pond"; }
    void getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const override;
    void performAction(const Value& boostData = {}) override;
    bool isPlayersActionAvailable() const override { return true; }
    void destroy() override;

private:
    void created() override;
    void friendAction() override {}  // a visitor cannot even see it

    bool isActionAvailable() const;
    void updateDisplay();
    void fishingCompleted();

    const Ref<AnimationFx> animationFx_;
    bool isAvailable_ = false;
};

}  // namespace fern
