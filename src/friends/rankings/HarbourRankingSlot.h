#pragma once

#include "friends/rankings/IRankingItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class FriendData;

// A line of a harbour ranking: place, face, level, name and points. The best three wear medals.
class HarbourRankingSlot : public GUIContainer, public IRankingItem {
public:
    enum Kind { listed, own };  // the player's own line stands out, in the list and beneath it

    HarbourRankingSlot(const Ref<FriendData>& friendData, double width, Kind kind = listed);
    ~HarbourRankingSlot() override;

    void show() override;
    void hide() override { removeAllChildren(true); }
    void update() override {}
    int getRankingPlace() const override;

private:
    void addPlace(double x);

    const Ref<FriendData> friendData_;
    const double width_;
    const Kind kind_;
};

}  // namespace fern
