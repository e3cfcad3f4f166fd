#pragma once

#include <map>

#include "economy/packets/Packet.h"

namespace fern {

// Finds what is for sale.
class PacketsUtil : public Object {
public:
    // A new packet each time: the store's product `id` if there is one, else the row with this code.
    Ref<Packet> getPacket(std::string_view id, std::string_view code);
    static bool isQuestPacket(const Value& packetData);

private:
    Value rowOf(std::string_view code);

    std::map<std::string, Value, std::less<>> rows_;  // by code
};

}  // namespace fern
