#pragma once

#include <vector>

#include "economy/packets/Packet.h"

namespace fern {

// A cart of packets that is priced, charged and bought in one step. It never holds a product of the store.
class Multipacket : public Object {
public:
    struct Entry {
        std::string code;
        Ref<Packet> packet;
        int amount;
    };

    std::string chargeStat;  // as those of a `Packet`
    std::string orboChargeStat;
    std::string orboSourceId;    // the item that the charge reports; else that of the first packet
    std::vector<Entry> packets;  // one for each code, in the order in which they came
    Signal<> offerUpdated;       // offers have changed, and the prices perhaps with them

    void addPacket(std::string_view packetCode, int amount = 1);
    void clear() { packets.clear(); }

    Value getMultipacketCost(bool usePrimaryCost = true) const;
    int getPriceInCurrency(std::string_view currency, bool usePrimaryCost = true) const;
    std::string getPriceLabel(bool usePrimaryCost = true) const;

    bool charge(bool usePrimaryCost = true);
    // The server sends no drops: the caller gives the player what was bought.
    void buy(const Callback<>& callback, bool usePrimaryCost = true);
};

}  // namespace fern
