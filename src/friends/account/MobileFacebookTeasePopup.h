#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Promises runes for connecting to the social network. They are granted once, at the next log-in after "Connect", when
// the window is long gone.
class MobileFacebookTeasePopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileFacebookTeasePopup(const Callback<>& connected);

private:
    void addReward(const Rectangle& area);
    static void connect(const Callback<>& connected);
};

}  // namespace fern
