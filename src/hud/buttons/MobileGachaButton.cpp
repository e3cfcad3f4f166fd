/*
 * Keeps a padlock in step with the lock of one building, and on a tap picks the way to it from its
 * present state. The lock is read when a village is built and whenever locks change; both the
 * press and the tap go by that stored value.
 */
#include "hud/buttons/MobileGachaButton.h"

#include "buildings/Building.h"
#include "buildings/IBuildingBehaviour.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Stash.h"
#include "gui/widgets/GUIImage.h"
#include "gui/windows/MobilePopupManager.h"
#include "quests/actions/CameraMoveAction.h"
#include "shop/MobileShopPopup.h"
#include "world/camera/tips/CameraToBuilding.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {
constexpr char stoneCircle[] = "stonehenge";
}

MobileGachaButton::MobileGachaButton() : MobileHudAnimatedButton("gacha", "fx_hud_stonehenge_button") {
    padlock_ = addImage("padlock1_ipad", {0, 10, 0.25});
    padlock_->setMouseEnabled(false);
    onVillageBuilt();
    G::mapBuilder->villageInited.add(bind(this, &MobileGachaButton::onVillageBuilt));
    tapped.add(bind(this, &MobileGachaButton::leadToStoneCircle));
}

MobileGachaButton::~MobileGachaButton() = default;

// Every reload brings another manager of locks.
void MobileGachaButton::onVillageBuilt() {
    // The row is fetched again before checkLock(), which asks the manager about it.
    row_ = G::cnt->getData(Tables::BUILDINGS, stoneCircle);
    G::unlockMgr->unlocksChanged.add(bind(this, &MobileGachaButton::checkLock));
    checkLock();
}

void MobileGachaButton::checkLock() {
    // Kept whole and not as a bool, because the lock's popup is given it as its argument.
    lock_ = G::unlockMgr->isLocked(row_);
    padlock_->setVisible(lock_.isTrue());
}

void MobileGachaButton::buttonDown() {
    // While locked, the button doesn't move under the finger. The base class then never marks it
    // as touched, so lifting or leaving plays nothing either; the tap still arrives and explains
    // the lock.
    if (!lock_.isTrue()) MobileHudAnimatedButton::buttonDown();
}

void MobileGachaButton::leadToStoneCircle() {
    // Null when no such building stands on the map. The order of the cases matters: the lock goes
    // before everything, and stash and shop are asked only when nothing is built.
    const auto built = refCast<Building>(G::bldgsUtil->getBuilding(stoneCircle, false));
    if (lock_.isTrue()) {
        G::popwMgr->addPopup(PopupEnum::LOCK_INFO_POPUP, {lock_});
    } else if (built && built->completed) {
        built->buildingBehaviour->performBuildingAction();
    } else if (built) {
        // Stands but isn't completed, so there is no action to perform yet: the camera goes there
        // instead.
        QuestRequirementAction::runFirstPossible(
            {make<CameraMoveAction>(tipOf<CameraToBuilding>, CameraTip::Ids{stoneCircle})});
    } else if (G::stash->isInStash(Tables::STASH_BUILDINGS, stoneCircle)) {
        G::popwMgr->addPopup(PopupEnum::STASH_POPUP, {Value(Tables::STASH_BUILDINGS), Value(stoneCircle)});
    } else {
        // Finds the tab and position at which the shop opens, so that the player sees the building
        // at once.
        const auto shelf = MobileShopPopup::locate(Tables::RESOURCE_SHOP, stoneCircle);
        G::popwMgr->addPopup(PopupEnum::SHOP_POPUP,
                             {Value("stonehenge_button"), Value(shelf.tab), Value(shelf.position)});
    }
}

}  // namespace fern
