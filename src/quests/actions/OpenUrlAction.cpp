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
    const std::string url = G::cnt->getData(Tables::URL, requiredId_, {"url"})["url"].toText();
    if (!url.empty()) QuestCustomActions::openWebPage(url);
    G::c2s->openedQuestUrl(requiredId_);  // the server may have something to read, which comes before the reward
    QuestCustomActions::afterFinishDelay(unowned([id = requiredId_, url] {
        G::questReqDispatcher->update(QuestRequirementType::OPEN_URL, id);
        G::orboIntegration->report("sys", {url});
    }));
}

}  // namespace fern
