#pragma once

#include <vector>

#include "hud/indicators/BaseHudIndicator.h"

namespace fern {

// The signs that float over the map. Each enters itself, and leaves when it is destroyed.
class IndicatorManager : public Object {
public:
    void add(const Ref<BaseHudIndicator>& indicator);
    void remove(const Ref<BaseHudIndicator>& indicator) { std::erase(indicators_, indicator); }
    void removeAllIndicators();  // destroys them

private:
    std::vector<Ref<BaseHudIndicator>> indicators_;
};

}  // namespace fern
