/*
 * Keeps a copy of the player's amount of one resource, and a packet that prices one unit of it.
 * Changes of the player's status are filtered by resource, then update takes the new amount,
 * refills the packet and tells the listeners. A purchase credits the player and leaves the copy to
 * update. Owners must call destroy to end the subscription, as the destructor makes no such call.
 */
#include "shop/shortages/ResourceModel.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "economy/packets/Multipacket.h"
#include "economy/Player.h"
#include "social/Facebook.h"

namespace fern {

ResourceModel::ResourceModel(std::string_view id, int required)
    : resourceId(id), requiredAmount(required), resourceData(G::cnt->getData(Tables::RESOURCES, id)),
      name(G::cnt->getLockit(resourceData["name_text_id"])), imageUrl("resources/" + resourceData["img"].toText()),
      resourcesPacket(make<Multipacket>()) {
    G::player->statusChanged.add(bind(this, &ResourceModel::onStatusChanged));
    resourcesPacket->offerUpdated.add(bind(this, [this] { updated.dispatch(); }));
    // Nobody can have subscribed to updated yet, so owners do their first painting themselves.
    update();
}

ResourceModel::~ResourceModel() = default;

void ResourceModel::onStatusChanged(const std::string& what) {
    if (what == resourceId) update();
}

void ResourceModel::update() {
    playersAmount_ = G::player->getCharacteristic(resourceId);
    if (const Value& code = resourceData["code"]; missing() > 0 && !code.isMissing()) {
        // Cleared first, or each change would add another unit to the price.
        resourcesPacket->clear();
        resourcesPacket->addPacket(code.text());
    }
    updated.dispatch();
}

// The amount is not capped: 12 held of 10 reads "12/10".
std::string ResourceModel::getAmountRequiredText() const {
    return std::to_string(playersAmount_) + "/" + std::to_string(requiredAmount);
}

bool ResourceModel::hasPrice(bool usePrimaryCost) const {
    const Value cost = resourcesPacket->getMultipacketCost(usePrimaryCost);
    // One positive part is enough; an empty cost counts as no price.
    return std::ranges::any_of(cost.items(), [](const Value& price) { return price[1].toInt() > 0; });
}

std::string ResourceModel::getPieceLabel(bool usePrimaryCost) const {
    return GameTextUtil::getAmountText(resourceId, 1) + ": " + resourcesPacket->getPriceLabel(usePrimaryCost);
}

void ResourceModel::buyMissing(bool usePrimaryCost, std::string_view buySource, std::string_view orboChargeStat) {
    if (meetsRequirements() || !hasPrice(usePrimaryCost)) return;
    resourcesPacket->chargeStat = buySource;
    resourcesPacket->orboChargeStat = orboChargeStat;
    // The 1 matches the single unit in the packet.
    resourcesPacket->buy(bind(this, &ResourceModel::addBought, 1), usePrimaryCost);
}

void ResourceModel::addBought(int amount) {
    if (amount > 0) G::player->add(resourceId, amount, "package_buy", "bought_money");
}

void ResourceModel::askFriendForAResource() { G::facebook->askResource(resourceId); }

void ResourceModel::destroy() {
    // The arguments must match those in the constructor, since the subscription is found by an
    // equal binding.
    G::player->statusChanged.remove(bind(this, &ResourceModel::onStatusChanged));
    updated.removeAll();
}

}  // namespace fern
