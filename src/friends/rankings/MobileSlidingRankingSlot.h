#pragma once

#include "friends/rankings/IRankingItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class FriendData;
class MobileFriendAvatar;

// A player in a ranking that runs sideways: name, picture and place. A tap on the picture tells the points.
class MobileSlidingRankingSlot : public GUIContainer, public IRankingItem {
public:
    explicit MobileSlidingRankingSlot(const Ref<FriendData>& friendData);
    ~MobileSlidingRankingSlot() override;

    void show() override;
    void hide() override;  // the picture stays, so that it is fetched only once
    void update() override;
    int getRankingPlace() const override;

private:
    void showPoints();

    const Ref<FriendData> friendData_;
    const std::string_view nameStyle_;
    Ref<MobileFriendAvatar> avatar_;
    Ref<GUIContainer> outline_, labels_;
    bool isUpdated_ = false;
};

}  // namespace fern
