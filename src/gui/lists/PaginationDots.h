#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class GUIGridContainer;

// A dot for every page, from the origin to the right.
class PaginationDots : public GUIContainer {
public:
    PaginationDots(int amount, int gap, std::string_view selectedAsset, std::string_view unselectedAsset);
    // For the pages that a grid has now: they show its page, and turn to the one that is tapped.
    explicit PaginationDots(GUIGridContainer& grid, std::string_view unselectedAsset = "swipe_orient_white_ipad");
    ~PaginationDots() override;

    // Those of a grid, in the middle of a window; hidden unless there is a page to turn to.
    static Ref<PaginationDots> addBelow(GUIContainer& window, GUIGridContainer& grid, double y,
                                        std::string_view unselectedAsset = "swipe_orient_white_ipad");

    const int amount;
    const int gap;
    Signal<int> dotPressed;

    void activateDot(int index);
    int span() const { return (amount - 1) * gap; }  // from the first dot to the last

    void dispose() override;

private:
    void onTap(double stageX);

    Ref<GUIImage> selected_;
};

}  // namespace fern
