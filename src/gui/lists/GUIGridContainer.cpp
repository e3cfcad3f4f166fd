/*
 * Spreads cards over pages of equal size inside a scroll view and keeps every page but the last
 * full. Adding in the middle pushes cards on to later pages, and removing pulls them back. The
 * current page is read from the scroll view whenever its position changes, and then the arrows and
 * the listeners of `layoutUpdated` follow.
 */
#include "gui/lists/GUIGridContainer.h"

#include "core/G.h"
#include "gui/lists/GUIGridPageContainer.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/widgets/ButtonUtil.h"
#include "gui/widgets/GUIImage.h"
#include "media/SoundEffectManager.h"

namespace fern {

GUIGridContainer::GUIGridContainer(int rows, int columns, int xOffset, int yOffset, double pageOffset)
    : scrollView_(add(make<GUIScrollView>())), columns_(columns), cardsPerPage_(rows * columns), xOffset_(xOffset),
      yOffset_(yOffset) {
    // Both are tested, as two negative numbers would give a positive product. A size of zero would
    // break the divisions by `cardsPerPage_`.
    if (rows <= 0 || columns <= 0) throw Error("A page of a grid needs room for a card.");
    scrollView_->initialize({pageOffset, 0}, 1);
    scrollView_->positionUpdated.add(bind(this, &GUIGridContainer::readCurrentPage));
}

GUIGridContainer::~GUIGridContainer() = default;

void GUIGridContainer::dispose() {
    // Listeners go first, so that they hear nothing of the teardown.
    layoutUpdated.removeAll();
    removeAllChildren(true);
    // The call above empties the scroll view; this one is for the container's own children, the
    // scroll view among them.
    GUIContainer::removeAllChildren(true);
    GUIContainer::dispose();
}

// --- Cards

void GUIGridContainer::addSlot(const Ref<IGridSlot>& slot) {
    if (pages_.empty() || pages_.back()->getSlotsAmount() >= cardsPerPage_) addPage();
    pages_.back()->addSlot(slot);
}

void GUIGridContainer::addSlotAt(const Ref<IGridSlot>& slot, int index) {
    // With 2 rows of 3, index 7 is page 1, place 1.
    int page = index / cardsPerPage_;
    // An index below zero or beyond the last page appends the card.
    if (index < 0 || page > lastPage()) return addSlot(slot);

    pageAt(page).addSlotAt(slot, index % cardsPerPage_);
    // A page with one card too many hands its last to the front of the next, until a page has
    // room. If the last page overflows, a new one is added to take the card.
    for (; pageAt(page).getSlotsAmount() > cardsPerPage_; ++page) {
        const Ref<IGridSlot> spilled = pageAt(page).removeSlotAt(cardsPerPage_);
        if (page == lastPage()) addPage();
        pageAt(page + 1).addSlotAt(spilled, 0);
    }
}

Ref<IGridSlot> GUIGridContainer::removeSlot(const Ref<IGridSlot>& slot) {
    for (int page = 0; page <= lastPage(); ++page) {
        if (const Ref<IGridSlot> removed = pageAt(page).removeSlot(slot)) {
            // This may drop a page, so the search must end here.
            closeGapOn(page);
            return removed;
        }
    }
    return nullptr;
}

Ref<IGridSlot> GUIGridContainer::removeSlotAt(int index) {
    const int page = index / cardsPerPage_;
    if (index < 0 || page > lastPage()) return nullptr;
    const Ref<IGridSlot> removed = pageAt(page).removeSlotAt(index % cardsPerPage_);
    if (removed) closeGapOn(page);
    return removed;
}

void GUIGridContainer::closeGapOn(int page) {
    // The first card of each later page moves to the end of the one before, so the gap travels to
    // the last page, the only one that can end up empty.
    for (; page < lastPage(); ++page) pageAt(page).addSlot(pageAt(page + 1).removeSlotAt(0));
    if (pages_.back()->getSlotsAmount() > 0) return;

    // The view leaves the empty page while it still exists. turnPage() plays its click here too.
    if (currentPage_ >= lastPage()) turnPage(-1);
    // Keeps the page alive after pop_back(), for the scroll view and dispose().
    const Ref<GUIGridPageContainer> empty = pages_.back();
    pages_.pop_back();
    scrollView_->removeScrollableItem(empty);
    empty->dispose();
    updateButtonsView();
}

// The argument is ignored: the scroll view is told true either way, and stays in place itself.
void GUIGridContainer::removeAllChildren(bool) {
    pages_.clear();
    scrollView_->removeAllChildren(true);
}

// --- Pages

void GUIGridContainer::addPage() {
    pages_.push_back(make<GUIGridPageContainer>(columns_, xOffset_, yOffset_));
    scrollView_->addScrollableItem(pages_.back());
    updateButtonsView();
}

void GUIGridContainer::gotoPage(int page) {
    scrollView_->goToChildWithIndex(page);
    // The index is read back from the scroll view rather than taken from `page`.
    readCurrentPage();
}

void GUIGridContainer::turnPage(int step) {
    G::sndEffectMgr->playEffect("button_click");
    gotoPage(currentPage_ + step);
}

void GUIGridContainer::readCurrentPage() {
    currentPage_ = scrollView_->getSelectedChildIndex();
    updateButtonsView();
    layoutUpdated.dispatch();
}

// Takes both arrows, neither null, and disposes of the former pair, so the ones in use must not be
// passed again. It doesn't add the new ones to a parent.
void GUIGridContainer::setSideButtons(const Ref<GUIImage>& previous, const Ref<GUIImage>& next) {
    for (const Ref<GUIImage>& old : {buttonPrevious_, buttonNext_}) {
        if (!old) continue;
        if (old->parent()) old->parent()->removeChild(old);
        old->dispose();
    }
    buttonPrevious_ = previous;
    buttonNext_ = next;
    previous->addListener("touchTap", bind(this, [this] { turnPage(-1); }));
    next->addListener("touchTap", bind(this, [this] { turnPage(1); }));
    for (const Ref<GUIImage>& arrow : {previous, next}) ButtonUtil::takeQuickTaps(*arrow);
    updateButtonsView();
}

void GUIGridContainer::updateButtonsView() {
    // The arrows are set as a pair, so one test stands for both.
    if (!buttonPrevious_) return;
    // With three pages, page 0 shows only the next arrow, page 1 both and page 2 only the previous
    // one.
    buttonPrevious_->setVisible(currentPage_ > 0);
    buttonNext_->setVisible(currentPage_ < lastPage());
}

}  // namespace fern
