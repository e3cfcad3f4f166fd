#pragma once

#include <cstdint>

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The thin bar under a row of cards, around its origin at the lower edge of the screen. Its thumb shows which part of
// the list is in view. It slides in while the list moves, and out again soon after.
class ScrollBar : public GUIContainer {
public:
    ScrollBar(std::string_view background, std::string_view fill, std::string_view side, double width);
    ~ScrollBar() override;

    // `scrollPositions` are the items beyond those in view.
    void setScale(double visibleItems, double scrollPositions);
    void setPosition(double position, bool showIn = true);  // of the list, in items

    void hideWhenPossible();
    void abortHiding();
    void hide();  // without fading out

    void dispose() override;

private:
    void hideIfResting();
    void slideTo(bool isIn, double seconds);

    const double width_;
    const Ref<GUIImage> background_;
    const Ref<GUIContainer> thumb_;
    const Ref<GUIImage> fill_, leftCap_, rightCap_;
    double scrollPositions_ = 0;
    double travel_ = 0;
    bool isIn_ = false;  // also true while it comes in
    std::optional<std::int64_t> lastShown_;
};

}  // namespace fern
