/*
 * Pays out catches in two steps: quests are told in the constructor, the resources are added when
 * the drop arrives.
 */
#include "economy/drops/MobileFishingDrop.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "economy/Player.h"
#include "platform/base/Numbers.h"
#include "quests/requirements/QuestRequirementDispatcher.h"

namespace fern {

namespace {
// Multiplies before cutting, so that fractions add up: 0.25 for each of 4 catches gives 1.
int times(const Value& reward, int catches) { return cutToInt(reward["amount"].toReal() * catches); }
}  // namespace

// rewardsOfOne_ reads catch_, so catch_ must stay declared before it.
MobileFishingDrop::MobileFishingDrop(const Origin& origin)
    : MobileDrop(origin), catch_(G::cnt->getData(Tables::FISHING, type_[0])), rewardsOfOne_(catch_["rewards"]) {
    G::questReqDispatcher->update(QuestRequirementType::CATCH_FISH, type_[0].toText(), amount_);
}

// Uses the same sums as apply, so the text shows what is added.
std::string MobileFishingDrop::getFloatingText() const {
    std::string text;
    for (const Value& reward : rewardsOfOne_.items())
        text += (text.empty() ? "" : ", ") + GameTextUtil::getAmountText(reward["type"].text(), times(reward, amount_));
    return text;
}

void MobileFishingDrop::apply() {
    if (!addResource_) return;
    for (const Value& reward : rewardsOfOne_.items())
        G::player->add(reward["type"].text(), times(reward, amount_), source_);
}

}  // namespace fern
