/*
 * Gathers packets with their amounts and treats them as one purchase. Prices are added up from the
 * packets at each call, so a new offer shows in the next total. Buying collects the orders,
 * charges the whole sum and only then tells the server.
 */
#include "economy/packets/Multipacket.h"

#include <algorithm>

#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Player.h"
#include "gui/PriceLabel.h"
#include "link/ClientToServer.h"

namespace fern {

void Multipacket::addPacket(std::string_view packetCode, int amount) {
    // Adding 2 and then 3 of the same code leaves one entry with the amount 5, and its packet is
    // listened to once.
    if (const auto entry = std::ranges::find(packets, packetCode, &Entry::code); entry != packets.end()) {
        entry->amount += amount;
        return;
    }
    packets.push_back({std::string(packetCode), G::pcktUtil->getPacket("", packetCode), amount});
    packets.back().packet->offerUpdated.add(bind(this, [this] { offerUpdated.dispatch(); }));
}

Value Multipacket::getMultipacketCost(bool usePrimaryCost) const {
    const Value sum = Value::list();
    // The packet's cost has its discount already, so the amount multiplies the reduced price.
    for (const Entry& entry : packets)
        CostUtil::sumCosts(sum, CostUtil::multiplyCost(entry.packet->getCost(usePrimaryCost), entry.amount));
    return sum;
}

int Multipacket::getPriceInCurrency(std::string_view currency, bool usePrimaryCost) const {
    return CostUtil::amountOf(getMultipacketCost(usePrimaryCost), currency);
}

std::string Multipacket::getPriceLabel(bool usePrimaryCost) const {
    return priceLabel(getMultipacketCost(usePrimaryCost));
}

bool Multipacket::charge(bool usePrimaryCost) {
    const Ref<Multipacket> self = this;  // whoever hears of the charge may let go of the cart
    std::string source = orboSourceId;
    if (source.empty() && !packets.empty()) source = packets.front().packet->getData()["item_id"].toText();
    return G::player->checkAndCharge(getMultipacketCost(usePrimaryCost), chargeStat, orboChargeStat, source);
}

void Multipacket::buy(const Callback<>& callback, bool usePrimaryCost) {
    Value orders = Value::list();
    // The orders are collected before the charge, because its listeners may empty or release the
    // cart. If the charge fails, nothing is sent and the callback does not run.
    for (const Entry& entry : packets) orders.push(entry.packet->order(entry.amount, usePrimaryCost));
    if (!charge(usePrimaryCost)) return;
    G::c2s->buyPackets(orders, false);
    callback();
}

}  // namespace fern
