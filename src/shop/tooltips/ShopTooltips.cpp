#include "shop/tooltips/ShopTooltips.h"

#include <set>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "social/RankingsManager.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

namespace {

constexpr int durationText = 137;
constexpr int dogText = 332;
constexpr int craftingText = 6238;
constexpr int chancesText = 6240;
constexpr int stonehengeText = 6298;
constexpr int trophyTreeText = 6309;

std::set<std::string> findsOf(const Value& hero) {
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

void MobileShopTooltipDistribution::setupMiddleContent() {
    const Value work = G::cnt->getData(Tables::DISTRIBUTION_BUILDING, objectData_["id"]);
    int y = TOP;
    if (work["unlocked_crop_id"] != "none") {
        addBrings(GameTextUtil::getName(Tables::CROPS, work["unlocked_crop_id"]), y);
        y += LINE;
    }
    content_->addText("hint", {LEFT, y, 118, 34}, G::cnt->getLockit(durationText), {.hAlign = IText::LEFT});
    content_->addText("hint_2", {267, y, 165, 34},
                      LockitUtil::getFormattedTimeText(work["distribution_time"].toInt(), false),
                      {.hAlign = IText::LEFT});
    addUpkeepAndRewards("food", work["capacity"].toInt(), work["rewards"], y + LINE);
}

void MobileShopTooltipHero::setupMiddleContent() {
    const Value hero = G::cnt->getData(Tables::HERO_BUILDING, objectData_["id"])["hero"];
    addBrings(GameTextUtil::getName(Tables::HERO, hero), TOP);
    addPicture("popups/" + hero.toText(), {157, 115}, 260);
    addHeading(chancesText, 390);

    const std::set<std::string> finds = findsOf(hero);
    const Value resources = G::cnt->getTable(Tables::RESOURCES);
    double x = LEFT;
    for (const Value& resource : resources.items()) {
        if (!finds.contains(resource["id"].toText())) continue;
        addResource(resource["id"].text(), {x, 425});
        x += 60;
    }
}

void MobileShopTooltipTrophyTree::setupMiddleContent() {
    addHeading(trophyTreeText, TOP, 200);
    addHeading(chancesText, 279);
    const Value places = G::rankingMgr->getRewardsForPlaces(Tables::TROPHY_TREE, 1, 3);
    for (std::size_t i = 0; i < places.size(); ++i)
        addPicture(RewardUtil::getRewardImageName(places[i]["reward"][0]), {LEFT + 65 * double(i), 319}, 60);
}

void MobileShopTooltipCrafting::setupMiddleContent() {
    addHeading(craftingText, TOP, 60);
    const Value recipes = G::cnt->getData(Tables::CRAFTING_BUILDING, objectData_["id"])["recipes"];
    for (std::size_t i = 0; i < recipes.size(); ++i) {
        const Value product = G::cnt->getData(Tables::CRAFTING_RECIPE, recipes[i])["rewards"][0];
        addPicture(RewardUtil::getRewardImageName(product), {135 + 80 * double(i % 4), 135 + 75 * double(i / 4)}, 72);
    }
}

void MobileShopTooltipDoghouse::setupMiddleContent() {
    addBrings(G::cnt->getLockit(dogText), TOP);
    const Value cost = G::cnt->getParameter("dog_cost")[0];
    addUpkeepAndRewards(cost[0].text(), cost[1].toInt(), G::cnt->getParameter("mound_awards"), TOP + LINE);
}

void MobileShopTooltipStonehenge::setupMiddleContent() {
    addHeading(stonehengeText, TOP, 84);
    double x = LEFT;
    for (const auto& menhir : MobileGachaPopup::menhirMap) {
        addPicture(menhir.img, {x, 163});
        x += 60;
    }
}

}  // namespace fern
