/*
 * Turns each call into a request made of a group, an action and an object of arguments, and hands
 * it to `createMsg`, which a derived class supplies. Most methods get there through `sendRecorded`
 * or `sendUnrecorded`, which differ in whether analytics hears of it. Requests about a tile pass
 * through `at`, those about a harbour through `trade`. What must not be lost takes the way of
 * `sendUntilAnswered`, which keeps it on the device first. The texts of groups, actions and keys
 * are what goes out, so changing one changes what the server is asked.
 */
#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"
#include "world/map/TileCoords.h"

namespace fern {

// What the game asks of its server, by name. Nothing is answered here: answers come as messages, see `Dispatcher`.
// Player ids, and ids of content rows, are texts.
class Requests : public Object {
public:
    // --- Session and player
    void login();
    // When a set_state comes in answer, its handler takes down the village that stands and loads
    // the content again, so this is more than a look at the state.
    void getState();
    void requestVolatileContent() { sendUnrecorded("player", "get_volatile_content"); }
    void gameLoaded() { sendRecorded("player", "game_loaded"); }
    void setAvatar(std::string_view avatar) { sendRecorded("player", "set_avatar", {{"avatar", avatar}}); }
    void setNick(std::string_view nick) { sendRecorded("player", "set_nick", {{"nick", nick}}); }
    void changeVillageName(std::string_view name) {
        sendRecorded("player", "change_village_name", {{"new_name", name}});
    }
    // These keys are in camel case while most others have underscores. Evening them out would
    // change the request.
    void setRateState(std::int64_t timeStamp, bool didRate) {
        sendRecorded("player", "set_rate_state", {{"timeStamp", timeStamp}, {"didRate", didRate}});
    }
    void dontShowThisBoardsAgain(const Value& boards, std::string_view type) {
        sendRecorded("player", "remove_boards", {{"boards_list", boards}, {"boards_type", type}});
    }
    void enableNotifications(bool reward = false);
    void disableNotifications() { sendRecorded("player", "disable_notifications"); }

    // --- Experience, energy, resources
    void checkPlayersLevel();
    // Leave the friend out to send the request without any id.
    void requestEnergyInfo(std::string_view friendId = {});
    void addEnergy(int amount) { sendRecorded("energy", "add_energy", {{"amount", amount}}); }
    void useExtraEnergy(int amount) { sendRecorded("energy", "use_extra_energy", {{"amount", amount}}); }
    void removeStashedEnergy(std::string_view name) {
        sendRecorded("energy", "remove_stashed_energy", {{"name", name}});
    }
    void energyPopupOpened() { sendUnrecorded("energy", "energy_popup_opened"); }
    void sellCharacteristic(std::string_view id, int quantity) {
        sendRecorded("player", "sell_characteristic", {{"id", id}, {"quantity", quantity}});
    }

    // --- Buying
    // Packets are {packet_code, amount, is_primary_cost}.
    void buyPackets(const Value& packets, bool showDrops = true) {
        // `showDrops` just travels along as send_drops. Nothing is held back on this side.
        sendRecorded("buy", "buy_packets", {{"packets", packets}, {"send_drops", showDrops}});
    }
    // Shares its group and action with `acceptOrboGift`, but it is sent without being kept on the
    // device and carries no time.
    void acceptOrboDeal(std::string_view dealId) { sendRecorded("buy", "accept_deal", {{"deal_id", dealId}}); }
    // Kept on the device until answered. Two calls for the same deal make two entries that differ
    // in their accepted_at.
    void acceptOrboGift(std::string_view dealId);
    void cancelOffer(std::string_view offerId) { sendRecorded("player", "cancel_offer", {{"offer_id", offerId}}); }
    // {product_id, quantity, store, receipt-data}
    void paidForItem(const Value& purchase) { sendRecorded("payments", "paid_for_item", purchase); }

