/*
 * Closes the window, then passes the name and parameters from the action's content row to
 * `QuestCustomActions::run`, where unknown names do nothing.
 */
#include "quests/actions/CustomAction.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "quests/actions/QuestCustomActions.h"

namespace fern {

void CustomAction::execute(std::string_view) {
    G::popwMgr->removeCurrentPopup();
    const Value row = G::cnt->getData(Tables::CUSTOM_ACTION, requiredId_);
    QuestCustomActions::run(row["name"].text(), requiredId_, row["params"]);
}

}  // namespace fern
