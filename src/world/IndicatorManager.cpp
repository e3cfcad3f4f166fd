#include "world/IndicatorManager.h"

#include <algorithm>

namespace fern {

void IndicatorManager::add(const Ref<BaseHudIndicator>& indicator) {
    if (std::ranges::find(indicators_, indicator) == indicators_.end()) indicators_.push_back(indicator);
}

void IndicatorManager::removeAllIndicators() {
    while (!indicators_.empty()) {
        const Ref<BaseHudIndicator> indicator = indicators_.front();
        indicator->destroy();
        remove(indicator);
    }
}

}  // namespace fern
