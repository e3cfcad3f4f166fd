#pragma once

#include <vector>

#include "gui/lists/IScrollableItem.h"
#include "platform/base/Object.h"
#include "platform/stage/Geometry.h"

namespace fern {

class GUIScrollView;
class ListDrag;
class MobilePopupWindow;
class ScrollBar;

// What a widget needs to stand on a shelf.
class IShelfCard : public IScrollableItem {
public:
    virtual void setArea(const Rectangle& area) = 0;  // in its column, before it shows
};

// A wooden wall with a board of paper as wide as the screen, and on it cards that are scrolled sideways. Only whole
// cards are in view. As long as all fit side by side, they are as large as that allows; more stand in columns of two.
class CardShelf : public Object {
public:
    using Cards = std::vector<Ref<IShelfCard>>;
    enum class DragsFrom { board, anywhere };

    CardShelf(MobilePopupWindow& window, DragsFrom place);
    ~CardShelf() override;

    // In place of those that it has. The width is the least that a card needs in a column of two.
    void fill(Cards cards, double narrowest, int firstInView = 0);
    void remove(const Ref<IShelfCard>& card);  // which is not disposed of

    const Cards& cards() const { return cards_; }
    int firstInView() const;
    void scrollTo(int card);  // at once; for a stranger it stays

    void setScrollable(bool isScrollable);

private:
    void arrange(int firstInView);
    int columnOf(int card) const;  // -1 for a stranger

    const double room_;  // for columns, each with the gap beside it
    Ref<ScrollBar> scrollBar_;
    Ref<GUIScrollView> columns_;
    Ref<ListDrag> drag_;
    Cards cards_;
    double narrowest_ = 0;
    int rows_ = 1;
};

}  // namespace fern
