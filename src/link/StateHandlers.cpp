/*
 * Handles the messages that bring the player's state, the time and the content, through a table
 * from action to function. A player state takes the longest way: its map is checked, a standing
 * village is taken down, the state is stored, the grid is made for the new size, and then the
 * content is fetched.
 */
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "link/MessageHandlers.h"
#include "platform/base/Errors.h"
#include "quests/Tutorial.h"
#include "social/RankingsManager.h"
#include "startup/Main.h"
#include "world/PathFinder.h"
#include "world/TransformationUtil.h"

namespace fern {

namespace {

constexpr int largestMap = 200;  // tiles along a side

// Lets 1 to 200 pass and refuses 0 and 201.
bool isMapSide(const Value& length) { return length.toInt() > 0 && length.toInt() <= largestMap; }

// Gathers into one value what the message keeps beside the state: time, code and completed
// collections. Without an entry for collections the list is empty and server_player_id is not set.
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

// The whole state of the player: at the log-in, and whenever the game asks for it again.
void setState(const Value& data) {
    const Value size = data["player_state"]["map_size"];
    // Comes before anything is destroyed, so a bad state leaves the village standing.
    if (!isMapSide(size[0]) || !isMapSide(size[1])) {
        G::c2s->onFail();
        throw Error("The server sent a player state without a sensible map.");
    }
    if (G::hasBeenInitialized && G::playerStateInit) {
        G::c2s->gameWillReload.dispatch();
        G::main->destroyVillage();
    }

    storePlayerState(data);
    setMapSize(size);
    G::c2s->createHangingRequest();
    // Added before the content is asked for, so the signal is not missed even if the content is
    // there at once.
    if (G::hasBeenInitialized) G::cnt->contentLoaded.addOnce(bind(G::dispatcher, &Dispatcher::initializer));
    G::cnt->getContent(data["content_url"].toText());
    G::rankingMgr->checkRewards("trophy_tree", G::playerState["event_statistic"]);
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
    {"update_transactions", [](const Value& data) { G::dispatcher->updateTransactions(data["transactions"]); }},
};

}  // namespace fern
