#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/base/Object.h"

namespace fern {

class Collector;
class WorldObject;

// The collectors on the map, by what they gather: "food" or "gold".
class CollectorManager : public Object {
public:
    void addCollector(std::string_view type, Collector& collector);
    void removeCollector(std::string_view type, const Collector& collector);
    void testObject(const WorldObject& object, std::string_view type);  // which has just been collected from

private:
    std::map<std::string, std::vector<WeakRef<Collector>>> listOfCollectors_;
};

}  // namespace fern
