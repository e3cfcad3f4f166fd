/*
 * Finds the workshop for a recipe. The constructor turns the recipe into the id of its workshop,
 * by which the base class gathers candidates, and keeps the recipe for the filter and for the
 * window. What the workshop is doing then decides whether it is a candidate and whether anything
 * opens on arrival.
 */
#include "world/camera/tips/CameraToCraftingBuilding.h"

#include <algorithm>

#include "buildings/Building.h"
#include "buildings/production/CraftingBehaviour.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "shop/CraftingUtil.h"
#include "world/camera/ShowArrow.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

bool ownsAnyWorkshop() {
    const Value rows = G::cnt->getTable(Tables::CRAFTING_BUILDING);
    return std::ranges::any_of(rows.items(),
                               [](const Value& row) { return G::bldgsUtil->hasThisWorldObject(row["id"].text()); });
}

std::string recipeOf(const CameraTip::Ids& ids) { return ids.empty() ? CameraTip::ANY : ids.front(); }

std::string workshopOf(const std::string& recipe) {
    // ANY is passed on as it is, so the base class accepts every id.
    return recipe == CameraTip::ANY ? recipe : CraftingUtil::getRecipeCraftingBuilding(recipe);
}

}  // namespace

CameraToCraftingBuilding::CameraToCraftingBuilding(const Ids& recipe)
    : CameraToBuilding(Ids{workshopOf(recipeOf(recipe))}), requiredId_(recipeOf(recipe)) {}

bool CameraToCraftingBuilding::filter(WorldObject& object) const {
    if (!isOfType(object, Tables::CRAFTING_BUILDING)) return false;
    const auto workshop = refCast<CraftingBehaviour>(buildingOf(object).buildingBehaviour);
    // A building without a crafting behaviour will do only while there is no workshop to go to:
    // none at all for ANY, or none with this id for a given recipe.
    if (!workshop) return requiredId_ == ANY ? !ownsAnyWorkshop() : !G::bldgsUtil->hasThisWorldObject(getId());
    // A finished product of another recipe rules the workshop out, since it is not idle either.
    if (workshop->isIn(CraftingBehaviour::READY_TO_COLLECT))
        return requiredId_ == ANY || workshop->currentRecipe["id"] == requiredId_;
    return workshop->isIn(CraftingBehaviour::IDLE);
}

Callback<> CameraToCraftingBuilding::arrivalAction(WorldObject& object) const {
    const auto workshop = refCast<CraftingBehaviour>(buildingOf(object).buildingBehaviour);
    // Asked when the tip is made; without a callback the camera just flies there.
    if (!workshop || !workshop->isIn(CraftingBehaviour::IDLE)) return nullptr;
    return bind(workshop, [workshop = workshop.get(), recipe = requiredId_ == ANY ? "" : requiredId_] {
        // Asked again on arrival, as work may have begun in the meantime.
        if (!workshop->isIn(CraftingBehaviour::IDLE)) return;
        G::showArrow->removeArrow();
        workshop->showPopup(recipe);
    });
}

}  // namespace fern
