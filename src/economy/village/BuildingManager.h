#pragma once

#include <string>
#include <vector>

#include "platform/base/Signal.h"

namespace fern {

class Building;
class Doghouse;
class WorldObject;

// Decorations make the village happy, and happiness decides how many buildings it may have. Those bought with premium
// currency do not count. Both numbers are counted anew whenever the player's own village is built.
class BuildingManager : public Object {
public:
    BuildingManager();

    Signal<Doghouse&> doghousePlaced;  // completed, or taken from the stash

    int allowedBuildings = 0;
    int buildingsOnMap = 0;
    int happinessLowerBound = 0;
    // The end of this level; with a full village, the happiness at which one more building is allowed.
    int happinessUpperBound = 0;

    std::string getAllowedBuiltStats() const;  // "3/5"
    bool buildingLimitExceeded() const { return buildingsOnMap > allowedBuildings; }

    void setListenForUpdates();  // called before a village is built
    void setCheckForLevelUp();   // called after a village is built
    void turnOffHappinessUpdates() { listenForUpdates_ = false; }

    void buildingPlaced(const Building& building);
    void buildingStashed(const Building& building);  // also called for a building that was sold
    void decorationPlaced(WorldObject& decoration);  // also enters it in `G::bldgsUtil`
    void decorationRemoved(int happinessReward);

private:
    struct Level {
        int allowedBuildings;
        int from;
        int to;
    };

    bool isFull() const { return buildingsOnMap >= allowedBuildings; }
    std::size_t findLevel(int happiness) const;  // past the last one when there is none
    void readLevels();
    void countBuilding(const Building& building, int change);
    void addHappiness(int change);
    void refresh();
    void lookUpLevel(int happiness);
    void aimAtNextBuilding();
    void checkLevelUp(int happiness);

    std::vector<Level> levels_;  // by their allowance
    std::size_t levelIndex_ = 0;
    int nextLevelAllowedBuildings_ = 0;
    bool listenForUpdates_ = false;
    bool shouldCheckLevelUp_ = false;
};

}  // namespace fern
