/*
 * Pairs the server's messages with the forms their data must have, and sifts the data by them.
 * Forms for single values are combined into rewards, saved objects, table rows and the player's
 * state, and these into the entries of `forms`. `find` gives the entry for a message, and its
 * `admit` cuts out what can be done without, logs the fault and tells whether the rest is usable.
 * The constants are built during static initialisation from top to bottom, so one that uses
 * another must stand below it. Ids are looked up in `G::cnt` only when data is sifted, so the
 * forms can be built before there is any content.
 */
#include "link/MessageForms.h"

#include <algorithm>
#include <limits>

#include "buildings/special/Stonehenge.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "economy/RewardUtil.h"
#include "link/ClientToServer.h"
#include "quests/QuestManager.h"
#include "social/VisitManager.h"
#include "world/WorldObjectKind.h"

// The limits lie far beyond what a sound server sends. They keep sums within their types, and loops and windows short.
// What a window waits for is spare as a whole, so that the window always hears an answer.
namespace fern {

namespace {

// It bounds `map_size`, and its square, 200 * 200 = 40,000, bounds the lists of saved tiles. Raise
// it here and both follow.
constexpr int largestMap = 200;                // tiles along a side
// In seconds since 1970, the first second of that year in UTC. It is far too large for 32 bits,
// but a double still holds it exactly.
constexpr double endOfTime = 253'402'300'800;  // the year 10000
constexpr std::size_t few = 20, many = 200, rows = 10'000;

// A wrong item is dropped and the others stay; use `Form::wholeList` where a gap would do harm.
// Without a second argument the limit is 200 items, so lists that grow with the player pass
// `rows`.
Form list(Form item, std::size_t longest = many) { return Form::list(std::move(item), longest); }
Form tuple(std::vector<Form> items) { return Form::tuple(std::move(items)); }
// Members that are not named here do not spoil the record, so the server may add new ones.
// `record({})` therefore asks only for a record.
Form record(std::vector<Form::Named> members) { return Form::record(std::move(members)); }

// --- Single values

const Form unread = Form::unread();
// Of any shape, but bounded in size, for data that is handed on without a closer look at its
// members.
const Form plain = Form::plain();
// Also the form of an id that is not looked up. By the loose rules of `Value` a number passes too,
// so an id may come as 17 or as "17".
const Form name = Form::text(256);
const Form longText = Form::text(4096);
// Two of these still add up within an int: 1e9 + 1e9 is 2,000,000,000, below 2,147,483,647. Three
// need not.
const Form count = Form::number(0, 1e9);
// Wider than `count`, because a saved amount at the very limit of an int must still load.
const Form stock = Form::number(0, std::numeric_limits<int>::max());  // what a player has saturates there
// The one to use for amounts that may stand below zero, such as a characteristic, the energy or
// the premium of a player. With `count` a debt would be wrong.
const Form balance = Form::number(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());  // or a debt
// A span, not a date: it reaches about 31 years either way, and may be negative when the time has
// already passed. Points in time take `moment`.
const Form seconds = Form::number(-1e9, 1e9);
const Form moment = Form::number(0, endOfTime);
const Form coordinate = Form::number(-1e6, 1e6);  // of a tile or a point, which need not lie on the map

// --- Ids

using Ids = Form (*)(std::string_view table);

// Has the signature of `idIn`, so that either can be passed as `Ids`. It ignores the table and
// never touches `G::cnt`, which lets a state be sifted before the content is there.
Form anyId(std::string_view) { return name; }

// The lambda keeps `table` and `key` as views, which own nothing. Pass constants or literals that
// live as long as the form, never a temporary string.
Form rowIn(std::string_view table, std::string_view key) {
    // `G::cnt` is read at each check and not captured, so the form follows content that is
    // replaced later. It must point to content by the time data is sifted.
    return name.that([table, key](const Value& id) { return G::cnt->hasRow(table, id, key); },
                     "a row of " + std::string(table));
}

Form idIn(std::string_view table) { return rowIn(table, "id"); }

// `kind` is the form for an id other than "gift". The live message passes rows of the parameters,
// a saved box the table of its kind.
Form squirrelBox(const Form& kind) { return Form::by("id", {{"gift", record({})}}, record({{"id", kind}})); }

// --- What several messages hold

bool namesGoods(std::string_view member) {
    // Matched as parts of the member's name, and by case: "price" also finds "item_price", and
    // "energy" finds "max_energy". A new kind of price whose name holds none of these words needs
    // one here, or a negative value in it goes unnoticed.
    constexpr std::string_view words[] = {"cost",     "price",  "amount",     "ingredients", "capacity",
                                          "discount", "boosts", "multiplier", "reward",      "energy",
                                          "offer",    "xp_",    "gift"};
    return std::ranges::any_of(words, [&](std::string_view word) { return member.find(word) != member.npos; });
}

// A price below zero would pay the player. The value of a parameter goes by its id.
bool holdsDebt(const Value& data, bool isGoods) {
    // `isGoods` is passed down and never reset, so beneath a member such as "reward" any number
    // below 0 counts, whatever its own name. Elsewhere, as in {"x": -5}, negative numbers are
    // fine.
    if (isGoods && data.toReal() < 0) return true;
    // For {"id": "xp_bonus", "value": -5} the member is "value", so the id is tested in its place.
    // It contains "xp_", the call goes down with `isGoods` true, and -5 is found to be a debt.
    // With the id "offset" the same -5 would pass.
    for (const auto [member, value] : data.members())
        if (holdsDebt(value, isGoods || namesGoods(member == "value" ? data["id"].text() : member))) return true;
    // The items of a list have no names of their own, so they inherit `isGoods` from the member
    // that holds the list: {"cost": [3, -1]} is a debt.
    return std::ranges::any_of(data.items(), [&](const Value& item) { return holdsDebt(item, isGoods); });
}

// Menhirs are asked for separately, and either answer is enough. As `rewards` is a list, a reward
// that neither knows is dropped and the player still gets the others.
bool isReward(const Value& reward) { return Stonehenge::isMenhir(reward) || RewardUtil::isKnown(reward); }

// The type of an offer holds the factor for its prices.
const Form rewardType =
    plain.that([](const Value& type) { return !holdsDebt(type, true); }, "without a number below 0");
// Only the shape and the sign are checked here. `contestStatistic` uses it in this bare form,
// while `rewards` adds the question whether the content knows the reward.
const Form reward = record({{"type", rewardType}, {"amount", count.optional()}});
const Form rewards = list(reward.that(isReward, "a reward that the content knows"));
const Form harbour = idIn(Tables::TRADING_BUILDINGS);
const Form place = tuple({coordinate, coordinate});

// `type` and the two coordinates are required, and a health that is present but wrong spoils the
// enemy too. In the lists of enemies that costs one enemy, not the message.
Form enemy(Ids id) {
    return record({{"type", id(Tables::ENEMY)},
                   {"x", coordinate},
                   {"y", coordinate},
                   {"current_health", count.optional()},
                   {"max_health", count.optional()},
                   {"host", name.optional()}});
}

Form sprite(Ids id) {
    return record({{"id", id(Tables::SPRITE)},
                   {"uid", Form::number(0, std::numeric_limits<unsigned>::max())},
                   {"placement_behaviour", record({{"coord", place.optional()}}).optional()}});
}

// A squirrel box may hold a gift, which has no row.
Form savedKind(const WorldObjectKind& kind, Ids id) {
    // `id` is called with the table now, while the form is built; the lookup itself waits for the
    // data.
    if (kind.type == "squirrel_box") return squirrelBox(id(kind.table));
    // Kinds without a table have no id to look up, so any record will do for them.
    return kind.table.empty() ? record({}) : record({{"id", id(kind.table)}});
}

// The cases come from `WorldObjectKind::all()`, so a kind added there is checked here without a
// change. `ofOtherType` decides about the remaining types: on a tile any name passes, in a
// respawner it has to be an enemy.
Form savedObject(Ids id, Form ofOtherType) {
    std::vector<Form::Named> kinds;
    for (const WorldObjectKind& kind : WorldObjectKind::all()) kinds.push_back({kind.type, savedKind(kind, id)});
    return Form::by("type", std::move(kinds), std::move(ofOtherType));
}

// Without a type it is of the respawner's.
Form respawned(Ids id) {
    // Here `type` is itself the id of an enemy. It is tried only after the kinds of world objects,
    // so an enemy whose id equals the type of such a kind would be read as that object.
    const Form ofEnemy =
        record({{"type", id(Tables::ENEMY)}, {"current_health", count.optional()}, {"max_health", count.optional()}});
    return Form::by("type", {{"", record({{"id", name.optional()}})}}, savedObject(id, ofEnemy));
}

Form savedTile(Ids id) {
    // Damage stays as small as it can: a wrong object is dropped from its tile, a wrong list of
    // objects reads as missing, and a wrong tile leaves its key standing alone.
    return record({{"objects", list(savedObject(id, record({{"type", name}})), few).spare()}}).spare();
}

// A wrong key, unlike a wrong value, costs the whole tile, since its place is then unknown. At the
// limits a map holds 40,000 tiles of 20 objects, or 800,000 objects.
Form savedMap(Ids id) { return list(record({{"key", place}, {"value", savedTile(id)}}), largestMap * largestMap); }

// Only the name is required, so a short entry such as ["north"] passes. A later item that is
// present but wrong drops its entry from the list.
const Form boughtLand = list(tuple({name, count.optional(), count.optional(), moment.optional()}), rows);

// The caller says how to check the collection: the saved state takes a mere number, while the
// message that gives the reward demands a row with that "order".
Form dailyProgress(const Form& collection) {
    return record(
        {{"current_collection", collection}, {"current_week", count.optional()}, {"current_day", count.optional()}});
}

// Only "spawn_growables" has its parameters checked, as pairs of a growable's id and a count; a
// wrong pair is dropped. Other effects need no more than a name.
const Form effect =
    Form::by("name", {{"spawn_growables", record({{"param", list(tuple({idIn(Tables::GROWABLE), count}))}})}},
             record({{"name", name}}));

// When the second item is "acceleration_disabled" the first is not looked up, so that board needs
// no row in the news. For other boards the first item must be an id there.
const Form board =
    tuple({name, name})
        .that(
            [](const Value& one) { return one[1] == "acceleration_disabled" || G::cnt->hasRow(Tables::NEWS, one[0]); },
            "a board that the content knows");

// The same two members also stand in "session_inited", where they come along with the session's
// id.
const Form newsCentre = record({{"nc_status", name.spare()}, {"nc_token", longText.spare()}});

// The nick may be wrong without harm, but a wrong `level` is not spare and drops the card from its
// list.
const Form playerCard = record({{"user_id", name},
                                {"nick", name.spare()},
                                {"level", count.optional()},
                                {"last_action", moment.spare()},
                                {"event_ranking_points", count.spare()},
                                {"event_ranking_place", count.spare()}});
// The place is required here: an entry without it could not be put in order, so it is dropped
// while the rest of the page stays.
const Form ranking = list(record({{"player_id", name},
                                  {"nick", name.spare()},
                                  {"level", count.spare()},
                                  {"calculated_points", count.spare()},
                                  {"ranking_point", count.spare()},
                                  {"ranking_place", count}}),
                          rows);
// Spare inside and out: a wrong ranking still leaves `last_place`, and wrong data as a whole reads
// as missing instead of being refused.
const Form rankingPage = record({{"ranking", ranking.spare()}, {"last_place", count.spare()}}).spare();
const Form rankingReward =
    record({{"reward", rewards.spare()}, {"player_place", count.spare()}, {"timestamp", seconds.spare()}}).spare();
// Its last two items are the enemies beaten, and the reward that is owed with its place.
const Form contestStatistic = tuple({plain, plain, plain, plain, list(tuple({name, count})).spare(),
                                     tuple({list(reward).optional(), count.optional()}).spare()});

// A row that the content does not know is its to report.
const Form transaction = Form::by(
    "type",
    {{"item", record({{"table", name}, {"param", name}, {"amount", count.optional()}})},
     {"buy",
      record({{"amount", count.optional()}, {"packet", record({{"item_table", name}, {"item_id", name}}).optional()}})},
     {"hired_friend", record({{"building_id", name}, {"friend_id", name}})},
     {"freegift", record({{"id", name}})},
     {"neighbourInvited", record({{"id", name}})},
     {"async_reply", unread.that([](const Value& reply) { return reply["event"].isText(); }, "a reply with an event")}},
    record({{"type", name}, {"item_index", count.optional()}}));

// --- Rows of the content

constexpr const char* withoutDebt = "a row without a price or reward below 0";

Form row(std::vector<Form::Named> members) {
    // The further members are given as `plain` without `spare`, unlike in the usual `record`. An
    // outsized one therefore spoils the row and is not silently left out of it. The debt test
    // starts with `isGoods` false, so each member is judged by its own name first.
    return Form::record(std::move(members), plain)
        .that([](const Value& one) { return !holdsDebt(one, false); }, withoutDebt);
}

// Whatever holds rows of the table that this member names. For each of these numbers the game makes something.
Form ofTable(std::string_view member, Form (*holding)(Form row)) {
    // From 0 to 200, so an expansion spans at most 200 * 200 = 40,000 tiles. A missing number is
    // accepted, a wrong one spoils the row.
    const Form some = Form::number(0, many).optional();
    // `member` is where the message names its table: "id" for whole tables, "table" for single
    // rows. `holding` wraps the row's form in what the message puts around it, so the limits for a
    // table are written once and serve `wholeTable`, `volatileRow` and `shopItem` alike.
    return Form::by(
        member,
        {{Tables::EXPANSIONS, holding(row({{"width", some}, {"height", some}, {"anchor_point", place.optional()}}))},
         {Tables::DAILY_REWARDS, holding(row({{"daily_rewards", record({{"len", some}}).optional()}}))},
         {Tables::ENEMY, holding(row({{"max_health", Form::number(0, 1000).optional()}}))},
         {Tables::CHAPTER, holding(row({{"milestones", Form::wholeList(name, few).optional()}}))},
         {Tables::SOUND, holding(row({{"count", some}}))},
         {Tables::PARAMETERS_OF_MAP, holding(unread)}},
        holding(row({})));
}

// It replaces the stored one, which is better than a table with holes.
Form wholeTable(Form ofRow) {
    // One wrong row spoils its table, which the list in "set_content" then drops while it keeps
    // the other tables. The id must be a real text and not empty, without the usual leniency for
    // numbers.
    return record({{"id", name.that(&Value::isText, "a text").that(&Value::isTrue, "a name")},
                   {"items", Form::wholeList(std::move(ofRow), 10 * rows)}});
}

// The key stands for the id, which the row itself may lack.
Form volatileRow(Form ofRow) {
    // The row's own test goes by its "id" and would miss a debt when there is none. With the key
    // "build_cost" and the value {"value": -5}, the key contains "cost", so -5 is judged as goods
    // and the row is refused.
    const auto isFair = [](const Value& one) {
        return !holdsDebt(one["value"]["value"], namesGoods(one["key"].text()));
    };
    return record({{"table", name}, {"key", name}, {"value", std::move(ofRow)}}).that(isFair, withoutDebt);
}

Form shopItem(Form ofRow) {
    // No key stands beside the record here, so the row itself has to carry its id. `toText` lets a
    // number serve as one.
    const auto hasId = [](const Value& one) { return !one["id"].toText().empty(); };
    return record({{"table", name}, {"record", ofRow.that(hasId, "a row with an id")}});
}

// --- The player's state

bool isTutorialProgress(const Value& progress) { return progress.isList() || progress == "completed"; }
// An empty or false value means that none is chosen and passes. Since the member is spare, any
// other text reads as missing.
bool isAvatar(const Value& avatar) { return !avatar.isTrue() || avatar == "he" || avatar == "she"; }

// Starts at 1, since a map without tiles is of no use; the upper end matches the limit for the
// list of tiles.
const Form mapSide = Form::number(1, largestMap);
const Form names = list(name, rows).spare();
const Form visits = list(tuple({name, moment}), rows).spare();

// Entries with a wrong id are dropped one by one. A wrong `status` only reads as missing, so the
// quest or achievement itself is kept.
Form progress(Form id) { return list(record({{"id", std::move(id)}, {"status", list(record({})).spare()}}), rows); }

// A building stands under its own type, and the record of gifts may name anything.
Form stashed(Ids id) {
    // `id` is captured by value; it is a plain pointer to a function, so nothing can dangle.
    const auto of = [id](std::string_view table) { return record({{"id", id(table)}}); };
    const Form anything = record({{"id", name}});
    std::vector<Form::Named> kinds;
    for (const std::string_view table :
         {Tables::CROPS, Tables::FRUIT_TREE, Tables::GROWABLE, Tables::DECORATIONS, Tables::ENERGY, Tables::RECIPE})
        kinds.push_back({table, of(table)});
    // `basic_stash_type` is asked first, and only when it is neither buildings nor gifts does
    // `specific_type` choose the table. A type outside the listed tables needs just a name as its
    // id.
    return Form::by("basic_stash_type",
                    {{Tables::STASH_BUILDINGS, of(Tables::BUILDINGS)}, {Tables::STASH_GIFTS, anything}},
                    Form::by("specific_type", kinds, anything));
}

Form chapter(Ids id) {
    // Both a missing id and `NO_CHAPTER` are valid states between chapters and have no row, so
    // they must be caught before the lookup.
    return Form::by("id", {{"", record({{"id", name.optional()}})}, {QuestManager::NO_CHAPTER, record({})}},
                    record({{"id", id(Tables::CHAPTER)}, {"milestoneCount", count.spare()}}));
}

// Only `map_size`, `game_map`, `content_version` and `characteristics` are required, and
// `tutorial` must be right if it is there; the others are spare. The ids given by `id` stand
// inside lists or spare members, so one that the content lacks costs its item and not the state.
// Keep it so when you add a member, or an old save with a removed id will no longer load.
Form playerState(Ids id) {
    return record({
        {"map_size", tuple({mapSide, mapSide})},
        {"game_map", savedMap(id)},
        {"content_version", record({{"version", name}, {"revision", count}})},
        {"characteristics", list(record({{"name", name}, {"amount", balance.spare()}}), rows)},
        {"avatar", name.that(isAvatar, "\"he\" or \"she\"").spare()},
        {"tutorial", plain.that(isTutorialProgress, "a list, or \"completed\"").optional()},
        {"nick", name.spare()},
        {"village_name", name.spare()},
        {"bought_expansions", boughtLand.spare()},
        {"active_quests", progress(id(Tables::QUESTS)).spare()},
        {"completed_quests", names},
        {"active_triggers", list(record({{"type", name}}), rows).spare()},
        {"chapter_info", chapter(id).spare()},
        {"stash", list(record({{"key", stashed(id)}, {"value", stock}}), rows).spare()},
        {"villagers", list(record({{"id", id(Tables::HERO)}})).spare()},
        {"crew", list(record({{"id", name}, {"timestamp", moment.spare()}})).spare()},
        {"enemies", list(enemy(id), rows).spare()},
        {"global_effects", names},
        {"respawner",
         list(record({{"id", id(Tables::RESPAWNERS)}, {"pending", list(tuple({plain, respawned(id)}), rows).spare()}}))
             .spare()},
        {"sprites", list(sprite(id), rows).spare()},
        {"special_offers",
         list(record({{"id", id(Tables::SPECIAL_OFFERS)}, {"value", count.optional()}, {"end_time", moment}})).spare()},
        {"daily_rewards", dailyProgress(count).spare()},
        {"done_achievements", list(id(Tables::ACHIEVEMENT), rows).spare()},
        {"active_achievements", progress(name).spare()},
        {"collections_in_progress",
         list(record({{"id", id(Tables::COLLECTION)}, {"trading_start_time", moment}}), rows).spare()},
        {"collections_counters", list(record({{"id", name}, {"count", count}}), rows).spare()},
        {"premium_unlocks", names},
        {"neighbours_info", list(record({{"id", name}, {"energy", count.spare()}}), rows).spare()},
        {"visited_friends", visits},
        {"posted_help", visits},
        {"event_statistic", contestStatistic.spare()},
        {"preciousness_level", count.spare()},
        {"remaining_mounds", count.spare()},
        {"squirrels_saved", count.spare()},
        {"squirrel_extra_reward_eligibility", count.spare()},
        {"minigame_rank_points", count.spare()},
        {"last_fishing_activation_time", moment.spare()},
        {"squirrel_timestamp", moment.spare()},
    });
}

// This and the next two tell whether the game can go on when the message is refused. They are
// called at that moment, not when the table is built.
bool always() { return true; }
// Later on a refused time can be passed over, as the game already has one to go by.
bool isStarting() { return !G::hasBeenInitialized; }
// The manager is tested first because there may be none yet. Only while a village is loading does
// the player wait for its map.
bool isTravelling() { return G::visitMgr && G::visitMgr->loadingVillage; }

// Each entry is a name, a form and, for a few, the test whether a refusal is fatal. Names are
// compared letter by letter, so keep the server's spelling as it is. "set_state" takes `anyId`, as
// it may arrive before the content; messages that act on the running game take `idIn`.
const std::vector<MessageForm> forms = {
    // The session
    {"session_inited", record({{"session_id", name}, {"nc_status", name.spare()}, {"nc_token", longText.spare()}}),
     always},
    {"token_received", newsCentre},
    {"update_required", record({{"download_url", longText.spare()}}).spare()},
    {"public_key", record({{"key", longText}})},
    {"confirm_cheat", record({{"challange", longText}})},
    {"filter_update", record({{"accept_after", moment.optional()}, {"filters", list(record({})).optional()}})},
    {"start_hero_production", plain},
    {"logged_in", unread},
    {"multiple_logins", unread},
    {"error_occured", unread},
    {"incorrect_session_id", unread},
    {"no_session", unread},
    {"bad_host", unread},
    {"invalid_authentication", unread},
    {"fraud", unread},
    {"set_cookie", unread},
    {"active_daily_events", unread},
    {"language_set", unread},
    {"ask_friends", unread},
    {"minigame_use_boost", unread},
    {"set_hero_production", unread},

    // The state and the content
    {"set_state",
     record(
         {{"player_state", playerState(anyId)},
          {"content_url", longText},
          {"last_action_time", moment.spare()},
          {"code", name.spare()},
          {"collections_completed",
           list(record({{"player_id", name.spare()}, {"sets", list(record({{"id", name}}), rows).spare()}})).spare()}}),
     always},
    {"set_time", record({{"timestamp", Form::number(1, endOfTime)}}), isStarting},
    {"set_content", record({{"content", record({{"tables", Form::list(ofTable("id", wholeTable), rows, 1)}})}})},
    {"set_volatile_content", record({{"content", list(ofTable("table", volatileRow), rows)}})},
    {"add_shop_item", ofTable("table", shopItem)},

    // Rewards
    {"drop", record({{"drops", rewards.spare()},
                     {"source", name.spare()},
                     {"x", coordinate.spare()},
                     {"y", coordinate.spare()},
                     {"column", coordinate.spare()},
                     {"row", coordinate.spare()},
                     {"enemy", enemy(idIn).spare()}})},
    {"level_up", record({{"rewards", rewards.spare()}, {"plots_count", count.spare()}})},
    {"update_transactions", record({{"transactions", list(transaction, rows)}})},
    {"hero_production_completed", record({{"building_id", name.spare()}, {"rewards", rewards}})},
    {"set_energy_info", record({{"energy", balance},
                                {"max_energy", count.optional()},
                                {"replenish_time_left", seconds.spare()},
                                {"second_slot", idIn(Tables::ENERGY_SLOTS).spare()},
                                {"third_slot", idIn(Tables::ENERGY_SLOTS).spare()}})},
    {"collection_traded_in",
     record({{"collection_in_progress", record({{"id", idIn(Tables::COLLECTION)}, {"trading_start_time", moment}})}})},
    {"gacha_reward", record({{"rewards", rewards.spare()}}).spare()},
    {"give_daily_reward", record({{"daily_reward_info", dailyProgress(rowIn(Tables::DAILY_REWARDS, "order"))}})},
    {"daily_reward_chain_broken", record({{"skipped_days", count}})},
    {"handle_notification_reward", record({{"notification_id", name.spare()}, {"reward", rewards}})},
    {"payment_status",
     record({{"status", name.spare()}, {"transaction_id", longText.spare()}, {"product_id", name.spare()}})},

    // Land and enemies
    {"bought_expansion", record({{"expansion_id", idIn(Tables::EXPANSIONS)}, {"expansion_hp", count}})},
    {"unlock_expansion", record({{"expansion_id", idIn(Tables::EXPANSIONS)},
                                 {"expansion_hp", count.spare()},
                                 {"tiles", list(tuple({place, savedTile(idIn)}), largestMap* largestMap)}})},
    {"expansion_info",
     record({{"expansion_id", idIn(Tables::EXPANSIONS)}, {"hp", count}, {"last_update_timestamp", moment}})},
    {"init_enemies", record({{"enemies", list(enemy(idIn))}})},
    {"set_spawned_enemies", record({{"enemy_list", list(enemy(idIn))}})},
    {"spawn_enemies", record({{"enemy_list", list(plain)}})},
    {"respawning", record({{"id", idIn(Tables::RESPAWNERS)}, {"uid", plain}, {"state", respawned(idIn)}})},
    {"attack_minigame", record({{"minigame_rank_points", count}})},

    // What stands on the map
    {"load_map", record({{"players_map", savedMap(idIn)}, {"bought_expansions", boughtLand.spare()}}), isTravelling},
    {"dog_dig_hole", unread},
    {"dog_go_home", unread},
    {"terrain_grow_ok", unread},
    {"mounds_checked", unread},
    {"place_squirrel_box", squirrelBox(idIn(Tables::PARAMETERS))},
    {"pond_activation_confirmed", record({{"column", coordinate.spare()}, {"row", coordinate.spare()}})},
    {"pond_activation_denied", record({{"next_activation_in", seconds}})},
    {"apply_effect", record({{"effect", tuple({effect})}})},
    {"handle_deco_behaviour", record({{"column", coordinate}, {"row", coordinate}, {"id", idIn(Tables::DECORATIONS)}})},
    {"growable_placed", record({{"column", coordinate}, {"row", coordinate}, {"id", name}})},
    {"sprite_info", sprite(idIn)},

    // The harbour
    {"trading_building_update",
     record({{"items", list(tuple({count, idIn(Tables::RESOURCES), count}))}, {"start_loading", moment}})},
    {"trading_building_update_from_transaction", count},
    {"trading_building_friend_update", record({{"package_list", list(count).spare()}}).spare()},
    {"friend_loading", record({{"index", count.optional()}}).optional()},
    {"trader_was_sent", record({{"index", count.optional()}}).spare()},
    {"get_ranking_info", record({{"player_id", name.spare()},
                                 {"player_place", count.spare()},
                                 {"calculated_points", count.spare()},
                                 {"player_points", count.spare()}})
                             .spare()},
    {"trading_rankig_page", rankingPage},
    {"trading_friends_rankig", rankingPage},

    // The trophy tree
    {"event_rankig_top_players", record({{"event_end", moment.spare()},
                                         {"player_points", count.spare()},
                                         {"player_place", count.spare()},
                                         {"personal_best", count.spare()},
                                         {"all_time_best", count.spare()},
                                         {"all_time_best_nickname", name.spare()},
                                         {"ranking", ranking.spare()}})
                                     .spare()},
    {"event_rankig_page", rankingPage},
    {"get_final_reward_info", rankingReward},
    {"get_waiting_reward_info", rankingReward},
    {"get_statistic", record({{"event_statistic", contestStatistic.spare()}}).spare()},

    // Friends
    {"set_friend_info", record({{"friend_data", list(playerCard, rows)}})},
    {"set_friend_statistics", record({{"friends_statistics", list(tuple({name, plain}), rows)}})},
    {"set_visit_macros",
     record({{"all_macros", list(record({{"player_id", name},
                                         {"macros", list(record({{"x", coordinate}, {"y", coordinate}}), rows)}}),
                                 rows)}})},
    {"proposed_players", record({{"players", list(playerCard).spare()}}).spare()},
    {"code_response", record({{"status", name.spare()}}).spare()},
    {"get_player_info",
     record({{"player_info", record({{"nick", name.spare()},
                                     {"level", count.spare()},
                                     {"last_login", moment.spare()},
                                     {"minigame_rank_points", count.spare()},
                                     {"trophy_tree_ranking", count.spare()},
                                     {"trading_ranking", list(tuple({harbour, count}), few).spare()}})
                                 .spare()}})
         .spare()},
    {"get_friends_list",
     record(
         {{"friend_list",
           list(record({{"player_id", name}, {"trading_ask", list(tuple({harbour, moment})).spare()}}), rows).spare()}})
         .spare()},
    {"mapping", record({{"status", name},
                        {"level", count.spare()},
                        {"premium", balance.spare()},
                        {"device_name", name.spare()},
                        {"last_action_time", moment.spare()}})},

    // News
    {"show_boards", record({{"board_list", list(board, few)}})},
    {"add_notifications", record({{"notifications", list(record({{"id", name}, {"trigger_in", seconds}}))}})},
    {"map_statistics", plain},
};

}  // namespace

// Works on `data` in place: after true, the caller goes on with what is left of it; after false,
// it should not use it at all.
bool MessageForm::admit(Value& data) const {
    const Form::Verdict verdict = form.sift(data);
    // A fault does not mean a refusal. If one of five rewards is unknown, the other four are used
    // and the log says "used in part".
    if (!verdict.fault.empty())
        Logger::error("The server's \"" + std::string(message) + "\" is " +
                      (verdict.isUsable ? "used in part: " : "refused: ") + verdict.fault + ".");
    // `isVital` may be empty, hence the test before the call. The log entry comes first, so the
    // reason is on record before `onFail` runs.
    if (!verdict.isUsable && isVital && isVital()) G::c2s->onFail();
    return verdict.isUsable;
}

// The second pass over the state, now with `idIn`. Call it once `G::cnt` holds the content and
// `G::playerState` is set, for it reads both.
void MessageForm::checkIdsOfState() {
    Value data{{"player_state", G::playerState}};
    // This form is made for the one call and has no `isVital`, so a fault found here is logged but
    // never leads to `onFail`. It names only `player_state`, because the other members of the
    // message were dealt with on arrival.
    MessageForm{"set_state", record({{"player_state", playerState(idIn)}})}.admit(data);
}

const std::vector<MessageForm>& MessageForm::all() { return forms; }

const MessageForm* MessageForm::find(std::string_view message) {
    // A linear search in which the first entry wins, so a second one with the same name would
    // never be used.
    const auto known = std::ranges::find(forms, message, &MessageForm::message);
    // Null means that the message is not known, which the caller has to test. Otherwise the
    // pointer stays good while the program runs, as `forms` is constant.
    return known == forms.end() ? nullptr : &*known;
}

}  // namespace fern
