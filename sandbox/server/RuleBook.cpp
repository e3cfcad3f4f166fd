/*
 * Finds the rule that answers a request. Each feature defines its own table of rules elsewhere;
 * here they are declared, and their addresses form one list that findRule walks from front to
 * back. Listing addresses rather than copies makes the order in which the tables are built at
 * startup irrelevant, as long as no lookup comes before that. A new feature needs a declaration
 * and an entry in the list.
 */
#include "sandbox/server/Request.h"

namespace fern::sandbox {

// One file a feature, in `rules/`.
extern const Rules accountRules;
extern const Rules achievementRules;
extern const Rules buildingRules;
extern const Rules collectionRules;
extern const Rules dailyRewardRules;
extern const Rules decorationRules;
extern const Rules dogRules;
extern const Rules enemyRules;
extern const Rules energyRules;
extern const Rules friendRules;
extern const Rules harbourRules;
extern const Rules magicRules;
extern const Rules minigameRules;
extern const Rules newsRules;
extern const Rules notificationRules;
extern const Rules placementRules;
extern const Rules plantRules;
extern const Rules potionRules;
extern const Rules productionRules;
extern const Rules purchaseRules;
extern const Rules questRules;
extern const Rules rankingRules;
extern const Rules sessionRules;
extern const Rules spriteRules;
extern const Rules stashRules;
extern const Rules stoneCircleRules;
extern const Rules storeRules;
extern const Rules testerRules;
extern const Rules tutorialRules;
extern const Rules villagerRules;
extern const Rules visitRules;
extern const Rules wildlifeRules;

namespace {

// clang-format off
const Rules* const features[] = {
    &accountRules,
    &achievementRules,
    &buildingRules,
    &collectionRules,
    &dailyRewardRules,
    &decorationRules,
    &dogRules,
    &enemyRules,
    &energyRules,
    &friendRules,
    &harbourRules,
    &magicRules,
    &minigameRules,
    &newsRules,
    &notificationRules,
    &placementRules,
    &plantRules,
    &potionRules,
    &productionRules,
    &purchaseRules,
    &questRules,
    &rankingRules,
    &sessionRules,
    &spriteRules,
    &stashRules,
    &stoneCircleRules,
    &storeRules,
    &testerRules,
    &tutorialRules,
    &villagerRules,
    &visitRules,
    &wildlifeRules,
};
// clang-format on

}  // namespace

// Should two rules share a group and an action, the one whose feature stands earlier in the list
// wins. The pointer leads into the feature's constant table, so it stays valid while the server
// runs.
const Rule* findRule(std::string_view group, std::string_view action) {
    for (const Rules* rules : features)
        for (const Rule& rule : *rules)
            if (rule.group == group && rule.action == action) return &rule;
    return nullptr;
}

}  // namespace fern::sandbox
