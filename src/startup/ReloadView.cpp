#include "startup/ReloadView.h"

#include "core/Common.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/NativeDialogManager.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/run/Application.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {

struct Texts {
    std::string title, message, button;
};

bool isDesktop(std::string_view system) {
    return system.find("Windows") != system.npos || toLower(system).find("mac os") != std::string::npos;
}

Texts reconnectTexts() {
    const bool online =
        platform::Application::isNetworkReachable() && !isDesktop(platform::Device::instance().facts.operatingSystem);
    const Texts texts{G::cnt->getLockit(online ? 3383 : 4058), G::cnt->getLockit(online ? 4286 : 4059),
                      G::cnt->getLockit(4060)};
    if (texts.title.find("LOCKIT OUT OF BOUNDS") == std::string::npos) return texts;

    // The language is not there yet.
    return {Common::getAppName(),
            online ? "It looks, we've got a technical break! Stay tuned and try for a moment!"
                   : "You can't play offline. This game requires Internet connection. Please, go online!",
            "Refresh"};
}

}  // namespace

void ReloadView::showReconnectDialog(const Callback<>& chosen) {
    if (!platform::Device::instance().facts.present) {
        platform::Tween::delayedCall(0.5, chosen);
        return;
    }
    const Texts texts = reconnectTexts();
    G::dialogMgr->addDialog(false, texts.title, texts.message, {texts.button}, "",
                            bind(this, [chosen](const std::string&) { chosen(); }), true);
}

}  // namespace fern
