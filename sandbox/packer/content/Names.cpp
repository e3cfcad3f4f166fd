/*
 * Finds names in the game's tables that lead nowhere. The constructor first collects the names of
 * every row, beside the names of art it is given; run then walks the rows again and holds their
 * members against the list of rules. A rule says in which set a member's texts must stand, and a
 * member without a rule is searched for members inside it. The collecting has to be complete
 * before the walk, because a row may name one of a later table. Complaints gather in a set, so
 * they come out sorted and without repeats.
 */
#include "sandbox/packer/content/Names.h"

#include <algorithm>

namespace fern::packer {

namespace {

// What a member names. The first line that fits counts. "*" stands for every table, "@item_table" for the table that
// this member of the same object gives. Numbers in between are passed over.
struct Rule {
    std::string_view table, member, names;
};
// The order matters: a line for one table has to stand before the "*" line for the same member.
// "cost" in c_hero_production meets its own line first and is looked up in c_resources; below the
// "*" line it would be looked up in c_purchase_packets. Lines for c_parameters give the name of a
// row as the member.
constexpr Rule rules[] = {
    // Rows that say more about a thing of another table
    {"c_crafting_building", "id", "c_buildings"},
    {"c_distribution_buildings", "id", "c_buildings"},
    {"c_hero_building", "id", "c_buildings"},
    {"c_trading_buildings", "id", "c_buildings"},
    {"c_object_mask", "object_id", "c_buildings"},
    {"c_iap_shop", "id", "@type"},
    {"c_crops_shop", "id", "c_crops"},
    {"c_decoration_shop", "id", "c_decorations"},
    {"c_distribution_shop", "id", "c_buildings"},
    {"c_energy_shop", "id", "@table"},
    {"c_fruit_tree_shop", "id", "c_fruit_tree"},
    {"c_heroes_shop", "id", "c_buildings"},
    {"c_special_shop", "id", "@table"},
    {"c_shop_tables", "id", "tables"},
    {"parameters", "id", "@type"},  // what stands in a new village

    // Prices
    {"c_hero_production", "cost", "c_resources"},
    {"publisher_deals", "item", "@itemtype"},
    {"publisher_deals", "price", "c_iap_shop"},
    {"c_purchase_packets", "cost", "c_resources"},
    {"c_purchase_packets", "item_id", "@item_table"},
    {"*", "alternative_cost", "c_resources"},
    {"*", "completition_cost", "c_resources"},
    {"*", "cost_per_hit", "c_resources"},
    {"*", "day_restore_cost", "c_resources"},
    {"*", "ingredients", "c_resources"},
    {"*", "resource_cost", "c_resources"},
    {"*", "water_cost", "c_resources"},
    {"*", "code", "c_purchase_packets"},
    {"*", "cost", "c_purchase_packets"},
    {"*", "package", "c_purchase_packets"},
    {"*", "packet", "c_purchase_packets"},
    {"*", "price", "c_purchase_packets"},
    {"*", "skip_cost", "c_purchase_packets"},
    {"*", "speed_up_packet_code", "c_purchase_packets"},

    // Rewards
    {"*", "behaviour", "rewards"},
    {"*", "guaranteed_rewards", "rewards"},
    {"*", "items_chances", "rewards"},
    {"*", "mound_awards", "rewards"},
    {"*", "reward", "rewards"},
    {"*", "rewards", "rewards"},
    {"*", "visitor_awards", "rewards"},

    // One thing and another
    {"c_achievement_group", "achievements", "c_achievement"},
    {"c_crafting_building", "recipes", "c_crafting_recipe"},
    {"c_crafting_recipe", "lock", "c_locks"},
    {"c_free_gifts", "gift", "@type"},
    {"c_group", "members", "things"},
    {"c_level", "locks", "c_locks"},
    {"c_locks", "object_id", "@object_type"},
    {"c_hero_building", "hero", "c_hero"},
    {"c_hero_production", "hero", "c_hero"},
    {"c_respawners", "object_id", "@type"},
    {"c_special_offers", "category", "c_special_offers_categories"},
    {"*", "chapter", "c_chapter"},
    {"*", "collection_id", "c_collection"},
    {"*", "dialog_id", "c_dialogs"},
    {"*", "elements", "c_resources"},
    {"*", "finish_reward", "c_resources"},
    {"*", "hides", "c_enemy"},
    {"*", "item", "c_resources"},
    {"*", "lock_id", "c_locks"},
    {"*", "milestones", "c_milestone"},
    {"*", "next_chapter_id", "c_chapter"},
    {"*", "object", "things"},
    {"*", "param", "@type"},
    {"*", "required_building", "c_buildings"},
    {"*", "resource_id", "c_resources"},
    {"*", "tier1", "c_enemy"},
    {"*", "tier2", "c_enemy"},
    {"*", "tier3", "c_enemy"},
    {"*", "tier4", "c_enemy"},
    {"*", "unlocked_crop_id", "c_crops"},

    // Settings
    {"c_parameters", "chest_unlock_resource_name", "c_resources"},
    {"c_parameters", "dog_cooldown_skip_cost", "c_resources"},
    {"c_parameters", "dog_cost", "c_resources"},
    {"c_parameters", "dog_release_resource_name", "c_resources"},
    {"c_parameters", "dogcage_key_enemy", "c_enemy"},
    {"c_parameters", "energy_wall_post", "c_energy"},
    {"c_parameters", "first_buy", "c_resources"},
    {"c_parameters", "fishing_cost", "c_resources"},
    {"c_parameters", "gacha_draw_cost", "c_resources"},
    {"c_parameters", "inactive_sprites", "clips"},
    {"c_parameters", "last_no_macros_quest", "c_quest"},
    {"c_parameters", "minigame_cost", "c_resources"},
    {"c_parameters", "no_squirrels_rewards_resources", "c_resources"},
    {"c_parameters", "sfx_list", "c_sound"},
    {"c_parameters", "start_sfx_list", "c_sound"},
    {"c_parameters", "stash_first_page_resources", "c_resources"},

    // Clips, pictures and sounds
    {"c_crops", "id", "clips"},
    {"c_indicator_animation", "id", "clips"},
    {"*", "enemy", "clips"},
    {"*", "indicator", "clips"},
    {"*", "sprout_symbol", "clips"},
    {"*", "symbol_id", "clips"},
    {"c_achievement_group", "img", "achievements"},
    {"c_buildings", "img", "thumbnails"},
    {"c_crafting_recipe", "img", "quests"},
    {"c_crops", "img", "thumbnails"},
    {"c_decorations", "img", "thumbnails"},
    {"c_feed_content", "img", "posts"},
    {"c_fruit_tree", "img", "thumbnails"},
    {"c_growable", "img", "thumbnails"},
    {"c_hero_production", "img", "heroes_production"},
    {"c_recipe", "img", "quests"},
    {"c_special_offers", "img", "popups"},
    {"c_sound", "name", "sounds"},
    {"*", "chapter_icon", "quests"},
    {"*", "chapter_img", "quests"},
    {"*", "icon", "resources"},
    {"*", "image", "quests"},
    {"*", "img", "resources"},
    {"*", "quest_img", "quests"},
};

// Tables of what goes by the name of a kind.
constexpr std::pair<std::string_view, std::string_view> kinds[] = {
    {"building", "c_buildings"}, {"cropfield", "c_crops"},       {"decoration", "c_decorations"}, {"enemy", "c_enemy"},
    {"energy", "c_energy"},      {"fruit_tree", "c_fruit_tree"}, {"growable", "c_growable"},      {"plant", "c_crops"},
    {"quest_done", "c_quest"},   {"resource", "c_resources"}};

// Words that stand where a name could.
constexpr std::string_view words[] = {"", "none", "undefined", "INACTIVE", "empty", "friend", "avatar"};

// What quests count beside the rows of tables.
const std::set<std::string> actions = {"wake_up_dog",    "open_dogs_cage", "open_squirrel_box", "search_mound",
                                       "gain_happiness", "visit_friend",   "draw_gacha",        "name_village",
                                       "go_fullscreen",  "mouse_move"};

// Takes the first member whatever it is called, so the order of members in a row counts. A row
// without members goes by the empty text.
std::string nameOf(const Value& row) {
    for (const auto [member, value] : row.members()) return value.toText();
    return {};
}

// Serves one run over one set of tables. The position is kept in table_, row_ and member_ rather
// than passed along, so that a complaint from deep inside a row can still say where it belongs.
class NameCheck {
public:
    // Starts from the names of the art and adds those of the tables to the same map, so that a
    // rule can point at "clips" and at "c_crops" in the same way.
    NameCheck(const Value& tables, const Names& art) : tables_(tables), names_(art) {
        names_["things"] = actions;
        for (const Value& table : tables.items()) {
            const std::string name = table["id"].toText();
            names_["tables"].insert(name);
            for (const Value& row : table["items"].items()) {
                // insert gives false when the name is there already. The first row also creates
                // the table's set, so a table without rows has none, which matters in checkNames.
                if (!names_[name].insert(nameOf(row)).second)
                    say(name + ": \"" + nameOf(row) + "\" stands there twice.");
                // This set mixes the rows of every table: a rule with "things" asks only that the
                // name exists somewhere, not in which table.
                names_["things"].insert(nameOf(row));
            }
        }
    }

