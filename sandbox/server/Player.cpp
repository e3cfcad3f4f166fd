/*
 * Builds a new player from the content tables and carries out the changes that rules make to one:
 * amounts, energy, stash, land and objects. Everything lives in the tree of Values under record. A
 * Value refers to shared data, so setting a member through a copy changes the record itself, and
 * what comes from the content is cloned before it is kept or changed. Player::fresh works in a
 * fixed order, since rewards need the characteristics and objects need open land.
 */
#include "sandbox/server/Player.h"

#include <algorithm>

#include "platform/base/Numbers.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "sandbox/server/features/Buildings.h"
#include "sandbox/server/features/Harbours.h"
#include "sandbox/server/features/Offers.h"
#include "sandbox/server/features/Progress.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

constexpr int energyInterval = 300;  // seconds a point

// Right and bottom edges are outside: left 3 and width 2 hold columns 3 and 4. openLand uses it
// with map coordinates, cover with offsets from an anchor.
struct Area {
    int left, top, width, height;
    bool holds(int column, int row) const {
        return column >= left && column < left + width && row >= top && row < top + height;
    }
};

// Plants begin as old as the content says.
void plant(const Value& tile, const Value& ages, std::int64_t now) {
    // An entry is a position and an age: age 600 at now 10000 sets the time to 9400. Times that
    // the object does not have are not added. The tile must be a clone, as this writes into it.
    for (const Value& age : ages.items()) {
        if (age[0][0] != tile["key"][0] || age[0][1] != tile["key"][1]) continue;
        for (const Value& object : tile["value"]["objects"].items())
            for (const char* since : {"plant_time", "last_action_time"})
                if (Value state = object["state"]; state.has(since)) state.set(since, now - age[1].toInt64());
    }
}

Value mapSize(const ContentFiles& content) {
    int columns = 0, rows = 0;
    const Value village = content.row(Tables::PARAMETERS_OF_MAP, "start_village")["value"];
    for (const Value& tile : village.items()) {
        // Coordinates count from 0, so a highest column of 39 makes 40 columns. The whole village
        // counts, with land that is still closed.
        columns = std::max(columns, tile["key"][0].toInt() + 1);
        rows = std::max(rows, tile["key"][1].toInt() + 1);
    }
    return Value::list({columns, rows});
}

Value startCharacteristics(const Value& beginning, const ContentFiles& content) {
    const int level = beginning["level"].toInt(1);
    const Value reached = content.row(Tables::LEVEL, level), next = content.row(Tables::LEVEL, level + 1);
    const int energy = reached["max_energy"].toInt(30);
    Value characteristics = Value::list();
    auto add = [&](std::string_view name, int amount) {
        // The first amount for a name stays, so the order below is one of precedence: a beginning
        // with gold 50 keeps it, and the 500 further down is passed over.
        if (findRow(characteristics, "name", name).isNothing())
            characteristics.push({{"name", name}, {"amount", amount}});
    };
    for (const auto [name, amount] : beginning["amounts"].members()) add(name, amount.toInt());
    add("level", level);
    add("xp", reached["xp_needed"].toInt());
    // 100 stands in when the next level has no such number, as after the last level.
    add("xp_for_next_level", next["xp_needed"].toInt(100));
    add("energy", energy);
    add("max_energy", energy);
    add("energy_replenish_time", energyInterval);
    add("gold", 500);
    add("premium", 25);
    add("heart", 10);
    add("food", 100);
    add("wood", 50);
    add("happiness_proper", 0);
    // A resource that was never set cannot be charged, not even by nothing.
    for (const Value& resource : content.rows(Tables::RESOURCES)) add(resource["id"].text(), 0);
    return characteristics;
}

// The rectangle that an object covers, as offsets from its anchor.
Area footprint(const Value& object, const ContentFiles& content) {
    const Value mask = content.row(Tables::OBJECT_MASK, object["id"], "object_id")["mask"];
    if (object["type"].text() != "building" || !mask.isList()) return {0, 0, 1, 1};
    // The cell with 2 is the anchor, and the first index runs along the columns. A mask of 3 by 2
    // with its 2 at [2][1] gives {-2, -1, 3, 2}: two columns to the left of the anchor and one row
    // above it are covered too.
    for (int i = 0; i < int(mask.size()); ++i)
        for (int j = 0; j < int(mask[i].size()); ++j)
            if (mask[i][j] == 2) return {-i, -j, int(mask.size()), int(mask[i].size())};
    return {0, 0, 1, 1};
}

