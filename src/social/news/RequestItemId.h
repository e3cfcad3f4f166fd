#pragma once

#include <string>
#include <string_view>

namespace fern {

// What a request or a gift is about. It travels as kind, table and item joined by "@", with the first "_" of the whole
// written as "*".
struct RequestItemId {
    // Kinds, as `read` gives them.
    static constexpr std::string_view ASK = "item";
    static constexpr std::string_view RESOURCE = "add*resource";
    static constexpr std::string_view ENERGY = "add*energy";
    static constexpr std::string_view INVITE_NEIGHBOUR = "inviteNeighbour";
    static constexpr std::string_view HIRE = "hire";
    static constexpr std::string_view NO_TABLE = "a";  // the item is a player or a building

    std::string kind;
    std::string table;
    std::string item;  // of a hire: the building, without its place

    static std::string write(std::string_view plainId);
    static RequestItemId read(std::string_view id);  // a malformed one has no item
};

}  // namespace fern
