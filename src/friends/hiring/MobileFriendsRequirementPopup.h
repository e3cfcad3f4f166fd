#pragma once

#include "gui/windows/MobilePopupWindow.h"
#include "world/map/TileCoords.h"

namespace fern {

class Packet;

// Finishes a building with friends: each of its places is filled by a neighbour, or bought.
class MobileFriendsRequirementPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    // `hired` is the building's own list of ids, which grows here.
    MobileFriendsRequirementPopup(const Value& building, const Value& hired, TileCoords anchor,
                                  const Callback<>& complete);
    ~MobileFriendsRequirementPopup() override;

private:
    int placeCount() const;
    bool arePlacesMet() const { return int(hired_.size()) >= placeCount(); }

    void updatePlaces();
    void addPlace(int index, const Place& place);
    void chooseFriend();
    void onFriendChosen(const std::string& friendId);
    void buyPlace();
    void onPlaceBought();
    void fillPlace(std::string_view friendId);

    const Value building_;
    Value hired_;
    const TileCoords anchor_;
    const Ref<Packet> price_;
    Ref<GUIButton> hireButton_, completeButton_;
    Ref<GUIContainer> places_;
    double placesMiddle_ = 0;
};

}  // namespace fern
