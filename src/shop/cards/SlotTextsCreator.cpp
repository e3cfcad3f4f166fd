/*
 * Turns a product's row into facts and draws them on its card. createSlotTexts() has factsOf()
 * pick the maker by product table, or by building type for buildings, drops the buyers' facts for
 * an owned product, and hands the rest to addFacts(). That reads the form from the facts
 * themselves: a single one without a value is a sentence, unlabelled ones after a heading are a
 * gallery, and others become a column or, in a wide area, tiles. A maker therefore chooses its
 * form by which fields it leaves empty.
 */
#include "shop/cards/SlotTextsCreator.h"

#include <algorithm>
#include <span>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "economy/CostUtil.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "shop/ShopBuildingType.h"
#include "workshop/crafting/RecipeParts.h"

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

// --- Layout. Facts stand below one another, their values on one axis; in a wide area they stand side by side.

constexpr double highestRow = 36, pictureSize = 34, gap = 8;
constexpr double wideArea = 368;

void addValuePicture(GUIContainer& parent, const CardFact& fact, Point place) {
    if (!fact.picture) return;
    parent.add(fact.picture, {place.x + pictureSize / 2, place.y});
    fact.picture->setMaxSize(pictureSize, pictureSize);
}

// From the left on, behind its picture. Gives the width of both.
double addValue(GUIContainer& parent, const CardFact& fact, Point place, double widest) {
    const double left = fact.picture ? pictureSize + gap : 0;
    const auto value = parent.addText(fact.style, {place.x + left, place.y - 17, widest - left, 34}, fact.value,
                                      {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    return left + value->getProperTextWidth();
}

// The rows are laid out around x = 0: labels end 8 to its left, values begin there and run to the
// right. The measured widths then scale the whole group and shift it to the middle of the area.
void addColumn(GUIContainer& slot, const CardFacts& facts, const Rectangle& area) {
    const Ref<GUIContainer> rows = slot.addGroup();
    const double width = area.width - 3 * gap;
    // Three facts in a height of 124 get 36 each rather than 41.3, and stand at -36, 0 and 36.
    const double rowHeight = std::min(highestRow, area.height / double(facts.size()));
    const double top = -rowHeight * (double(facts.size()) - 1) / 2;
    double y = top, labels = 0, values = 0;
    // exchange() hands over this row's y and steps to the next; y is then set back so that the
    // texts walk the same rows.
    for (const CardFact& fact : facts) addValuePicture(*rows, fact, {0, std::exchange(y, y + rowHeight)});
    y = top;
    for (const CardFact& fact : facts) {  // all texts together, which draws them at once
        const auto label = rows->addText("hint", {-width - gap, y - 17, width, 34}, fact.label,
                                         {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE, .multiline = false});
        labels = std::max(labels, label->getProperTextWidth() + gap);
        values = std::max(values, addValue(*rows, fact, {0, y}, width));
        y += rowHeight;
    }
    // In a narrow card all rows shrink alike.
    const double scale = std::min(1.0, width / (labels + values));
    // In an area 282 wide the room is 258: labels of 200 and values of 100 scale by 0.86. They
    // reach from -200 to 100, so the group moves right by 50 * 0.86 = 43 to stand centred.
    rows->setScale(scale);
    rows->setPosition(area.center().x + (labels - values) / 2 * scale, area.center().y);
}

void addTile(GUIContainer& slot, const CardFact& fact, const Rectangle& area) {
    const double width = area.width - 2 * gap;
    slot.addText("hint", {area.x + gap, area.y + 16, width, 36}, fact.label,
                 {.vAlign = IText::MIDDLE, .multiline = false});
    // Picture and value are drawn from x = 0 in a group, because their width is known only
    // afterwards; the group is then moved to centre them in the tile.
    const Ref<GUIContainer> value = slot.addGroup();
    addValuePicture(*value, fact, {0, area.y + 80});
    const double valueWidth = addValue(*value, fact, {0, area.y + 80}, width);
    value->setX(area.center().x - valueWidth / 2);
}

// A heading, and pictures of all that it speaks of.
void addGallery(GUIContainer& slot, const CardFacts& facts, const Rectangle& area) {
    constexpr double headingHeight = 34, largest = 76;
    // Needs a heading and at least one picture, as the pitch divides by the number of pictures.
    // Five pictures in an area 282 wide share 266: a pitch of 53.2 and a size of 45.
    const double width = area.width - 2 * gap, pitch = width / double(facts.size() - 1);
    slot.addText("hint", {area.x + gap, area.y + 4, width, headingHeight}, facts[0].label,
                 {.vAlign = IText::MIDDLE, .multiline = false});
    double x = area.x + gap + pitch / 2;
    for (const CardFact& fact : std::span(facts).subspan(1)) {
        slot.add(fact.picture, {x, area.y + (headingHeight + area.height) / 2});
        const int size = int(std::min(pitch - gap, largest));
        fact.picture->setMaxSize(size, size);
        x += pitch;
    }
}

void addFacts(GUIContainer& slot, const CardFacts& facts, const CardLook& look) {
    const bool isSentence = facts.size() == 1 && facts[0].value.empty();
    // Facts of a column carry labels, so an empty second label marks a gallery.
    const bool isGallery = facts.size() > 1 && facts[1].label.empty();
    // However wide the area, a sentence, a gallery or a single fact keeps it whole. No facts at
    // all would give no tiles in a wide area and a division by zero, which createSlotTexts()
    // prevents by its check for empty facts.
    const std::size_t tiles = look.area.width < wideArea || isSentence || isGallery ? 1 : facts.size();
    // Tiles stand 12 apart: two in a width of 400 have a pitch of 206 and are 194 wide.
    const double pitch = (look.area.width + 12) / double(tiles);
    for (std::size_t i = 0; i < tiles; ++i) {
        const Rectangle tile{look.area.x + pitch * double(i), look.area.y, pitch - 12, look.area.height};
        if (!look.inset.empty()) addStretched(slot, look.inset, tile);
        if (tiles > 1) addTile(slot, facts[i], tile);
    }
    if (isSentence)
        slot.addText("hint", look.area.grown(-6), facts[0].label, {.vAlign = IText::MIDDLE});
    else if (isGallery)
        addGallery(slot, facts, look.area);
    else if (tiles == 1)
        addColumn(slot, facts, look.area);
}

std::string text(const Value& id) { return G::cnt->getLockit(id); }
std::string duration(const Value& seconds) { return LockitUtil::getFormattedTimeText(seconds.toInt(), false); }

int amountOf(std::string_view resource, const Value& row) {
    return RewardUtil::getSelectedRewardAmount(resource, row["rewards"]);
}

// The markup that puts a picture into a line of text: food gives %i{currency_food}. Mana has its
// picture under another name.
std::string iconOf(std::string_view resource) {
    return "%i{currency_" + std::string(resource == "mana" ? "magic_wand" : resource) + "}";
}

// Leaves the value empty, by which addFacts() knows a sentence.
CardFacts sentence(const Value& textId) { return {{.label = text(textId)}}; }

CardFact takes(const Value& seconds) { return {.label = text(durationText), .value = duration(seconds)}; }

// --- What is no building

CardFacts ofPotion(const Value& potion) { return sentence(potion["description_text_id"]); }

CardFacts ofCrop(const Value& crop) {
    if (crop["id"] == "empty") return sentence(bareFieldText);
    std::string yield = iconOf("food") + " " + std::to_string(amountOf("food", crop));
    if (const int wands = amountOf("mana", crop)) yield += "\t" + iconOf("mana") + " " + std::to_string(wands);
    return {takes(crop["grow_time"]), {.label = text(yieldText), .value = yield}};
}

// What a building is bought for, as eggs are. Lucky finds are not promised.
void addSureGoods(CardFacts& facts, const Value& rewards) {
    for (const Value& reward : rewards.items()) {
        // With a chance of 99 a reward is left out, with 100 it is listed.
        if (reward["chance"].toInt() < 100) continue;
        facts.push_back({.label = GameTextUtil::getName(Tables::RESOURCES, reward["type"].text()) + ":",
                         .value = reward["amount"].toText(),
                         .picture = make<GUIImage>()});
        GUIAssets::drawImage(*facts.back().picture, RewardUtil::getRewardImageName(reward), true);
    }
}

CardFacts ofFruitTree(const Value& tree) {
    CardFacts facts{takes(tree["grow_time"])};
    // The first fruit with an amount ends the search, so the order matters: a tree with both food
    // and wood shows its food alone. When none has an amount, a line without a value stands in.
    for (const char* fruit : {"food", "heart", "premium", "wood", "mana"})
        if (const int amount = amountOf(fruit, tree)) {
            facts.push_back({.label = GameTextUtil::getName(Tables::RESOURCES, fruit) + ":",
                             .value = iconOf(fruit) + " " + std::to_string(amount)});
            return facts;
        }
    facts.push_back({.label = text(nothingText) + ":"});
    return facts;
}

CardFacts ofDecoration(const Value& decoration) {
    CardFacts facts;
    if (decoration["behaviour"][0] == "drop") {
        const Value drop = decoration["behaviour"][1][0];
        facts.push_back({.label = text(givesText), .value = drop["amount"].toText(), .picture = make<GUIImage>()});
        GUIAssets::drawImage(*facts.back().picture, RewardUtil::getRewardImageName(drop), true);
    }
    // Marked for buyers: createSlotTexts() removes it from the card of an owned decoration.
    if (const int experience = amountOf("xp", decoration))
        facts.push_back({.label = text(experienceText) + ":",
                         .value = std::to_string(experience),
                         .picture = GUIAssets::getIcon("upper_bar_xp"),
                         .isForBuyers = true});
    facts.push_back({.label = text(happinessText),
                     .value = decoration["happiness_reward"].toText(),
                     .picture = GUIAssets::getIcon("hud_icon_happiness")});
    return facts;
}

CardFacts ofPack(const Value& labelId, std::string_view icon, int amount) {
    return {{.label = text(labelId) + ":", .value = "+" + std::to_string(amount), .picture = GUIAssets::getIcon(icon)}};
}

CardFacts ofEnergy(const Value& pack) { return ofPack(energyText, "energy_upper_bar", pack["amount"].toInt()); }

CardFacts ofResource(const Value& pack) {
    // The offer is read anew on each call, so drawing the texts again is enough to show a changed
    // one. An amount of 100 with a multiplier of 1.5 goes to roundUp() as 150.
    const double multiplier = G::offersMgr->getPackageMultiplicationOffer(pack["id"].text())->getValue();
    return ofPack(pack["tooltip_text_id"], "currency_" + pack["resource_id"].toText(),
                  CostUtil::roundUp(pack["amount"].toReal() * multiplier));
}

// Buildings are missing here because factsOf() asks ShopBuildingType for them; a table in neither
// place gives no facts, and nothing is drawn.
constexpr struct {
    std::string_view table;
    CardFacts (*factsOf)(const Value& product);
} kinds[] = {
    {Tables::CROPS, ofCrop},
    {Tables::FRUIT_TREE, ofFruitTree},
    {Tables::DECORATIONS, ofDecoration},
    {Tables::RESOURCES_MULTI, ofResource},
    {Tables::ENERGY, ofEnergy},
    {Tables::RECIPE, ofPotion},
};

CardFacts factsOf(std::string_view productTable, const Value& product) {
    if (productTable == Tables::BUILDINGS) {
        const auto ofType = ShopBuildingType::of(product).cardFacts;
        return ofType ? ofType(product) : CardFacts();
    }
    for (const auto& kind : kinds)
        if (kind.table == productTable) return kind.factsOf(product);
    return {};
}

}  // namespace

void SlotTextsCreator::createSlotTexts(GUIContainer& slot, std::string_view productTable, const Value& productData,
                                       const CardLook& look) {
    CardFacts facts = factsOf(productTable, productData);
    // Removed before addFacts() counts them: experience and happiness in a wide area make two
    // tiles, happiness alone a column of one row.
    if (look.isOwned) std::erase_if(facts, [](const CardFact& fact) { return fact.isForBuyers; });
    if (!facts.empty()) addFacts(slot, facts, look);
}

// --- Buildings

CardFacts SlotTextsCreator::ofCauldron(const Value&) {
    return sentence(G::cnt->getParameter("cauldron_description_text_id"));
}

// The sentence becomes the heading, and each recipe adds a fact with a picture alone, which makes
// it a gallery. Without recipes the sentence stays by itself.
CardFacts SlotTextsCreator::ofCrafting(const Value& building) {
    CardFacts facts = sentence(craftingText);
    const Value recipes = G::cnt->getData(Tables::CRAFTING_BUILDING, building["id"])["recipes"];
    for (const Value& id : recipes.items()) {
        facts.push_back({.picture = make<GUIImage>()});
        GUIAssets::drawImage(*facts.back().picture,
                             RecipeParts::pictureOf(G::cnt->getData(Tables::CRAFTING_RECIPE, id)), true);
    }
    return facts;
}
CardFacts SlotTextsCreator::ofStonehenge(const Value&) { return sentence(stonehengeText); }
CardFacts SlotTextsCreator::ofTrophyTree(const Value&) { return sentence(trophyTreeText); }

CardFacts SlotTextsCreator::ofDistribution(const Value& building) {
    const Value work = G::cnt->getData(Tables::DISTRIBUTION_BUILDING, building["id"]);
    CardFacts facts;
    if (work["unlocked_crop_id"] != "none")
        facts.push_back({.label = text(bringsText),
                         .value = GameTextUtil::getName(Tables::CROPS, work["unlocked_crop_id"]),
                         .style = "hint_blue"});

    // Currencies share one value, in the order of this list: 5 gold and 2 energy give
    // %i{currency_gold} 5 %i{currency_energy} 2 on a single line.
    std::string currencies;
    for (const char* currency : {"sword2", "premium", "gold", "energy"})
        if (RewardUtil::hasCurrency(work["rewards"], currency))
            currencies += iconOf(currency) + " " + std::to_string(amountOf(currency, work)) + " ";
    facts.push_back({.label = text(givesText), .value = currencies});
    addSureGoods(facts, work["rewards"]);
    facts.push_back(takes(work["distribution_time"]));
    return facts;
}

CardFacts SlotTextsCreator::ofDoghouse(const Value&) {
    return {{.label = text(bringsText), .value = text(dogText), .style = "hint_blue"}};
}

CardFacts SlotTextsCreator::ofHeroHut(const Value& hut) {
    // The building's id is also the key of its row in the hero building table, and that row names
    // the hero to look up.
    const Value hero = G::cnt->getData(Tables::HERO_BUILDING, hut["id"])["hero"];
    return {{.label = text(bringsText), .value = GameTextUtil::getName(Tables::HERO, hero), .style = "hint_blue"}};
}

}  // namespace fern
