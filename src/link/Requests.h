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
    // Sends one request: its group (none for a few), its action and its arguments. Analytics hears of it, under another
    // name or with more data when given, unless `sendStats` is false.
    virtual void createMsg(std::string_view type, std::string_view action, const Value& data = Value::object(),
                           bool sendStats = true, std::string_view statisticName = {},
                           const Value& extraStatisticData = {}) = 0;

    // --- Session and player
    void login();
    void getState();
    void requestVolatileContent() { ask("player", "get_volatile_content"); }
    void gameLoaded() { tell("player", "game_loaded"); }
    void setAvatar(std::string_view avatar) { tell("player", "set_avatar", {{"avatar", avatar}}); }
    void setNick(std::string_view nick) { tell("player", "set_nick", {{"nick", nick}}); }
    void changeVillageName(std::string_view name) { tell("player", "change_village_name", {{"new_name", name}}); }
    void setRateState(std::int64_t timeStamp, bool didRate) {
        tell("player", "set_rate_state", {{"timeStamp", timeStamp}, {"didRate", didRate}});
    }
    void dontShowThisBoardsAgain(const Value& boards, std::string_view type) {
        tell("player", "remove_boards", {{"boards_list", boards}, {"boards_type", type}});
    }
    void enableNotifications(bool reward = false) { tell("player", "enable_notifications", {{"reward", reward}}); }
    void disableNotifications() { tell("player", "disable_notifications"); }

    // --- Experience, energy, resources
    void checkPlayersLevel();
    void requestEnergyInfo(std::string_view friendId = {});
    void addEnergy(int amount) { tell("energy", "add_energy", {{"amount", amount}}); }
    void useExtraEnergy(int amount) { tell("energy", "use_extra_energy", {{"amount", amount}}); }
    void removeStashedEnergy(std::string_view name) { tell("energy", "remove_stashed_energy", {{"name", name}}); }
    void energyPopupOpened() { ask("energy", "energy_popup_opened"); }
    void sellCharacteristic(std::string_view id, int quantity) {
        tell("player", "sell_characteristic", {{"id", id}, {"quantity", quantity}});
    }

    // --- Buying
    // Packets are {packet_code, amount, is_primary_cost}.
    void buyPackets(const Value& packets, bool showDrops = true) {
        tell("buy", "buy_packets", {{"packets", packets}, {"send_drops", showDrops}});
    }
    void acceptOrboDeal(std::string_view dealId) { tell("buy", "accept_deal", {{"deal_id", dealId}}); }
    void cancelOffer(std::string_view offerId) { tell("player", "cancel_offer", {{"offer_id", offerId}}); }
    // {product_id, quantity, store, receipt-data}
    void paidForItem(const Value& purchase) { tell("payments", "paid_for_item", purchase); }

    // --- The map
    void getMap() { ask("player", "get_map"); }
    void completeBuilding(TileCoords tile, std::string_view id) {
        tell("building", "complete_building", at(tile, {{"id", id}}));
    }
    void sell(TileCoords tile, std::string_view id, std::string_view type) {
        tell("building", "sell", at(tile, {{"id", id}, {"type", type}}));
    }
    void hireFriend(TileCoords tile, std::string_view friendId) {
        tell("building", "hire_friend", at(tile, {{"friend_id", friendId}}));
    }
    void craftItem(TileCoords tile, std::string_view recipeId) {
        tell("crafting", "craft_item", at(tile, {{"recipe_id", recipeId}}));
    }
    void startHeroProduction(TileCoords tile, std::string_view productionId, std::string_view villagerId) {
        tell("player", "start_hero_production",
             at(tile, {{"production_id", productionId}, {"villager_id", villagerId}}));
    }
    void restockDistributionBuilding(TileCoords tile, std::string_view id) {
        tell("player", "restock_distribution_building", at(tile, {{"id", id}}));
    }
    // Growables are {column, row, id}.
    void spawnGrowables(const Value& growables) { tell("player", "spawn_growables", {{"growables", growables}}); }
    void takeFromStash(std::string_view objectId) { tell("stash", "take_from_stash", {{"object_id", objectId}}); }
    void sellFromStash(const Value& stashedObject, int quantity) {
        tell("stash", "sell_from_stash", {{"stashedObject", stashedObject}, {"quantity", quantity}});
    }
    void positionSprite(const Value& uid, std::string_view metric, int abscissa, int ordinate) {
        tell("sprite", "position_sprite",
             {{"type", "fixed_placement"},
              {"uid", uid},
              {"metric", metric},
              {"abscissa", abscissa},
              {"ordinate", ordinate}});
    }
    void spriteAction(const Value& uid) { tell("sprite", "sprite_action", {{"uid", uid}}); }

    // --- Magic. Objects are [uid, more], tiles are [column, row], points are in the world.
    void boostAction(const Value& objects, std::string_view boostId) {
        tell("boost", "boost_action", {{"data", objects}, {"boost", boostId}});
    }
    void stateChangeAction(const Value& tiles, std::string_view stateChangeId) {
        tell("state_change", "state_change", {{"data", tiles}, {"state_change", stateChangeId}});
    }
    void useRecipe(std::string_view recipeId, double x, double y) {
        tell("couldron", "use_recipe", {{"id", recipeId}, {"x", x}, {"y", y}});
    }
    void cancelOneShotKill() { tell("couldron", "cancel_one_shot_kill"); }

    // --- Collections, achievements, draws, daily rewards
    void tradeInCollection(std::string_view id) { tell("player", "trade_in_collection", {{"collection_id", id}}); }
    void completeCollections(const Value& ids, TileCoords market) {
        tell("player", "complete_collections", at(market, {{"collection_ids", ids}}));
    }
    void getCollectionRewards(TileCoords market) { tell("player", "collect_collections_rewards", at(market)); }
    void registerNewAchievementGroups(const Value& groups) {
        tell("achievement", "register_new_achievement_group", {{"achievements_table", groups}});
    }
    void achievementDone(std::string_view id, std::string_view group) {
        tell("achievement", "achievement_done", {{"achievement_id", id}, {"achievement_group", group}});
    }
    void claimAchievementRewards(std::string_view id) {
        tell("achievement", "claim_achievement_rewards", {{"id", id}});
    }
    void requestGachaReward() { tell("gacha", "request_reward"); }
    void completeGachaCollection(std::string_view id) {
        tell("gacha", "complete_gacha_collection", {{"collection_id", id}});
    }
    void requestDailyRewards() { tell("daily_rewards", "request_daily_rewards", timezone()); }
    void resetDailyRewardsChain() { tell("daily_rewards", "reset_chain", timezone()); }
    void restoreDailyRewardsChain() { tell("daily_rewards", "restore_chain", timezone()); }

    // --- Quests and tutorial
    void startQuest(std::string_view id);
    void finishQuest(std::string_view id);
    void deleteTrigger(std::string_view id) { ask("quest", "delete_trigger", {{"id", id}}); }
    void spendQuestResources(std::string_view name, unsigned amount, std::string_view questId) {
        tell("quest", "spend_quest_resources", {{"name", name}, {"amount", amount}, {"questId", questId}});
    }
    void setChapterProgress(std::string_view chapterId, int milestone) {
        tell("quest", "set_chapter_progress", {{"chapter_id", chapterId}, {"milestoneNo", milestone}});
    }
    void skipTimeQuest(std::string_view id) { tell("quest", "skip_time_quest", {{"questId", id}}); }
    void openedQuestUrl(std::string_view id) { tell("quest", "opened_quest_url", {{"url_id", id}}); }
    void customActionDone(std::string_view id) { tell("quest", "custom_action_done", {{"action_id", id}}); }
    void fixTutorialProgress(const Value& progress) { tell("tutorial", "fix_progress", {{"new_progress", progress}}); }
    void tutorialStepCompleted(std::string_view id) { tell("tutorial", "step_completed", {{"id", id}}); }
    void tutorialAdvanceTime(std::string_view type, std::string_view id) {
        tell("tutorial", "advance_time", {{"type", type}, {"id", id}});
    }
    void setToInfinite(std::string_view type, std::string_view id) {
        tell("tutorial", "set_to_infinite", {{"type", type}, {"id", id}});
    }

    // --- Villagers, enemies, animals. Positions are {x, y, orientation}.
    void addVillager(const Value& heroData) { tell("player", "add_villager", heroData); }
    void saveVillagerTimestamp(std::string_view id) { tell("player", "save_villager_timestamp", {{"id", id}}); }
    void spawnNonQuestEnemies(const Value& enemies, const Value& positions) {
        tell("player", "spawn_enemies", {{"enemies_list", enemies}, {"positions", positions}});
    }
    void spawnEnemies(std::string_view type, const Value& positions) {
        tell("quest", "spawn_enemies", {{"type", type}, {"positions", positions}});
    }
    void letTheDogOut(TileCoords doghouse, bool boneUsed) {
        tell("player", "let_the_dog_out", at(doghouse, {{"bone_used", boneUsed}}));
    }
    void moundDig(TileCoords tile) { tell("dog", "dig_mound", at(tile)); }
    void timeoutMound(TileCoords tile) { ask("dog", "timeout_single_mound", at(tile)); }
    void checkMounds() { ask("dog", "check_mounds"); }
    void changeDogName(std::string_view name, TileCoords doghouse) {
        tell("dog", "set_dog_name", at(doghouse, {{"name", name}}));
    }
    void skipCooldown(TileCoords doghouse) { ask("dog", "skip_cooldown", at(doghouse)); }
    void placeSquirrelBox(TileCoords tile) { tell("squirrel", "place_squirrel_box", at(tile)); }
    void collectSquirrelExtraReward(TileCoords tile) { ask("squirrel", "collect_squirrel_extra_reward", at(tile)); }
    void saveSquirrelExtraReward(std::string_view resourceId, TileCoords tile) {
        tell("squirrel", "save_squirrel_extra_reward", at(tile, {{"resource_id", resourceId}}));
    }
    void activatePond(TileCoords tile) { tell("fishing", "activate_pond", at(tile)); }

    // --- Friends
    void visitFriend(std::string_view id) { tell("friend", "visit_friend", {{"player_id", id}}); }
    void sendVisitorMacrosRequest() { ask("friend", "get_visit_macros"); }
    void getFriendActionReward(TileCoords tile) { ask("friend", "get_friend_action_reward", at(tile)); }
    void getLevelInfo(const Value& friendIds) { tell("friend", "fill_friend_data", {{"data", friendIds}}); }
    void deleteVisitMacro(std::string_view friendId) {
        tell("friend", "delete_visit_macros", {{"visitor_id", friendId}});
    }
    void removeNeighbour(std::string_view friendId) { tell("friend", "remove_neighbour", {{"friend_id", friendId}}); }
    void getProposedPlayers(int count);
    void getPlayerInfo(std::string_view id) { ask("player_list", "get_player_info", {{"player_id", id}}); }
    void getFriendsList() { ask("player_list", "get_friends_list"); }
    void claimRankingReward() { ask("event_ranking", "claim_rewards"); }
    // On the tile in the middle of the screen.
    void assignPremiumReward(TileCoords tile, std::string_view effect) {
        tell("player", "assign_premium_reward", at(tile, {{"effect", effect}}));
    }

    // --- Accounts and the news centre
    void bindPartner(std::string_view partnerId) { tell("mapper", "bind", {{"partnerId", partnerId}}); }
    void bindConfirmed(std::string_view partnerId) { tell("", "bind_confirmed", {{"partnerId", partnerId}}); }
    void overwriteConfirmed(std::string_view partnerId) {
        tell("mapper", "overwrite_confirmed", {{"partnerId", partnerId}});
    }
    void getToken();
    void sendRequest(const Value& variables) { tell("news_center", "send_request", variables); }
    void inviteByCode(const Value& variables) { tell("codes", "invite_by_code", variables); }

    // --- Testers
    void cheat(std::string_view action) { tell("cheater", "cheat", {{"action", action}}); }
    void cheatConfirmed(std::string_view response) { tell("cheater", "cheat_confirmed", {{"response", response}}); }

private:
    void tell(std::string_view type, std::string_view action, const Value& data = Value::object()) {
        createMsg(type, action, data);
    }
    // Without a word to analytics.
    void ask(std::string_view type, std::string_view action, const Value& data = Value::object()) {
        createMsg(type, action, data, false);
    }

    static Value at(TileCoords tile, Value data = Value::object());
    static Value timezone();
};

}  // namespace fern
