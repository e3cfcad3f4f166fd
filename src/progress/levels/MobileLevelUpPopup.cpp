/*
 * Turns a level's content row into at most six cards and lays them out in one centred line.
 * cardsOf() gathers resources, empty fields, the energy bonus and unlocks, in that order.
 * addCards() then places the plain cards from the left and leaves the rest of the line to
 * addView(), which draws all unlocks together over one landscape. The isUnlock flag decides which
 * of the two draws a card.
 */
#include "progress/levels/MobileLevelUpPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int titleText = 220;
constexpr int unlockedText = 238;
constexpr int energyLimitText = 7251;

constexpr std::size_t mostCards = 6;
constexpr double gap = 14, cardHeight = 226, cardsTop = 0;
constexpr double widestCard = 190, leastView = 330;

// Without a picture for a lock that leads nowhere, which the content has reported.
MobileLevelUpPopup::LevelUpRewardSlot unlockOf(const Value& lockId) {
    const Value lock = G::cnt->getData(Tables::LOCKS, lockId, {"packet"});
    const std::string_view table = lock["object_type"].text();
    // An empty slot has isUnlock false, and cardsOf() drops it by that.
    if (!table.starts_with("c_")) return {};
    const Value row = G::cnt->getData(table, lock["object_id"]);
    // Expansions share one picture whatever their row says; the other tables name theirs in the
    // img field.
    const std::string picture = table == Tables::EXPANSIONS ? "quests/expand"
                                : table == Tables::RECIPE   ? "quests/" + row["img"].toText()
                                                            : "thumbnails/" + row["img"].toText();
    return {picture, G::cnt->getLockit(row["name_text_id"]), {}, true};
}

}  // namespace

Ref<MobilePopupWindow> MobileLevelUpPopup::create(const Value& arguments) {
    return make<MobileLevelUpPopup>(arguments[0].toText(), arguments[1].toInt());
}

MobileLevelUpPopup::MobileLevelUpPopup(const std::string& level, int energyBonus) : CelebrationPopup("level_up") {
    addStage(titleText, "fx_firework_purple", 130);
    addImage("level_up_star", {0, -122, 1.05});
    addText("amount", {-70, -150, 140, 70}, level, {.vAlign = IText::MIDDLE});
    addCards(cardsOf(G::cnt->getData(Tables::LEVEL, level), energyBonus));
    addButtons(unowned([] { G::facebook->feed("level_up"); }));
    center();
}

std::vector<MobileLevelUpPopup::LevelUpRewardSlot> MobileLevelUpPopup::cardsOf(const Value& levelRow, int energyBonus) {
    std::vector<LevelUpRewardSlot> cards;
    for (const Value& reward : levelRow["reward"].items()) {
        const Value resource = G::cnt->getData(Tables::RESOURCES, reward["type"]);
        cards.push_back({"resources/" + resource["img"].toText(), G::cnt->getLockit(resource["name_text_id"]),
                         "x" + reward["amount"].toText()});
    }
    if (const int fields = levelRow["empty_cropfield_reward_count"].toInt(); fields > 0)
        cards.push_back(
            {"thumbnails/empty", GameTextUtil::getName(Tables::CROPS, "empty"), "x" + std::to_string(fields)});

    // Keeps the last place free for the energy card. With seven rewards and a bonus, five stay,
    // energy is the sixth and no unlock fits; with three rewards and a bonus, two places are left
    // for unlocks. Taking the smaller size means the list is cut here and never padded with blank
    // cards.
    cards.resize(std::min(cards.size(), energyBonus > 0 ? mostCards - 1 : mostCards));
    if (energyBonus > 0)
        cards.push_back({"resources/energy", G::cnt->getLockit(energyLimitText), "+" + std::to_string(energyBonus)});

    for (const Value& lock : levelRow["locks"].items())
        if (const LevelUpRewardSlot card = unlockOf(lock); card.isUnlock && cards.size() < mostCards)
            cards.push_back(card);
    return cards;
}

// What the level opens stands together in a picture of the valley.
void MobileLevelUpPopup::addCards(const std::vector<LevelUpRewardSlot>& cards) {
    const auto unlocks = std::ranges::count(cards, true, &LevelUpRewardSlot::isUnlock);
    // Each unlock asks for 140 but the view is at least 330 wide: two unlocks get 330, three get
    // 420.
    const double width = getPage(*this).width,
                 viewWidth = unlocks > 0 ? std::max(leastView, 140.0 * double(unlocks)) : 0;
    const double count = double(cards.size()) - double(unlocks);
    const double room = width - (unlocks > 0 ? viewWidth + gap : 0);
    // Plain cards share what the view leaves, up to 190 each. The lower bound of 1 keeps the
    // division valid when there are only unlocks.
    const double cardWidth = std::min(widestCard, (room - gap * (count - 1)) / std::max(1.0, count));
    // Half the width of the whole line, to the left of the centre. Two plain cards of 190 and a
    // view of 330 take 394 + 344 = 738, so x starts at -369, the cards stand at -369 and -165, and
    // the view runs from 39 to 369. With unlocks alone the gaps cancel out and the view is centred
    // by itself.
    double x = -(count * (cardWidth + gap) - gap + (unlocks > 0 ? viewWidth + gap : 0)) / 2;
    for (const LevelUpRewardSlot& card : cards) {
        if (card.isUnlock) continue;
        addRewardCard(*this, {x, cardsTop, cardWidth, cardHeight}, card.picture, card.name, card.label);
        x += cardWidth + gap;
    }
    // By now x has moved past the last plain card and its gap, which is the left edge of the view.
    if (unlocks > 0) addView(cards, {x, cardsTop, viewWidth, cardHeight}, int(unlocks));
}

void MobileLevelUpPopup::addView(const std::vector<LevelUpRewardSlot>& cards, const Rectangle& area, int count) {
    addLandscape(*this, area, {.variety = 2});
    // Middle of the first of count equal columns: 330 wide with two unlocks gives centres 82.5 and
    // 247.5 from the left edge. The count must not be 0, which addCards() sees to.
    double x = area.x + area.width / (2 * count);
    for (const LevelUpRewardSlot& card : cards) {
        if (!card.isUnlock) continue;
        const double width = area.width / count - 8;
        const Ref<GUIImage> image = add(make<GUIImage>(), {x, area.y + 82});
        GUIAssets::drawImage(*image, card.picture, true);
        image->setMaxSize(std::min(134.0, width), 108);
        addText("sign_small", {x - width / 2, area.y + 136, width, 28}, card.name,
                {.vAlign = IText::MIDDLE, .multiline = false});
        x += area.width / count;
    }
    const Rectangle plate{area.x + 12, area.bottom() - 60, area.width - 24, 48};
    addStretched(*this, "plate_green", plate);
    addText("sign", plate, G::cnt->getLockit(unlockedText), {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
