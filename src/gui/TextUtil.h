#pragma once

namespace fern {

// Placeholder: the styles of texts.
class TextUtil {
public:
    static void init() {}
    static void onStylesLoaded() {}
};

}  // namespace fern
