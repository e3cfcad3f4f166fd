#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern::platform {

// Small named records that stay on the device between launches.
struct SharedObject {
    static Value read(std::string_view name);  // an empty object when there is none
    static void write(std::string_view name, const Value& record);
};

}  // namespace fern::platform
