#include "progress/quests/MobileQuestCompletedPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/base/Utf.h"
#include "progress/quests/QuestRewardSlot.h"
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
    addBackdrop(*this, {.skyline = "village_violet"});
    addEffects("fx_firework_yellow");
    addTitleBar(*this, {.title = toUpper(G::cnt->getLockit(titleText)), .closeButton = false});
    addText("amount_4", {-380, -210, 760, 100}, G::cnt->getLockit(finishedText),
            {.parameters = {title_}, .vAlign = IText::MIDDLE});
    addRewards();
    addButtons(bind(this, [this] { G::facebook->feed("quest_finish", {title_}); }));
    center();
}

// More than four share the same width.
void MobileQuestCompletedPopup::addRewards() {
    const int count = int(row_["rewards"].size());
    const double scale = 4.0 / std::max(4, count);
    for (int i = 0; i < count; ++i)
        add(make<QuestRewardSlot>(row_["rewards"][i]), {(209 * i - 105 * (count - 1)) * scale, 40, scale});
}

}  // namespace fern
