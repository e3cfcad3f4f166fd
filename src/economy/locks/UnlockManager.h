#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// What the player cannot have yet, and why. A full lock hides an item or keeps a feature off; a visible one shows a
// padlock and may be bought off. Requirements that are met leave their row of "c_locks", so that whoever reads the row
// sees only what is still open.
class UnlockManager : public Object {
public:
    UnlockManager();

    Signal<> unlocksChanged;  // after every pass, whether or not it has opened something

    // What keeps a content row locked, as {type, value, lock_type}, or nothing. The type is "level", "quest_done",
    // "neighbours" or "building".
    Value isLocked(const Value& itemData) const;
    bool checkIfFullyLocked(std::string_view id) const { return fullLocks_.contains(id); }
    bool checkIfVisiblyLocked(std::string_view id) const { return visibilityLocks_.contains(id); }
    Value getVisibleLockForId(std::string_view id) const;  // its row, or nothing
    const std::string& getLastNotMetRequirementType() const { return lastNotMetRequirementType_; }
    // What the visible lock of a product asks of this type, or "error".
    Value getRequiredStatValue(std::string_view statName, std::string_view productId) const;
    // The first row that needs this building, or nothing.
    static Value findBuildingLock(std::string_view tableName, std::string_view buildingId);

    void playerLevelChangeUpdate();
    void updateFriendCountLocks();
    void updateQuestLocksAfterInit();
    void premiumUnlocked(std::string_view objectId);
    // Announces the job, crop or tree that the first building of its kind opens. Called before it counts as completed.
    void checkIfBuildingUnlockedSomething(std::string_view buildingId);

private:
    using Locks = std::map<std::string, Value, std::less<>>;  // rows by the id of what they lock

    void registerLock(const Value& row);
    void onQuestFinished(const std::string& questId);
    template<class IsMet>
    void removeRequirements(std::string_view type, IsMet isMet);
    void clean();

    Locks fullLocks_;
    Locks visibilityLocks_;
    std::string lastNotMetRequirementType_;
};

}  // namespace fern
