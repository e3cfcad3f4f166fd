#pragma once

// Fields of classes that end with the game, so that no restart and no test inherits them:
//
//     inline static bool& completed_ = perGame(false);
//     inline static Signal<>& closed = perGame<Signal<>>();
namespace fern {

namespace detail {

struct PerGameField {
    PerGameField();
    virtual void reset() = 0;

protected:
    ~PerGameField() = default;
};

template<class T, class Start>
struct KeptField final : PerGameField {
    explicit KeptField(Start start) : start(start), value(start()) {}

    void reset() override {
        if constexpr (requires { value.removeAll(); })
            value.removeAll();
        else
            value = start();
    }

    Start start;
    T value;
};

template<class T, class Start>
T& keepField(Start start) {
    return (new KeptField<T, Start>(start))->value;
}

}  // namespace detail

// The first value is copied, so it is no list or object that is changed in place.
template<class T>
T& perGame(T first) {
    return detail::keepField<T>([first] { return first; });
}
template<class T>
T& perGame() {
    return detail::keepField<T>([] { return T(); });
}

void resetPerGameFields();  // `G::destroy` calls it

}  // namespace fern
