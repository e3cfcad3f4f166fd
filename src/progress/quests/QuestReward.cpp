/*
 * Draws a quest reward as a celebration card, taking its picture and name from RewardUtil.
 */
#include "progress/quests/QuestReward.h"

#include "core/content/Tables.h"
#include "core/text/GameTextUtil.h"
#include "economy/RewardUtil.h"
#include "progress/CelebrationPopup.h"

namespace fern {

namespace {

// That of an offer is how long it lasts.
std::string amountOf(const Value& reward) {
    // The second entry of the type names its table; for a special offer the amount is a time and
    // is formatted as one.
    if (reward["type"][1] == Tables::SPECIAL_OFFERS) return GameTextUtil::getFormatedTime(reward["amount"].toReal());
    return reward["amount"].toText();
}

}  // namespace

void QuestReward::addCard(GUIContainer& parent, const Rectangle& area, const Value& reward) {
    CelebrationPopup::addRewardCard(parent, area, RewardUtil::getRewardImageName(reward),
                                    RewardUtil::getRewardName(reward), amountOf(reward));
}

}  // namespace fern
