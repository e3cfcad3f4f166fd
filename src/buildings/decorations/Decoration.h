#pragma once

#include "buildings/decorations/DecoBehaviour.h"
#include "core/GameEnum.h"
#include "world/WorldObject.h"

namespace fern {

class AnimationFx;

// Makes the village happy for as long as it stands. What a tap does is up to its behaviour.
class Decoration : public WorldObject {
public:
    explicit Decoration(const Value& row);
    ~Decoration() override;

    // Each makes a `SequentialDecoration` of a row that joins up with its neighbours.
    static Ref<WorldObject> createFromSaved(int column, int row, const Value& objectInfo);
    static Ref<WorldObject> createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement);
    static void createForBuyPlacement(const std::string& id);  // in the build mode
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);

    const Ref<DecoBehaviour>& getBehaviour() const { return behaviour_; }  // empty once it is destroyed

    std::string_view getClassName() const override { return ObjectType::DECORATION; }
    std::string getBackendType() const override { return "decoration"; }
    bool getObjectWalkability() const override { return data["walkable"].isTrue(); }

    void performAction(const Value& boostData = {}) override;
    bool isPlayersActionAvailable() const override { return behaviour_ && behaviour_->isPlayersActionAvailable(); }
    void playTapAnimation() override {}

    void setStateFromSaved(int column, int row, const Value& saved) override;
    void onBought(const TileCoords& anchor, const std::string& command) override;
    void onPlacedFromStash(const TileCoords& anchor) override;
    void removeFromLayer() override;
    void leaveVillage(Leaving how) override;
    void destroy() override;

protected:
    void created() override;

private:
    void friendAction() override { behaviour_->performAction(); }
    bool canActivateEditMode() const override { return true; }
    std::string getChargeType() const override { return "decoration_placed"; }
    std::string getOrboStatName() const override { return "spent_buy_decorations"; }
    Value createStashDataObject() const override;

    void startEffects();

    Ref<DecoBehaviour> behaviour_;
    const Ref<AnimationFx> animationFx_;
};

}  // namespace fern
