#pragma once

#include <string>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the settings that the device keeps.
class Options : public Object {
public:
    std::string language = "auto";
    double musicVolume = 50;
    double sfxVolume = 50;
    int contentRevision = 0;
    bool gamesServicesCanceled = false;
};

}  // namespace fern
