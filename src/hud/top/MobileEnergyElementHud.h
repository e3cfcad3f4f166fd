#pragma once

#include "hud/top/MobileResourceElementHud.h"

namespace fern {

// The bar of energy. Without any it counts down to the next point; at a friend's it shows the visitor's own few.
class MobileEnergyElementHud : public MobileResourceElementHud {
public:
    static constexpr int MAX_FRIEND_ENERGY = 5;

    MobileEnergyElementHud();
    ~MobileEnergyElementHud() override;

    void update() override;
    void onFriendVisit() override;
    void onReturnHome() override;

private:
    void build(std::string_view barStyle, std::string_view iconName);
    void showCountdown();

    Ref<GUIProgressBar> bar_;
};

}  // namespace fern
