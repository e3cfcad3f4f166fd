#pragma once

#include "gui/widgets/GUIImage.h"

namespace fern {

// Placeholder: the player's own picture from the social network. Everybody looks like a stranger.
class MobileFriendAvatar : public GUIContainer {
public:
    MobileFriendAvatar(std::string_view, int avatarWidth, int avatarHeight) {
        addImage("default_friend_img")->setMaxSize(avatarWidth, avatarHeight);
    }
};

}  // namespace fern