Value listIn(Value object, std::string_view name) {
    // Whatever is no list gets replaced by an empty one. The list returned is the one in the
    // object, so callers can push to it directly.
    if (!object[name].isList()) object.set(name, Value::list());
    return object[name];
}

void cover(const Player& player, int column, int row, const Area& area, bool occupied) {
    // Positions on land that is not open have no tile and are passed over.
    for (int i = area.left; i < area.left + area.width; ++i)
        for (int j = area.top; j < area.top + area.height; ++j)
            if (Value tile = player.tile(column + i, row + j); tile.isObject()) tile.set("occupied", occupied);
}

// A gain stops at the resource's limit.
void gain(Player& player, const Value& id, std::int64_t amount, const ContentFiles& content) {
    // No limit, or 0, means unlimited. With limit 100, a player with 95 who gains 10 gets 5; one
    // with 120 gets 0 and loses nothing. The amount must not be negative, or the clamp's bounds
    // would be crossed.
    const std::int64_t limit = content.row(Tables::RESOURCES, id)["limit"].toInt();
    player.add(id.text(), limit > 0 ? std::clamp<std::int64_t>(limit - player.amount(id.text()), 0, amount) : amount);
}

void takeCatch(Player& player, const Value& fish, int catches, const ContentFiles& content) {
    for (const Value& reward : fish["rewards"].items())
        gain(player, reward["type"], std::int64_t(reward["amount"].toUnsigned()) * catches, content);
}

void takeEnergyPack(Player& player, const Value& pack) {
    player.add("energy", pack["amount"].toInt());
    player.add("max_energy", pack["max_energy_bonus"].toInt());
    // Reckoned from the base interval and not from the present one, so bonuses do not add up: 60
    // gives 240 seconds, also the second time.
    if (const int seconds = pack["regeneration_bonus"].toInt(); seconds > 0)
        player.setAmount("energy_replenish_time", energyInterval - seconds);
}

}  // namespace

Player Player::fresh(const std::string& id, const ContentFiles& content, std::int64_t now, std::string_view kind) {
    const Value beginning = content.row("beginnings", kind);
    Value state{{"nick", ""},
                {"village_name", "village"},
                {"tutorial", "completed"},
                {"avatar", "he"},
                {"map_size", mapSize(content)},
                {"game_map", Value::list()},
                {"characteristics", startCharacteristics(beginning, content)},
                {"chapter_info", {{"id", ""}, {"milestoneCount", 0}}},
                {"daily_rewards", {{"current_collection", 1}, {"current_week", 1}, {"current_day", 0}}},
                {"event_statistic", Value::list({0, 0, 0, 0, Value::list(), Value::list()})},
                {"music_active", "true"},
                {"sfx_active", "true"}};
    for (const char* name : {"bought_expansions",
                             "active_quests",
                             "completed_quests",
                             "active_triggers",
                             "stash",
                             "villagers",
                             "crew",
                             "enemies",
                             "global_effects",
                             "respawner",
                             "sprites",
                             "special_offers",
                             "chest_deal_info",
                             "done_achievements",
                             "active_achievements",
                             "collections_in_progress",
                             "collections_counters",
                             "premium_unlocks",
                             "neighbours_info",
                             "visited_friends",
                             "posted_help"})
        state.set(name, Value::list());
    for (const char* name :
         {"preciousness_level", "remaining_mounds", "squirrels_saved", "squirrel_extra_reward_eligibility",
          "energy_popup_first_view_timestamp", "minigame_rank_points"})
        state.set(name, 0);
    for (const char* name : {"last_fishing_activation_time", "squirrel_timestamp"}) state.set(name, now);

    // Comes after the defaults so that the beginning's own members replace them.
    for (const auto [name, value] : beginning["state"].members()) state.set(name, value.clone());

    const std::string code = md5Hex(asBytes(id)).substr(0, 6);
    Player player{id,
                  {{"state", state},
                   {"code", code},
                   {"last_action_time", now},
                   {"energy_since", now},
                   {"collections", Value::list()}}};
    for (const auto [name, value] : beginning["notes"].members()) player.record.set(name, value.clone());
    // Needs the characteristics in place, since give() refills energy and adds to amounts.
    player.give(beginning["stash"], content);
    player.openLand("base", content, now, beginning.has("map") ? beginning["map"].toText() : "start_village");
    for (const Value& bought : beginning["state"]["bought_expansions"].items())
        if (bought[1] == 0) player.openLand(bought[0], content, now);
    for (const Value& extra : beginning["objects"].items()) {
        // An entry holds type, id, column, row and perhaps a saved state; a building without one
        // starts idle. This comes after the land is opened, because place() does nothing where
        // there is no tile.
        const Value plain = extra[0] == "building" ? idleState() : Value::object();
        const Value saved = extra[4].isNothing() ? plain : extra[4].clone();
        player.place(extra[2].toInt(), extra[3].toInt(), {{"type", extra[0]}, {"id", extra[1]}, {"state", saved}},
                     content);
    }
    return player;
}

