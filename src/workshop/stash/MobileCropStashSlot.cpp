#include "workshop/stash/MobileCropStashSlot.h"

#include "buildings/plants/CropField.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/machine/DFA.h"
#include "economy/StashedObject.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/GameState.h"
#include "world/ObjectManager.h"

namespace fern {

namespace {

// Fields tell of every stage that they enter, but only sowing leads to the first.
void takeSeedIfSown(int, const Ref<WorldObject>& field, const Ref<StashedObject>& seeds) {
    if (field->id == seeds->objectId && field->isIn(CropField::SEEDS)) seeds->addToCount(-1);
}

// It lasts as long as the mode, and so longer than the card.
void beginSowing(const Ref<StashedObject>& seeds) {
    if (!G::stateMgr->activatePlantMode(seeds->objectId, true)) return;
    const Callback<int, const Ref<WorldObject>&> listener = unowned(takeSeedIfSown, seeds);
    G::emptyFieldAmountChange.add(listener);
    G::stateMgr->changed.addOnce(unowned([listener] { G::emptyFieldAmountChange.remove(listener); }));
}

}  // namespace

MobileCropStashSlot::MobileCropStashSlot(const Ref<StashedObject>& stashedObject)
    : MobileStashSlot(stashedObject, Tables::CROPS) {}

void MobileCropStashSlot::takeFromStash() {
    if (stashedObject_->objectId == CropField::EMPTY) return MobileStashSlot::takeFromStash();
    if (G::objectMgr->emptyFieldsNumber() <= 0)
        return G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OUT_OF_EMPTY_CROPFIELDS_POPUP);
    if (!G::stateMgr->isInPlantMode()) beginSowing(stashedObject_);
}

}  // namespace fern
