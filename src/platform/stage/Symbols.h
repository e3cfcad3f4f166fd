#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Object.h"

namespace fern::platform {

// A font that the application names in its own way.
class Font : public Object {
public:
    explicit Font(std::string family) : family(std::move(family)) {}
    const std::string family;  // for text formats
};

// What the application carries by name: factories of display objects, sounds and fonts.
//
//     Symbols::add("anim_wait", [] { return make<TimelineClip>(waitFrames()); });
//     if (auto clip = Symbols::create<DisplayObject>("anim_wait")) addChild(clip);
class Symbols {
public:
    using Factory = std::function<Ref<Object>()>;

    static void add(std::string name, Factory factory);  // replaces an older one of that name
    static bool has(std::string_view name);

    // A new instance; empty when nothing has that name or when it is of another kind.
    template<class T>
    static Ref<T> create(std::string_view name) {
        return refCast<T>(createAny(name));
    }

private:
    static Ref<Object> createAny(std::string_view name);
};

}  // namespace fern::platform
