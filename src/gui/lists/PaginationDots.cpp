/*
 * Shows a row of dots and one marker that moves along it. A tap only sends the dot's index through
 * `dotPressed`. With a grid attached, that turns the page, and the marker follows when the grid
 * sends `layoutUpdated`, so it also keeps up with pages turned by other means.
 */
#include "gui/lists/PaginationDots.h"

#include "gui/lists/GUIGridContainer.h"
#include "gui/widgets/ButtonUtil.h"
#include "gui/widgets/GUIImage.h"
#include "lumencore/scene/NodeTouchEvent.h"

namespace fern {

namespace {

constexpr int usualGap = 25;
constexpr double touchMargin = 15;

}  // namespace

PaginationDots::PaginationDots(int dots, int distance, std::string_view selectedAsset, std::string_view unselectedAsset)
    : amount(dots), gap(distance) {
    ButtonUtil::takeQuickTaps(*this);
    for (int i = 0; i < amount; ++i) {
        const Ref<GUIImage> dot = addImage(unselectedAsset, {i * gap, 0});
        dot->extendHitmask(touchMargin);
        dot->addListener("touchTap", bind(this, [this](lumencore::NodeTouchEvent& tap) { onTap(tap.stageX); }));
    }
    selected_ = addImage(selectedAsset);
}

// The number of dots is fixed here, so the grid needs its pages beforehand.
PaginationDots::PaginationDots(GUIGridContainer& grid, std::string_view unselectedAsset)
    : PaginationDots(grid.lastPage() + 1, usualGap, "swipe_orient_active_ipad", unselectedAsset) {
    dotPressed.add(bind(&grid, &GUIGridContainer::gotoPage));
    grid.layoutUpdated.add(bind(this, [this, pages = &grid] { activateDot(pages->currentPage()); }));
    activateDot(grid.currentPage());
}

PaginationDots::~PaginationDots() = default;

Ref<PaginationDots> PaginationDots::addBelow(GUIContainer& window, GUIGridContainer& grid, double y,
                                             std::string_view unselectedAsset) {
    const auto dots = make<PaginationDots>(grid, unselectedAsset);
    dots->setVisible(dots->amount > 1);
    return window.add(dots, {-dots->span() / 2, y});
}

void PaginationDots::dispose() {
    dotPressed.removeAll();
    GUIContainer::dispose();
}

void PaginationDots::activateDot(int index) {
    // For an index without a dot the marker stays where it is.
    if (index >= 0 && index < amount) selected_->setX(index * gap);
}

// The dots' touch areas overlap, so the place decides and not the dot that was hit.
void PaginationDots::onTap(double stageX) {
    // The tap is brought into the row's own units, then moved by half the margin. With a gap of
    // 25, a tap at 45 gives 52.5 / 25 = 2.1 and so dot 2, which starts at 50. One at -10 gives
    // -0.1, which is cut to 0.
    dotPressed.dispatch(int(((stageX - derivedX()) / derivedScaleX() + touchMargin / 2) / gap));
}

}  // namespace fern
