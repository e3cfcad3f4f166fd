#pragma once

#include <tuple>

#include "platform/base/Object.h"

// Functions that know their owner, and so never outlive it.
//
//     Callback<int> done = bind(this, &Shop::onBought);               // a method
//     Callback<int> done = bind(this, &Shop::onBought, item);         // called with (int, item)
//     Callback<> done = bind(this, [this] { close(); });              // any function
//     Callback<int> done = unowned([&](int sold) { total += sold; }); // static functions and tests
//
// The function may take fewer arguments than the callback gives: the last ones are left out.
namespace fern {

template<class Function, class... Bound>
struct Binding {
    WeakRef<Object> owner;
    bool owned;
    Function function;
    std::tuple<Bound...> bound;
};

namespace detail {

// A method of one object: two of them are equal when both are.
template<class Class, class Pointer>
struct Method {
    Class* object;
    Pointer pointer;

    template<class... A>
    requires std::is_invocable_v<Pointer, Class*, A...>
    void operator()(A&&... arguments) const { (object->*pointer)(std::forward<A>(arguments)...); }
    bool operator==(const Method&) const = default;
};

template<class Function, std::size_t Count, class Given, class Bound>
constexpr bool takes = false;
template<class Function, std::size_t Count, class... G, class... B>
constexpr bool takes<Function, Count, std::tuple<G...>, std::tuple<B...>> = [
]<std::size_t... I>(std::index_sequence<I...>) {
    return std::is_invocable_v<Function&, std::tuple_element_t<I, std::tuple<G...>>..., B&...>;
}
(std::make_index_sequence<Count>());

// Calls `function` with as many of the given arguments as it takes, then with the bound ones.
template<std::size_t Count, class Function, class Given, class Bound>
void callWithPrefix(Function& function, const Given& given, Bound& bound) {
    if constexpr (takes<Function, Count, Given, Bound>) {
        [&]<std::size_t... I, std::size_t... J>(std::index_sequence<I...>, std::index_sequence<J...>) {
            function(std::get<I>(given)..., std::get<J>(bound)...);
        }
        (std::make_index_sequence<Count>(), std::make_index_sequence<std::tuple_size_v<Bound>>());
    } else {
        static_assert(Count > 0, "The function does not take these arguments.");
        callWithPrefix<Count - 1>(function, given, bound);
    }
}

}  // namespace detail

template<class... A>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template<class Function, class... Bound>
    Callback(Binding<Function, Bound...> binding)
        : target_(Ref<Target>::adopt(new Kept<Function, Bound...>(std::move(binding)))) {}

    // Does nothing when empty or when the owner is gone. The owner lives at least as long as the call.
    void operator()(const A&... arguments) const {
        if (!target_) return;
        const Ref<Target> running = target_;
        if (!running->owned) return running->call(arguments...);
        if (const Ref<Object> owner = running->owner.lock()) running->call(arguments...);
    }

    explicit operator bool() const { return bool(target_); }
    // False once a call would do nothing for ever.
    bool alive() const { return target_ && (!target_->owned || target_->owner.alive()); }

    // Equal callbacks have the same.
    const void* ownerIdentity() const { return target_ ? target_->owner.identity() : nullptr; }
    // The same method of the same object, or copies of one callback.
    bool operator==(const Callback& other) const {
        return target_ == other.target_ || (target_ && other.target_ && target_->equals(*other.target_));
    }

private:
    struct Target : Object {
        Target(WeakRef<Object> owner, bool owned) : owner(std::move(owner)), owned(owned) {}
        virtual void call(const A&... arguments) = 0;
        virtual bool equals(const Target& other) const = 0;
        virtual const void* type() const = 0;

        WeakRef<Object> owner;
        bool owned;
    };

    template<class Function, class... Bound>
    struct Kept final : Target {
        explicit Kept(Binding<Function, Bound...> binding)
            : Target(std::move(binding.owner), binding.owned), function(std::move(binding.function)),
              bound(std::move(binding.bound)) {}

        void call(const A&... arguments) override {
            detail::callWithPrefix<sizeof...(A)>(function, std::tuple<const A&...>(arguments...), bound);
        }
        bool equals(const Target& other) const override {
            if constexpr (requires { function == function; } && sizeof...(Bound) == 0)
                // Of a dead owner and a new one at the same place in memory, only the watches differ.
                return type() == other.type() && this->owner == other.owner &&
                       function == static_cast<const Kept&>(other).function;
            else
                return false;
        }
        const void* type() const override {
            static const char mark = 0;
            return &mark;
        }

        Function function;
        std::tuple<Bound...> bound;
    };

    Ref<Target> target_;
};

namespace detail {

template<class T>
T* ownerPointer(T* owner) {
    return owner;
}
template<class T>
T* ownerPointer(const Ref<T>& owner) {
    return owner.get();
}

template<class T, class Class, class Result, class... P>
auto callable(T* owner, Result (Class::*method)(P...)) {
    return Method<Class, Result (Class::*)(P...)>{owner, method};
}
template<class T, class Class, class Result, class... P>
auto callable(T* owner, Result (Class::*method)(P...) const) {
    return Method<const Class, Result (Class::*)(P...) const>{owner, method};
}
template<class T, class Function>
requires(!std::is_member_function_pointer_v<Function>) auto callable(T*, Function function) { return function; }

}  // namespace detail

// The owner is `this` or a `Ref`. Takes forwarding references, so that it wins over the standard library's `bind`.
template<class Owner, class Function, class... Bound>
auto bind(Owner&& owner, Function&& function, Bound&&... bound) {
    auto* object = detail::ownerPointer(owner);
    auto callable = detail::callable(object, std::decay_t<Function>(std::forward<Function>(function)));
    return Binding<decltype(callable), std::decay_t<Bound>...>{
        objectOf(object), true, std::move(callable), {std::forward<Bound>(bound)...}};
}

// A callback without an owner. Only for functions that refer to nothing that can die before them.
template<class Function, class... Bound>
auto unowned(Function function, Bound... bound) {
    return Binding<Function, Bound...>{nullptr, false, std::move(function), {std::move(bound)...}};
}

}  // namespace fern
