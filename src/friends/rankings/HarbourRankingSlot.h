#pragma once

#include "friends/rankings/IRankingItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class FriendData;

// A line of a harbour ranking: place, level, name and points.
class HarbourRankingSlot : public GUIContainer, public IRankingItem {
public:
    enum Kind { listed, own };  // the player's own line stands out, beneath the list

    explicit HarbourRankingSlot(const Ref<FriendData>& friendData, Kind kind = listed);
    ~HarbourRankingSlot() override;

    void show() override;
    void hide() override { removeAllChildren(true); }
    void update() override {}
    int getRankingPlace() const override;

private:
    const Ref<FriendData> friendData_;
    const Kind kind_;
};

}  // namespace fern
