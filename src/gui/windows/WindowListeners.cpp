/*
 * Ties a window's outside callbacks to one lease. Listeners are wrapped by `whileOpen` and
 * registered under the lease; `release` ends it, which silences them together, and then destroys
 * what the window owns.
 */
#include "gui/windows/WindowListeners.h"

#include "core/G.h"
#include "gui/windows/MobilePopupWindow.h"
#include "link/Dispatcher.h"
#include "world/input/UserInputManager.h"

namespace fern {

WindowListeners::WindowListeners(MobilePopupWindow& window) : window_(window) {}

WindowListeners::~WindowListeners() { release(); }

void WindowListeners::onServerMessage(std::string_view name, const Callback<const Value&>& listener) {
    G::dispatcher->dispatchMgr->allowLateAnswers(name);
    if (lease_) G::dispatcher->dispatchMgr->registerCallback(lease_, name, whileOpen(listener));
}

void WindowListeners::onNextServerMessage(std::string_view name, const Callback<const Value&>& listener) {
    G::dispatcher->dispatchMgr->allowLateAnswers(name);
    if (lease_) G::dispatcher->dispatchMgr->registerOnce(lease_, name, whileOpen(listener));
}

void WindowListeners::onScreenTap(const Callback<platform::TouchEvent&>& listener) {
    on(G::inputMgr->onStageClick, bind(&window_, [this, listener](platform::TouchEvent& tap) {
           // A resting window ignores taps, but the back key below is heard even then.
           if (window_.hasAttention() && !window_.isResting()) listener(tap);
       }));
}

void WindowListeners::onBackKey(const Callback<>& listener) {
    on(G::inputMgr->backSignal, bind(&window_, [this, listener] {
           if (window_.hasAttention()) listener();
       }));
}

void WindowListeners::release() {
    // Emptying the member first makes a second call, such as the destructor's, return at once. The
    // local reference keeps the lease alive while its callbacks are unregistered, and the flag
    // stops those that are still about to run.
    const Ref<Lease> lease = std::exchange(lease_, nullptr);
    if (!lease) return;
    lease->hasEnded = true;
    if (G::dispatcher) G::dispatcher->dispatchMgr->unregisterAll(lease);
    releasing_.dispatch();
}

}  // namespace fern
