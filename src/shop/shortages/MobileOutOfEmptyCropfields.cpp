#include "shop/shortages/MobileOutOfEmptyCropfields.h"

#include "buildings/plants/CropField.h"
#include "core/content/Content.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Stash.h"
#include "gui/dialogs/MobileTutorInfoPopup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "link/ClientToServer.h"
#include "world/GameState.h"
#include "world/placement/BuyPlacement.h"
#include "world/placement/FromStashPlacement.h"

namespace fern {

namespace {
constexpr int noFieldText = 3656;
constexpr int offerText = 3660;
constexpr int skipText = 164;
constexpr int buyText = 41;
constexpr int placeText = 103;

Ref<StashedObject> findStashedField() {
    return G::stash->checkIfSameTypeIsAlreadyStashed(
        {{"basic_stash_type", Tables::STASH_PLANTS}, {"specific_type", Tables::CROPS}, {"id", CropField::EMPTY}});
}
}  // namespace

Ref<MobilePopupWindow> MobileOutOfEmptyCropfields::create(const Value&) { return make<MobileOutOfEmptyCropfields>(); }

MobileOutOfEmptyCropfields::MobileOutOfEmptyCropfields()
    : MobilePopupWindow({.fullscreen = false}), stashed_(findStashedField()),
      packet_(G::pcktUtil->getPacket(CropField::EMPTY, "empty_cost")) {
    addTutor(*this, TutorMood::sadForWheat);
    addText("ink", {-68, -68, 488, 72}, G::cnt->getLockit(noFieldText), {.vAlign = IText::MIDDLE});
    addStretched(*this, "inset", {-74, 12, 210, 138});
    addImage("icon_cropfield_buy", {31, 80});
    addText("ink", {150, 12, 270, 138}, G::cnt->getLockit(offerText), {.vAlign = IText::MIDDLE});
    std::vector buttons{
        make<GUIButton>("skip", "button_mobile_grey_ipad", G::cnt->getLockit(skipText),
                        bind(this, &MobilePopupWindow::handleClose), ButtonOptions{.closesCurrentPopup = true}),
        make<GUIButton>("buy", "button_mobile_green_ipad", G::cnt->getLockit(buyText) + " " + packet_->getPriceLabel(),
                        bind(this, &MobileOutOfEmptyCropfields::buy))};
    if (stashed_)
        buttons.push_back(make<GUIButton>("ok", "button_mobile_green_ipad", G::cnt->getLockit(placeText),
                                          bind(this, &MobileOutOfEmptyCropfields::takeFromStash)));
    MobileTutorInfoPopup::addButtons(*this, buttons);
    setOffset(-16, -38);
    center();
}

MobileOutOfEmptyCropfields::~MobileOutOfEmptyCropfields() = default;

void MobileOutOfEmptyCropfields::takeFromStash() {
    FromStashPlacement::begin(stashed_);
    G::c2s->takeFromStash(CropField::EMPTY);
}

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
