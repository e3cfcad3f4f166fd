#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class GUIGridPageContainer;
class GUIScrollView;

// Pages of cards side by side, of which one is in view. The first card of that page lies on the origin.
class GUIGridContainer : public GUIContainer {
public:
    // The offsets lead from one card to the next, and from one page to the next.
    GUIGridContainer(int rows, int columns, int xOffset, int yOffset, double pageOffset = 1300);
    ~GUIGridContainer() override;

    Signal<> layoutUpdated;  // `currentPage` was read anew

    // --- Cards. Each is a widget too. Those behind it move up or down, from page to page.

    void addSlot(const Ref<IGridSlot>& slot);
    void addSlotAt(const Ref<IGridSlot>& slot, int index);
    // These give the card, which is not disposed of; nothing when there is no such card.
    Ref<IGridSlot> removeSlot(const Ref<IGridSlot>& slot);
    Ref<IGridSlot> removeSlotAt(int index);
    void removeAllChildren(bool destroy = false) override;  // removes the cards, and always disposes of them

    // --- Pages

    int currentPage() const { return currentPage_; }
    int lastPage() const { return int(pages_.size()) - 1; }
    void gotoPage(int page);  // at once

    // Arrows that turn a page, and show while there is one. The window places them.
    void setSideButtons(const Ref<GUIImage>& previous, const Ref<GUIImage>& next);
    void updateButtonsView();

    void dispose() override;

protected:
    const Ref<GUIScrollView> scrollView_;

private:
    GUIGridPageContainer& pageAt(int page) { return *pages_[std::size_t(page)]; }
    void addPage();
    void closeGapOn(int page);
    void turnPage(int step);
    void readCurrentPage();

    const int columns_;
    const int cardsPerPage_;
    const int xOffset_;
    const int yOffset_;
    std::vector<Ref<GUIGridPageContainer>> pages_;
    int currentPage_ = 0;
    Ref<GUIImage> buttonPrevious_, buttonNext_;
};

}  // namespace fern
