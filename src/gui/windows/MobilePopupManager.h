#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "gui/PopupEnum.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/MobilePopupWindow.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: windows, and the queue of those that wait. Only the notices of the link show, as dialogs of the device.
class MobilePopupManager : public Object {
public:
    Signal<> noMorePopups;

    Ref<MobilePopupWindow> addPopup(std::string_view name, std::vector<Value> arguments = {});
    Ref<MobilePopupWindow> addPopupOnTop(std::string_view, std::vector<Value> = {}) { return nullptr; }
    Ref<MobilePopupWindow> createPopup(std::string_view, std::vector<Value> = {}) { return nullptr; }
    void showPopup(const Ref<MobilePopupWindow>&) {}
    Ref<MobilePopupWindow> currentPopup() const { return nullptr; }
    void removeCurrentPopup() {}
    void removePopup(std::string_view) {}
    bool removePopupFromQueue(std::string_view) { return false; }
    void removeAllVisiblePopups() {}
    void removePopupAndLockLayer() {}
    void clearPopupQueue() {}
    void setLocked(bool) {}
    void showBlocker(int = 1) {}
    void hideBlocker() {}
    bool hearsBackKey(const GUIContainer&) const { return true; }
    bool updateHappinessLvlUpPopup(int) { return false; }
    bool switchShopTab(std::string_view, std::string_view = {}) { return false; }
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
