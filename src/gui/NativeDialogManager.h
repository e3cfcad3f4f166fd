#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Callback.h"

namespace fern {

// Placeholder: the queue of native dialog boxes.
class NativeDialogManager : public Object {
public:
    bool addDialog(bool, std::string_view, std::string_view, std::vector<std::string>, std::string_view = {},
                   Callback<const std::string&> = {}, bool = false) {
        return false;
    }
};

}  // namespace fern
