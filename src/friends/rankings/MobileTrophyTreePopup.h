#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class MobileRadioButton;
class MobileRadioButtonGroup;

// The contest of the trophy tree in three tabs: its prizes, its ranking and the player's points.
class MobileTrophyTreePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileTrophyTreePopup();
    ~MobileTrophyTreePopup() override;

    void dispose() override;

private:
    void addTabs(const Rectangle& page);
    void onBookmarkChanged(MobileRadioButton& bookmark);
    void onWaitingReward(const Value& answer);

    inline static int& currentBookmark_ = perGame(0);

    const Ref<MobileRadioButtonGroup> bookmarks_;
};

}  // namespace fern
