/*
 * Lays out one card for each entry of MobileGachaPopup::menhirMap and ticks the first owned_ of
 * them. setupGraphics builds the cards and fills ticks_, and destroySlot empties it again. The
 * count in owned_ is kept apart from both, so addMenhir may be called whether or not the cards
 * exist, and cards built later show the current number.
 */
#include "workshop/stonehenge/MenhirCollectionSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

namespace {

constexpr int headingText = 6249;
constexpr int hintText = 6248;

}  // namespace

MenhirCollectionSlot::MenhirCollectionSlot(int owned, double pageWidth) : isWide_(pageWidth > 600), owned_(owned) {}
MenhirCollectionSlot::~MenhirCollectionSlot() = default;

// All in a row, or three above and two below.
Point MenhirCollectionSlot::placeOfCard(int index) const {
    // Centred on the page: card 0 is at 126 * (0 - 2) = -252, card 4 at 252.
    if (isWide_) return {126.0 * (index - 2), -38};
    // The lower two stand under the gaps of the upper row: 158 * (3 - 3.5) = -79, then 79.
    return index < 3 ? Point{158.0 * (index - 1), -108} : Point{158 * (index - 3.5), 88};
}

void MenhirCollectionSlot::setupGraphics() {
    const Point size = isWide_ ? Point{118, 306} : Point{146, 184};
    const double nameHeight = isWide_ ? 70 : 36, margin = 10;
    const Rectangle card{-size.x / 2, -size.y / 2, size.x, size.y};
    const Rectangle view{card.x + margin, card.y + margin, card.width - 2 * margin,
                         card.height - nameHeight - 2 * margin};
    addText("heading", {-230, -272, 460, 56}, G::cnt->getLockit(headingText), {.vAlign = IText::MIDDLE});
    for (const MobileGachaPopup::Menhir& menhir : MobileGachaPopup::menhirMap) {
        // One tick is stored per card, so the size of ticks_ is the index of the card being built.
        const Ref<GUIContainer> group = addGroup(placeOfCard(int(ticks_.size())));
        addStretched(*group, "card", card);
        addStretched(*group, "inset_violet", view);
        group->addText("hint_1", {card.x + 6, view.bottom() + 4, card.width - 12, nameHeight},
                       G::cnt->getLockit(menhir.name), {.vAlign = IText::MIDDLE, .multiline = isWide_});
        // The picture scales with the view: 216 / 150 = 1.44 when wide, 128 / 150 or about 0.85
        // otherwise.
        GUIAssets::drawImage(*group->add(make<GUIImage>(), {0, view.center().y, view.height / 150}), menhir.img, true);
        ticks_.push_back(group->addImage("thick_green_ipad", {view.right() - 26, view.bottom() - 24}));
    }
    addText("ink", {-240, 196, 480, 74}, G::cnt->getLockit(hintText), {.vAlign = IText::MIDDLE});
    showTicks();
}

void MenhirCollectionSlot::destroySlot() {
    // With the list empty, a later showTicks has no image to touch.
    ticks_.clear();
    GridSlot::destroySlot();
}

void MenhirCollectionSlot::addMenhir() {
    ++owned_;
    showTicks();
}

void MenhirCollectionSlot::showTicks() {
    for (std::size_t i = 0; i < ticks_.size(); ++i) ticks_[i]->setVisible(int(i) < owned_);
}

}  // namespace fern