    // --- The map
    void getMap() { sendUnrecorded("player", "get_map"); }
    // One of `BuyPlacementTypes`.
    void placeObject(std::string_view command, const Value& object) { sendRecorded("player", command, object); }
    // The last two lead from the anchor to the left corner.
    void moveTile(TileCoords from, TileCoords to, int columnDiff, int rowDiff) {
        // X stands for the column and Y for the row: a move from column 3, row 8 has sourceX 3 and
        // sourceY 8. The two differences are both plain ints, so swapping them in a call goes
        // unnoticed by the compiler.
        sendRecorded("player", "move_tile",
                     {{"sourceX", from.column},
                      {"sourceY", from.row},
                      {"destinationX", to.column},
                      {"destinationY", to.row},
                      {"rowDiff", rowDiff},
                      {"columnDiff", columnDiff}});
    }
    // The object itself becomes the arguments, with no key around it. It must already hold all
    // that the server is to know, its place included.
    void moveToStash(const Value& object) { sendRecorded("player", "move_to_stash", object); }
    // One step of a hero's work, named by `WorldObjectCommandEnum`.
    void completeStep(std::string_view command, const Value& step) { sendRecorded("player", command, step); }
    void bumpCollector(TileCoords tile) { sendRecorded("player", "bump_collector", at(tile)); }
    // The tile is merged into the arguments: column 4, row 7 and id "mill" give {id: "mill",
    // column: 4, row: 7}.
    void completeBuilding(TileCoords tile, std::string_view id) {
        sendRecorded("building", "complete_building", at(tile, {{"id", id}}));
    }
    void sell(TileCoords tile, std::string_view id, std::string_view type) {
        sendRecorded("building", "sell", at(tile, {{"id", id}, {"type", type}}));
    }
    void hireFriend(TileCoords tile, std::string_view friendId) {
        sendRecorded("building", "hire_friend", at(tile, {{"friend_id", friendId}}));
    }
    // Takes the id as a `Value` and passes it on as it is, whereas the neighbours take a text.
    void buyEmployee(TileCoords tile, const Value& buildingId) {
        sendRecorded("building", "employee_premium_complete", at(tile, {{"id", buildingId}}));
    }
    void craftItem(TileCoords tile, std::string_view recipeId) {
        sendRecorded("crafting", "craft_item", at(tile, {{"recipe_id", recipeId}}));
    }
    void startHeroProduction(TileCoords tile, std::string_view productionId, std::string_view villagerId) {
        sendRecorded("player", "start_hero_production",
                     at(tile, {{"production_id", productionId}, {"villager_id", villagerId}}));
    }
    void restockDistributionBuilding(TileCoords tile, std::string_view id) {
        sendRecorded("player", "restock_distribution_building", at(tile, {{"id", id}}));
    }
    // Growables are {column, row, id}.
    void spawnGrowables(const Value& growables) {
        // The list goes under a key of its own, and each growable brings its own tile, so `at` has
        // no part here.
        sendRecorded("player", "spawn_growables", {{"growables", growables}});
    }
    void takeFromStash(std::string_view objectId) {
        sendRecorded("stash", "take_from_stash", {{"object_id", objectId}});
    }
    // The whole stashed object is sent, not just an id as in `takeFromStash`.
    void sellFromStash(const Value& stashedObject, int quantity) {
        sendRecorded("stash", "sell_from_stash", {{"stashedObject", stashedObject}, {"quantity", quantity}});
    }
    // The "type" among the arguments is fixed and has nothing to do with the group of the request,
    // which is "sprite".
    void positionSprite(const Value& uid, std::string_view metric, int abscissa, int ordinate) {
        sendRecorded("sprite", "position_sprite",
                     {{"type", "fixed_placement"},
                      {"uid", uid},
                      {"metric", metric},
                      {"abscissa", abscissa},
                      {"ordinate", ordinate}});
    }
    void spriteAction(const Value& uid) { sendRecorded("sprite", "sprite_action", {{"uid", uid}}); }

