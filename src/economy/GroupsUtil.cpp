/*
 * Finds the groups a plant belongs to by scanning the whole group table and testing each member
 * list for its id.
 */
#include "economy/GroupsUtil.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"

namespace fern {

bool GroupsUtil::isGrowableGroupMember(std::string_view growableId, const Value& group) {
    return ArrayUtil::contains(group["members"], growableId);
}

Value GroupsUtil::getAllGroupsForGrowable(std::string_view growableId) {
    // Stays an empty list when no group has the plant.
    Value names = Value::list();
    const Value groups = G::cnt->getTable(Tables::GROUPS);
    for (const Value& group : groups.items())
        if (isGrowableGroupMember(growableId, group)) names.push(group["name"]);
    return names;
}

}  // namespace fern
