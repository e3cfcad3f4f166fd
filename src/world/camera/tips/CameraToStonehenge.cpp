#include "world/camera/tips/CameraToStonehenge.h"

#include "buildings/Building.h"
#include "buildings/IBuildingBehaviour.h"
#include "core/G.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/camera/ShowArrow.h"

namespace fern {

CameraToStonehenge::CameraToStonehenge(const Ids&) : CameraToBuilding(Ids{"stonehenge"}) {}

bool CameraToStonehenge::filter(WorldObject& object) const { return isOfType(object, "stonehenge"); }

Callback<> CameraToStonehenge::arrivalAction(WorldObject& object) const {
    return bind(&object, [&circle = buildingOf(object)] {
        if (!circle.completed) return;
        G::showArrow->removeArrow();
        G::popwMgr->addPopup(PopupEnum::GACHA_POPUP, {circle.buildingBehaviour});
    });
}

}  // namespace fern
