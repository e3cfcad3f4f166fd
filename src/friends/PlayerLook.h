#pragma once

#include <string>
#include <string_view>

// By which players tell each other apart: whoever has this id always looks the same.
namespace fern::PlayerLook {

// A stranger's when the id is empty, and for users of the social network, which has their own.
std::string faceOf(std::string_view playerId);
std::string villageOf(std::string_view playerId);  // 448 x 164

}  // namespace fern::PlayerLook
