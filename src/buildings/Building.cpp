#include "buildings/Building.h"

#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/village/BuildingManager.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/path/PathFinder.h"

namespace fern {

Building::Building(const Value& saved) : StandInKind(Tables::BUILDINGS, saved) {
    const Value state = saved["state"]["state_id"];
    completed = state != "not_builded" && state != "not_builded_with_friends";
    show(look(saved));
}

void Building::created() {
    StandInKind::created();
    G::bldgsUtil->addWorldObjectToDictionary(this);
}

// Placeholder: a hero who comes for the first time.
void Building::addListeners() {
    StandInKind::addListeners();
    G::bldgMgr->buildingPlaced(*this);
    if (!completed || data["building_type"].text() != Tables::HERO_BUILDING || G::stateMgr->isInFriendMode()) return;
    G::vllgrsMgr->initVillager(G::cnt->getData(Tables::HERO_BUILDING, id)["hero"].text(), *this);
}

void Building::destroy() {
    G::bldgsUtil->removeWorldObjectFromDictionary(this);
    StandInKind::destroy();
}

Look Building::look(const Value& saved) {
    return {G::cnt->getData(Tables::BUILDINGS, saved["id"])["symbol_id"].toText(), "work"};
}

// --- Its base

Building::BaseOffset Building::createBaseOffset() const {
    const Value mask = G::cnt->getData(Tables::OBJECT_MASK, id, {}, "object_id")["mask"];
    for (int column = 0; column < int(mask.size()); ++column)
        for (int row = 0; row < int(mask[column].size()); ++row)
            if (mask[column][row] == 2) return {-column, -row, int(mask.size()) - 1, int(mask[column].size()) - 1};
    return {};
}

// --- Walkers stop in front of it: below its last row, beside its last column, and before the lower half of its first.

void Building::getEndNodes(const PathfinderNode&, PathNodes& endNodes) const {
    const int left = 2 * (getAnchor().column + baseOffset.left) + 1, top = 2 * (getAnchor().row + baseOffset.top) + 1;
    const int right = left + 2 * baseOffset.width, bottom = top + 2 * baseOffset.height;
    const auto add = [&](int x, int y) {
        if (PathfinderNode* node = PathFinder::getNode(x, y)) endNodes.push_back(node);
    };
    for (int x = left - 1; x <= right + 1; ++x) add(x, bottom + 1);
    for (int y = top - 1; y <= bottom + 1; ++y) {
        if (2 * (bottom + 1 - y) <= bottom - top + 2) add(left - 1, y);
        add(right + 1, y);
    }
}

bool Building::optionalCornerReqMet(const PathfinderNode& targetNode) const {
    const int left = 2 * (getAnchor().column + baseOffset.left) + 1, top = 2 * (getAnchor().row + baseOffset.top) + 1;
    const auto isNear = [](int place, int first, int length) {
        return std::abs(place - first) <= 1 || std::abs(place - first - 2 * length) <= 1;
    };
    return isNear(targetNode.x, left, baseOffset.width) && isNear(targetNode.y, top, baseOffset.height);
}

}  // namespace fern
