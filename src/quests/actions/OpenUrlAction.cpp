/*
 * Opens a page either in the game's news window or outside the game, and reports it to the server,
 * the dispatcher and Orbo after a delay. The delay runs the same way for both, and nothing checks
 * that the page was read.
 */
#include "quests/actions/OpenUrlAction.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "publisher/OrboIntegration.h"
#include "quests/actions/QuestCustomActions.h"
#include "quests/requirements/QuestRequirementDispatcher.h"

namespace fern {

void OpenUrlAction::execute(std::string_view) {
    G::popwMgr->removeCurrentPopup();
    const Value page = G::cnt->getData(Tables::URL, requiredId_, {"url", "board"});
    const std::string url = page["url"].toText();
    if (page["board"].isSet())
        G::popwMgr->addPopup(PopupEnum::NEWS_POPUP, {"news", Value::list({page["board"]})});  // it is read in the game
    else
        QuestCustomActions::openWebPage(url);
    // Id and address are captured by value, as the action may be gone when the delay ends.
    QuestCustomActions::afterFinishDelay(unowned([id = requiredId_, url] {
        G::c2s->openedQuestUrl(id);
        G::questReqDispatcher->update(QuestRequirementType::OPEN_URL, id);
        G::orboIntegration->report("sys", {url});
    }));
}

}  // namespace fern
