#pragma once

#include "core/GameEnum.h"
#include "world/WorldObject.h"

namespace fern {

class AnimationFx;
class IBuildingBehaviour;

// Every building on the map. What depends on its type is left to its behaviour: first that of a construction site,
// then the one that `BuildingBehaviourFactory` chooses.
class Building : public WorldObject {
public:
    // Saved states of a site. Their data: the steps that are done; the ids of the friends who are hired.
    static constexpr std::string_view NOT_BUILT = GameEnum::BUILDING_NOT_BUILDED;
    static constexpr std::string_view HIRING = GameEnum::BUILDING_NOT_BUILDED_WITH_FRIENDS;

    Building(const std::string& buildingId, bool isCompleted);
    ~Building() override;

    Ref<IBuildingBehaviour> buildingBehaviour;
    Value buildingServerState;  // {state: {state_id, data}}, as it was loaded or as its site needs it; else nothing
    const bool isPremium;       // stands at once, and needs no happiness
    bool completed;
    bool readyToFinish = false;  // its last step of construction has been done

    // Of an unknown type there is none; that is reported.
    static Ref<WorldObject> createFromSaved(int column, int row, const Value& objectInfo);
    static Ref<WorldObject> createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement = {});
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);
    static Value getIdleBuildingState() {
        return {{"state_id", GameEnum::BUILDING_IDLE_STATE}, {"data", Value::list()}};
    }

    void finishBuilding();  // once the requirement of its site is met
    // A neighbour who was hired here has left. A completed building is a site again, with one place open.
    void removeEmployee(std::string_view friendId, const std::vector<std::string>& coworkers);
    void playState(std::string_view stateId);  // see `BuildingsStates`

    // --- What it is

    std::string_view getClassName() const override { return ObjectType::BUILDING; }
    std::string getBackendType() const override { return "building"; }
    Point getVilageDudeCoords() const { return {getPosition().x, getPosition().y + 105}; }  // before its door
    int getGuiY() const override;
    std::vector<Point> getBaseTilePosition() const override;
    void getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const override;
    bool optionalCornerReqMet(const PathfinderNode& targetNode) const override;

    // --- Left to its behaviour

    void performAction(const Value& boostData = {}) override;
    void onFriendAction() override;
    void friendHelpEffect() override;
    bool isPlayersActionAvailable() const override;
    Value getExtraCommandParameters() const override;
    std::string getFriendActionIndicatorId() const override;
    std::string getOrboSpeedUpStat() const override;
    std::string getOrboSpeedUpId() const override;
    void advanceTime() override;
    void infiniteWait() override;

    // --- Effects

    void addGlow(const std::string& glowType = "fx_glow", int count = -1) override;
    void addMagicDust() override;

    // --- Coming and going

    void setStateFromSaved(int column, int row, const Value& saved) override;
    void onBought(const TileCoords& anchor, const std::string& command) override;
    void onPlacedFromStash(const TileCoords& anchor) override;
    bool isStashable() const override { return completed && WorldObject::isStashable(); }
    void removeFromLayer() override;
    void stash() override;
    void leaveVillage(Leaving how) override;
    void destroy() override;

private:
    void created() override;
    BaseOffset createBaseOffset() const override;
    bool canActivateEditMode() const override { return data["movable"].isTrue(); }
    void friendAction() override;
    void finishPlaceAnimation() override;
    std::string getChargeType() const override { return "building_placed"; }
    std::string getOrboStatName() const override;
    Value createStashDataObject() const override;
    bool canStash() const override;
    std::string getIllegalStashText() const override;

    void buildingPositionSet();
    void raiseScaffolding();
    void complete();
    void beginWork();
    void celebrate() const;
    void forgetWork();
    void listenToMachine();
    std::vector<lumencore::MetaNode> pointsWith(std::string_view partOfName) const;

    const Ref<AnimationFx> animationFx_;
};

}  // namespace fern
