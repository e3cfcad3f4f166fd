#pragma once

#include <string_view>

#include "platform/base/Callback.h"

namespace fern::lumencore {

// The renderer's diagnostic lines. The application points `callback` at its own log.
struct Log {
    static void print(std::string_view line) { callback(line); }

    static inline Callback<std::string_view> callback;
};

}  // namespace fern::lumencore