    // --- The ship of the harbour on this tile. Its crates are numbered.
    void getTraderInfo(TileCoords harbour) { trade(harbour, "get_trader_info"); }
    // The action is named after the arrival that is hurried, not after the method.
    void speedUpTrader(TileCoords harbour) { trade(harbour, "speed_up_arrival"); }
    void sendTrader(TileCoords harbour) { trade(harbour, "send_trader"); }
    // The number of the crate goes out as index without a change or a check of its range, here and
    // in the next two methods. The caller has to count as the server does.
    void loadCrate(TileCoords harbour, int crate) { trade(harbour, "loading", {{"index", crate}}); }
    void askFriendsForCrate(TileCoords harbour, int crate) { trade(harbour, "ask_friends", {{"index", crate}}); }
    // `arrival` is sent under the key start_loading. It has 64 bits, so a time in milliseconds
    // fits.
    void loadCrateOfFriend(TileCoords harbour, int crate, std::string_view friendId, std::int64_t arrival) {
        trade(harbour, "friend_loading", {{"index", crate}, {"friend_id", friendId}, {"start_loading", arrival}});
    }
    void getFriendTraderInfo(TileCoords harbour, std::string_view friendId) {
        trade(harbour, "get_friend_trader_info", {{"friend_id", friendId}});
    }
    void getTradingRankingInfo(TileCoords harbour) { trade(harbour, "get_ranking_info"); }
    // Both places go out as given. Neither their order nor the length of the page is checked here.
    void getTradingRankingPage(TileCoords harbour, int startPlace, int endPlace) {
        trade(harbour, "get_ranking_page", {{"start_place", startPlace}, {"end_place", endPlace}});
    }
    void getTradingFriendsRanking(TileCoords harbour) { trade(harbour, "get_friends_ranking"); }

    // --- Magic. Objects are [uid, more], tiles are [column, row], points are in the world.
    void boostAction(const Value& objects, std::string_view boostId) {
        // The objects sit under a key "data" inside the data of the request, so they are found one
        // level deeper than usual. `stateChangeAction` does the same with its tiles.
        sendRecorded("boost", "boost_action", {{"data", objects}, {"boost", boostId}});
    }
    void stateChangeAction(const Value& tiles, std::string_view stateChangeId) {
        sendRecorded("state_change", "state_change", {{"data", tiles}, {"state_change", stateChangeId}});
    }
    // The point is in fractions of the world's coordinates, so it goes as x and y and not through
    // `at`, which takes whole columns and rows.
    void useRecipe(std::string_view recipeId, double x, double y) {
        sendRecorded("couldron", "use_recipe", {{"id", recipeId}, {"x", x}, {"y", y}});
    }
    void cancelOneShotKill() { sendRecorded("couldron", "cancel_one_shot_kill"); }

    // --- Collections, achievements, draws, daily rewards
    void tradeInCollection(std::string_view id) {
        sendRecorded("player", "trade_in_collection", {{"collection_id", id}});
    }
    // Several ids in one list, together with the tile of the market. `tradeInCollection` sends a
    // single id under collection_id and no tile.
    void completeCollections(const Value& ids, TileCoords market) {
        sendRecorded("player", "complete_collections", at(market, {{"collection_ids", ids}}));
    }
    void getCollectionRewards(TileCoords market) { sendRecorded("player", "collect_collections_rewards", at(market)); }
    void registerNewAchievementGroups(const Value& groups) {
        sendRecorded("achievement", "register_new_achievement_group", {{"achievements_table", groups}});
    }
    // Id and group are both texts, so the compiler does not notice when they are swapped.
    void achievementDone(std::string_view id, std::string_view group) {
        sendRecorded("achievement", "achievement_done", {{"achievement_id", id}, {"achievement_group", group}});
    }
    void claimAchievementRewards(std::string_view id) {
        sendRecorded("achievement", "claim_achievement_rewards", {{"id", id}});
    }
    void requestGachaReward() { sendRecorded("gacha", "request_reward"); }
    void completeGachaCollection(std::string_view id) {
        sendRecorded("gacha", "complete_gacha_collection", {{"collection_id", id}});
    }
    // This and the next two send the clock's offset, worked out anew in each call, so a device
    // that has changed its time zone reports the new one.
    void requestDailyRewards() { sendRecorded("daily_rewards", "request_daily_rewards", timezone()); }
    void resetDailyRewardsChain() { sendRecorded("daily_rewards", "reset_chain", timezone()); }
    void restoreDailyRewardsChain() { sendRecorded("daily_rewards", "restore_chain", timezone()); }

