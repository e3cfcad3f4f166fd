#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "link/handlers/MessageHandlers.h"
#include "link/MessageForms.h"
#include "quests/tutorial/Tutorial.h"
#include "social/RankingsManager.h"
#include "startup/Main.h"
#include "world/map/TransformationUtil.h"
#include "world/path/PathFinder.h"

namespace fern {

namespace {

void storePlayerState(const Value& data) {
    Value state = data["player_state"];
    state.set("last_action_time", data["last_action_time"]);
    state.set("code", data["code"]);

    const Value own = data["collections_completed"][0];
    if (own.isObject()) state.set("server_player_id", own["player_id"]);
    state.set("collections_completed", own["sets"].isList() ? own["sets"] : Value::list());
    G::playerState = state;
    Tutorial::setCompletedValue(state["tutorial"]);
    G::playerStateInit = true;
}

void setMapSize(const Value& size) {
    G::cfg->setMapSize(size[0].toInt(), size[1].toInt());
    TransformationUtil::setTransformationMatrices();
    PathFinder::createGrid();
}

// The new state holds what the server has given since the last one, and nothing of what it has yet to hear.
void endPresentState() {
    G::dispatcher->forgetWaitingMessages();
    if (!G::hasBeenInitialized) return;
    G::main->destroyVillage();
    G::c2s->forgetRequests();
}

// The whole state of the player: at the log-in, and whenever the game asks for it again.
void setState(const Value& data) {
    if (G::c2s->isReconnecting()) return;  // it came behind the news that the session is over
    if (G::playerStateInit) {
        G::c2s->forgetRequests("get_state");               // either this one will do, or it is asked for below
        if (!G::c2s->isIdle()) return G::c2s->getState();  // what the player has done since goes first
        endPresentState();
    }
    G::dispatcher->forgetWaitingDrops();  // of a receipt or a deal that was sent ahead of the log-in

    storePlayerState(data);
    setMapSize(G::playerState["map_size"]);
    G::c2s->createHangingRequest();
    G::cnt->contentLoaded.addOnce(unowned(MessageForm::checkIdsOfState));
    if (G::hasBeenInitialized) G::cnt->contentLoaded.addOnce(bind(G::dispatcher, &Dispatcher::initializer));
    G::cnt->getContent(data["content_url"].toText());
    G::rankingMgr->checkRewards(G::playerState["event_statistic"]);
}

}  // namespace

const std::vector<MessageHandler> stateHandlers = {
    {"set_state", setState},
    {"set_time", [](const Value& data) { G::timeMgr->init(data["timestamp"].toInt64()); }},
    {"set_content", [](const Value& data) { G::cnt->initContent(data); }},
    {"set_volatile_content", [](const Value& data) { G::cnt->fillVolatileContent(data["content"]); }},
    {"add_shop_item",
     [](const Value& data) {
         Value table = G::cnt->getTable(data["table"].text());
         table.push(data["record"]);
     }},
};

}  // namespace fern
