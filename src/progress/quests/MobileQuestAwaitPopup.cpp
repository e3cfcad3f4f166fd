#include "progress/quests/MobileQuestAwaitPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/DateTimeUtil.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "link/ClientToServer.h"
#include "quests/Quest.h"
#include "quests/requirements/CompletitionRequirement.h"
#include "social/PartnerManager.h"

namespace fern {

namespace {

constexpr int okText = 159;
constexpr int skipText = 1889;

}  // namespace

Ref<MobilePopupWindow> MobileQuestAwaitPopup::create(const Value& arguments) {
    return make<MobileQuestAwaitPopup>(arguments[0].text(), arguments[1].as<CompletitionRequirement>(),
                                       arguments[2].as<Quest>());
}

MobileQuestAwaitPopup::MobileQuestAwaitPopup(std::string_view questId, const Ref<CompletitionRequirement>& requirement,
                                             const Ref<Quest>& quest)
    : row_(G::cnt->getData(Tables::QUESTS, questId)), requirement_(requirement), ownerQuest_(quest),
      stepLength_(G::cnt->getParameter("time_quest_skip_step_length").toInt()),
      stepCost_(G::cnt->getParameter("time_quest_skip_step_cost").toInt()) {
    addBoardFrame(*this, {.title = G::cnt->getLockit(row_["title_text_id"]), .skyline = "village_brown"});
    addText("hint_2", {-464, -220, 928, 80}, G::cnt->getLockit(row_["description_text_id"]), {.vAlign = IText::MIDDLE});
    addImage("paper_mobile_horizontal_ipad", {0, 30, 1.85, 5});
    addImage(requirement_->thumbnail, {-220, -10, 1.3});
    addImage("quest_clock", {-40, -10});
    countdown_ = addText("amount_4", {10, -40, 250, 60}, {}, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    if (row_["tip_text_id"].isTrue())
        addText("hint_black", {-330, 76, 660, 70}, G::cnt->getLockit(row_["tip_text_id"]), {.vAlign = IText::MIDDLE});
    addButtons();
    center();

    showRemaining();
    listeners.on(G::timeMgr->timer, bind(this, &MobileQuestAwaitPopup::showRemaining));
}

MobileQuestAwaitPopup::~MobileQuestAwaitPopup() = default;

void MobileQuestAwaitPopup::addButtons() {
    if (stepLength_ > 0)
        skipButton_ = addButton("skip", "button_gold_ipad", {-200, 279}, G::cnt->getLockit(skipText),
                                bind(this, &MobileQuestAwaitPopup::skip));
    addButton("start", "button_mobile_green_ipad", {skipButton_ ? 200 : 0, 279}, G::cnt->getLockit(okText),
              bind(this, &MobilePopupWindow::handleClose));
}

std::int64_t MobileQuestAwaitPopup::remaining() const {
    return std::max<std::int64_t>(0, requirement_->targetCount - G::timeMgr->getCurrentTime());
}

void MobileQuestAwaitPopup::showRemaining() {
    const std::int64_t left = remaining();
    countdown_->setText(twoDigits(left / 3600) + ":" + twoDigits(left / 60 % 60) + ":" + twoDigits(left % 60));
    if (skipButton_) skipButton_->setText(G::cnt->getLockit(skipText) + " " + priceLabel(GameEnum::PREMIUM, price()));
}

// Every step that is begun counts.
int MobileQuestAwaitPopup::price() const {
    return Value((remaining() + stepLength_ - 1) / stepLength_ * stepCost_).toInt();
}

void MobileQuestAwaitPopup::skip() {
    if (!G::player->hasEnough(GameEnum::PREMIUM, price())) return G::partnerMgr->requestMorePremium();
    payOnce([this] {
        G::c2s->skipTimeQuest(row_["id"].text());
        G::player->add(GameEnum::PREMIUM, -price());
        requirement_->skipRequirement();
        return true;
    });
    closeWhenStanding();
}

}  // namespace fern
