/*
 * Runs helpers of the economy on a small planted village: the search for a tile within reach, the
 * sale of a field in two steps, and the choice of resources to offer as missing.
 */
#include "economy/GameUtil.h"

#include "tests/buildings/Garden.h"
#include "world/ObjectManager.h"

using namespace fern;

TEST_F(Garden, TheNearestFreeTileIsOneThatTheHeroCanReach) {
    EXPECT_EQ(G::getTile(3, 3), GameUtil::getAccessibleTile(*G::getTile(3, 3)));
    put("decoration", "bench");
    EXPECT_EQ(G::getTile(4, 2), GameUtil::getAccessibleTile(*G::getTile(3, 3)));

    const Ref<Tile> island = G::getTile(20, 20);
    // Being passable and free of fog is not enough. No way leads to (20, 20), so the search
    // answers with (6, 6).
    island->collides = false;
    island->setUnfogged();
    EXPECT_EQ(G::getTile(6, 6), GameUtil::getAccessibleTile(*island));
}

TEST_F(Garden, OfARipeFieldOnlyTheCropIsSold) {
    const auto field = put("cropfield", "wheat", {{"plant_time", start - 7}});
    field->data.set("sell_price", 4);
    EXPECT_EQ(4, village.gainOf("gold", [&] { GameUtil::sell(*field); }));
    EXPECT_EQ("empty", stateOf(field));
    EXPECT_EQ(1, G::objectMgr->emptyFieldsNumber());

    // The first sale took the crop for 4 gold and left an empty field, so this second one removes
    // the field itself.
    GameUtil::sell(*field);
    EXPECT_TRUE(field->destroyed());
    EXPECT_EQ(0, G::objectMgr->emptyFieldsNumber());
    EXPECT_EQ("sell sell ", asked());
}

TEST_F(Garden, MissingResourcesAreAsManyAsTheContentHas) {
    village.setTable("c_resources",
                     readJson(R"([{"id": "gold", "type": "basic"}, {"id": "gem", "type": "ingame_special"},
                                                 {"id": "key", "type": "ingame_special"}])")
                         .edit());
    village.setTable("c_parameters", {{{"id", "no_squirrels_rewards_resources"}, {"value", Value::list({"key"})}}});
    // Gold is not of the special type and key is ruled out by the parameter, so asking for 3
    // yields one.
    EXPECT_EQ(std::vector<std::string>{"gem"}, GameUtil::getMissingResources(3));
}
