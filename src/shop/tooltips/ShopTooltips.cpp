/*
 * Gathers what each type of building brings from the content tables and passes it to the base as
 * facts. Some types also set an introduction. The order of the calls is the order of the fields on
 * the board, and a list of goods that turns out empty leaves no field.
 */
#include "shop/tooltips/ShopTooltips.h"

#include <set>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "social/RankingsManager.h"
#include "workshop/crafting/RecipeParts.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

namespace {

constexpr int bringsText = 42;
constexpr int durationText = 137;
constexpr int dogText = 332;
constexpr int craftingText = 6238;
constexpr int chancesText = 6240;
constexpr int stonehengeText = 6298;
constexpr int trophyTreeText = 6309;

std::set<std::string> findsOf(const Value& hero) {
    // Several jobs of one hero can find the same thing, and the set keeps it once.
    std::set<std::string> finds;
    const Value jobs = G::cnt->getTable(Tables::HERO_PRODUCTION);
    for (const Value& job : jobs.items()) {
        if (job["hero"] != hero) continue;
        for (const Value& find : job["chance_rewards_per_interval"]["items_chances"].items())
            finds.insert(find["type"].toText());
    }
    return finds;
}

}  // namespace

void MobileShopTooltipDistribution::listFacts() {
    const Value work = G::cnt->getData(Tables::DISTRIBUTION_BUILDING, objectData_["id"]);
    // The word "none" marks a building that unlocks no crop, which then gets no field for it.
    if (work["unlocked_crop_id"] != "none")
        addFact(G::cnt->getLockit(bringsText), GameTextUtil::getName(Tables::CROPS, work["unlocked_crop_id"]));
    addFact(G::cnt->getLockit(durationText),
            LockitUtil::getFormattedTimeText(work["distribution_time"].toInt(), false));
    // The capacity serves as the amount of food in the upkeep. With the sure and the lucky rewards
    // this makes up to five fields.
    addUpkeepAndRewards("food", work["capacity"].toInt(), work["rewards"]);
}

void MobileShopTooltipHero::listFacts() {
    const Value hero = G::cnt->getData(Tables::HERO_BUILDING, objectData_["id"])["hero"];
    addFact(GameTextUtil::getName(Tables::HERO, hero), Goods{Good{"popups/" + hero.toText()}});

    const std::set<std::string> finds = findsOf(hero);
    const Value resources = G::cnt->getTable(Tables::RESOURCES);
    Goods goods;
    // Going through the table rather than the set shows the finds in the table's order, and drops
    // those that are not resources.
    for (const Value& row : resources.items())
        if (finds.contains(row["id"].toText())) goods.push_back(resource(row["id"].text()));
    addFact(G::cnt->getLockit(chancesText), goods);
}

void MobileShopTooltipTrophyTree::listFacts() {
    introduce(trophyTreeText);
    // Asks for places 1 to 3 and shows the first reward of each, as a picture without an amount.
    const Value places = G::rankingMgr->getRewardsForPlaces(Tables::TROPHY_TREE, 1, 3);
    Goods goods;
    for (const Value& place : places.items()) goods.push_back({RewardUtil::getRewardImageName(place["reward"][0])});
    addFact(G::cnt->getLockit(chancesText), goods);
}

void MobileShopTooltipCrafting::listFacts() {
    introduce(craftingText);
    const Value recipes = G::cnt->getData(Tables::CRAFTING_BUILDING, objectData_["id"])["recipes"];
    // Each recipe gets a field of its own, with its name above its picture. Without recipes there
    // are no facts, and the base uses its wide layout.
    for (const Value& id : recipes.items()) {
        const Value recipe = G::cnt->getData(Tables::CRAFTING_RECIPE, id);
        addFact(G::cnt->getLockit(recipe["name_text_id"]), Goods{Good{RecipeParts::pictureOf(recipe)}});
    }
}

void MobileShopTooltipDoghouse::listFacts() {
    addFact(G::cnt->getLockit(bringsText), G::cnt->getLockit(dogText));
    // The first entry of the parameter is a pair of resource id and amount, and becomes the
    // upkeep.
    const Value cost = G::cnt->getParameter("dog_cost")[0];
    addUpkeepAndRewards(cost[0].text(), cost[1].toInt(), G::cnt->getParameter("mound_awards"));
}

void MobileShopTooltipStonehenge::listFacts() {
    introduce(stonehengeText);
    Goods goods;
    for (const auto& menhir : MobileGachaPopup::menhirMap) goods.push_back({std::string(menhir.img)});
    addFact(G::cnt->getLockit(chancesText), goods);
}

}  // namespace fern