    // --- Quests and tutorial
    void startQuest(std::string_view id);
    void finishQuest(std::string_view id);
    // Goes without a record for analytics, unlike the other requests about quests here.
    void deleteTrigger(std::string_view id) { sendUnrecorded("quest", "delete_trigger", {{"id", id}}); }
    // The amount is unsigned: a caller that passes -1 sends a huge number, 4294967295 where an
    // unsigned has 32 bits. Differences have to be checked before the call.
    void spendQuestResources(std::string_view name, unsigned amount, std::string_view questId) {
        sendRecorded("quest", "spend_quest_resources", {{"name", name}, {"amount", amount}, {"questId", questId}});
    }
    // The arguments are packed into one text with carets between them, so an id that holds a caret
    // would blur where a part ends.
    void skipRequirementWithHearts(std::string_view questId, int price, std::string_view requirementObject);
    void setChapterProgress(std::string_view chapterId, int milestone) {
        sendRecorded("quest", "set_chapter_progress", {{"chapter_id", chapterId}, {"milestoneNo", milestone}});
    }
    // The key is questId here and in `spendQuestResources`, but id in `startQuest` and
    // `finishQuest`.
    void skipTimeQuest(std::string_view id) { sendRecorded("quest", "skip_time_quest", {{"questId", id}}); }
    void openedQuestUrl(std::string_view id) { sendRecorded("quest", "opened_quest_url", {{"url_id", id}}); }
    void customActionDone(std::string_view id) { sendRecorded("quest", "custom_action_done", {{"action_id", id}}); }
    void fixTutorialProgress(const Value& progress) {
        sendRecorded("tutorial", "fix_progress", {{"new_progress", progress}});
    }
    void tutorialStepCompleted(std::string_view id) { sendRecorded("tutorial", "step_completed", {{"id", id}}); }
    // The type is an argument beside the id. The group of the request stays "tutorial", as in
    // `setToInfinite`.
    void tutorialAdvanceTime(std::string_view type, std::string_view id) {
        sendRecorded("tutorial", "advance_time", {{"type", type}, {"id", id}});
    }
    void setToInfinite(std::string_view type, std::string_view id) {
        sendRecorded("tutorial", "set_to_infinite", {{"type", type}, {"id", id}});
    }

