/*
 * Opens the village name popup, filled with the player's nick, when the sign is tapped.
 */
#include "buildings/decorations/DecoSetNameBehaviour.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

void DecoSetNameBehaviour::performAction(const Value&) {
    G::popwMgr->addPopup(PopupEnum::VILLAGE_NAME_POPUP, {G::player->getPlayerNick()});
}

}  // namespace fern
