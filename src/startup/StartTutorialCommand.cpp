/*
 * Starts the tutorial from the player state's "tutorial" entry unless it is completed; the avatar
 * variant does so only when that state has an avatar.
 */
#include "startup/StartTutorialCommand.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

void StartTutorialCommand::execute() {
    if (!Tutorial::isCompleted()) Tutorial::start(G::playerState["tutorial"], G::cnt->getTable(Tables::TUTORIAL_STEP));
}

void StartTutorialCommand::executeWithAvatar() {
    if (G::playerState["avatar"].isTrue()) execute();
}

}  // namespace fern
