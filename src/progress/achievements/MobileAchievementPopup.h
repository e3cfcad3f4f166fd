#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class ListDrag;

// All groups of achievements, a card each, and how many achievements the player has reached.
class MobileAchievementPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileAchievementPopup();
    ~MobileAchievementPopup() override;

private:
    void addList();
    void addFooter();
    void updateCounter();

    Ref<ListDrag> drag_;
    Ref<GUITextField> counter_;
};

}  // namespace fern
