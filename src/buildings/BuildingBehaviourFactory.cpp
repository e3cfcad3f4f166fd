/*
 * Maps a content row to the behaviour of a finished building through one ordered table. checkType
 * and getBuildingBehaviour both search it with choiceFor, so a row that passes the first cannot
 * make the second throw. A new type needs only a new entry.
 */
#include "buildings/BuildingBehaviourFactory.h"

#include "buildings/harbour/TradingBuilding.h"
#include "buildings/production/Couldron.h"
#include "buildings/production/DistributionBuilding.h"
#include "buildings/production/HeroBuilding.h"
#include "buildings/production/MarketBuildingBehaviour.h"
#include "buildings/special/Doghouse.h"
#include "buildings/special/Stonehenge.h"
#include "buildings/special/TrophyTree.h"
#include "core/content/Tables.h"
#include "core/G.h"

namespace fern {

namespace {

template<class Behaviour>
Ref<IBuildingBehaviour> create() {
    return make<Behaviour>();
}

// Marks a column of the table that is not compared; fits tests for it before it looks at the row.
constexpr std::string_view any;

struct Choice {
    std::string_view type, id;
    Ref<IBuildingBehaviour> (*create)();
};

// The first that fits.
constexpr Choice choices[] = {
    {Tables::DISTRIBUTION_BUILDING, any, create<DistributionBuilding>},
    {Tables::HERO_BUILDING, any, create<HeroBuilding>},
    {Tables::CRAFTING_BUILDING, "magic_cauldron", create<Couldron>},
    {Tables::CRAFTING_BUILDING, any, create<CraftingBehaviour>},
    {any, "market", create<MarketBuildingBehaviour>},
    {Tables::DOGHOUSE, any, create<Doghouse>},
    {Tables::TROPHY_TREE, any, create<TrophyTree>},
    {Tables::STONEHENGE, any, create<Stonehenge>},
    {Tables::TRADING_BUILDINGS, any, create<TradingBuilding>},
};

const Choice* choiceFor(const Value& row) {
    const auto fits = [](std::string_view wanted, const Value& given) {
        return wanted == any || wanted == given.text();
    };
    // Order decides between entries that overlap: a crafting building with the id magic_cauldron
    // gets Couldron only because that entry stands before the general crafting one.
    for (const Choice& choice : choices)
        if (fits(choice.type, row["building_type"]) && fits(choice.id, row["id"])) return &choice;
    return nullptr;
}

}  // namespace

bool BuildingBehaviourFactory::checkType(const Value& row) {
    if (choiceFor(row)) return true;
    G::handleContentError("unknown_building_type", {{"id", row["id"]}, {"type", row["building_type"]}});
    return false;
}

Ref<IBuildingBehaviour> BuildingBehaviourFactory::getBuildingBehaviour(const Building& owner) {
    if (const Choice* choice = choiceFor(owner.data)) return choice->create();
    // Reached only when the row was not put through checkType first, as both creating methods of
    // Building do.
    throw Error("Tried to get not handled building behaviour:" + owner.data["building_type"].toText());
}

}  // namespace fern
