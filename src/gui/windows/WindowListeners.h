#pragma once

#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

namespace platform {
class TouchEvent;
}
class MobilePopupWindow;

// All that a window listens to outside itself. It ends when the window begins to close, whatever closes it, so no
// window unregisters anything.
class WindowListeners {
public:
    explicit WindowListeners(MobilePopupWindow& window);
    ~WindowListeners();

    template<class... A>
    void on(Signal<A...>& signal, const std::type_identity_t<Callback<A...>>& listener, int priority = 0) {
        signal.add(whileOpen(listener), priority);
    }
    void onServerMessage(std::string_view name, const Callback<const Value&>& listener);
    void onNextServerMessage(std::string_view name, const Callback<const Value&>& listener);

    // These two are heard only while the window has the player's attention.
    void onScreenTap(const Callback<platform::TouchEvent&>& listener);  // anywhere, before the tapped widget hears it
    void onBackKey(const Callback<>& listener);

    // For what the window has put outside itself, such as a typing field on the stage: its `destroy` is called.
    template<class T>
    const Ref<T>& own(const Ref<T>& thing) {
        releasing_.addOnce(unowned([thing] { thing->destroy(); }));
        if (!lease_) releasing_.dispatch();
        return thing;
    }

    // For everything else that calls back: timers, events, answers of the store.
    template<class... A>
    Callback<A...> whileOpen(const Callback<A...>& listener) const {
        if (!lease_) return nullptr;
        return bind(lease_, [lease = lease_.get(), listener](const A&... arguments) {
            if (!lease->hasEnded) listener(arguments...);
        });
    }

    void release();

private:
    // The owner of every registered callback: they all die with it.
    struct Lease : Object {
        bool hasEnded = false;  // a running call may keep it alive a little longer
    };

    MobilePopupWindow& window_;
    Ref<Lease> lease_ = make<Lease>();
    Signal<> releasing_;
};

}  // namespace fern
