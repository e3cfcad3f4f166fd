#pragma once

#include "hud/modes/MobileMode.h"

namespace fern {

// In a friend's village: the way home, whose village it is, and who else needs a hand. It shows and hides at once.
class MobileFriendVisitMode : public MobileMode {
public:
    explicit MobileFriendVisitMode(double scale);
    ~MobileFriendVisitMode() override;

    void displayMode() override;
    void deactivateMode() override { deactivated(); }

private:
    void setupGraphics() override;
    void deactivated() override;
    Ref<GUIContainer> addSign(Point place);
    void visitNextFriend();

    Ref<GUITextField> friendsLabel_;
    Ref<GUIContainer> nextFriendSign_;
    Ref<GUIContainer> friendAvatar_, nextFriendAvatar_;  // hold the players' pictures while the mode shows
    std::string nextFriendId_;
};

}  // namespace fern
