/*
 * Runs custom quest actions by name and reports them as done, and offers the address check and the
 * delay that `OpenUrlAction` uses too. `run` finds the function in a table; each function there
 * decides when its action counts as done.
 */
#include "quests/actions/QuestCustomActions.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "link/ClientToServer.h"
#include "platform/device/Device.h"
#include "platform/run/Tween.h"
#include "publisher/OrboIntegration.h"
#include "quests/requirements/QuestRequirementDispatcher.h"

namespace fern {

namespace {

void dispatchRequirementCompletion(const std::string& id) {
    G::c2s->customActionDone(id);
    G::questReqDispatcher->update(QuestRequirementType::CUSTOM_ACTION, id);
}

// Counts as done once the delay is over; no answer to the subscription is awaited.
void orboNewsletter(const std::string& id, const Value&) {
    G::orboIntegration->subscribeToNewsletter();
    QuestCustomActions::afterFinishDelay(unowned(dispatchRequirementCompletion, id));
}

// The first parameter is the address. This one counts as done at once, without the delay.
void openUrl(const std::string& id, const Value& params) {
    QuestCustomActions::openWebPage(params[0].toText());
    dispatchRequirementCompletion(id);
}

// A new action needs a row here and a function of this signature.
constexpr struct {
    std::string_view name;
    void (*run)(const std::string& id, const Value& params);
} actionMap[] = {{QuestCustomActions::SIGN_UP_TO_NEWSLETTER, orboNewsletter}, {QuestCustomActions::OPEN_URL, openUrl}};

}  // namespace

void QuestCustomActions::run(std::string_view name, const std::string& id, const Value& params) {
    for (const auto& action : actionMap)
        if (action.name == name) action.run(id, params);
}

void QuestCustomActions::openWebPage(const std::string& url) {
    if (url.starts_with("http://") || url.starts_with("https://"))
        platform::openAddress(url);
    else
        G::handleContentError("notAWebAddress", {{"url", url}});
}

void QuestCustomActions::afterFinishDelay(const Callback<>& callback) {
    platform::Tween::delayedCall(G::cnt->getParameter("quest_finish_delay").toReal(), callback);
}

}  // namespace fern
