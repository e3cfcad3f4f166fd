/*
 * Lays out one row of village cards, with an optional title above and pictures of free places
 * behind the last card. The cards are children of the row from setVillages on, whereas the frame,
 * which holds title and free places, exists only while the row is shown. Changes to a shown row
 * rebuild the frame at once; a hidden row just keeps the values until build.
 */
#include "friends/list/FriendsSlot.h"

#include <algorithm>

#include "friends/list/VillageSlot.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr double gap = 14;
constexpr double titleMiddle = -108;

}  // namespace

std::size_t FriendsSlot::capacity(double width) {
    constexpr double wideScreen = 1200;
    // A width of exactly 1200 still gets five columns.
    return width > wideScreen ? 7 : 5;
}

FriendsSlot::FriendsSlot(double width) : width_(width) {}

FriendsSlot::~FriendsSlot() = default;

void FriendsSlot::setTitle(std::string title) {
    title_ = std::move(title);
    if (isShown()) rebuildFrame();
}

void FriendsSlot::setFreePlaces(std::size_t count) {
    // The row must never hold more villages than its capacity, or this unsigned subtraction would
    // wrap around. With 5 columns and 3 villages, a count of 4 is cut to 2.
    freePlaces_ = std::min(count, capacity(width_) - villages_.size());
    if (isShown()) rebuildFrame();
}

double FriendsSlot::cardWidth() const {
    const auto columns = double(capacity(width_));
    // With a width of 1000 and a page margin of 20, five columns give (1000 - 40 - 56) / 5 = 180.8
    // for each card.
    return (width_ - 2 * pageMargin(width_) - gap * (columns - 1)) / columns;
}

Point FriendsSlot::placeOf(std::size_t column) const {
    constexpr double belowTitle = 21, belowCards = -17;
    return {pageMargin(width_) + cardWidth() / 2 + (cardWidth() + gap) * double(column),
            title_.empty() ? belowCards : belowTitle};
}

void FriendsSlot::setVillages(std::span<const Ref<VillageSlot>> villages) {
    for (const Ref<VillageSlot>& village : villages_)
        if (village->parent() == this) removeChild(village);
    villages_.assign(villages.begin(), villages.end());
    for (std::size_t i = 0; i < villages_.size(); ++i) {
        const Ref<VillageSlot>& village = villages_[i];
        if (village->parent()) village->parent()->removeChild(village);
        village->setWidth(cardWidth());
        add(village, placeOf(i));
    }
    // Cleared before build, which would draw the old places, so setFreePlaces has to be called
    // after this method.
    freePlaces_ = 0;
    // Cards can come from a row in the other state; this shows or hides them to match their new
    // one.
    isShown() ? build() : release();
}

// What lies around the cards: the title between its lines, and places that nobody has taken.
void FriendsSlot::rebuildFrame() {
    disposeChild(std::exchange(frame_, nullptr));
    frame_ = addGroup();
    // The frame is made after the cards were added, and it must not take the taps meant for them.
    frame_->setMouseEnabled(false);
    if (!title_.empty()) {
        // Each line runs from the page margin to 190 before the middle, 10 clear of the title's
        // box. With width 1000 and margin 20 it is 500 - 20 - 190 = 290 long, and the left one
        // lies around 165, from 20 to 310.
        const double half = width_ / 2, lineLength = half - pageMargin(width_) - 190;
        frame_->addText("heading", {half - 180, titleMiddle - 26, 360, 52}, title_, {.vAlign = IText::MIDDLE});
        for (const int side : {-1, 1}) {
            const double middle = half + side * (190 + lineLength / 2);
            frame_->addImage("friends_line", {middle, titleMiddle, lineLength / 100, 1});
        }
    }
    for (std::size_t i = 0; i < freePlaces_; ++i) {
        const Point place = placeOf(villages_.size() + i);
        frame_->addImage("free_place", {place.x, place.y, cardWidth() / 167, VillageSlot::height / 255});
        const Ref<GUIImage> house = frame_->add(GUIAssets::getImage("cottage_red", "thumbnails/"), place);
        house->setAlpha(0.4);
    }
}

void FriendsSlot::build() {
    rebuildFrame();
    for (const Ref<VillageSlot>& village : villages_) village->show();
}

void FriendsSlot::release() {
    disposeChild(std::exchange(frame_, nullptr));
    for (const Ref<VillageSlot>& village : villages_) village->hide();
}

}  // namespace fern
