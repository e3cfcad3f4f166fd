#pragma once

#include <filesystem>
#include <string>

namespace fern::sandbox {

struct ServerSettings {
    std::filesystem::path content;      // the packed content folder
    std::filesystem::path players;      // one file a player
    std::string beginning = "settled";  // of a player who comes for the first time: "new" or "settled"
    std::string newcomer = "{}";        // members over those of the state that such a player gets
    int port = 0;                       // 0 takes any free one
};

}  // namespace fern::sandbox
