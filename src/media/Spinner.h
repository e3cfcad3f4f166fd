#pragma once

namespace fern {

// The busy indicator in the middle of the screen, with a text that says what the game waits for. It shows while any
// category waits; the last one that has a text gives it.
struct Spinner {
    static constexpr int ANY_CATEGORY = 0;
    static constexpr int EMPTY_CATEGORY = 1;  // without a text
    static constexpr int CONTENT_CATEGORY = 2;
    static constexpr int ASSETS_CATEGORY = 4;

    static constexpr const char* PICTURE = "anim_trogger";

    static void showCategory(int category);
    static void hide(int category = ANY_CATEGORY);  // the latest one unless it is named
};

}  // namespace fern
