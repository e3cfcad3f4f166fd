/*
 * Sends sprite records to the game as the server would and checks where the sprites stand, what a
 * tap on them does and how the game mode affects them. A record goes in through the dispatcher,
 * and the sprite that results is looked up in the sprite manager under uid 7. The map has land at
 * just two tiles, 2, 2 and 3, 2, which limits where a sprite without coordinates can be put.
 */
#include <gtest/gtest.h>

#include "characters/heroes/Hero.h"
#include "core/G.h"
#include "economy/Player.h"
#include "link/Dispatcher.h"
#include "platform/io/Formats.h"
#include "tests/support/TestVillage.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"
#include "world/sprites/SpriteManager.h"
#include "world/sprites/SpriteOfferChestBehaviour.h"
#include "world/tasks/CommandList.h"

using namespace fern;

namespace {

struct SpriteTest : testing::Test {
    // The uid is the same in each call, so a later sprite takes the place of the earlier one in
    // the manager. The result is null when the manager holds no sprite afterwards.
    Ref<InteractiveSprite> send(const char* id, const char* placement) {
        G::dispatcher->dispatchEvent("sprite_info",
                                     {{"uid", 7}, {"id", id}, {"placement_behaviour", readJson(placement)}});
        return G::spriteMgr->sprites().empty() ? nullptr : G::spriteMgr->sprites().at(7);
    }

    TestVillage village{{.content = readJson(R"({
        "c_parameters": [{"id": "player_start_position", "value": [2, 2]}],
        "c_sprite": [
            {"id": "cat", "symbol_id": "cat", "animation": "1"},
            {"id": "bubble", "symbol_id": "cat", "animation": "1", "behaviour": {"name": "pop"}},
            {"id": "hen", "symbol_id": "cat", "animation": "1",
             "behaviour": {"name": "pop", "data": [["animation", "2"]]}}]})"),
                         .playerState = readJson(R"({"game_map": [{"key": [2, 2]}, {"key": [3, 2]}]})")}};
};

TEST_F(SpriteTest, StandsWhereItsRecordSays) {
    // The record gives column 3 and row 2, while the conversion takes the row first. The front of
    // the tile lies 17 below its centre and the back 17 above it, whereas the map metric uses its
    // numbers directly as a position.
    const int middle = int(TransformationUtil::tileCoordsToWorld({2, 3}).y);
    EXPECT_EQ(middle + 17, send("cat", R"({"metric": "tile_front", "coord": [3, 2]})")->node->y());
    EXPECT_EQ(middle - 17, send("cat", R"({"metric": "tile_back", "coord": [3, 2]})")->node->y());
    EXPECT_EQ(900, send("cat", R"({"metric": "map", "coord": [800, 900]})")->node->y());
    EXPECT_TRUE(village.requests().empty());
}

TEST_F(SpriteTest, APlaceThatIsDrawnOnceIsKept) {
    const Ref<InteractiveSprite> cat = send("cat", R"({"metric": "map", "repeat": "once", "accessible": true})");
    // Both tiles of land are in row 2. The tolerance of one row allows for a point that falls on a
    // neighbouring tile.
    EXPECT_NEAR(2, cat->getTile()->coords.row, 1);
    G::spriteMgr->init();
    EXPECT_EQ(cat->node->x(), G::spriteMgr->sprites().at(7)->node->x());
    // The drawn place is reported once, so that it can be kept. The later init() finds the sprite
    // at the same x and adds no request.
    ASSERT_EQ(1u, village.requests().size());
    EXPECT_EQ(cat->node->x(), village.requests()[0]["data"]["abscissa"].toInt());

    // A place that is drawn anew each time is not worth keeping, so the count of requests stays at
    // one.
    send("cat", R"({"metric": "map", "repeat": "always", "accessible": true})");
    EXPECT_EQ(1u, village.requests().size());
}

TEST_F(SpriteTest, WithoutATileThereIsNoSprite) {
    // Takes away both tiles of land, which leaves no place to draw.
    for (const int column : {2, 3}) G::getTile(column, 2)->reset();
    EXPECT_FALSE(send("cat", R"({"metric": "map", "repeat": "once", "accessible": true})"));
    EXPECT_TRUE(village.requests().empty());
}

TEST_F(SpriteTest, AnswersATapByItsBehaviour) {
    const char* place = R"({"metric": "tile_front", "coord": [3, 2]})";
    // The cat has no behaviour of its own, so the tap gives the hero something to do.
    send("cat", place)->node->dispatch("touchTap");
    EXPECT_FALSE(G::player->commandList->isIdle());

    send("bubble", place)->node->dispatch("touchTap");
    EXPECT_TRUE(G::spriteMgr->sprites().empty());

    const Ref<InteractiveSprite> hen = send("hen", place);
    hen->node->dispatch("touchTap");
    // One request came from the bubble and one from the hen. The hen is gone from the player's
    // state at once, but the sprite itself lives until its closing animation has finished.
    EXPECT_EQ(2u, village.requests().size());
    EXPECT_EQ(0u, G::playerState["sprites"].size());
    EXPECT_FALSE(hen->destroyed());
    hen->clip->dispatch(lumencore::Clip::ANIMATION_FINISHED);
    EXPECT_TRUE(hen->destroyed());
}

TEST_F(SpriteTest, AChestTakesItsKeyOnce) {
    const Ref<InteractiveSprite> sprite = send("cat", R"({"metric": "map", "coord": [800, 900]})");
    const auto chest = make<SpriteOfferChestBehaviour>(*sprite, readJson(R"([["animation", "2"]])"));
    G::player->setCharacteristic("key", 3);
    // Of three keys one is taken by the first call. The second call and the action after it take
    // no more and send nothing further.
    for (int i = 0; i < 2; ++i) chest->open("key", 1);
    chest->performAction();
    EXPECT_EQ(2, village.amountOf("key"));
    EXPECT_EQ(1u, village.requests().size());
}

TEST_F(SpriteTest, FollowsTheGameMode) {
    const Ref<InteractiveSprite> cat = send("cat", R"({"metric": "map", "coord": [800, 900]})");
    // Moving objects is the one mode here in which the hero is hidden and the cat ignores touches.
    // The cat itself stays visible throughout.
    const std::pair<GameState::Mode, bool> modes[] = {{GameState::WAND_MODE, true},
                                                      {GameState::MOVE_MODE, false},
                                                      {GameState::NORMAL_MODE, true},
                                                      {GameState::FRIEND_VISIT_MODE, true}};
    for (const auto& [mode, isThere] : modes) {
        G::stateMgr->changeState(mode);
        EXPECT_EQ(isThere, cat->node->touchEnabled) << mode;
        EXPECT_EQ(isThere, G::player->hero->node->isVisible()) << mode;
        EXPECT_TRUE(cat->node->isVisible());
    }
}

}  // namespace
