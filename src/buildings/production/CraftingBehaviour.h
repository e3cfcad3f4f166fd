#pragma once

#include <optional>

#include "buildings/production/ProductionBehaviour.h"

namespace fern {

// A workshop: it turns the ingredients of one recipe at a time into its product.
class CraftingBehaviour : public ProductionBehaviour {
public:
    Value currentRecipe;  // its row; nothing while idle

    // Opens the window of recipes, at one of them if it is named. That calls back with the id of what is chosen.
    virtual void showPopup(std::string_view recipeId = {});
    // Takes the ingredients, and premium for those that are missing. Nothing happens unless the workshop is idle and
    // the player can pay.
    void startCrafting(const std::string& recipeId);
    // That premium, with what the recipe itself asks of it. None when something that is missing cannot be bought.
    static std::optional<int> premiumPriceOf(const Value& recipe);
    static bool isRecipeAvailable(std::string_view recipeId);

    void init(Building& building) override;
    void onCompletion(Building& building) override;
    void setState(const Value& state) override;  // "idle", or "working" with {id, start_time}
    void destroy() override;
    void performBuildingAction() override;
    std::string getOrboSpeedUpStat() const override { return "spent_speedup_crafting"; }
    std::string getOrboSpeedUpId() const override;

private:
    void chooseRecipe(const Value& recipe);
    void takeIngredients(int premium) const;
    void onStateEntered() override;
    void onWorkDone() override;
    std::string getRewardIndicator() const override;
};

}  // namespace fern
