/*
 * Explains why a neighbour has to stay in a building and offers to show it. Both the text and the
 * "show" button depend on whether getBuilding finds the building. If it does, the building's
 * behaviour gives the reason and the camera moves there; if not, it counts as stored, the text
 * takes its name from the tables, and the stash opens.
 */
#include "friends/card/MobileForbidFriendRemovalPopup.h"

#include "buildings/IBuildingBehaviour.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "core/text/LockitUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "quests/actions/CameraMoveAction.h"
#include "world/camera/tips/CameraToBuilding.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {
constexpr int headerText = 6000;
constexpr int storedText = 6063;
constexpr int okText = 3412;
constexpr int showText = 4057;
}  // namespace

Ref<MobilePopupWindow> MobileForbidFriendRemovalPopup::create(const Value& arguments) {
    return make<MobileForbidFriendRemovalPopup>(arguments[0].toText());
}

void MobileForbidFriendRemovalPopup::setup() {
    const auto ok =
        make<GUIButton>("ok", "button_mobile_red_ipad", G::cnt->getLockit(okText),
                        bind(this, &MobilePopupWindow::handleClose), ButtonOptions{.closesCurrentPopup = true});
    const auto show = make<GUIButton>("show", "button_mobile_green_ipad", G::cnt->getLockit(showText),
                                      bind(this, &MobileForbidFriendRemovalPopup::showBuilding));
    setupGraphics(G::cnt->getLockit(headerText), reason(), {ok, show});
}

std::string MobileForbidFriendRemovalPopup::reason() const {
    if (const Ref<Building> building = G::bldgsUtil->getBuilding(buildingId_))
        return building->buildingBehaviour->friendRemovalForbiddenText();
    const std::string name = GameTextUtil::getName(Tables::BUILDINGS, buildingId_);
    return LockitUtil::getText(storedText, {name});
}

void MobileForbidFriendRemovalPopup::showBuilding() {
    // Looked up again at the tap and not remembered from reason(), so the way follows where the
    // building is now.
    const bool isStored = !G::bldgsUtil->getBuilding(buildingId_);
    if (!isStored) {
        const auto move = make<CameraMoveAction>(tipOf<CameraToBuilding>, CameraTip::Ids{buildingId_});
        // When the camera cannot go there, the windows still close.
        if (move->isPossible()) move->execute({});
    }
    // Has to come before the stash is added, or the stash popup could be swept away with the
    // others.
    G::popwMgr->removeAllVisiblePopups();
    if (isStored) G::popwMgr->addPopup(PopupEnum::STASH_POPUP, {Tables::STASH_BUILDINGS, buildingId_});
}

}  // namespace fern
