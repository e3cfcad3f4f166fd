#pragma once

#include "buildings/plants/Plant.h"
#include "core/GameEnum.h"

namespace fern {

// A young tree is watered a few times; from then on it bears fruit again and again. One that costs premium currency, or
// comes from the stash, bears from the start.
class FruitTree : public Plant {
public:
    // --- States
    static constexpr const char *SEEDLING = "seedling", *SMALL_THIRSTY = "small_thirsty";
    static constexpr const char* SMALL_WATERED = "small_watered";
    static constexpr const char *FRUIT_GROWING = "fruits_growing", *FRUITS_READY = "ready_to_crop";
    // --- Transitions
    static constexpr const char *SPROUTING = "sprouting", *DRINKING = "drinking", *WATERING = "watering";
    static constexpr const char *GROWING = "growing", *FRUITAGE = "fruitage", *COLLECTING = "collecting";
    // --- Animations
    static constexpr const char *TREE_SEED = "1", *TREE_YOUNG = "2", *TREE_ALL = "3", *TREE_EMPTY = "4";

    explicit FruitTree(const std::string& treeId);

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& saved);
    static Ref<WorldObject> createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement);
    static Ref<lumencore::Node> getPreviewNode(const Value& tree, int dt);

    // A state is {state, level, last_action_time}: "grown" or not, waterings so far, and the last one or last harvest.
    void setFromSavedData(int column, int row, const Value& state);
    void updateFromStashState(const Value& state);

    std::string_view getClassName() const override { return ObjectType::FRUIT_TREE; }
    std::string getBackendType() const override { return "fruit_tree"; }
    std::string getFriendActionIndicatorId() const override;

    void onFriendAction() override;
    void friendHelpEffect() override;

    void onBought(const TileCoords& anchor, const std::string& command) override;
    void onPlacedFromStash(const TileCoords& anchor) override;
    bool isStashable() const override { return isIn(FRUIT_GROWING) || isIn(FRUITS_READY); }

private:
    void created() override;
    std::string getChargeType() const override { return "tree_planted"; }
    std::string getOrboStatName() const override { return "spent_buy_trees"; }

    void buildMachine();
    void onStateEntered() override;
    void onTapped(const Value& boostData) override;
    void onActionCompleted() override;
    bool needsWater() const { return isIn(SEEDLING) || isIn(SMALL_THIRSTY); }
};

}  // namespace fern
