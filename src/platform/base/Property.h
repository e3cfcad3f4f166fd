#pragma once

#include <string_view>

#include "platform/base/Object.h"

// Numbers of an object that tweens reach by name. A class lists them in one table:
//
//     const Property* Lamp::property(std::string_view name) const {
//         static constexpr Property table[] = {fern::property<&Lamp::glow, &Lamp::setGlow>("glow")};
//         return findProperty(table, name, Object::property(name));
//     }
namespace fern {

struct Property {
    std::string_view name;
    double (*get)(const Object&);
    void (*set)(Object&, double);
};

namespace detail {
template<class>
struct Member;
template<class C, class T>
struct Member<T C::*> {
    using Class = C;
};
template<class C, class P>
struct Member<void (C::*)(P)> {
    using Class = C;
    using Parameter = std::remove_cvref_t<P>;
};
}  // namespace detail

template<auto Get, auto Set>
constexpr Property property(std::string_view name) {
    using Getter = detail::Member<decltype(Get)>;
    using Setter = detail::Member<decltype(Set)>;
    return {name,
            [](const Object& object) { return double((static_cast<const typename Getter::Class&>(object).*Get)()); },
            [](Object& object, double value) {
                (static_cast<typename Setter::Class&>(object).*Set)(typename Setter::Parameter(value));
            }};
}

// For a plain public number.
template<auto Field>
constexpr Property property(std::string_view name) {
    using Class = typename detail::Member<decltype(Field)>::Class;
    return {name, [](const Object& object) { return double(static_cast<const Class&>(object).*Field); },
            [](Object& object, double value) {
                auto& field = static_cast<Class&>(object).*Field;
                field = std::remove_reference_t<decltype(field)>(value);
            }};
}

template<std::size_t Size>
const Property* findProperty(const Property (&table)[Size], std::string_view name, const Property* otherwise) {
    for (const Property& property : table)
        if (property.name == name) return &property;
    return otherwise;
}

}  // namespace fern
