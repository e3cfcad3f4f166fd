#include "shop/shortages/MobileOutOfEmptyCropfields.h"

#include "buildings/plants/CropField.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/widgets/Widgets.h"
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
    addImage("tutor_circle_ipad", {-268, 86, 1.28});
    addImage("tutor_sad_wheat", {-270, 99});
    addImage("comic_cloud_ipad", {150, 85});
    addText("hint_black", {-59, -56, 467, 70}, G::cnt->getLockit(noFieldText));
    addImage("icon_cropfield_buy", {30, 80});
    addText("hint_black", {125, 25, 283, 110}, G::cnt->getLockit(offerText), {.vAlign = IText::MIDDLE});
    addButton("skip", "button_mobile_grey_ipad", {30, 200, 0.55, 0.75}, G::cnt->getLockit(skipText),
              bind(this, &MobilePopupWindow::handleClose), {.closesCurrentPopup = true});
    addButton("buy", "button_mobile_green_ipad", {272, 200, 0.88, 0.75},
              G::cnt->getLockit(buyText) + " " + packet_->getPriceLabel(),
              bind(this, &MobileOutOfEmptyCropfields::buy));
    setOffset(-16, -38);
    center();
}

MobileOutOfEmptyCropfields::~MobileOutOfEmptyCropfields() = default;

// The field is paid for when it lands.
void MobileOutOfEmptyCropfields::buy() {
    if (packet_->canAfford(true) && G::stateMgr->activateBuildMode())
        CropField::createNew(CropField::EMPTY, make<BuyPlacement>(BuyPlacementTypes::CROPFIELD));
}

void MobileOutOfEmptyCropfields::dispose() {
    packet_->destroy();
    MobilePopupWindow::dispose();
}

}  // namespace fern
