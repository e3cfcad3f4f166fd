#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: the start configuration.
class Config : public Object {
public:
    Value ext;
    int COLUMN_CNT = 0;
    int ROW_CNT = 0;
    int MAX_COLUMN = 0;
    int MAX_ROW = 0;
    std::string PUBLIC_KEY;

    std::string getPlayerId() const { return {}; }
    std::string getDeviceName() const { return {}; }
};

}  // namespace fern
