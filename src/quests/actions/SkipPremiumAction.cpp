#include "quests/actions/SkipPremiumAction.h"

#include "core/GameEnum.h"
#include "economy/packets/Packet.h"
#include "gui/dialogs/PriceQuestion.h"

namespace fern {

bool SkipPremiumAction::isPossible() {
    return !requirement_->showTick() && !Value(requirement_->skipCostPacketName).isMissing() &&
           !requirement_->skipCostPacketName.empty() &&
           requirement_->skipPacket()->getPriceInCurrency(GameEnum::PREMIUM) > 0;
}

void SkipPremiumAction::execute(std::string_view) {
    askBeforePaying(priceTag(requirement_->skipPacket()), bind(this, &SkipPremiumAction::buy));
}

void SkipPremiumAction::buy() {
    if (!isPossible()) return;  // it was done while the player was being asked

    const Ref<Packet> packet = requirement_->skipPacket();  // the end of the quest lets go of it
    packet->buy(bind(requirement_, &CompletitionRequirement::skipRequirement));
}

}  // namespace fern
