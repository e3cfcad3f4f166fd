/*
 * Declares the question that holds a neighbour's record and the caller's removal until the player
 * decides.
 */
#pragma once

#include "gui/dialogs/MobileTutorInfoPopup.h"

namespace fern {

class FriendData;

// Asks before a neighbour is removed.
class MobileRemoveFriendPopup : public MobileTutorInfoPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileRemoveFriendPopup(const Ref<FriendData>& neighbour, Callback<> removal);
    // Defined in the source file, where FriendData is a complete type.
    ~MobileRemoveFriendPopup() override;

private:
    void setup() override;
    std::string whereabouts() const;

    const Ref<FriendData> neighbour_;
    const Callback<> removal_;
};

}  // namespace fern
