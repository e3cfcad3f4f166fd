/*
 * Tracks when the application last came to the front, and keeps the flag that lets a failed
 * request rebuild the game unasked. Stage events and the timer raise the flag, and a reply that
 * comes long enough after activation lowers it.
 */
#include "link/AppActivationMonitor.h"

#include "core/G.h"
#include "core/time/TimeManager.h"
#include "link/ClientToServer.h"
#include "platform/run/Clock.h"
#include "startup/Main.h"

namespace fern {

using platform::Clock;

AppActivationMonitor::AppActivationMonitor() : activeSince_(double(Clock::now()) - CONNECTION_INITIALIZATION_DELAY) {}

void AppActivationMonitor::addActivationListeners(const Ref<platform::Stage>& stage) {
    stage->addEventListener("activate", bind(this, &AppActivationMonitor::onActivate));
    stage->addEventListener("deactivate", bind(this, &AppActivationMonitor::onDeactivate));
    G::timeMgr->timer.add(bind(this, &AppActivationMonitor::noticeSleep));
}

void AppActivationMonitor::noticeSleep() {
    constexpr int longest = 60;
    if (!G::main->standsVillage() || G::c2s->isReconnecting() || G::timeMgr->getLongestGap() <= longest) return;
    shouldAutoReload = true;
    G::main->reloadWhenAnswered();
}

void AppActivationMonitor::recalculateAutoReloadFlag() {
    // In the background activeSince_ is the largest double, so this is false and the flag
    // survives. After an activation at 10000, a reply at 10500 keeps the flag and one at 10501
    // clears it.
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
