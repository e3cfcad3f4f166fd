#pragma once

#include "friends/grid/MobileVillageSlot.h"
#include "gui/windows/MobilePopupWindow.h"
#include "social/Friends.h"

namespace fern {

// The base of the windows that show players as village cards, on swiped pages of two rows. The popup of this
// name is the friends list, `MobileSocialPopup`.
class MobileChooseVillageToVisitPopup : public MobilePopupWindow {
public:
    void handleClose() override;

protected:
    explicit MobileChooseVillageToVisitPopup(const WindowTraits& traits = {}) : MobilePopupWindow(traits) {}

    // The subclass has made its frame in its constructor; these are called after it.
    virtual Friends::List getFriends() = 0;
    virtual Ref<MobileVillageSlot> createSlot(const Ref<FriendData>& player) = 0;
    virtual void setupNoFriendsLayout() {}
    void addTutorPage(std::string_view words);  // who says why there is nobody

    void created() override;

private:
    void addGrid(const Friends::List& players);
    void addNeighbours(double apart, double scale);
};

}  // namespace fern
