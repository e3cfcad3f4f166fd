#include "shop/cards/SlotTextsCreator.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "economy/CostUtil.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "shop/ShopBuildingType.h"

namespace fern {

namespace {

constexpr int nothingText = 2;
constexpr int experienceText = 3;
constexpr int givesText = 36;
constexpr int bringsText = 42;
constexpr int yieldText = 53;
constexpr int energyText = 93;
constexpr int durationText = 137;
constexpr int dogText = 332;
constexpr int happinessText = 1559;
constexpr int bareFieldText = 3675;
constexpr int craftingText = 4695;
constexpr int stonehengeText = 6298;
constexpr int trophyTreeText = 6726;

// --- Rows, counted from 1: the second is in the middle, and two of them stand around it

struct ValueBox {
    int width = 133;
    int left = -5;
    std::string_view style = "hint_2";
};
constexpr ValueBox nameBox{.width = 146, .style = "hint_blue"};

constexpr double topOf(double row) { return 36 * row + 20; }

std::string text(const Value& id) { return G::cnt->getLockit(id); }
std::string duration(const Value& seconds) { return LockitUtil::getFormattedTimeText(seconds.toInt(), false); }

int amountOf(std::string_view resource, const Value& row) {
    return RewardUtil::getSelectedRewardAmount(resource, row["rewards"]);
}

std::string iconOf(std::string_view resource) {
    return "%i{currency_" + std::string(resource == "mana" ? "magic_wand" : resource) + "}";
}

void addRow(GUIContainer& slot, double row, std::string_view label, std::string_view value, const ValueBox& box = {}) {
    slot.addText("hint", {-134, topOf(row), 122, 34}, label,
                 {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE, .multiline = false});
    slot.addText(box.style, {box.left, topOf(row), box.width, 34}, value,
                 {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void addDescription(GUIContainer& slot, const Value& textId) {
    slot.addText("hint", {-134, 52, 268, 116}, text(textId), {.vAlign = IText::MIDDLE});
}

// --- What is no building

void createPotionTexts(GUIContainer& slot, const Value& potion) { addDescription(slot, potion["description_text_id"]); }

void createCropTexts(GUIContainer& slot, const Value& crop) {
    if (crop["id"] == "empty") {
        slot.addText("hint", {-134, topOf(1.5), 268, 70}, text(bareFieldText), {.vAlign = IText::MIDDLE});
        return;
    }
    std::string yield = iconOf("food") + " " + std::to_string(amountOf("food", crop));
    if (const int wands = amountOf("mana", crop)) yield += "\t" + iconOf("mana") + " " + std::to_string(wands);
    addRow(slot, 1.5, text(durationText), duration(crop["grow_time"]), {.width = 146});
    addRow(slot, 2.5, text(yieldText), yield, {.width = 146});
}

void createFruitTreeTexts(GUIContainer& slot, const Value& tree) {
    addRow(slot, 1.5, text(durationText), duration(tree["grow_time"]));
    for (const char* fruit : {"food", "heart", "premium", "wood", "mana"})
        if (const int amount = amountOf(fruit, tree))
            return addRow(slot, 2.5, GameTextUtil::getName(Tables::RESOURCES, fruit) + ":",
                          iconOf(fruit) + " " + std::to_string(amount));
    addRow(slot, 2.5, text(nothingText) + ":", "");
}

void createDecorationTexts(GUIContainer& slot, const Value& decoration) {
    const bool givesMore = decoration["behaviour"][0] == "drop";
    double row = givesMore ? 1 : 1.5;
    if (givesMore) {
        const Value drop = decoration["behaviour"][1][0];
        GUIAssets::drawImage(*slot.add(make<GUIImage>(), {16, topOf(row) + 15, 0.3}),
                             RewardUtil::getRewardImageName(drop), true);
        addRow(slot, row++, text(givesText), drop["amount"].toText(), {.left = 41});
    }
    slot.addImage("upper_bar_xp", {16, topOf(row) + 15, 0.58});
    addRow(slot, row++, text(experienceText) + ":", std::to_string(amountOf("xp", decoration)), {.left = 41});
    slot.addImage("hud_icon_happiness", {16, topOf(row) + 15, 0.8});
    addRow(slot, row, text(happinessText), decoration["happiness_reward"].toText(), {.left = 41});
}

void addPackRow(GUIContainer& slot, const Value& labelId, std::string_view icon, double iconScale, int amount) {
    slot.add(GUIAssets::getIcon(icon), {16, topOf(2) + 15, iconScale});
    addRow(slot, 2, text(labelId) + ":", "+" + std::to_string(amount), {.left = 41});
}

void createEnergyTexts(GUIContainer& slot, const Value& pack) {
    addPackRow(slot, energyText, "energy_upper_bar", 0.75, pack["amount"].toInt());
}

void createResourceTexts(GUIContainer& slot, const Value& pack) {
    const double multiplier = G::offersMgr->getPackageMultiplicationOffer(pack["id"].text())->getValue();
    addPackRow(slot, pack["tooltip_text_id"], "currency_" + pack["resource_id"].toText(),
               pack["resource_id"] == GameEnum::BONE ? 0.75 : 1,
               CostUtil::roundUp(pack["amount"].toReal() * multiplier));
}

constexpr struct {
    std::string_view table;
    void (*create)(GUIContainer& slot, const Value& product);
} builders[] = {
    {Tables::CROPS, createCropTexts},
    {Tables::FRUIT_TREE, createFruitTreeTexts},
    {Tables::DECORATIONS, createDecorationTexts},
    {Tables::RESOURCES_MULTI, createResourceTexts},
    {Tables::ENERGY, createEnergyTexts},
    {Tables::RECIPE, createPotionTexts},
};

}  // namespace

void SlotTextsCreator::createSlotTexts(GUIContainer& slot, std::string_view productTable, const Value& productData) {
    if (productTable == Tables::BUILDINGS) {
        if (const auto create = ShopBuildingType::of(productData).createCardTexts) create(slot, productData);
        return;
    }
    for (const auto& builder : builders)
        if (builder.table == productTable) builder.create(slot, productData);
}

// --- Buildings

void SlotTextsCreator::createCauldronTexts(GUIContainer& slot, const Value&) {
    addDescription(slot, G::cnt->getParameter("cauldron_description_text_id"));
}

void SlotTextsCreator::createCraftingTexts(GUIContainer& slot, const Value&) { addDescription(slot, craftingText); }
void SlotTextsCreator::createStonehengeTexts(GUIContainer& slot, const Value&) { addDescription(slot, stonehengeText); }
void SlotTextsCreator::createTrophyTreeTexts(GUIContainer& slot, const Value&) { addDescription(slot, trophyTreeText); }

void SlotTextsCreator::createDistributionTexts(GUIContainer& slot, const Value& building) {
    const Value work = G::cnt->getData(Tables::DISTRIBUTION_BUILDING, building["id"]);
    const bool bringsCrop = work["unlocked_crop_id"] != "none";
    const double row = bringsCrop ? 2 : 1.5;
    if (bringsCrop)
        addRow(slot, 1, text(bringsText), GameTextUtil::getName(Tables::CROPS, work["unlocked_crop_id"]), nameBox);

    std::string currencies;
    for (const char* currency : {"sword2", "premium", "gold", "energy"})
        if (RewardUtil::hasCurrency(work["rewards"], currency))
            currencies += iconOf(currency) + " " + std::to_string(amountOf(currency, work)) + " ";
    addRow(slot, row, text(givesText), currencies);
    addRow(slot, row + 1, text(durationText), duration(work["distribution_time"]), {.width = 146});
}

void SlotTextsCreator::createDoghouseTexts(GUIContainer& slot, const Value&) {
    addRow(slot, 2, text(bringsText), text(dogText), nameBox);
}

void SlotTextsCreator::createHeroTexts(GUIContainer& slot, const Value& hut) {
    const Value hero = G::cnt->getData(Tables::HERO_BUILDING, hut["id"])["hero"];
    addRow(slot, 2, text(bringsText), GameTextUtil::getName(Tables::HERO, hero), nameBox);
}

}  // namespace fern
