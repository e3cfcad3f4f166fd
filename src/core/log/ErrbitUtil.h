#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// Tells the error host what went wrong in the field, together with the last analytics records.
class ErrbitUtil {
public:
    static void config(std::string environment, std::string host, std::string key, std::string gameVersion);
    // Remembers an analytics record for the next notices.
    static void logEvent(const Value& record);
    // `list` says what the game was doing, the latest last. Nothing is heard of a notice that does not arrive.
    static void sendFault(int errorCode, std::string_view message, const std::vector<std::string>& list = {});

    // The text of a notice.
    static std::string notice(int errorCode, std::string_view message, const std::vector<std::string>& list);
};

}  // namespace fern
