/*
 * Checks the list of neighbours, who come from the saved player state and each take up a friend
 * slot. A slot keeps its energy when its neighbour leaves, so the tests print id, slot and energy
 * together. Changes go through the Friends object of the partner manager, are sent to the server
 * with the next frame, and have to survive a rebuild of the managers as long as the player stays
 * the same.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/ExperienceUtil.h"
#include "economy/Player.h"
#include "platform/io/Formats.h"
#include "social/PartnerManager.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

struct Neighbours : testing::Test {
    static Friends& friends() { return *G::partnerMgr->friends; }
    // Writes each neighbour as id@slot:energy; the slot is blank for one who found none free.
    static std::string list() {
        std::string words;
        for (const auto& neighbour : Friends::getNeighboursCopy())
            words += neighbour->id + "@" + neighbour->occupiedSlot + ":" + std::to_string(neighbour->energy) + " ";
        return words;
    }
    static std::string slots() {
        std::string words;
        for (const Value& slot : Friends::getEmptySlots()) words += slot["id"].toText() + " ";
        return words;
    }

    // Slots s1 to s3 have no lock. S2 was used before and has 1 energy left, ada is listed twice,
    // and vek-quorvel has no slot.
    TestVillage village{{.content = readJson(R"({
        "c_parameters": [{"id": "pez_regeneration_timeout", "value": 100}, {"id": "quorvel_level", "value": 30},
                         {"id": "quorvel_avatar", "value": "owl"}],
        "c_friend_slots": [{"id": "s1"}, {"id": "s2"}, {"id": "s3"}, {"id": "quest"}, {"id": "l20"}, {"id": "l12"}, {"id": "l12b"}],
        "c_locks": [
            {"object_id": "quest", "lock_type": "visible", "unlock_requirements": [{"type": "quest_done", "param": "q"}]},
            {"object_id": "l20", "lock_type": "visible", "unlock_requirements": [{"type": "level", "param": 20}]},
            {"object_id": "l12", "lock_type": "visible", "unlock_requirements": [{"type": "level", "param": 12}]},
            {"object_id": "l12b", "lock_type": "visible", "unlock_requirements": [{"type": "level", "param": 12}]}]})"),
                         .playerState = readJson(R"({"server_player_id": "me", "neighbours_info": [
            {"id": "vek-quorvel", "energy": 2}, {"id": "empty_slot", "occupied_slot": "s2", "energy": 1},
            {"id": "ada", "occupied_slot": "s1", "energy": 0, "last_energy_replenish_time": 900}, {"id": "ada"}]})"),
                         .texts = {{4644, "Nobody"}}}};
};

}  // namespace

TEST_F(Neighbours, ComeFromThePlayerState) {
    // The second ada is dropped, and vek-quorvel is not listed among the neighbours but kept
    // apart.
    EXPECT_EQ("ada@s1:0 ", list());
    // Of the slots locked by level just one is shown, with the lowest level; l12b and l20 stay
    // out. The count below leaves out locked slots and gives 2.
    EXPECT_EQ("s2 s3 l12 quest ", slots());
    EXPECT_EQ(2, Friends::getEmptySlotsCount());
    EXPECT_EQ("owl.png", Friends::getQuorvelCopy()->avatar);
    EXPECT_EQ(2, friends().getFriendData("vek-quorvel")->energy);
    EXPECT_EQ("Nobody", friends().getFriendData("stranger")->firstName());

    // Ada's energy ran out at 900 and takes 100 to return, so 999 is just too early and 1000 is
    // enough.
    G::timeMgr->init(999);
    EXPECT_FALSE(friends().getFriendData("ada")->isActionAvailable());
    G::timeMgr->init(1000);
    EXPECT_TRUE(friends().getFriendData("ada")->isActionAvailable());
}

TEST_F(Neighbours, TakeAFreshSlotThenAFreedOneThenNone) {
    friends().updateNeighboursLevels(readJson(R"([{"user_id": "ada", "nick": "Ada", "level": 7}])"));
    friends().removeNeighbour("ada");
    // Bo gets the unused s3 with 5 energy. Cy and di inherit s2 and s1 with the 1 and 0 left in
    // them, so swapping neighbours does not refill energy. Ed finds no slot, and the second bo is
    // ignored.
    for (const char* id : {"bo", "cy", "di", "ed", "bo"}) friends().addNeighbour(id);
    village.frame();
    EXPECT_EQ("bo@s3:5 cy@s2:1 di@s1:0 ed@:5 ", list());
    // Di took over ada's slot but must not take over her name.
    EXPECT_EQ("Nobody", friends().getFriendData("di")->name());

    ASSERT_EQ(2u, village.requests().size());
    EXPECT_EQ("remove_neighbour", village.requests()[0]["action"].text());
    // The four additions of one frame travel in a single request.
    EXPECT_EQ(R"(["bo","cy","di","ed"])", writeJson(village.requests()[1]["data"]["data"]));
    EXPECT_EQ(0, Friends::getEmptySlotsCount());
    // An undefined level removes the neighbour, which leaves three and frees one slot.
    friends().updateNeighboursLevels(readJson(R"([{"user_id": "di", "level": "undefined"}])"));
    EXPECT_EQ(3, Friends::getNeighboursCount());
    EXPECT_EQ(1, Friends::getEmptySlotsCount());
}

TEST_F(Neighbours, OutliveAReloadButNotAChangeOfVillage) {
    friends().addNeighbour("bo");
    // Bo was added after the state was loaded, and he must still be there once the managers are
    // built anew.
    G::prepareManagers();
    G::player->setCharacteristic("level", 12);
    // At level 12 both l12 and l12b open, and l20 becomes the next locked slot to be shown.
    G::xpUtil->levelUp.dispatch();
    EXPECT_EQ("ada@s1:0 bo@s3:5 ", list());
    EXPECT_EQ("s2 l12 l12b l20 quest ", slots());

    // With another player id the list kept from before must not be carried over.
    G::playerState.set("server_player_id", "another");
    G::playerState.set("neighbours_info", Value::list());
    G::prepareManagers();
    EXPECT_EQ("", list());
}

TEST_F(Neighbours, WhoseLookUpFailsGetTheDefaultPicture) {
    const auto data = FriendData::getEmptyFriendData("AP-GP-17");
    data->setName("Lu");
    int answers = 0;
    // The callback comes even when the look-up fails, and just once; the name set by hand is kept.
    data->callWhenNameAndAvatarFilled(unowned([&] { ++answers; }));
    village.frame();
    EXPECT_EQ(1, answers);
    EXPECT_EQ("default_friend_img", data->avatar);
    EXPECT_EQ("Lu", data->firstName());
}
