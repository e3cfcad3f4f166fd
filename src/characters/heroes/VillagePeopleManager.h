#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/stage/Geometry.h"

namespace fern {

class Building;
class VillageDude;

// The villagers of the player's own village. Each hero's hut brings its own.
class VillagePeopleManager : public Object {
public:
    VillagePeopleManager();
    ~VillagePeopleManager() override;

    std::vector<Ref<VillageDude>> villagers;
    Signal<const std::string&> newVillagerAdded;  // with the hero's id

    void addVillager(std::string_view heroId, std::string_view friendId = "none");  // who comes for the first time
    void initVillager(std::string_view heroId, const Building& owner);              // who has lived here before
    void destroyVillager(std::string_view heroId);  // whose hut is gone; a new one brings the hero back
    void destroyVillagers();
    static void welcomeToCrew(std::string_view id);  // a hero or the dog: notes the day, and introduces them

    bool hasVillager(std::string_view heroId) const;  // in the player state
    int getVilagersCount() const { return int(villagers.size()); }
    std::vector<std::string> getVillagersByArrivalTime() const;  // ids of the crew, the dog among them
    static Point getVillageDudeCoords(const Building& building);
};

}  // namespace fern
