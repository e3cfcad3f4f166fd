#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class MobileCrewSingleHeroSlot;

// Tells one dialogue of the story, a line for every tap.
class MobileDialogPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileDialogPopup(std::string_view id, std::string_view table, bool firstShow);
    ~MobileDialogPopup() override;

    void dispose() override;

private:
    void addSkipButton();
    void onScreenTap();

    bool owesReport_;  // analytics hear of a story that is told for the first time
    const std::int64_t openTime_;
    Ref<MobileCrewSingleHeroSlot> scene_;
};

}  // namespace fern
