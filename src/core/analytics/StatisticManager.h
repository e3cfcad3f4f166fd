#pragma once

#include <map>
#include <string>

#include "platform/base/Object.h"

namespace fern {

// Sums up flows of resources, and reports the sums every few seconds.
class StatisticManager : public Object {
public:
    StatisticManager();

    void addResourceStatistic(std::string_view type, std::string_view source, int amount);

private:
    void onTick();

    std::map<std::pair<std::string, std::string>, int> sums_;  // by type and source
    int countdown_;
};

}  // namespace fern
