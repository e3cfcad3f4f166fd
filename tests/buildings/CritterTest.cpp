/*
 * Checks the animals and their places on the map: squirrel boxes, fishing ponds, the dog with its
 * house and mounds, and the caged puppy. The fixture replaces the parameters with small known
 * numbers, and the tests advance the village clock to pass the intervals. Many of them dispatch
 * villageInited, the signal on which ponds are added, a dog goes out and a free puppy moves in;
 * whatever should be found at that moment has to be put on the map before it. Server answers are
 * played by calling the managers directly.
 */
#include "buildings/special/Doghouse.h"
#include "buildings/special/FishingPond.h"
#include "buildings/special/SquirrelBox.h"
#include "characters/dog/Dog.h"
#include "characters/dog/InactiveDog.h"
#include "economy/GameUtil.h"
#include "economy/village/FishingManager.h"
#include "economy/village/SquirrelManager.h"
#include "media/Layers.h"
#include "quests/tutorial/Tutorial.h"
#include "tests/buildings/Town.h"
#include "tests/support/WindowTaps.h"
#include "world/map/MapBuilder.h"
#include "world/ObjectManager.h"
#include "world/path/PathFinder.h"
#include "world/tasks/QueueManager.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {
namespace {

struct Critters : Town {
    Critters() {
        setParameters(10);
        village.setTable("c_expansions", {readJson(R"({"id": "base", "anchor_point": [3, 3], "height": 2})")});
        village.setTable("c_buildings", {readJson(R"({"id": "doghouse", "symbol_id": "hut", "cost": "ten",
                                                      "building_type": "doghouse"})")});
    }

    // The reward step is a parameter of its own so that one test can set it to 0 halfway through.
    void setParameters(int rewardStep) {
        Value values = readJson(R"({
            "squirrel_boxes_limit": 1, "squirrel_time_interval": 5, "squirrel_box_1": [1, 1], "squirrel_box_2": [2, 1],
            "crowded_box": [1000000000, 1],
            "fishing_interval": 20, "fishing_spots": [[5, 5], [6, 6]], "fishing_cost": [["gold", 2]],
            "dog_speed": 0.1, "dog_resting_time": 100, "mound_active_timeout": 5,
            "dog_release_resource_name": "gold", "dog_release_resource_amount": 30})");
        values.set("squirrel_reward_step", rewardStep);
        std::vector<Value> rows;
        // Turns the object into rows of id and value, the shape in which the parameters table is
        // given.
        for (const auto [id, value] : values.members()) rows.push_back({{"id", id}, {"value", value}});
        village.setTable("c_parameters", rows);
    }

