#include "startup/StartTutorialCommand.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "quests/Tutorial.h"

namespace fern {

// The tutorial changes its rows as it goes on, so they are copies.
void StartTutorialCommand::execute() {
    make<Tutorial>(G::playerState["tutorial"], G::cnt->getTable("c_tutorial_step", true),
                   G::cnt->getTable("c_tutorial_quest", true));
}

}  // namespace fern
