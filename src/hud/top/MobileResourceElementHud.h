#pragma once

#include "hud/top/CounterSlot.h"
#include "hud/top/MobileBasicElementHud.h"

namespace fern {

// The counter of a resource that the player can get more of.
class MobileResourceElementHud : public MobileBasicElementHud {
public:
    MobileResourceElementHud(std::string_view resource, std::string_view iconName);
    ~MobileResourceElementHud() override;

    Signal<> clicked;  // only while buying is allowed

    void update() override;
    void setPurchasePosibility(bool allowed);
    virtual void onFriendVisit() { setPurchasePosibility(false); }
    virtual void onReturnHome() { setPurchasePosibility(true); }

protected:
    explicit MobileResourceElementHud(std::string_view resource);  // without pictures
    void onTap();

    const std::string resource_;
    CounterSlot slot_;

private:
    bool allowsBuying_ = true;
};

}  // namespace fern