    // The house and the number of remaining mounds must be there before the signal that sends the
    // dog out. The same signal sets the ponds going, which is why the fishing manager is cleaned
    // straight after it.
    static Ref<Dog> sendDogOut() {
        const auto house = as<Doghouse>(load("doghouse", "idle", Value::list({"Rex", 0})));
        G::playerState.set("remaining_mounds", 2);
        G::mapBuilder->villageInited.dispatch();
        G::fishMgr->clean();
        return house->dog;
    }
    // Nothing is drawn, so no animation ends by itself.
    static void endAnimationOf(const Dog& dog) {
        // The dog's node is recognised by being untouchable and at the dog's height; the first
        // such node is taken. Another untouchable node at the same y would be mistaken for it, and
        // without a match nothing is dispatched.
        for (int i = 0; i < G::layers->object->numChildren(); ++i)
            if (const auto node = G::layers->object->getChild(i);
                !node->touchEnabled && node->y() == dog.getPosition().y)
                return node->getRenderable(0)->dispatch(lumencore::Clip::ANIMATION_FINISHED);
    }
    template<class Test>
    static std::vector<Ref<Tile>> tilesThat(Test test) {
        // The tiles are collected first and returned as a list, so a caller may change the very
        // property it searched for while going through them.
        std::vector<Ref<Tile>> found;
        for (const auto& column : G::tiles)
            for (const Ref<Tile>& tile : column)
                if (test(*tile)) found.push_back(tile);
        return found;
    }
    static std::vector<Ref<Tile>> freeTiles() {
        return tilesThat([](const Tile& tile) { return tile.isEmpty(); });
    }
    static std::vector<Ref<Tile>> reservedTiles() {
        return tilesThat([](const Tile& tile) { return tile.isTemp; });
    }
};

TEST_F(Critters, SquirrelsEarnOneRewardAStep) {
    G::playerState.set("squirrels_saved", 8);
    // The step is 10 and the count starts at 8. Two more make 10 and earn a reward, 15 earns none,
    // 20 does. The last 25 lead to 45, past both 30 and 40, yet count as one reward, which gives
    // the 3 below.
    for (const auto& [freed, earns] : {std::pair(2, true), {5, false}, {5, true}, {25, true}})
        EXPECT_EQ(earns, G::squirrels->saveAndCheckForExtraReward(freed));
    // A step of 0 must neither be divided by nor earn anything, though the 2 squirrels are still
    // added: 45 + 2 = 47.
    setParameters(0);
    EXPECT_FALSE(G::squirrels->saveAndCheckForExtraReward(2));
    EXPECT_EQ(47, G::playerState["squirrels_saved"].toInt());
    EXPECT_EQ(3, G::playerState["squirrel_extra_reward_eligibility"].toInt());
}

TEST_F(Critters, ABoxComesAfterTheTutorialAndOpensOnceItsKindIsKnown) {
    Tutorial::setCompletedValue("1");
    G::squirrels->clean();
    G::squirrels->initBoxCheck();
    village.pass(3);
    EXPECT_EQ("", asked());
    Tutorial::setCompletedValue("completed");
    // Ten seconds are two intervals of 5, but the limit of one box keeps it to one request.
    village.pass(10);
    ASSERT_EQ("place_squirrel_box ", asked());

    const auto box = refCast<SquirrelBox>(G::objectMgr->getObjectTypeList("SquirrelBox")->front());
    // The box is opened before the server has told its kind. It counts as freed already, but its
    // squirrels can be added only when the answer names squirrel_box_2, whose first number is 2.
    work(box);
    EXPECT_EQ(SquirrelBox::Phase::freed, box->phase());
    // The answer starts from the anchor of the box, so that it refers to the tile where this box
    // stands.
    Value answer = box->getAnchor().getObject();
    answer.set("id", "squirrel_box_2");
    G::squirrels->placeNewBoxFromServer(answer);
    EXPECT_EQ(2, G::playerState["squirrels_saved"].toInt());

    box->getClip()->dispatch(lumencore::Clip::ANIMATION_FINISHED);
    // Four seconds are within the interval of 5, so only the freeing is sent; after eight the next
    // box is asked for.
    village.pass(4);
    EXPECT_EQ("place_squirrel_box free_squirrels ", asked());
    village.pass(4);
    EXPECT_EQ("place_squirrel_box free_squirrels place_squirrel_box ", asked());
}

TEST_F(Critters, ABoxShowsOnlyAFewOfItsSquirrels) {
    // The whole billion must reach the count, but an animation for each squirrel would never come
    // to an end.
    work(put("squirrel_box", "crowded_box", Value::list(), 5, 5));
    EXPECT_EQ(1'000'000'000, G::playerState["squirrels_saved"].toInt());
}

TEST_F(Critters, EndTheMagicWhenTapped) {
    // The list is built before the first turn of the loop, so both objects stand on the map
    // together and the box needs a tile of its own.
    for (const auto& box :
         {put("squirrel_box", "squirrel_box_1", Value::list(), 5, 5), put("inactive_dog", "", "cage")}) {
        G::stateMgr->changeState(GameState::WAND_MODE);
        box->onClick();
        EXPECT_TRUE(G::stateMgr->isInNormalMode()) << box->id;
    }
}

TEST_F(Critters, PondsAreActivatedInTurnButNotOnAVisit) {
    // The first fishing spot is already taken by an activated pond, so the signal adds one at the
    // second spot, 6, 6, and asks only for that.
    const auto saved = refCast<FishingPond>(put("fishing_pond", "", "activated", 5, 5));
    G::mapBuilder->villageInited.dispatch();
    const auto added = refCast<FishingPond>(G::getTile(6, 6)->collider);
    ASSERT_EQ("activate_pond ", asked());
    EXPECT_EQ(6, village.requests().back()["data"]["row"].toInt());

    // A denial carries the seconds to wait: nothing is sent after 29 of the 30, and the request is
    // repeated by 31.
    G::fishMgr->pondActivationDenied(30);
    village.pass(29);
    EXPECT_EQ("activate_pond ", asked());
    village.pass(2);
    EXPECT_EQ("activate_pond activate_pond ", asked());

    EXPECT_EQ(-2, village.gainOf("gold", [&] { work(saved); }));
    EXPECT_FALSE(saved->getAvailability());
    G::stateMgr->changeState(GameState::FRIEND_VISIT_MODE);
    // The confirmation arrives while the player is visiting a friend, and must not make the pond
    // available there.
    G::fishMgr->pondActivationConfirmed(6, 6);
    EXPECT_FALSE(added->getAvailability());
}

TEST_F(Critters, APondTakesNobodysPlace) {
    const Ref<WorldObject> box = put("squirrel_box", "squirrel_box_1", Value::list(), 6, 6);
    G::mapBuilder->villageInited.dispatch();
    // An occupied spot keeps its object, and the pond goes to the other spot of the list.
    EXPECT_TRUE(G::getTile(6, 6)->collider == box);
    EXPECT_TRUE(refCast<FishingPond>(G::getTile(5, 5)->collider));
}

TEST_F(Critters, ADogThatIsCalledHomeFreesTheTileItWasDigging) {
    const Ref<Dog> dog = sendDogOut();
    const std::size_t free = freeTiles().size();
    village.pass(3);
    ASSERT_EQ(1u, reservedTiles().size());
    // The tile has to be released at the call itself, not on arrival: the house still gets three
    // seconds below before its dog is gone.
    dog->goHome();
    EXPECT_TRUE(reservedTiles().empty());
    EXPECT_EQ(free, freeTiles().size());
    village.pass(3);
    EXPECT_FALSE(Doghouse::ofTheVillage()->dog);
}

TEST_F(Critters, ANewDoghouseKnowsNothingOfTheOutingOfTheLast) {
    sendDogOut();
    GameUtil::sell(*G::getTile(3, 3)->collider);
    buy("doghouse");
    // The signal that sent the first dog out comes again, so an outing that had survived the sale
    // of its house would show here.
    G::mapBuilder->villageInited.dispatch();
    EXPECT_FALSE(Doghouse::dogOutside());
}

TEST_F(Critters, ADogWithNowhereToGoWaitsAndThenClearsAPlant) {
    // With the free tiles blocked, the dog finds nothing to reserve. The path finder is cleaned
    // after the tiles change and before the dog looks for a way.
    for (const Ref<Tile>& tile : freeTiles()) tile->collides = true;
    PathFinder::cleanMap();
    const Ref<Dog> dog = sendDogOut();
    village.pass(1);
    EXPECT_TRUE(reservedTiles().empty());

    put("growable", "oak", {}, 4, 5);
    // The oak is offered as well, but the dog is expected to clear the grass and dig its mound on
    // that tile.
    const Ref<WorldObject> grass = put("growable", "grass", {}, 4, 4);
    PathFinder::cleanMap();
    // The first call ends the waiting, so that the dog sets out; the two after the walk bring it
    // through its work on the tile.
    endAnimationOf(*dog);
    village.pass(3);
    endAnimationOf(*dog);
    endAnimationOf(*dog);
    EXPECT_TRUE(grass->destroyed());
    EXPECT_EQ("mound", G::getTile(4, 4)->collider->id);
    EXPECT_EQ("dig_mound", village.requests().back()["action"].text());
}

TEST_F(Critters, AMoundGoesWithACancelledSearchOnlyWhenItsTimeIsOver) {
    // At 0 the time runs out just now and the cancelled mound stays; at -1 it is already over and
    // the mound goes. Adding the timeout to the column puts them on tiles 4 and 3.
    for (const int timeout : {0, -1}) {
        village.setTable("c_parameters", {{{"id", "mound_active_timeout"}, {"value", timeout}}});
        const Ref<WorldObject> mound = put("mound", "mound", {}, 4 + timeout);
        mound->performAction();
        EXPECT_FALSE(mound->node->touchEnabled);
        G::queueMgr->cancelQueue();
        EXPECT_TRUE(mound->node->touchEnabled);
        EXPECT_EQ(timeout < 0, mound->destroyed());
    }
    village.pass(1);
    EXPECT_EQ("timeout_single_mound ", asked());
}

TEST_F(Critters, TheCageOpensOnceForKeysThatAreStillThere) {
    const Ref<WorldObject> cage = put("inactive_dog", "", "cage");
    // The cage costs 30 gold. The tap on ok sees 30 both times, but the amount counts again when
    // the work ends: 29 leaves the cage shut, 31 opens it and leaves 1.
    for (const int keysByThen : {29, 31}) {
        EXPECT_FALSE(InactiveDog::waitsForHouse());
        G::player->setCharacteristic("gold", 30);
        cage->performAction();
        village.pass(1);
        tapButton("ok");
        G::player->setCharacteristic("gold", keysByThen);
        village.finishWork();
        G::popwMgr->clear();
    }
    EXPECT_EQ(1, G::player->status["gold"].toInt());
    EXPECT_EQ("release_dog ", asked());
    EXPECT_EQ("dogcage", village.requests().back()["data"]["id"].text());
    EXPECT_TRUE(InactiveDog::waitsForHouse());
}

TEST_F(Critters, AFreePuppyMovesInWhereADoghouseStands) {
    put("inactive_dog", "", "free");
    load("doghouse", "idle", Value::list({"Rex", 0}));
    EXPECT_TRUE(InactiveDog::waitsForHouse());
    G::mapBuilder->villageInited.dispatch();
    EXPECT_FALSE(InactiveDog::waitsForHouse());
    // The first request belongs to the ponds, which start on the same signal.
    EXPECT_EQ("activate_pond save_villager_timestamp ", asked());
}

}  // namespace
}  // namespace fern
