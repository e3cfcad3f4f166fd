#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "social/neighbours/IFriendBehaviour.h"

namespace fern {

// The neighbours: those of the game, who each occupy a slot, and friends of the social network, who do not. The tutor
// stands apart. The store outlives reloads; its static operations act on that of `G::partnerMgr`.
class Friends : public Object {
public:
    using List = std::vector<Ref<FriendData>>;
    using Filter = bool (*)(const FriendData&);

    static constexpr std::string_view EMPTY_SLOT = "empty_slot";  // in place of an id: a slot that was freed
    static constexpr std::string_view TUTOR_ID = "vek-quorvel";

    Signal<> onNeighbourChanged;

    // For every village that is built from a fresh player state, once its locks are there. The first call makes the
    // list.
    void init();

    static bool allIdsFilter(const FriendData& data);
    static bool friendWithoutLvl(const FriendData& data);
    static std::vector<std::string> getNeighboursBaseIds(Filter filter);
    static int getNeighboursCount();
    static List getNeighboursCopy();
    static Ref<FriendData> getQuorvelCopy();
    // Rows of "c_friend_slots": the free ones, the next that a level opens, those that quests open.
    static std::vector<Value> getEmptySlots();
    static int getEmptySlotsCount();  // only the free ones

    static void updateFriendEnergy(std::string_view visitedId);  // does nothing at home, where the id is empty
    static void friendHired(std::string_view friendId, std::string_view buildingId);
    static void freeEmployees(std::string_view buildingId);  // of a building that has been sold
    static void updateRequestTimestamp(std::string_view friendId);

    Ref<FriendData> getFriendData(std::string_view id);  // a blank record for a stranger
    Ref<FriendData> getNeighbourById(std::string_view id) const;
    void addNeighbour(std::string_view id);
    void removeNeighbour(std::string_view id);
    void updateNeighboursLevels(const Value& rows);

private:
    static Friends& store();

    void build();
    void addTutorData();
    void addNonPortalNeighbours();
    void setNeighboursAndPortal();
    void giveSlot(FriendData& newcomer);
    void removeFromBuilding(const FriendData& employee) const;
    void refreshNextFrame();
    void updateFriendLevelsAndLocks();
    static void recheckLocks();
    void updateEmptySlots();

    List neighbours_;
    List recycledSlots_;  // freed slots, with the energy and times that their next neighbour takes over
    std::vector<Value> emptyFriendSlots_;
    std::vector<Value> displayedLockedSlots_;
    Ref<FriendData> quorvelData_;
    Ref<FriendData> playerData_;
    Ref<IFriendBehaviour> friendBehaviour_;
    std::string ownerId_;  // the player whose neighbours these are
    bool hasReadPlayerState_ = false;
};

}  // namespace fern
