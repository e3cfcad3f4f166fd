/*
 * Sells the missing part of a requirement for hearts: a question shows the price, and `pay` then
 * tests and charges afresh.
 */
#include "quests/actions/SkipHeartsAction.h"

#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "economy/ResourceUtil.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Numbers.h"
#include "quests/QuestManager.h"

namespace fern {

int SkipHeartsAction::hearts() const {
    // With a target of 10, a progress of 7 and a price of 2 hearts, 3 are missing and cost 6.
    // Progress beyond the target gives 0, not a negative price.
    const std::int64_t missing = std::max<std::int64_t>(0, requirement_->targetCount - requirement_->progress);
    return cutToInt(missing * ResourceUtil::getHeartPriceForResource(requirement_->requirementObject));
}

bool SkipHeartsAction::isPossible() { return requirement_->canSkip4Hearts() && !requirement_->showTick(); }

PriceTag SkipHeartsAction::price() {
    // Worked out when the price is asked for, so it follows the progress.
    return bind(this, [this](Value& cost) { cost = CostUtil::costOf(GameEnum::HEART, hearts()); });
}

void SkipHeartsAction::execute(std::string_view) { askBeforePaying(price(), bind(this, &SkipHeartsAction::pay)); }

void SkipHeartsAction::pay() {
    if (!isPossible()) return;  // it was done while the player was being asked
    // Counted again, since the progress may have changed during the question.
    const int due = hearts();
    if (G::player->hasEnough(GameEnum::HEART, due))
        G::questMgr->skipReqWithHearts(questId_, *requirement_, due);
    else
        G::popwMgr->addPopupOnTop(PopupEnum::OUT_OF_RESOURCE, {GameEnum::HEART, due});
}

}  // namespace fern
