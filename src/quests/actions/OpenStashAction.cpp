/*
 * Looks for one of several items in the stash and opens the page there, sharing the result between
 * `isPossible` and `execute`.
 */
#include "quests/actions/OpenStashAction.h"

#include <algorithm>

#include "core/G.h"
#include "economy/Stash.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/GameState.h"

namespace fern {

OpenStashAction::OpenStashAction(std::string_view tab, std::vector<std::string> ids, bool requireItem)
    : tab_(tab), ids_(std::move(ids)), requireItem_(requireItem) {}

const std::string& OpenStashAction::lookUp() {
    // Replaces the result of an earlier look-up and returns the stored string.
    return idAvailableInStash_.emplace(G::stash->getAnyInStash(tab_, Value::list({ids_.begin(), ids_.end()})));
}

bool OpenStashAction::isPossible() {
    if (G::stateMgr->isInFriendMode()) return false;
    return !requireItem_ || std::ranges::find(ids_, "INACTIVE") != ids_.end() || !lookUp().empty();
}

void OpenStashAction::execute(std::string_view) {
    // `isPossible` may have answered without looking, when no item is required or "INACTIVE" is
    // among the ids. A stored empty string counts as looked up.
    if (!idAvailableInStash_) lookUp();
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopup(PopupEnum::STASH_POPUP, {tab_, *idAvailableInStash_});
}

}  // namespace fern
