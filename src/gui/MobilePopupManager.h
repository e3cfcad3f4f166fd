/*
 * Accepts requests for windows and drops them: the add methods discard name and arguments, and the
 * queries answer that no window is open and the layer is not ready. No method here raises
 * noMorePopups.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: windows, and the queue of those that wait.
class MobilePopupManager : public Object {
public:
    Signal<> noMorePopups;

    void addPopup(std::string_view, std::vector<Value> = {}) {}
    void removeCurrentPopupAndShowNew(std::string_view, std::vector<Value> = {}) {}
    void clear() {}
    void restoreAfterContextLoss() {}
    bool showsWindow() const { return false; }
    bool isPopupLayerReady() const { return false; }
    std::string getCurrentPopupType() const { return {}; }
    Value getPopupAdditionalStatsData() const { return {}; }
};

}  // namespace fern