    std::vector<std::string> run() {
        for (const Value& table : tables_.items()) {
            table_ = table["id"].toText();
            for (const Value& row : table["items"].items()) {
                row_ = nameOf(row);
                // Here a row is one setting: its name takes the place of the member, and "value"
                // holds the content. The row "dog_cost" thus meets the rule for the member
                // "dog_cost".
                if (table_ == "c_parameters")
                    checkMember(row, row_, row["value"]);
                else
                    checkObject(row);
            }
        }
        return {wrong_.begin(), wrong_.end()};
    }

private:
    void checkObject(const Value& object) {
        for (const auto [member, value] : object.members()) checkMember(object, member, value);
    }

    void checkMember(const Value& object, std::string_view member, const Value& value) {
        // Nested members come through here too and overwrite this, while table_ and row_ stay
        // those of the outer row. A complaint therefore names the member whose rule was applied.
        member_ = member;
        const auto rule = std::ranges::find_if(rules, [&](const Rule& line) {
            return (line.table == table_ || line.table == "*") && line.member == member;
        });
        // Only a member without a rule is searched further. Once a rule fits, objects inside the
        // value are not walked for rules of their own.
        if (rule == std::end(rules)) return checkInside(value);
        if (rule->names == "rewards") return checkRewards(value);
        if (!rule->names.starts_with('@')) return checkNames(value, rule->names);

        // For "@type" this reads the member "type" of the same object. "resource" leads through
        // the kinds to c_resources, "c_hero" is taken as the table itself, and another word leaves
        // the name unchecked.
        const std::string_view kind = object[rule->names.substr(1)].text();
        const auto known = std::ranges::find(kinds, kind, &std::pair<std::string_view, std::string_view>::first);
        if (known != std::end(kinds))
            checkNames(value, known->second);
        else if (kind.starts_with("c_"))
            checkNames(value, kind);
    }

