#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: windows, and the queue of those that wait. Only the notices of the link show, as dialogs of the device.
class MobilePopupManager : public Object {
public:
    Signal<> noMorePopups;

    void addPopup(std::string_view name, std::vector<Value> arguments = {});
    void removeCurrentPopupAndShowNew(std::string_view, std::vector<Value> = {}) {}
    void clear() {}
    void restoreAfterContextLoss() {}
    bool showsWindow() const { return false; }
    bool getLocked() const { return false; }
    bool isPopupLayerReady() const { return true; }
    std::string getCurrentPopupType() const { return notice_; }
    Value getPopupAdditionalStatsData() const { return {}; }

private:
    void reload();

    std::string notice_;  // the one on screen
};

}  // namespace fern
