#pragma once

#include <string>
#include <string_view>

#include "platform/stage/Geometry.h"

namespace fern {

class FriendData;
class GUIContainer;

// What the cards of all rankings have in common.
namespace RankingLook {

constexpr int AVATAR_SIZE = 87;

std::string pointsText(const FriendData& player);      // "120", or with what is not counted yet "120(+15)"
std::string_view nameStyle(const FriendData& player);  // tells neighbours and the player from strangers
// A text and the icon behind it, centred together on a point.
void addWithIcon(GUIContainer& parent, Point middle, std::string_view style, std::string_view text,
                 std::string_view icon = "cup_icon");

}  // namespace RankingLook

}  // namespace fern
