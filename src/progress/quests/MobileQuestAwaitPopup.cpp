/*
 * Shows the time left until the requirement's target time and, where the content gives a step
 * length, sells the rest of the wait. Nothing is counted here: remaining() compares the target
 * with the current time on each call, and price() is worked out from that, so text and price
 * follow the clock. The timer signal redraws both through showRemaining(). A tap on skip goes
 * through skip(), which asks first if there is something to pay, and then pay().
 */
#include "progress/quests/MobileQuestAwaitPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/DateTimeUtil.h"
#include "core/time/TimeManager.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "link/ClientToServer.h"
#include "platform/base/Numbers.h"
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
    addBoardFrame(*this, {.title = G::cnt->getLockit(row_["title_text_id"])});
    addMeadow(*this, 210);
    const Rectangle page = getPage(*this), card{page.x, page.y, page.width, 450};
    const Rectangle view{card.x + 16, card.y + 16, 330, card.height - 32};
    const double left = view.right() + 24, width = card.right() - left - 24, middle = left + width / 2;
    addStretched(*this, "card", card);
    addLandscape(*this, view, {.variety = 4});
    addImage(requirement_->thumbnail, {view.center().x, view.center().y + 50, 1.9});
    addText("ink", {left, card.y + 20, width, 130}, G::cnt->getLockit(row_["description_text_id"]),
            {.vAlign = IText::MIDDLE});
    addStretched(*this, "inset", {left, card.y + 166, width, 130});
    addImage("quest_clock", {middle - 140, card.y + 231, 1.2});
    countdown_ = addText("heading_large", {middle - 80, card.y + 191, 280, 80}, {},
                         {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    if (row_["tip_text_id"].isTrue())
        addText("ink", {left, card.y + 312, width, 118}, G::cnt->getLockit(row_["tip_text_id"]),
                {.vAlign = IText::MIDDLE});
    addButtons();
    center();

    // Fills in the countdown at once instead of leaving it blank until the first timer signal. It
    // needs countdown_ and the outcome of addButtons(), so it stands after both.
    showRemaining();
    listeners.on(G::timeMgr->timer, bind(this, &MobileQuestAwaitPopup::showRemaining));
}

MobileQuestAwaitPopup::~MobileQuestAwaitPopup() = default;

void MobileQuestAwaitPopup::addButtons() {
    // The price divides by the step length. It is asked for only when this button exists or is
    // tapped, so a length of 0 never reaches the division.
    if (stepLength_ > 0)
        skipButton_ = addButton("skip", "button_violet_ipad", {-200, 296}, G::cnt->getLockit(skipText),
                                bind(this, &MobileQuestAwaitPopup::skip));
    // Reads skipButton_, so it must follow the block above: the button stands at 200 beside skip,
    // or in the middle when alone.
    addButton("start", "button_mobile_green_ipad", {skipButton_ ? 200 : 0, 296}, G::cnt->getLockit(okText),
              bind(this, &MobilePopupWindow::handleClose));
}

std::int64_t MobileQuestAwaitPopup::remaining() const {
    // A target that has passed counts as 0, so neither the clock nor the price goes negative.
    return std::max<std::int64_t>(0, requirement_->targetCount - G::timeMgr->getCurrentTime());
}

void MobileQuestAwaitPopup::showRemaining() {
    const std::int64_t left = remaining();
    // 3725 seconds split into 1, 2 and 5. Hours are not wrapped at a day, so 90000 seconds show 25
    // hours.
    countdown_->setText(twoDigits(left / 3600) + ":" + twoDigits(left / 60 % 60) + ":" + twoDigits(left % 60));
    // The division in price() rounds up before the cost is applied. With steps of 300 seconds at 2
    // each, 301 seconds left make (301 + 299) / 300 = 2 steps, so 4; at 300 seconds left the price
    // is 2.
    if (skipButton_) skipButton_->setText(G::cnt->getLockit(skipText) + " " + priceLabel(GameEnum::PREMIUM, price()));
}

// Every step that is begun counts.
int MobileQuestAwaitPopup::price() const { return cutToInt((remaining() + stepLength_ - 1) / stepLength_ * stepCost_); }

void MobileQuestAwaitPopup::skip() {
    // Once the wait is over the price is 0 and there is nothing to ask about.
    if (price() == 0) return pay();
    // The tag works the price out anew whenever it is called, since the price can fall while the
    // question is open.
    const PriceTag tag = bind(this, [this](Value& cost) { cost = CostUtil::costOf(GameEnum::PREMIUM, price()); });
    askBeforePaying(tag, bind(this, &MobileQuestAwaitPopup::pay));
}

void MobileQuestAwaitPopup::pay() {
    // Checked here and not before the question, against the price of this moment.
    if (!G::player->hasEnough(GameEnum::PREMIUM, price())) return G::partnerMgr->requestMorePremium();
    payOnce([this] {
        G::c2s->skipTimeQuest(row_["id"].text());
        // Charges by the time left now, which can be less than the question showed.
        G::player->add(GameEnum::PREMIUM, -price());
        requirement_->skipRequirement();
        return true;
    });
    closeWhenStanding();
}

}  // namespace fern
