#include "link/AppActivationMonitor.h"

#include "platform/run/Clock.h"

namespace fern {

using platform::Clock;

AppActivationMonitor::AppActivationMonitor() : activeSince_(double(Clock::now()) - CONNECTION_INITIALIZATION_DELAY) {}

void AppActivationMonitor::addActivationListeners(const Ref<platform::Stage>& stage) {
    stage->addEventListener("activate", bind(this, &AppActivationMonitor::onActivate));
    stage->addEventListener("deactivate", bind(this, &AppActivationMonitor::onDeactivate));
}

void AppActivationMonitor::recalculateAutoReloadFlag() {
    if (double(Clock::now()) > activeSince_ + CONNECTION_INITIALIZATION_DELAY) shouldAutoReload = false;
}

void AppActivationMonitor::onActivate() {
    activeSince_ = double(Clock::now());
    returned.dispatch();
}

void AppActivationMonitor::onDeactivate() {
    activeSince_ = never;
    shouldAutoReload = true;
}

}  // namespace fern
