/*
 * Celebrates one finished quest with its title, a card for each reward and a button that posts the
 * title to the feed. The quest row comes from the tutorial table until the tutorial is completed,
 * and from the quest table after that. Both row_ and title_ are filled before the body runs, and
 * title_ reads row_, so their order in the class matters.
 */
#include "progress/quests/MobileQuestCompletedPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "progress/quests/QuestReward.h"
#include "quests/tutorial/Tutorial.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int titleText = 160;
constexpr int finishedText = 161;

}  // namespace

Ref<MobilePopupWindow> MobileQuestCompletedPopup::create(const Value& arguments) {
    return make<MobileQuestCompletedPopup>(arguments[0].text());
}

MobileQuestCompletedPopup::MobileQuestCompletedPopup(std::string_view questId)
    : CelebrationPopup("finish_quest"),
      row_(G::cnt->getData(Tutorial::isCompleted() ? Tables::QUESTS : Tables::TUTORIAL_QUEST, questId)),
      title_(G::cnt->getLockit(row_["title_text_id"])) {
    addStage(titleText, "fx_firework_yellow", 240);
    addText("heading_large", {-230, -210, 460, 180}, G::cnt->getLockit(finishedText),
            {.parameters = {title_}, .vAlign = IText::MIDDLE});
    addRewards();
    addButtons(bind(this, [this] { G::facebook->feed("quest_finish", {title_}); }));
    center();
}

void MobileQuestCompletedPopup::addRewards() {
    constexpr double gap = 14, height = 226, widest = 190;
    const int count = int(row_["rewards"].size());
    // The width below divides by the count.
    if (count == 0) return;
    const double width = std::min(widest, (getPage(*this).width - gap * (count - 1)) / count);
    // Centres the line. Three cards of 190 take 3 * 204 - 14 = 598, so they start at -299, -95 and
    // 109.
    double x = -(count * (width + gap) - gap) / 2;
    for (const Value& reward : row_["rewards"].items()) {
        QuestReward::addCard(*this, {x, 0, width, height}, reward);
        x += width + gap;
    }
}

}  // namespace fern
