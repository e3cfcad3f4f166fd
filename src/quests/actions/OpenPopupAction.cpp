/*
 * Swaps the current window for a named one, with arguments fixed at construction.
 */
#include "quests/actions/OpenPopupAction.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/GameState.h"

namespace fern {

OpenPopupAction::OpenPopupAction(std::string_view name, std::vector<Value> arguments, bool accessibleAtFriend)
    : name_(name), arguments_(std::move(arguments)), accessibleAtFriend_(accessibleAtFriend) {}

bool OpenPopupAction::isPossible() { return accessibleAtFriend_ || !G::stateMgr->isInFriendMode(); }

void OpenPopupAction::execute(std::string_view) {
    // Closed before the new one is added, because this removes whichever window is current at the
    // time.
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopup(name_, arguments_);
}

}  // namespace fern
