/*
 * Lays cards out in columns inside a scroll view, with a board behind them, a scroll bar below and
 * a drag that moves both. `fill` swaps the cards and has `arrange` work out rows, column width and
 * order anew from their number and the room. Cards count from 0 while the scroll view counts
 * columns, and `rows_` converts between the two.
 */
#include "gui/windows/CardShelf.h"

#include <algorithm>
#include <cmath>

#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/lists/ScrollBar.h"
#include "gui/widgets/GUIImage.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr double height = 536, gap = 16;
constexpr double narrowestInOneRow = 314, widest = 748;
constexpr double nextColumn = 48;  // so much of it looks in

GUIContainer& widgetOf(const Ref<IShelfCard>& card) { return dynamic_cast<GUIContainer&>(*card); }

// One card, or two of which the second stands below the first.
class Column : public GUIContainer, public IScrollableItem {
public:
    explicit Column(CardShelf::Cards cards) : cards_(std::move(cards)) {
        for (const Ref<IShelfCard>& card : cards_) addChild(&widgetOf(card));
    }

    void show() override {
        for (const Ref<IShelfCard>& card : cards_) card->show();
    }
    void hide() override {
        for (const Ref<IShelfCard>& card : cards_) card->hide();
    }

private:
    const CardShelf::Cards cards_;
};

}  // namespace

// Each column brings its gap along, half on either side, so one gap less of room leaves a margin
// at both ends.
CardShelf::CardShelf(MobilePopupWindow& window, DragsFrom place) : room_(window.getEffectivePopupWidth() - gap) {
    addBackdrop(window, "bg_wood_small_ipad");
    const Rectangle screen = window.getScreenArea();
    // Its sides lie beyond the screen, because cards come from there.
    const auto board =
        addStretched(*window.addScreenGroup(), "board", {screen.x - 40, tabFoot - 6, screen.width + 80, 372 - tabFoot});
    const auto bar = make<ScrollBar>("scroll_back", "scroll_center", "scroll_side", screen.width - 60);
    scrollBar_ = window.addScreenGroup()->add(bar, {0, screen.bottom() - 10});
    columns_ = window.add(make<GUIScrollView>(false), {0, middle});
    // Without a board to start from, a drag may begin anywhere.
    drag_ = make<ListDrag>(columns_, place == DragsFrom::board ? board : nullptr);
    drag_->setScrollBar(scrollBar_);
}

CardShelf::~CardShelf() = default;

void CardShelf::fill(Cards cards, int firstInView) {
    columns_->removeAllChildren(true);
    cards_ = std::move(cards);
    arrange(firstInView);
}

void CardShelf::arrange(int firstInView) {
    // How many columns fit, but at least one: a room of 1000 and a width of 314 give 1000 / 330,
    // so 3.
    const auto columnsIn = [](double room, double width) { return std::max(1, int(room / (width + gap))); };
    const int count = int(cards_.size());
    rows_ = count <= columnsIn(room_, narrowestInOneRow) ? 1 : 2;
    double leastWidth = narrowestInOneRow;
    // The most demanding card sets the width for all columns. Two rows imply at least two cards,
    // so the list is not empty here.
    if (rows_ == 2) leastWidth = std::ranges::max(cards_, {}, &IShelfCard::leastWidth)->leastWidth();
    // Rounds up: 5 cards in 2 rows need 3 columns.
    const int needed = (count + rows_ - 1) / rows_;
    const bool isScrolled = needed > columnsIn(room_, leastWidth);
    const double room = isScrolled ? room_ - nextColumn : room_;
    // At least 1, since an empty shelf would divide by zero below.
    const int whole = isScrolled ? columnsIn(room, leastWidth) : std::max(needed, 1);
    // With a room of 1000 and 8 cards that need 300, 4 columns are needed but 3 fit. The room
    // shrinks to 952, the pitch is 317, and about 3.15 columns are in view, the fraction being the
    // one that looks in.
    const double pitch = std::min(std::floor(room / whole), widest + gap), rowPitch = (height + gap) / rows_;
    const double inView = isScrolled ? room_ / pitch : whole;
    columns_->initialize({pitch, 0}, inView);
    // Centres what is in view: three whole columns put the first one a pitch left of the middle.
    columns_->setX(-pitch * (inView - 1) / 2);

    // What is all in view is read line by line; what is scrolled, column by column.
    const int across = isScrolled ? rows_ : 1, down = isScrolled ? 1 : needed;
    for (int column = 0; column < needed; ++column) {
        Cards cards;
        for (int row = 0; row < rows_; ++row) {
            // Of 5 cards in 3 columns, the first column gets cards 0 and 3 if all are in view, but
            // 0 and 1 if it scrolls.
            const int index = column * across + row * down;
            // The last column may be short of a card.
            if (index >= count) continue;
            const Ref<IShelfCard>& card = cards.emplace_back(cards_[std::size_t(index)]);
            // Measured from the middle of the column. In two rows the row pitch is 276, so the
            // cards are 260 high and begin at -268 and 8.
            card->setArea({(gap - pitch) / 2, rowPitch * row - height / 2, pitch - gap, rowPitch - gap});
        }
        columns_->addScrollableItem(make<Column>(std::move(cards)));
    }
    columns_->goToChildWithIndex(columnOf(firstInView));

    scrollBar_->setScale(inView, columns_->getChildrenAmount() - inView);
    scrollBar_->setPosition(columns_->getScrollPosition(), false);
    scrollBar_->hide();
}

// Follows the order of a scrolled shelf, where neighbouring cards share a column.
int CardShelf::columnOf(int card) const { return card >= 0 && card < int(cards_.size()) ? card / rows_ : -1; }

int CardShelf::firstInView() const { return columns_->getSelectedChildIndex() * rows_; }

void CardShelf::scrollTo(int card) {
    columns_->goToChildWithIndex(columnOf(card));
    scrollBar_->hideWhenPossible();
}

void CardShelf::setScrollable(bool isScrollable) { drag_->setEnabled(isScrollable); }

}  // namespace fern
