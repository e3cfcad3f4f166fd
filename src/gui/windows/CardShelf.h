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
    virtual double leastWidth() const = 0;            // how narrow it can be in a column of two
    virtual void setArea(const Rectangle& area) = 0;  // gives it its place in a column, before it shows
};

// A wooden wall with a board of paper as wide as the screen, and on it cards that are scrolled sideways. As long
// as all fit side by side, they are as large as that allows. More stand in columns of two, and the next column looks
// in.
class CardShelf : public Object {
public:
    using Cards = std::vector<Ref<IShelfCard>>;
    enum class DragsFrom { board, anywhere };
    static constexpr double middle = 66;  // the height at which its cards have their middle

    CardShelf(MobilePopupWindow& window, DragsFrom place);
    ~CardShelf() override;

    void fill(Cards cards, int firstInView = 0);  // puts these in place of those that it has

    const Cards& cards() const { return cards_; }
    int firstInView() const;
    void scrollTo(int card);  // brings it into view at once; a stranger moves nothing

    void setScrollable(bool isScrollable);

private:
    void arrange(int firstInView);
    int columnOf(int card) const;  // -1 for a stranger

    const double room_;  // the width for columns, each with the gap beside it
    Ref<ScrollBar> scrollBar_;
    Ref<GUIScrollView> columns_;
    Ref<ListDrag> drag_;
    Cards cards_;
    int rows_ = 1;
};

}  // namespace fern
