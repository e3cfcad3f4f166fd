#include "startup/StartTutorialCommand.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

// The tutorial changes its rows as it goes on, so they are copies.
void StartTutorialCommand::execute() {
    make<Tutorial>(G::playerState["tutorial"], G::cnt->getTable(Tables::TUTORIAL_STEP, true),
                   G::cnt->getTable(Tables::TUTORIAL_QUEST, true));
}

}  // namespace fern
