/*
 * Cuts a name to its first 256 UTF-16 units; for a user's record, a first or last name that is not
 * text is left alone.
 */
#include "social/context/ForeignNames.h"

#include "platform/base/Utf.h"

namespace fern {

std::string foreignName(std::string_view name) {
    constexpr std::size_t longest = 256;
    return utf16Slice(name, 0, longest);
}

void shortenNames(Value user) {
    for (const char* part : {"first_name", "last_name"})
        if (user[part].isText()) user.set(part, foreignName(user[part].text()));
}

}  // namespace fern
