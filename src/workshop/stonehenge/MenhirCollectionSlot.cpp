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

MenhirCollectionSlot::MenhirCollectionSlot(int owned) : owned_(owned) {}
MenhirCollectionSlot::~MenhirCollectionSlot() = default;

// Three above, two below.
Point MenhirCollectionSlot::placeOfCard(int index) {
    return index < 3 ? Point{162.0 * (index - 1), -114} : Point{162 * (index - 3.5), 75};
}

void MenhirCollectionSlot::setupGraphics() {
    addText("heading", {-230, -272, 460, 56}, G::cnt->getLockit(headingText), {.vAlign = IText::MIDDLE});
    for (const MobileGachaPopup::Menhir& menhir : MobileGachaPopup::menhirMap) {
        const Ref<GUIContainer> card = addGroup(placeOfCard(int(ticks_.size())));
        addStretched(*card, "card", {-74, -90, 148, 180});
        addStretched(*card, "inset_violet", {-64, -50, 128, 130});
        card->addText("hint_1", {-68, -84, 136, 32}, G::cnt->getLockit(menhir.name), {.vAlign = IText::MIDDLE, .multiline = false});
        GUIAssets::drawImage(*card->add(make<GUIImage>(), {0, 15}), menhir.img, true);
        ticks_.push_back(card->addImage("thick_green_ipad", {42, 54}));
    }
    addText("hint_2", {-226, 180, 452, 90}, G::cnt->getLockit(hintText), {.vAlign = IText::MIDDLE});
    showTicks();
}

void MenhirCollectionSlot::destroySlot() {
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
