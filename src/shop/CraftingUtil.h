#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace fern {

// Which recipe and which building make an item. An empty text stands for none.
class CraftingUtil {
public:
    // Only the first recipe that yields the item counts, and a building has to offer it.
    static bool isCraftable(std::string_view id);
    static std::string getItemCraftingRecipe(std::string_view id);
    static std::string getCraftableFromArray(const std::vector<std::string>& ids);  // the first

    static std::string getRecipeCraftingBuilding(std::string_view recipeId);
    static std::string getAnyCraftingBuildingToBuild();  // the first that is below its limit

    static void clean();  // answers must not outlive the content that they came from
};

}  // namespace fern
