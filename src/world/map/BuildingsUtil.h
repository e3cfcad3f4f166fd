#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "buildings/Building.h"

namespace fern {

// Buildings and decorations of the village, by the id of their content.
class BuildingsUtil : public Object {
public:
    void reset() { buildings_.clear(); }
    void addWorldObjectToDictionary(const Ref<WorldObject>& object);
    void removeWorldObjectFromDictionary(const Ref<WorldObject>& object);

    // Buildings count as completed once they are built, decorations never.
    int getBuildingCount(std::string_view id) const { return int(entries(id).size()); }
    int getCompletedBuildingCount(std::string_view id) const;
    int getFinalStepBuildingCount(std::string_view id) const;
    bool hasThisWorldObject(std::string_view id, bool completed = true) const;

    // The first one, or nothing. Without `onlyCompleted` it may be under construction, or a decoration.
    Ref<Building> getBuilding(std::string_view id) const { return refCast<Building>(getBuilding(id, true)); }
    Ref<WorldObject> getBuilding(std::string_view id, bool onlyCompleted) const;
    // Any building, not only a hut, and also one under construction.
    Ref<Building> getHeroBuildingByBuildingId(std::string_view id) const {
        return refCast<Building>(getBuilding(id, false));
    }
    Ref<Building> getHeroBuildingByHeroId(std::string_view heroId) const;
    static std::string hutOfHero(std::string_view heroId);  // the id of the building; empty for none

private:
    using Entries = std::vector<Ref<WorldObject>>;
    const Entries& entries(std::string_view id) const;

    std::map<std::string, Entries, std::less<>> buildings_;
};

}  // namespace fern
