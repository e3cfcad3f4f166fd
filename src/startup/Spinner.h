#pragma once

namespace fern {

// Placeholder: the busy indicator, shown while any category has something to wait for.
struct Spinner {
    static constexpr int EMPTY_CATEGORY = 1;
    static constexpr int CONTENT_CATEGORY = 2;
    static constexpr int ASSETS_CATEGORY = 4;

    static void showCategory(int) {}
    static void hide(int) {}
};

}  // namespace fern
