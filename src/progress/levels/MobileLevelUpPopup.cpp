#include "progress/levels/MobileLevelUpPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Utf.h"
#include "quests/tutorial/Tutorial.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int titleText = 220;
constexpr int unlockedText = 238;
constexpr int shareText = 163;
constexpr int skipText = 164;
constexpr int okText = 159;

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

MobileLevelUpPopup::MobileLevelUpPopup(const std::string& level, int energyBonus) {
    addBoardFrame(*this,
                  {.title = toUpper(G::cnt->getLockit(titleText)), .skyline = "village_violet", .closeButton = false});
    addEffects();
    addImage("level_up_star", {0, -132});
    addText("amount", {-70, -160, 140, 70}, level, {.vAlign = IText::MIDDLE});
    addCards(cardsOf(G::cnt->getData(Tables::LEVEL, level), energyBonus));
    addButtons();
    center();
    showed.addOnce(bind(this, [] { G::sndEffectMgr->playEffect("level_up"); }));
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
    double x = -cardPitch / 2 * (double(cards.size()) - 1);
    for (const LevelUpRewardSlot& card : cards) {
        const Ref<GUIContainer> slot = addGroup({x, 92});
        slot->addImage("progress_card");
        GUIAssets::drawImage(*slot->add(make<GUIImage>(), {0, -32}), card.picture, true);
        slot->addImage(card.isUnlock ? "progress_sash_green" : "progress_sash", {0, 64});
        slot->addText(card.isUnlock ? "hint_1_white" : "collection_title", {-70, 40, 140, 48}, card.label,
                      {.vAlign = IText::MIDDLE});
        x += cardPitch;
    }
}

void MobileLevelUpPopup::addButtons() {
    const Callback<> close = bind(this, &MobileLevelUpPopup::handleClose);
    addButton("share", "button_mobile_blue_ipad", {-175, 290}, G::cnt->getLockit(shareText),
              bind(this, [this] { answer(bind(this, &MobileLevelUpPopup::share)); }));
    if (Tutorial::isCompleted())
        addButton("skip", "button_mobile_grey_ipad", {175, 290}, G::cnt->getLockit(skipText), close,
                  {.closesCurrentPopup = true});
    else
        addButton("ok", "button_mobile_green_ipad", {175, 290}, G::cnt->getLockit(okText), close,
                  {.closesCurrentPopup = true});
}

void MobileLevelUpPopup::addEffects() {
    addOneTimeAnimation("fx_window_balloon_blue", -440, 440);
    addOneTimeAnimation("fx_window_balloon_purple_squirrel", -300, 470);
    addOneTimeAnimation("fx_window_balloon_red", -170, 440);
    addOneTimeAnimation("fx_window_balloon_blue_squirrel", 310, 450);
    addOneTimeAnimation("fx_window_balloon_orange", 180, 480);
    addOneTimeAnimation("fx_window_balloon_green", 440, 440);
    for (const double side : {-1.0, 1.0}) {
        addRepeatableAnimation("fx_window_confetti", 130 * side, -400, side);
        addRepeatableAnimation("fx_window_confetti", 400 * side, -430, side);
    }
    addRepeatableAnimation("fx_firework_blue", -390, -140);
    addRepeatableAnimation("fx_firework_purple", -220, -110, 0.7, 0.7);
    addRepeatableAnimation("fx_firework_purple", 400, -130);
    addRepeatableAnimation("fx_firework_green", 230, -150, 0.8, 0.8);
}

void MobileLevelUpPopup::share() { G::facebook->feed("level_up"); }

}  // namespace fern
