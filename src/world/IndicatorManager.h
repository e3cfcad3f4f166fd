#pragma once

#include <vector>

#include "hud/indicators/BaseHudIndicator.h"

namespace fern {

// The signs that float over the map. Each enters itself, and leaves when it is destroyed. Now and then one of
// those in sight hops, to catch the eye. Signs that would cover each other are smaller.
class IndicatorManager : public Object {
public:
    IndicatorManager();

    void add(const Ref<BaseHudIndicator>& indicator);
    void remove(const Ref<BaseHudIndicator>& indicator);
    void removeAllIndicators();  // destroys them

    // While a ribbon is open here, the sign of its object vanishes and those beside it are half as large. What is in
    // the player's hand has no signs around it.
    void giveWayTo(Point ribbon, const Rectangle& held = {});
    void takePlaceAgain();

private:
    bool has(const Ref<BaseHudIndicator>& indicator) const;
    void startHopping();
    void onSecond();
    void makeRoom();
    bool isCrowded(const lumencore::Node& sign) const;

    std::vector<Ref<BaseHudIndicator>> indicators_;
    std::vector<const lumencore::Node*> visible_;  // while it makes room, from left to right
    bool isRibbonOpen_ = false;
    int secondsToHop_ = 0;
};

}  // namespace fern
