/*
 * Finds the recipe that yields an item and the building that offers that recipe, by walking the
 * content tables. Questions about items go through makingOf, which searches once per id and keeps
 * the answer in knownItems until clean empties it. Questions about recipes and buildings read the
 * tables afresh.
 */
#include "shop/CraftingUtil.h"

#include <algorithm>
#include <map>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/PerGame.h"
#include "economy/RewardUtil.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

// The building can be empty while the recipe is set: the recipe exists, but no building lists it.
// Such an item does not count as craftable.
struct Making {
    std::string recipe;
    std::string building;
};

auto& knownItems = perGame<std::map<std::string, Making, std::less<>>>();

Making search(std::string_view id) {
    const Value recipes = G::cnt->getTable(Tables::CRAFTING_RECIPE);
    for (const Value& recipe : recipes.items())
        if (RewardUtil::hasReward(recipe["rewards"], id))
            return {recipe["id"].toText(), CraftingUtil::getRecipeCraftingBuilding(recipe["id"].text())};
    return {};
}

const Making& makingOf(std::string_view id) {
    const auto known = knownItems.find(id);
    // Misses are kept too, as an empty Making, so that they are not searched again. The reference
    // survives later insertions, since map nodes do not move, but not a call of clean.
    return known != knownItems.end() ? known->second : knownItems.emplace(id, search(id)).first->second;
}

}  // namespace

bool CraftingUtil::isCraftable(std::string_view id) { return !makingOf(id).building.empty(); }

std::string CraftingUtil::getItemCraftingRecipe(std::string_view id) { return makingOf(id).recipe; }

std::string CraftingUtil::getCraftableFromArray(const std::vector<std::string>& ids) {
    const auto craftable = std::ranges::find_if(ids, isCraftable);
    return craftable == ids.end() ? "" : *craftable;
}

std::string CraftingUtil::getRecipeCraftingBuilding(std::string_view recipeId) {
    const Value buildings = G::cnt->getTable(Tables::CRAFTING_BUILDING);
    for (const Value& building : buildings.items())
        for (const Value& recipe : building["recipes"].items())
            if (recipe == recipeId) return building["id"].toText();
    return {};
}

std::string CraftingUtil::getAnyCraftingBuildingToBuild() {
    const Value buildings = G::cnt->getTable(Tables::CRAFTING_BUILDING);
    for (const Value& building : buildings.items()) {
        const std::string id = building["id"].toText();
        // With a limit of 2, a building that stands twice is passed over and the next one is
        // tried.
        if (G::bldgsUtil->getBuildingCount(id) < G::cnt->getData(Tables::BUILDINGS, id)["limit"].toInt()) return id;
    }
    return {};
}

void CraftingUtil::clean() { knownItems.clear(); }

}  // namespace fern
