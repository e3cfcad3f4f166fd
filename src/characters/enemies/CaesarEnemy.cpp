/*
 * Pays for and opens the minigame against one enemy, then acts on its result. performAction checks
 * two costs, charges one and listens for the end, which arrives in onMinigameFinished. Only a win
 * kills the enemy and counts for the quests, but a loss is sent to the server too.
 */
#include "characters/enemies/CaesarEnemy.h"

#include <algorithm>

#include "characters/minigame/MinigameManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"

namespace fern {

// The minigame's own cost has to be there, and is not charged here.
void CaesarEnemy::performAction(const Value&) {
    if (G::stateMgr->isInFriendMode()) return;
    for (const Value& cost : {fightCost, G::cnt->getParameter("minigame_cost")})
        if (!G::player->hasEnoughResources(cost)) {
            G::popwMgr->addPopup(PopupEnum::OUT_OF_RESOURCE, {cost[0][0]});
            return;
        }

    // Costs are lists of [resource, amount] pairs, and an empty fightCost charges nothing.
    if (fightCost.size() > 0) G::player->add(fightCost[0][0].text(), -fightCost[0][1].toInt());
    G::popwMgr->addPopupOnTop(PopupEnum::WHACK_A_MOLE_POPUP, {Ref<CaesarEnemy>(this)});
    // Only now: the window forgets all listeners when it is made, and again when it closes.
    G::minigameMgr->onFinished.add(bind(this, &CaesarEnemy::onMinigameFinished));
}

void CaesarEnemy::onMinigameFinished(bool success, double progress) {
    if (!G::minigameMgr->started || isDead()) return;
    if (success) die();
    G::c2s->attackMinigame(getUId(), success, success ? computeCompletionLevel(progress) : 0);
    if (!success) return;

    G::questReqDispatcher->update(QuestRequirementType::DEFEAT_ENEMY, getId());
    if (!G::popwMgr->showsWindow()) return removeFromMap();
    // With a window still open he waits to escape until the last popup is gone. If his character
    // is released before that, removeFromMap does nothing.
    G::popwMgr->noMorePopups.addOnce(bind(this, &CaesarEnemy::removeFromMap));
}

// Steps of 0.3, 0.6 and 1 with a progress of 0.6 give level 2, as a step that is just reached
// counts.
int CaesarEnemy::computeCompletionLevel(double progress) {
    const Value steps = G::cnt->getParameter("minigame_win_steps");
    return int(std::ranges::count_if(steps.items(), [&](const Value& step) { return step.toReal() <= progress; }));
}

}  // namespace fern
