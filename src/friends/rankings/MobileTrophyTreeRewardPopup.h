#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Tells what the player has won in a contest. Closing it claims that; until then the server keeps it.
class MobileTrophyTreeRewardPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);  // [rewards, place]
    static void replaceCurrentPopup(const Value& answer);          // {reward, player_place}

    MobileTrophyTreeRewardPopup(const Value& reward, int place);

    void handleClose() override;

private:
    void addPlace(int place);
    void addDescription(const Value& reward);
    void addPicture(const Value& reward);
};

}  // namespace fern