// Both create the list when it is absent, so list() can add to the state although it is const.
Value Player::list(std::string_view name) const { return listIn(state(), name); }
Value Player::notes(std::string_view name) { return listIn(record, name); }

int Player::amount(std::string_view name) const {
    return findRow(state()["characteristics"], "name", name)["amount"].toInt();
}

void Player::setAmount(std::string_view name, int amount) {
    Value characteristic = findRow(state()["characteristics"], "name", name);
    if (characteristic.isNothing())
        list("characteristics").push({{"name", name}, {"amount", amount}});
    else
        characteristic.set("amount", amount);
}

void Player::add(std::string_view name, std::int64_t amount) {
    // The sum is made in 64 bits, so that a large gain cannot overflow before it is cut to an int.
    // The count below gets the amount as asked, not as cut.
    setAmount(name, cutToInt(this->amount(name) + amount));
    countResourceChange(*this, name, amount);
}

void Player::charge(const Value& cost, int times) {
    // A part is a name and an amount: wood 5 taken 3 times adds -15. Whether the player can pay
    // must be settled before, as nothing is tested here.
    for (const Value& part : cost.items()) add(part[0].text(), -std::int64_t(part[1].toInt()) * times);
}

int Player::refillEnergy(std::int64_t now) {
    // At least 1, because a large regeneration bonus can bring the stored interval to 0 or below,
    // and it divides further down.
    const int interval = std::max(1, amount("energy_replenish_time"));
    const std::int64_t room = std::int64_t(amount("max_energy")) - amount("energy");
    if (room <= 0) {
        // Time spent with full energy earns nothing, so the count starts anew from now. Energy
        // above the maximum is left as it is.
        record.set("energy_since", now);
        return 0;
    }
    // A stored time later than now, as after the clock was set back, would make the wait negative.
    const std::int64_t since = std::clamp<std::int64_t>(record["energy_since"].toInt64(), 0, now);
    const std::int64_t waited = now - since;
    const std::int64_t points = std::min(waited / interval, room);
    add("energy", points);
    // Keeps the part of an interval that has not made a point yet. With interval 300, energy 20 of
    // 30, since 1000 and now 1700, 2 points are added, since becomes 1600 and 200 seconds remain
    // to the next. When full, the rest is dropped and 0 returned.
    record.set("energy_since", points == room ? now : since + points * interval);
    return points == room ? 0 : int(interval - (now - record["energy_since"].toInt64()));
}

Value Player::holdingOf(const Value& item) {
    const Value all = list("stash");
    for (const Value& known : all.items()) {
        const Value& key = known["key"];
        // These three members make up the identity of a holding; its type is not compared.
        if (key["basic_stash_type"] == item["basic_stash_type"] && key["specific_type"] == item["specific_type"] &&
            key["id"] == item["id"])
            return known;
    }
    return {};
}

void Player::stash(const Value& item, int count) {
    Value all = list("stash"), holding = holdingOf(item);
    // A negative count takes away. A holding that falls to 0 or below is erased, and none is begun
    // with such a number, so what this stores is above 0.
    const int left = holding["value"].toInt() + count;
    if (holding.isNothing()) {
        if (left > 0) all.push({{"key", item.clone()}, {"value", left}});
    } else if (left > 0) {
        holding.set("value", left);
    } else {
        eraseRow(all, "key", holding["key"]);
    }
}

