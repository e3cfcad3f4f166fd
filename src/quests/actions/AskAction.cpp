/*
 * Sends a resource request through Facebook, giving way only if there is another way and no
 * neighbour can be asked.
 */
#include "quests/actions/AskAction.h"

#include "core/G.h"
#include "social/Facebook.h"

namespace fern {

bool AskAction::isPossible() { return !hasOtherWay_ || G::facebook->canAskNeighbours(); }

void AskAction::execute(std::string_view) { G::facebook->askResource(requiredId_); }

}  // namespace fern
