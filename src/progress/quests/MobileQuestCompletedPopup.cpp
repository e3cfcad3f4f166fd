#include "progress/quests/MobileQuestCompletedPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Utf.h"
#include "progress/quests/QuestRewardSlot.h"
#include "quests/tutorial/Tutorial.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int okText = 159;
constexpr int titleText = 160;
constexpr int finishedText = 161;
constexpr int shareText = 163;
constexpr int skipText = 164;

struct Festoon {
    const char* clip;
    double x, y;
    double scaleX = 1;
};

// They rise from below the screen.
constexpr Festoon balloons[] = {
    {"fx_window_balloon_blue", -450, 440},  {"fx_window_balloon_purple_squirrel", -350, 520},
    {"fx_window_balloon_red", -220, 460},   {"fx_window_balloon_blue_squirrel", 240, 540},
    {"fx_window_balloon_orange", 360, 440}, {"fx_window_balloon_green", 450, 500}};

constexpr Festoon loops[] = {{"fx_window_confetti", -420, -240}, {"fx_window_confetti", -150, -240, -1},
                             {"fx_window_confetti", 150, -240},  {"fx_window_confetti", 420, -240, -1},
                             {"fx_firework_blue", -410, -140},   {"fx_firework_purple", 410, -150},
                             {"fx_firework_green", -430, 190},   {"fx_firework_yellow", 430, 180}};

}  // namespace

Ref<MobilePopupWindow> MobileQuestCompletedPopup::create(const Value& arguments) {
    return make<MobileQuestCompletedPopup>(arguments[0].text());
}

MobileQuestCompletedPopup::MobileQuestCompletedPopup(std::string_view questId)
    : row_(G::cnt->getData(Tutorial::isCompleted() ? Tables::QUESTS : Tables::TUTORIAL_QUEST, questId)),
      title_(G::cnt->getLockit(row_["title_text_id"])) {
    addBackdrop(*this, {.skyline = "village_violet"});
    addEffects();
    addTitleBar(*this, {.title = toUpper(G::cnt->getLockit(titleText)), .closeButton = false});
    addText("amount_4", {-380, -210, 760, 100}, G::cnt->getLockit(finishedText),
            {.parameters = {title_}, .vAlign = IText::MIDDLE});
    addRewards();
    addButtons();
    center();
    showed.addOnce(unowned([] { G::sndEffectMgr->playEffect("finish_quest"); }));
}

// More than four share the same width.
void MobileQuestCompletedPopup::addRewards() {
    const int count = int(row_["rewards"].size());
    const double scale = 4.0 / std::max(4, count);
    for (int i = 0; i < count; ++i)
        add(make<QuestRewardSlot>(row_["rewards"][i]), {(209 * i - 105 * (count - 1)) * scale, 40, scale});
}

void MobileQuestCompletedPopup::addButtons() {
    addButton("share", "button_mobile_blue_ipad", {-200, 279}, G::cnt->getLockit(shareText),
              bind(this, [this] { answer(bind(this, &MobileQuestCompletedPopup::share)); }));
    const Callback<> close = bind(this, [this] { answer(nullptr); });
    if (Tutorial::isCompleted())
        addButton("skip", "button_mobile_grey_ipad", {200, 279}, G::cnt->getLockit(skipText), close,
                  {.closesCurrentPopup = true});
    else
        addButton("ok", "button_mobile_green_ipad", {200, 279}, G::cnt->getLockit(okText), close);
}

void MobileQuestCompletedPopup::addEffects() {
    for (const Festoon& balloon : balloons) addOneTimeAnimation(balloon.clip, balloon.x, balloon.y);
    for (const Festoon& loop : loops) addRepeatableAnimation(loop.clip, loop.x, loop.y, loop.scaleX);
}

void MobileQuestCompletedPopup::share() const { G::facebook->feed("quest_finish", {title_}); }

}  // namespace fern
