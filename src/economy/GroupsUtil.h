#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// The groups of wild plants, by which quests ask for "any bush".
struct GroupsUtil {
    static bool isGrowableGroupMember(std::string_view growableId, const Value& group);
    static Value getAllGroupsForGrowable(std::string_view growableId);  // a list of their names
};

}  // namespace fern
