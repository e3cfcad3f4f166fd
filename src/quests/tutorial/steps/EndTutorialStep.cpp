#include "quests/tutorial/steps/EndTutorialStep.h"

#include "characters/enemies/EnemiesManager.h"
#include "characters/enemies/Enemy.h"
#include "core/G.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

void EndTutorialStep::onStart() {
    const Value ids = getSpecific();
    for (const Value& id : ids.items()) reveal(id.text(), {});
    Tutorial::setWorldTappable(true);
    for (const Ref<Enemy>& enemy : G::enemiesMgr->enemies()) enemy->canBeTappable(true);
    G::gui->bottomPanel->enableAllButtons();
    onCompleted();
}

}  // namespace fern