    // --- Villagers, enemies, animals. Positions are {x, y, orientation}.
    void addVillager(const Value& heroData) { sendRecorded("player", "add_villager", heroData); }
    void saveVillagerTimestamp(std::string_view id) { sendRecorded("player", "save_villager_timestamp", {{"id", id}}); }
    // Has the same action as `spawnEnemies`, and the group tells them apart: "player" here,
    // "quest" there. This one sends a list of enemies beside the positions, the other a single
    // type for all positions.
    void spawnNonQuestEnemies(const Value& enemies, const Value& positions) {
        sendRecorded("player", "spawn_enemies", {{"enemies_list", enemies}, {"positions", positions}});
    }
    void spawnEnemies(std::string_view type, const Value& positions) {
        sendRecorded("quest", "spawn_enemies", {{"type", type}, {"positions", positions}});
    }
    // The level says how many of the minigame's steps have been won.
    void attackMinigame(const Value& enemyId, bool isWon, int level) {
        // The level is sent after a defeat as well. Which of the two it was stands in
        // attack_result.
        sendRecorded("player", "attack_minigame", {{"id", enemyId}, {"attack_result", isWon}, {"level", level}});
    }
    // Belongs to the group "boost" like `boostAction`, but names the boost under boost_id instead
    // of boost.
    void useMinigameBoost(std::string_view id) { sendRecorded("boost", "minigame_use_boost", {{"boost_id", id}}); }
    // The tile is that of the doghouse. The group is "player", while the other requests about the
    // dog use "dog".
    void letTheDogOut(TileCoords doghouse, bool boneUsed) {
        sendRecorded("player", "let_the_dog_out", at(doghouse, {{"bone_used", boneUsed}}));
    }
    void moundDig(TileCoords tile) { sendRecorded("dog", "dig_mound", at(tile)); }
    // Sends the same arguments as `moundDig`, but analytics does not hear of it.
    void timeoutMound(TileCoords tile) { sendUnrecorded("dog", "timeout_single_mound", at(tile)); }
    void checkMounds() { sendUnrecorded("dog", "check_mounds"); }
    void changeDogName(std::string_view name, TileCoords doghouse) {
        sendRecorded("dog", "set_dog_name", at(doghouse, {{"name", name}}));
    }
    void skipCooldown(TileCoords doghouse) { sendUnrecorded("dog", "skip_cooldown", at(doghouse)); }
    void placeSquirrelBox(TileCoords tile) { sendRecorded("squirrel", "place_squirrel_box", at(tile)); }
    void collectSquirrelExtraReward(TileCoords tile) {
        sendUnrecorded("squirrel", "collect_squirrel_extra_reward", at(tile));
    }
    // Names the resource and is recorded, while `collectSquirrelExtraReward` sends just the tile
    // and is not.
    void saveSquirrelExtraReward(std::string_view resourceId, TileCoords tile) {
        sendRecorded("squirrel", "save_squirrel_extra_reward", at(tile, {{"resource_id", resourceId}}));
    }
    void activatePond(TileCoords tile) { sendRecorded("fishing", "activate_pond", at(tile)); }

    // --- Friends
    void visitFriend(std::string_view id) { sendRecorded("friend", "visit_friend", {{"player_id", id}}); }
    void getExtraVisitAwards(std::string_view friendId) {
        sendRecorded("friend", "get_extra_visit_awards", {{"friend_id", friendId}});
    }
    // Nothing is added to the step, so whatever tells which friend is meant must be in it already.
    void completeStepForFriend(const Value& step) { sendRecorded("friend", "friend_settlement_action", step); }
    void sendVisitorMacrosRequest() { sendUnrecorded("friend", "get_visit_macros"); }
    void getFriendActionReward(TileCoords tile) { sendUnrecorded("friend", "get_friend_action_reward", at(tile)); }
    // The ids go as one list under "data", so a single request serves many friends.
    void getLevelInfo(const Value& friendIds) { sendRecorded("friend", "fill_friend_data", {{"data", friendIds}}); }
    // The friend is sent as visitor_id, not as friend_id like in `removeNeighbour` below.
    void deleteVisitMacro(std::string_view friendId) {
        sendRecorded("friend", "delete_visit_macros", {{"visitor_id", friendId}});
    }
    void removeNeighbour(std::string_view friendId) {
        sendRecorded("friend", "remove_neighbour", {{"friend_id", friendId}});
    }
    void getProposedPlayers(int count);
    void getPlayerInfo(std::string_view id) { sendUnrecorded("player_list", "get_player_info", {{"player_id", id}}); }
    void getFriendsList() { sendUnrecorded("player_list", "get_friends_list"); }
    // From here down to `claimRankingReward` the requests share the group "event_ranking", and
    // none of them is recorded for analytics.
    void getContestInfo() { sendUnrecorded("event_ranking", "get_info"); }
    void getContestPage(int startPlace, int endPlace) {
        sendUnrecorded("event_ranking", "get_ranking_page", {{"start_place", startPlace}, {"end_place", endPlace}});
    }
    void getContestFinalReward(std::int64_t end) {
        sendUnrecorded("event_ranking", "get_final_reward_info", {{"event_end", end}});
    }
    void getContestWaitingReward() { sendUnrecorded("event_ranking", "get_waiting_reward_info"); }
    void getContestStatistic() { sendUnrecorded("event_ranking", "get_statistic"); }
    void claimRankingReward() { sendUnrecorded("event_ranking", "claim_rewards"); }
    // On the tile in the middle of the screen.
    void assignPremiumReward(TileCoords tile, std::string_view effect) {
        // The effect is used twice: as an argument it tells the server, and in the list it is
        // turned on in the game when the request goes out. As the request is kept until answered,
        // sending it again brings the effect back after a restart.
        sendUntilAnswered("player", "assign_premium_reward", at(tile, {{"effect", effect}}), {effect});
    }

