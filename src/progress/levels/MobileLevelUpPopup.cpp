#include "progress/levels/MobileLevelUpPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/base/Utf.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int titleText = 220;
constexpr int unlockedText = 238;

constexpr std::size_t mostCards = 6;
constexpr double cardPitch = 168;

// Empty for a lock that leads nowhere, which the content has reported.
std::string pictureOfLock(const Value& lockId) {
    const Value lock = G::cnt->getData(Tables::LOCKS, lockId, {"packet"});
    const std::string_view table = lock["object_type"].text();
    if (!table.starts_with("c_")) return {};
    if (table == Tables::EXPANSIONS) return "quests/expand";
    return (table == Tables::RECIPE ? "quests/" : "thumbnails/") +
           G::cnt->getData(table, lock["object_id"])["img"].toText();
}

}  // namespace

Ref<MobilePopupWindow> MobileLevelUpPopup::create(const Value& arguments) {
    return make<MobileLevelUpPopup>(arguments[0].toText(), arguments[1].toInt());
}

MobileLevelUpPopup::MobileLevelUpPopup(const std::string& level, int energyBonus) : CelebrationPopup("level_up") {
    addBoardFrame(*this,
                  {.title = toUpper(G::cnt->getLockit(titleText)), .skyline = "village_violet", .closeButton = false});
    addEffects("fx_firework_purple");
    addImage("level_up_star", {0, -132});
    addText("amount", {-70, -160, 140, 70}, level, {.vAlign = IText::MIDDLE});
    addCards(cardsOf(G::cnt->getData(Tables::LEVEL, level), energyBonus));
    addButtons(unowned([] { G::facebook->feed("level_up"); }));
    center();
}

std::vector<MobileLevelUpPopup::LevelUpRewardSlot> MobileLevelUpPopup::cardsOf(const Value& levelRow, int energyBonus) {
    std::vector<LevelUpRewardSlot> cards;
    for (const Value& reward : levelRow["reward"].items())
        cards.push_back({"resources/" + G::cnt->getData(Tables::RESOURCES, reward["type"])["img"].toText(),
                         "x" + reward["amount"].toText()});
    if (const int fields = levelRow["empty_cropfield_reward_count"].toInt(); fields > 0)
        cards.push_back({"thumbnails/cropfield", "x" + std::to_string(fields)});

    cards.resize(std::min(cards.size(), energyBonus > 0 ? mostCards - 1 : mostCards));
    if (energyBonus > 0) cards.push_back({"resources/currency_energy", "+" + std::to_string(energyBonus)});

    for (const Value& lock : levelRow["locks"].items())
        if (const std::string picture = pictureOfLock(lock); !picture.empty() && cards.size() < mostCards)
            cards.push_back({picture, G::cnt->getLockit(unlockedText), true});
    return cards;
}

void MobileLevelUpPopup::addCards(const std::vector<LevelUpRewardSlot>& cards) {
    const Ref<GUIContainer> row = addGroup({0, 92, std::min(1.0, 976 / (cardPitch * double(cards.size())))});
    double x = -cardPitch / 2 * (double(cards.size()) - 1);
    for (const LevelUpRewardSlot& card : cards) {
        const Ref<GUIContainer> slot = row->addGroup({x, 0});
        slot->addImage("progress_card");
        GUIAssets::drawImage(*slot->add(make<GUIImage>(), {0, -32}), card.picture, true);
        slot->addImage(card.isUnlock ? "progress_sash_green" : "progress_sash", {0, 64});
        slot->addText(card.isUnlock ? "hint_1_white" : "collection_title", {-70, 40, 140, 48}, card.label,
                      {.vAlign = IText::MIDDLE});
        x += cardPitch;
    }
}

}  // namespace fern
