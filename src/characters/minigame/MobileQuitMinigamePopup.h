#pragma once

#include "gui/dialogs/MobileTutorInfoPopup.h"

namespace fern {

// Asks before a running round of the minigame is given up, and holds the round meanwhile.
class MobileQuitMinigamePopup : public MobileTutorInfoPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileQuitMinigamePopup(std::string gamePopupId);

    void destroy() override;

private:
    void setup() override;
    void quit();

    const std::string gamePopupId_;
};

}  // namespace fern
