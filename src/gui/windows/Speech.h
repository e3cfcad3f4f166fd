#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Where the tail of a speech bubble hangs. It is 30 units long.
enum class Tail { below, left, right };

// What is said goes into the area; `mouth` is where the tail ends, along the edge on which it hangs. At a side it bends
// towards a mouth further up or down.
Ref<GUIContainer> addSpeech(GUIContainer& parent, const Rectangle& area, double mouth, Tail tail = Tail::below);

// The same with its words, as high as they need. Its upper edge lies on `y`, or with `growsUp` its lower one.
struct Saying {
    std::string_view words;
    double x, y, width;
    bool growsUp = false;
};
void addSpeech(GUIContainer& parent, const Saying& saying, double mouth, Tail tail = Tail::below);

}  // namespace fern
