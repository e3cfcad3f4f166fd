#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// A record of what the player did, for the studio's statistics: an event with its properties, and who, when and where.
class BaseStatistic {
public:
    // Sends it, and keeps it for the next error notices. Once for each record.
    void dispatchStatistic();

protected:
    BaseStatistic(std::string event, Value properties, const Value& additional);

private:
    Value record_;
};

}  // namespace fern
