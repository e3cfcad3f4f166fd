#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The squirrels say thank you with one of three resources. The player leaves only by choosing.
class MobileSquirrelRewardsPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileSquirrelRewardsPopup(Callback<std::string> resourceChosen);

private:
    void addCard(const std::string& resourceId, double x, double width);
    void choose(const std::string& resourceId);

    const Callback<std::string> resourceChosen_;
};

}  // namespace fern
