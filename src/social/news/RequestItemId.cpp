/*
 * Converts ids to and from their travelling form. The kind keeps its "*" on reading, to match the
 * constants; the table and the item get their "_" back.
 */
#include "social/news/RequestItemId.h"

#include "platform/base/Utf.h"

namespace fern {

std::string RequestItemId::write(std::string_view plainId) { return replaceFirst(plainId, "_", "*"); }

RequestItemId RequestItemId::read(std::string_view id) {
    const std::vector<std::string> parts = split(id, "@");
    if (parts.size() != 3) return {};

    RequestItemId result{parts[0], replaceFirst(parts[1], "*", "_"), replaceAll(parts[2], "*", "_")};
    // An item "12^3" is a hire of "12", whatever kind was sent.
    if (const std::size_t place = result.item.find('^'); place != std::string::npos) {
        result.kind = HIRE;
        result.item.resize(place);
    }
    if (result.item == "friendenergy") result.item = "energy";
    return result;
}

}  // namespace fern
