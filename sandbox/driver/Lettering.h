#pragma once

#include <string>
#include <vector>

#include "gui/widgets/GUIContainer.h"
#include "lumencore/text/Text.h"

namespace fern::sandbox {

// A text as it stands on the screen.
struct Lettering {
    Ref<GUIContainer> widget;
    lumencore::Text* letters;
    std::string name;   // the text in quotes
    Rectangle area;     // without the air above the first line and below the last
    std::size_t place;  // of its widget, in drawing order
};

// Letters that cannot be read: hidden behind a picture that was drawn later, or as pale as the ground that they lie on.
std::vector<std::string> findIllegible(const std::vector<Lettering>& texts,
                                       const std::vector<Ref<GUIContainer>>& widgets);

}  // namespace fern::sandbox
