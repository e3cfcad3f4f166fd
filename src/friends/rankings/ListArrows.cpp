/*
 * Shows two arrows beside a list and hides each one while the list has nothing more on that side,
 * which is checked again when the list moves or completes a move.
 */
#include "friends/rankings/ListArrows.h"

#include "gui/lists/GUIScrollView.h"
#include "gui/widgets/ButtonUtil.h"
#include "gui/widgets/GUIImage.h"

namespace fern {

ListArrows::ListArrows(const Ref<GUIScrollView>& list, double distance)
    : left(addImage("swipe_arrow_left_ipad", {-distance, 0})), right(addImage("swipe_arrow_right_ipad", {distance, 0})),
      list_(list) {
    ButtonUtil::takeQuickTaps(*this);
    list->positionUpdated.add(bind(this, &ListArrows::update));
    list->completeSignal.add(bind(this, &ListArrows::update));
    update();
}

ListArrows::~ListArrows() = default;

void ListArrows::update() {
    const int first = list_->getSelectedChildIndex();
    left->setVisible(first > 0);
    // With 5 of 8 visible, the right arrow goes once the first index reaches 3.
    right->setVisible(first + list_->getVisiblePositions() < list_->getChildrenAmount());
}

}  // namespace fern