void Player::stash(std::string_view table, std::string_view kind, const Value& id, int count) {
    Value item{{"basic_stash_type", table}, {"specific_type", kind}, {"id", id}};
    const std::string_view type = kind == Tables::RECIPE ? "potion" : KindNames::ofHolding(table, kind).type;
    if (!type.empty()) item.set("type", type);
    stash(item, count);
}

void Player::give(const Value& rewards, const ContentFiles& content) {
    const std::int64_t now = platform::Clock::secondsSince1970();
    refillEnergy(now);  // what has grown so far would find no room afterwards
    for (const Value& reward : rewards.items()) {
        // Text names a resource. Otherwise it is a list with the id first, the table second and,
        // for offers and stash items, a third part.
        const Value type = reward["type"];
        // A negative amount counts as 0, which gain() relies on. A stash item is still given once,
        // and an energy pack does not look at the count.
        const int count = std::max(0, reward["amount"].toInt());
        if (type.isText())
            gain(*this, type, count, content);
        else if (type[1] == Tables::FISHING)
            takeCatch(*this, content.row(Tables::FISHING, type[0]), count, content);
        else if (type[1] == Tables::SPECIAL_OFFERS)
            startOffer(*this, content, type[0], type[2].toReal(), count, now);
        else if (type[1] == Tables::RECIPE)
            stash(Tables::STASH_POTIONS, Tables::RECIPE, type[0], count);
        else if (type[1] == Tables::ENERGY)
            takeEnergyPack(*this, content.row(Tables::ENERGY, type[0]));
        else
            stash(type[1].text(), type[2].text(), type[0], std::max(count, 1));
    }
}

Value Player::openLand(const Value& id, const ContentFiles& content, std::int64_t now, const std::string& map) {
    const Value land = content.row(Tables::EXPANSIONS, id);
    const Area area{land["anchor_point"][0].toInt(), land["anchor_point"][1].toInt(), land["width"].toInt(),
                    land["height"].toInt()};
    const Value village = content.row(Tables::PARAMETERS_OF_MAP, map)["value"];
    const Value ages = content.row(Tables::PARAMETERS_OF_MAP, map + "_parameters")["value"];
    Value opened = Value::list();
    // Cloned, so that ages, trips and later changes stay out of the content. Tiles already on the
    // map are not looked for, so the same land must not be opened twice.
    for (const Value& tile : village.items())
        if (area.holds(tile["key"][0].toInt(), tile["key"][1].toInt())) opened.push(tile.clone());
    for (const Value& tile : opened.items()) {
        plant(tile, ages, now);
        list("game_map").push(tile);
        // A harbour on the new land sets out on its first trip at once.
        if (Harbour harbour(*this, tile["value"]["objects"][0], content); harbour) harbour.startTrip(now);
    }
    return opened;
}

Value Player::tile(int column, int row) const {
    for (const Value& tile : state()["game_map"].items())
        if (tile["key"][0] == column && tile["key"][1] == row) return tile["value"];
    return {};
}

Value Player::objectAt(int column, int row) const { return tile(column, row)["objects"][0]; }

void Player::place(int column, int row, const Value& object, const ContentFiles& content) {
    Value tile = this->tile(column, row);
    // Without open land at the anchor nothing is placed, and the caller is not told.
    if (!tile.isObject()) return;
    // The anchor tile alone holds the object; the others are just marked as occupied. Objects that
    // stood here are replaced but their marks stay, so a larger one should be removed with take()
    // first.
    tile.set("objects", Value::list({object}));
    cover(*this, column, row, footprint(object, content), true);
}

Value Player::take(int column, int row, const ContentFiles& content) {
    // Needs the anchor's position: a tile that is merely covered holds no object, and gives
    // nothing back. The object must be fetched before the list is emptied, as its footprint tells
    // which tiles become free.
    const Value object = objectAt(column, row);
    if (object.isNothing()) return {};
    tile(column, row).set("objects", Value::list());
    cover(*this, column, row, footprint(object, content), false);
    return object;
}

}  // namespace fern::sandbox