    // --- Accounts and the news centre
    void bindPartner(std::string_view partnerId) { sendRecorded("mapper", "bind", {{"partnerId", partnerId}}); }
    // Has no group, unlike `bindPartner` and `overwriteConfirmed`, which belong to "mapper".
    void bindConfirmed(std::string_view partnerId) { sendRecorded("", "bind_confirmed", {{"partnerId", partnerId}}); }
    void overwriteConfirmed(std::string_view partnerId) {
        sendRecorded("mapper", "overwrite_confirmed", {{"partnerId", partnerId}});
    }
    void getToken();
    // The variables are themselves the arguments, as in `inviteByCode`. No key is put around them.
    void sendRequest(const Value& variables) { sendRecorded("news_center", "send_request", variables); }
    void inviteByCode(const Value& variables) { sendRecorded("codes", "invite_by_code", variables); }

    // --- Testers
    void cheat(std::string_view action) { sendRecorded("cheater", "cheat", {{"action", action}}); }
    // The text goes back under the key response, and nothing here looks into it.
    void cheatConfirmed(std::string_view response) {
        sendRecorded("cheater", "cheat_confirmed", {{"response", response}});
    }

    // --- What the player gets only once. The device keeps such a request until it has been answered; it goes out again
    // when the next village stands. The server carries it out once.
    void sendDueRequests();

protected:
    // Strikes out all the player's due requests at once, not the one that was answered. Call it
    // when none of them waits any more, or one still on its way would not be sent again.
    void forgetDueRequests();  // they have been answered

    // Sends one request: its group (none for a few), its action and its arguments. Analytics hears of it, under another
    // name or with more data when given, unless `sendStats` is false.
    virtual void createMsg(std::string_view type, std::string_view action, const Value& data = Value::object(),
                           bool sendStats = true, std::string_view statisticName = {},
                           const Value& extraStatisticData = {}) = 0;

private:
    // With and without a record for analytics.
    void sendRecorded(std::string_view type, std::string_view action, const Value& data = Value::object()) {
        // The other parameters of `createMsg` keep their defaults: analytics gets the action's own
        // name and no further data. A request that needs another name calls `createMsg` directly,
        // as `checkPlayersLevel` does.
        createMsg(type, action, data);
    }
    void sendUnrecorded(std::string_view type, std::string_view action, const Value& data = Value::object()) {
        createMsg(type, action, data, false);
    }

    // The global effects are active from now on.
    void sendUntilAnswered(std::string_view type, std::string_view action, const Value& data,
                           const std::vector<std::string_view>& effects = {});
    // Takes an entry as `sendUntilAnswered` builds it, with type, action, data and effects. The
    // entry is sent as it stands and is not stored from here.
    void sendDue(const Value& request);

    // Adds the harbour's tile to each request about the ship. All of them stay out of analytics,
    // the loading of crates included.
    void trade(TileCoords harbour, std::string_view action, const Value& data = Value::object()) {
        sendUnrecorded("trading_buildings", action, at(harbour, data));
    }

    // Sets column and row on the data it is given and returns it. Entries with these names are
    // replaced, so the data should not use them for anything else.
    static Value at(TileCoords tile, Value data = Value::object());
    // Dividing by 60.0 keeps half hours: a clock 330 minutes ahead of UTC is -330 behind and gives
    // 5.5.
    static Value timezone();
};

}  // namespace fern
