#include "gui/windows/MobilePopupManager.h"

#include "core/G.h"
#include "link/ClientToServer.h"
#include "startup/Main.h"
#include "startup/ReloadView.h"

namespace fern {

Ref<MobilePopupWindow> MobilePopupManager::addPopup(std::string_view name, std::vector<Value>) {
    const Callback<> chosen = bind(this, &MobilePopupManager::reload);
    if (name == "ReloadWindow")
        G::c2s->reloadView()->showReloadWindow(chosen);
    else if (name == "DuplicateLoginPopup")
        G::c2s->reloadView()->showDuplicateLogin(chosen);
    else
        return nullptr;
    notice_ = name;
    return nullptr;
}

void MobilePopupManager::reload() {
    const std::string notice = std::exchange(notice_, {});
    if (notice == "DuplicateLoginPopup") {
        G::c2s->gameWillReload.dispatch();
        G::c2s->disableSending();
    }
    G::main->reload();
}

}  // namespace fern
