#pragma once

#include <map>
#include <optional>

#include "gui/lists/IScrollableItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// A row or a column of items at a fixed spacing, which coasts, springs back from its ends and rests on whole items.
// Only the items near the view are shown. It reads no touches: `ListDrag` does that for it.
class GUIScrollView : public GUIContainer {
public:
    using PositionParams = std::vector<std::pair<std::string_view, double>>;

    explicit GUIScrollView(bool snapping = true);

    Signal<> positionUpdated;  // another item is the selected one
    Signal<> updateSignal;     // anything has moved
    Signal<> completeSignal;   // it has come to rest by itself

    // --- Shape

    // The offset leads from one item to the next, to the right or down.
    void initialize(Point offset, double visiblePositions);
    void setOffset(Point offset);
    void setVisiblePositions(double count) { visiblePositions_ = count; }
    double getVisiblePositions() const { return visiblePositions_; }
    bool isHorizontal() const { return isHorizontal_; }

    // What an item looks like at a position of the view, 0 being the first: {{"alpha", 0}}. Between positions the
    // values are blended, and elsewhere they are those that the first item came with.
    void setPositionParams(int position, const PositionParams& record);
    void fadeOutsideView();

    // --- Items. Each is a widget too.

    void addScrollableItem(const Ref<IScrollableItem>& item);
    void addScrollableItemAtFront(const Ref<IScrollableItem>& item);  // the view keeps showing the same items
    void addScrollableItemAt(const Ref<IScrollableItem>& item, int index);
    void removeScrollableItem(const Ref<IScrollableItem>& item);  // which is not disposed of
    void removeAllChildren(bool destroy = false) override;        // the items only

    int getChildrenAmount() const { return int(items_.size()); }
    Ref<IScrollableItem> getScrollableItemAt(int index) const;           // the last for any beyond; empty without items
    int getScrollableItemIndex(const Ref<IScrollableItem>& item) const;  // -1 for a stranger

    // --- Moving. Distances are the finger's: negative ones lead on through the list.

    int getSelectedChildIndex() const;
    double getScrollPosition() const { return -position() / spacing_; }  // in items

    void moveBy(double delta);
    // The finger has let go, after so far a move in so many milliseconds.
    void moveByWithInertia(double time, std::optional<double> moveOffset);
    void moveByOneItem(double direction);
    void moveToItem(int index);
    void goToChildWithIndex(int index);  // at once
    void alignToNearestPosition();
    void stop();
    bool isScrolling() const;

    void dispose() override;

private:
    struct Item {
        Ref<IScrollableItem> item;
        Ref<GUIContainer> widget;
        bool isShown = false;
    };
    // A property that follows from an item's position in the view.
    struct Blend {
        std::string name;
        std::map<int, double> values = {};
        const Property* property = nullptr;  // these two come with the first item
        double otherwise = 0;

        double at(int viewPosition) const;
    };

    double along(const GUIContainer& widget) const { return isHorizontal_ ? widget.x() : widget.y(); }
    void place(GUIContainer& widget, double where) const;
    double position() const { return along(*container_); }
    double endPosition() const;
    double withinEnds(double where) const;
    bool holds(int index) const { return index >= 0 && index < getChildrenAmount(); }

    void insert(const Ref<IScrollableItem>& item, int index);
    void shiftItems(int first, double distance);
    void coast(double speed);
    void glideTo(double target, double seconds);
    void refresh();
    void refreshItem(int index);
    void blend(GUIContainer& widget, double viewPosition);

    const bool snapping_;
    const Ref<GUIContainer> container_;  // holds the items and moves: 0 at the start, negative further on
    bool isHorizontal_ = true;
    double spacing_ = 1;
    double visiblePositions_ = 1;
    std::vector<Item> items_;
    std::vector<Blend> blends_;
    int lastSelectedChildIndex_ = 0;
};

}  // namespace fern
