#pragma once

#include <stdexcept>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

// Callbacks among the arguments of a window. Both sides name the same types, without `const` or `&`:
//
//     G::popwMgr->addPopup(PopupEnum::CRAFTING_POPUP, {id, callbackValue<std::string>(bind(this, &Mill::craft))});
//     make<MobileCraftingPopup>(arguments[0].toText(), callbackOf<std::string>(arguments[1]));
namespace fern {

namespace detail {

template<class... A>
struct HeldCallback : Object {
    static_assert((std::is_same_v<A, std::decay_t<A>> && ...), "Name the plain types.");
    using Type = Callback<A...>;

    explicit HeldCallback(Type held) : callback(std::move(held)) {}
    const Type callback;
};

}  // namespace detail

template<class... A, class Function>
Value callbackValue(Function&& callback) {
    return make<detail::HeldCallback<A...>>(Callback<A...>(std::forward<Function>(callback)));
}

// Empty where the argument is no callback. One that takes other types is a fault of its opener.
template<class... A>
Callback<A...> callbackOf(const Value& argument) {
    if (const auto held = argument.as<detail::HeldCallback<A...>>()) return held->callback;
    if (argument.kind() == Value::Kind::game) throw std::logic_error("A window was given the wrong kind of callback.");
    return nullptr;
}

}  // namespace fern
