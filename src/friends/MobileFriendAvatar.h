#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A player's picture, fitted into a box around the origin. It is the one that goes with their id until the social
// network has sent theirs.
class MobileFriendAvatar : public GUIContainer {
public:
    MobileFriendAvatar(std::string_view id, int avatarWidth, int avatarHeight, bool loadAvatarOnStartup = true);
    ~MobileFriendAvatar() override;

    void loadSocialAvatar();  // for the owner of one that does not by itself

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;

private:
    void onUserData(const Value& user);
    void fit();

    const std::string id_;
    const int avatarWidth_;
    const int avatarHeight_;
    const Ref<GUIImage> thumbnail_;
};

}  // namespace fern