    // Enters lists of any depth to reach the objects in them. Rules for the outer table hold for
    // those objects as well, since table_ does not change on the way.
    void checkInside(const Value& value) {
        for (const Value& item : value.items()) checkInside(item);
        checkObject(value);
    }

    // A text, or texts in lists of any depth.
    void checkNames(const Value& value, std::string_view known) {
        for (const Value& item : value.items()) checkNames(item, known);
        // Of ["wood", 5] only "wood" goes on to the lookup; the number and the list itself stop
        // here.
        if (!value.isText() || std::ranges::find(words, value.text()) != std::end(words)) return;
        const auto names = names_.find(known);
        // Where there is a set, the name must be in it. Where there is none, a "c_" table is
        // absent or has no rows, which is worth a complaint, while something like "clips" is art
        // that the caller did not list, and passes.
        if (names != names_.end() ? names->second.contains(value.toText()) : !known.starts_with("c_")) return;
        say(table_ + ", " + row_ + ": there is no \"" + value.toText() + "\" in " + std::string(known) + " (" +
            member_ + ").");
    }

    // Records, whose type is a resource, [item, table of the stash, table] or ["roulette", label].
    void checkRewards(const Value& value) {
        for (const Value& item : value.items()) checkRewards(item);
        const Value& type = value["type"];
        if (type.isText()) return checkNames(type, "c_resources");
        // Has to come before the general list, which would take "roulette" for an item and its
        // label for a table of the stash.
        if (type[0] == "roulette") return checkNames(type[1], "c_roulette");
        if (!type.isList()) return;
        // For ["axe", "tools", "c_resources"], "axe" must be a row of c_resources and "tools" a
        // row of c_inventory_tables.
        checkNames(type[0], type[2].text());
        checkNames(type[1], "c_inventory_tables");
    }

    void say(const std::string& what) { wrong_.insert(what); }

    const Value tables_;
    Names names_;
    std::set<std::string> wrong_;
    std::string table_, row_, member_;  // where the check is
};

}  // namespace

std::vector<std::string> findWrongNames(const Value& tables, const Names& art) { return NameCheck(tables, art).run(); }

}  // namespace fern::packer
