/*
 * Turns changes of the player's resources into two sorts of analytics events. count() adds each
 * change to a batch for its resource, and flush() sends the batches that are not empty and clears
 * them. reportDetails() sends its event at once, after looking up resource, direction and source
 * in the constant tables. Both hand the result to owner_, which writes and sends it.
 */
#include "publisher/ResourceReports.h"

#include <algorithm>
#include <span>

#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "platform/base/Utf.h"
#include "publisher/OrboIntegration.h"
#include "world/GameState.h"

namespace fern {

namespace {

// Gains under these actions count as gifts and those under the next list as purchases. Any other
// gain counts as earned.
constexpr std::string_view giftActions[] = {"recollection", "gift", "go_to_link", "daily_reward"};
constexpr std::string_view purchaseActions[] = {
    "rune_deal", "gold_deal", "item_buy_for_money", "item_buy_for_resource", "package_buy", "bought_money"};
// For these sources the detail is replaced by an empty text, which formatParam() then leaves out
// of the summary.
constexpr std::string_view sourcesWithoutDetail[] = {
    "earned_collection",  "earned_dog_work", "earned_gacha",          "earned_harvest_tree", "earned_daily_reward",
    "earned_trophy_tree", "earned_collect",  "earned_facebook_login", "earned_tutorial",     "bought_money"};

// What the publisher calls our sources.
struct Name {
    // The code that callers pass, and the name that is sent in its place.
    std::string_view source, published;
};
// clang-format off
constexpr Name runesSpent[] = {
    {"spent_buy_buildings", "Buy_Building"},
    {"spent_buy_huts", "Buy_Building"},
    {"spent_buy_decorations", "Buy_Building"},
    {"spent_buy_trees", "Buy_Building"},
    {"spent_buy_crops", "Buy_Building"},
    {"spent_buy_packs", "Buy_Pack"},
    {"spent_buy_resource_building", "Buy_Resource_Building"},
    {"spent_buy_resource_crafting", "Buy_Resource_Crafting"},
    {"spent_buy_resource_collection", "Buy_Resource_Collection"},
    {"spent_buy_resource_potion", "Buy_Resource_Cauldron"},
    {"spent_buy_resource_harbour", "Buy_Resource_Ship"},
    {"spent_buy_expansion", "Buy_Expansion"},
    {"spent_skip_quest", "Skip_Quest"},
    {"spent_build", "Complete_Construction"},
    {"spent_crafting", "Complete_Crafting"},
    {"spent_unlock_potion", "Unlock"},
    {"spent_unlock_hut", "Unlock"},
    {"spent_unlock_distribution_building", "Unlock"},
    {"spent_daily_reward", "DailyReward"},
    {"spent_accept_orbo_deal", "SpecialDeal"},
    {"spent_gacha", "Gacha"},
    {"spent_wake_dog", "Dog"},
};
constexpr Name runesReceived[] = {
    {"earned_fight", "Earn_Map_Action"},
    {"earned_release_squirrel", "Earn_Map_Action"},
    {"earned_collect", "Earn_Bank"},
    {"earned_dog_work", "Earn_Dog"},
    {"earned_levelup", "Earn_Levelup"},
    {"earned_achievement", "Earn_Achievement"},
    {"earned_collection", "Earn_Collection"},
    {"earned_quest_complete", "Earn_Quest"},
    {"earned_gacha", "Earn_Gacha"},
    {"earned_harvest_tree", "Earn_Tree"},
    {"earned_daily_reward", "Earn_Daily_Reward"},
    {"earned_trophy_tree", "Earn_Roman_Tree"},
    {"earned_facebook_login", "Earn_Facebook"},
    {"earned_tutorial", "Earn_Tutorial"},
    {"bought_money", "Earn_Bought"},
};
// Names depend on the resource: spent_buy_huts is Buy_Hut for gold but Buy_Building for runes.
constexpr Name goldSpent[] = {
    {"spent_buy_buildings", "Buy_Building"},
    {"spent_buy_huts", "Buy_Hut"},
    {"spent_buy_decorations", "Buy_Decoration"},
    {"spent_buy_trees", "Buy_Tree"},
    {"spent_buy_crops", "Buy_Crop"},
    {"spent_buy_expansion", "Buy_Expansion"},
    {"spent_quest", "Complete_Quest"},
};
// Gold from any other source gets no detailed report.
constexpr Name goldReceived[] = {
    {"earned_daily_reward", "DailyReward"},
};
constexpr Name wandsSpent[] = {
    {"spent_speedup_production", "Speedup_Production"},
    {"spent_speedup_collection", "Speedup_Collection"},
    {"spent_speedup_hut", "Speedup_Hut"},
    {"spent_speedup_crafting", "Speedup_Crafting"},
    {"spent_speedup_crop", "Speedup_Crop"},
    {"spent_speedup_trader", "Speedup_Trader"},
};
// Two sources share a published name here, so the reports do not tell them apart.
constexpr Name heartsSpent[] = {
    {"spent_buy_resource_building", "Buy_Resource_Building"},
    {"spent_finish_building", "Buy_Resource_Building"},
    {"spent_buy_resource_crafting", "Buy_Resource_Crafting"},
    {"spent_buy_expansion", "Buy_Expansion"},
};
// clang-format on

struct DetailedReport {
    std::string_view resourceId;
    // Compared with the sign of the amount: below 0 is spending, and 0 counts as a gain.
    bool isSpending;
    std::string_view event;
    std::span<const Name> names;
};
// One row for each resource and direction. Wands and hearts have no row for gains, so gaining them
// sends no detailed event.
constexpr DetailedReport detailedReports[] = {
    {"premium", true, "ce_runes_spent", runesSpent},      {"premium", false, "ce_runes_received", runesReceived},
    {"gold", true, "ce_regular_spent", goldSpent},        {"gold", false, "ce_regular_received", goldReceived},
    {GameEnum::WAND, true, "ce_wands_spent", wandsSpent}, {"heart", true, "ce_hearts_spent", heartsSpent},
};

bool isAmong(std::string_view word, std::span<const std::string_view> words) {
    return std::ranges::find(words, word) != words.end();
}

std::string sourceToParam(std::string_view source, std::string_view detail) {
    // The caller's detail is ignored here; the player's level at the time of the report takes its
    // place.
    if (source == "earned_levelup") return G::player->getCharacteristicString(GameEnum::LEVEL);
    if (source == "earned_achievement" || source == "earned_quest_complete") {
        // The detail is expected as kind@id, and only the id is published: "daily@17" gives "17".
        // Without the separator the result is empty.
        const std::vector<std::string> kindAndId = split(detail, "@");
        return kindAndId.size() > 1 ? kindAndId[1] : "";
    }
    return isAmong(source, sourcesWithoutDetail) ? "" : std::string(detail);
}

// Of wands the publisher wants to know where they were used.
Value amountValue(std::string_view resourceId, int amount) {
    // Widened before abs() because the positive counterpart of the smallest int does not fit into
    // an int.
    if (resourceId != GameEnum::WAND) return std::abs(std::int64_t(amount));
    // For wands this text replaces the number, so the detailed event does not say how many were
    // used.
    return G::stateMgr->isInWandMode() ? "use_magic_mode" : "used_from_building";
}

}  // namespace

void ResourceReports::count(std::string_view resourceId, int amount, std::string_view actionName) {
    const auto known = std::ranges::find(RESOURCES_TO_REPORT, resourceId);
    if (known == std::end(RESOURCES_TO_REPORT)) return;

    // A resource's place in RESOURCES_TO_REPORT is also the index of its batch. flush() relies on
    // the same order to get back from batch to id.
    ResourceChangeInfo& batch = batches_[std::size_t(known - RESOURCES_TO_REPORT)];
    // Spending is kept as a positive sum: an amount of -5 raises spent by 5. The action name
    // matters for gains only.
    if (amount < 0)
        batch.spent -= amount;
    else if (isAmong(actionName, giftActions))
        batch.gifted += amount;
    else if (isAmong(actionName, purchaseActions))
        batch.purchased += amount;
    else
        batch.earned += amount;
}

void ResourceReports::flush() {
    for (std::size_t i = 0; i < batches_.size(); ++i) {
        // The batch is emptied before it is sent, so a change counted during the report starts a
        // new batch and is neither lost nor sent twice.
        const ResourceChangeInfo batch = std::exchange(batches_[i], {});
        // Gains and costs are summed apart, so 5 gained and 5 spent still make a report although
        // the balance is unchanged.
        if (batch == ResourceChangeInfo()) continue;
        const std::string_view id = RESOURCES_TO_REPORT[i];
        // Only the published id of wands is renamed; the balance is still read under the game's
        // own id.
        owner_.report("resource_change", {id == GameEnum::WAND ? "magic_wands" : id, G::player->getCharacteristic(id),
                                          batch.spent, batch.earned, batch.purchased, batch.gifted});
    }
}

void ResourceReports::reportDetails(std::string_view resourceId, int amount, std::string_view statisticSource,
                                    std::string_view sourceDetail) {
    for (const DetailedReport& report : detailedReports) {
        if (report.resourceId != resourceId || report.isSpending != (amount < 0)) continue;
        const auto name = std::ranges::find(report.names, statisticSource, &Name::source);
        // A source without a published name ends the search silently, as no other row has the same
        // resource and direction.
        if (name == report.names.end()) return;

        // Spending 3 of "premium" with source spent_buy_packs and detail seed sends
        // ce_runes_spent('Buy_Pack', 'seed', 3, 'Buy_Pack : seed : 3').
        std::vector<Value> arguments{name->published, sourceToParam(statisticSource, sourceDetail),
                                     amountValue(resourceId, amount)};
        // The summary is built from the first three arguments before it is added as the fourth.
        arguments.push_back(OrboIntegration::formatParam(arguments));
        owner_.report(report.event, arguments);
    }
}

}  // namespace fern
