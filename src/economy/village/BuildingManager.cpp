/*
 * Counts the non-premium buildings and the happiness of the player's village, and looks up in the
 * happiness table how many buildings that happiness allows. `setListenForUpdates` resets both
 * counts before the village is built, and `setCheckForLevelUp` comes afterwards, so that what
 * already stood there raises no popup. Every counted change ends in `refresh`, which compares with
 * the old level before it looks up the new one. In friend mode nothing is counted.
 */
#include "economy/village/BuildingManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "link/ClientToServer.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {
constexpr std::string_view happinessName = "happiness_proper";
}  // namespace

BuildingManager::BuildingManager() {
    G::c2s->gameWillReload.add(bind(this, [this] { doghousePlaced.removeAll(); }));
}

std::string BuildingManager::getAllowedBuiltStats() const {
    return std::to_string(buildingsOnMap) + "/" + std::to_string(allowedBuildings);
}

void BuildingManager::setListenForUpdates() {
    listenForUpdates_ = !G::stateMgr->isInFriendMode();
    shouldCheckLevelUp_ = false;
    if (!listenForUpdates_) return;

    readLevels();
    G::player->setCharacteristic(happinessName, 0);
    buildingsOnMap = 0;
    lookUpLevel(0);
    refresh();
}

// Copies the listening flag instead of setting true, so the check stays off in a friend's village.
void BuildingManager::setCheckForLevelUp() { shouldCheckLevelUp_ = listenForUpdates_; }

void BuildingManager::readLevels() {
    levels_.clear();
    const Value rows = G::cnt->getTable(Tables::HAPPINESS);
    for (const Value& row : rows.items())
        levels_.push_back({row["allowed_buildings"].toInt(), row["interval"][0].toInt(), row["interval"][1].toInt()});
    // `aimAtNextBuilding` and `checkLevelUp` take a higher index for a higher allowance, so the
    // order matters.
    std::ranges::stable_sort(levels_, {}, &Level::allowedBuildings);
}

// --- What comes and goes

void BuildingManager::buildingPlaced(const Building& building) { countBuilding(building, 1); }

void BuildingManager::buildingStashed(const Building& building) { countBuilding(building, -1); }

void BuildingManager::decorationPlaced(WorldObject& decoration) {
    if (!listenForUpdates_) return;
    G::bldgsUtil->addWorldObjectToDictionary(&decoration);
    addHappiness(decoration.data["happiness_reward"].toInt());
}

void BuildingManager::decorationRemoved(int happinessReward) {
    if (listenForUpdates_) addHappiness(-happinessReward);
}

void BuildingManager::countBuilding(const Building& building, int change) {
    if (!listenForUpdates_ || building.isPremium) return;
    buildingsOnMap = std::max(0, buildingsOnMap + change);
    refresh();
}

void BuildingManager::addHappiness(int change) {
    if (shouldCheckLevelUp_)
        G::player->add(happinessName, change, "");
    else  // what the village has as it is built is not gained
        G::player->setCharacteristic(happinessName, G::player->getCharacteristic(happinessName) +
                                                        G::player->limited(happinessName, change));
    refresh();
}

// --- Levels

void BuildingManager::refresh() {
    const int happiness = G::player->getCharacteristic(happinessName);
    checkLevelUp(happiness);
    // Always looked up: a bound that aimed at the next building must not outlast the full village.
    lookUpLevel(happiness);
    if (isFull()) aimAtNextBuilding();
    G::gui->topPanel->updateElement(happinessName);
}

std::size_t BuildingManager::findLevel(int happiness) const {
    const auto holds = [&](const Level& level) { return level.from <= happiness && happiness <= level.to; };
    return std::size_t(std::ranges::find_if(levels_, holds) - levels_.begin());
}

// When no interval holds the happiness, the index goes past the end while the allowance and both
// bounds keep their last values.
void BuildingManager::lookUpLevel(int happiness) {
    levelIndex_ = findLevel(happiness);
    if (levelIndex_ == levels_.size()) return;
    const Level& level = levels_[levelIndex_];
    allowedBuildings = level.allowedBuildings;
    happinessLowerBound = level.from;
    happinessUpperBound = level.to;
}

// With 5 buildings and levels that allow 3, 5 and 7 from happiness 0, 10 and 25, the second level
// is passed over and the upper bound becomes 25. If no level allows more, the bound stays at the
// end of the current level.
void BuildingManager::aimAtNextBuilding() {
    nextLevelAllowedBuildings_ = 0;
    for (std::size_t i = levelIndex_; i < levels_.size(); ++i) {
        if (levels_[i].allowedBuildings <= buildingsOnMap) continue;
        happinessUpperBound = levels_[i].from;
        nextLevelAllowedBuildings_ = levels_[i].allowedBuildings;
        return;
    }
}

// With the bounds as they stood before the change.
void BuildingManager::checkLevelUp(int happiness) {
    // Happiness equal to the end of the current level gets past this test, but `findLevel` then
    // returns the same index and the next test stops it.
    if (!shouldCheckLevelUp_ || happiness < happinessUpperBound || levelIndex_ >= levels_.size()) return;
    const std::size_t reached = findLevel(happiness);
    if (reached <= levelIndex_ || reached == levels_.size()) return;

    // In a full village the bonus counts from what stands there: with 6 buildings, an old
    // allowance of 5 and a new one of 7, it is 1, not 2.
    const int bonus = levels_[reached].allowedBuildings - (isFull() ? buildingsOnMap : allowedBuildings);
    if (bonus >= 1 && !G::popwMgr->updateHappinessLvlUpPopup(bonus))
        G::popwMgr->addPopupOnTop(PopupEnum::HAPPINESS_LEVEL_UP_POPUP, {bonus});
}

}  // namespace fern
