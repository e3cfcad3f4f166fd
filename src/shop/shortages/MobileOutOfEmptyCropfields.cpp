/*
 * Offers one bare field at the price held by the "empty_cost" packet of CropField::EMPTY. The
 * packet is fetched before the widgets are laid out, because the label of the buy button is made
 * from it, and the same packet is later asked whether the player can pay. Buying only starts the
 * placement of a new field.
 */
#include "shop/shortages/MobileOutOfEmptyCropfields.h"

#include "buildings/plants/CropField.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/dialogs/MobileTutorInfoPopup.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "world/GameState.h"
#include "world/placement/BuyPlacement.h"

namespace fern {

namespace {
constexpr int noFieldText = 3656;
constexpr int offerText = 3660;
constexpr int skipText = 164;
constexpr int buyText = 41;
}  // namespace

Ref<MobilePopupWindow> MobileOutOfEmptyCropfields::create(const Value&) { return make<MobileOutOfEmptyCropfields>(); }

MobileOutOfEmptyCropfields::MobileOutOfEmptyCropfields()
    : MobilePopupWindow({.fullscreen = false}), packet_(G::pcktUtil->getPacket(CropField::EMPTY, "empty_cost")) {
    addTutor(*this, TutorMood::sadForWheat);
    addText("ink", {-68, -68, 488, 72}, G::cnt->getLockit(noFieldText), {.vAlign = IText::MIDDLE});
    addStretched(*this, "inset", {-74, 12, 210, 138});
    addImage("icon_cropfield_buy", {31, 80});
    addText("ink", {150, 12, 270, 138}, G::cnt->getLockit(offerText), {.vAlign = IText::MIDDLE});
    const auto buyButton =
        make<GUIButton>("buy", "button_mobile_green_ipad", "", bind(this, &MobileOutOfEmptyCropfields::buy));
    // The button is made with an empty label since this call supplies it. The trailing space keeps
    // the word apart from the price.
    showPriceOn(buyButton, G::cnt->getLockit(buyText) + " ", *packet_);
    MobileTutorInfoPopup::addButtons(
        *this, {make<GUIButton>("skip", "button_mobile_grey_ipad", G::cnt->getLockit(skipText),
                                bind(this, &MobilePopupWindow::handleClose), ButtonOptions{.closesCurrentPopup = true}),
                buyButton});
    setOffset(-16, -38);
    center();
}

MobileOutOfEmptyCropfields::~MobileOutOfEmptyCropfields() = default;

// The field is paid for when it lands.
void MobileOutOfEmptyCropfields::buy() {
    // The order matters: build mode is requested only after canAfford has said yes, so a player
    // who is short stays in the current mode. A refusal from either check ends the call with no
    // field made.
    if (packet_->canAfford(true) && G::stateMgr->activateBuildMode())
        CropField::createNew(CropField::EMPTY, make<BuyPlacement>(BuyPlacementTypes::CROPFIELD));
}

}  // namespace fern
