/*
 * Tests on the game's timer whether the interval since the last box has passed, puts a new box on
 * a random tile the village offers, and tells the server. The check then pauses until
 * `placeNewBoxFromServer` has set the new timestamp and given the box its id. `checking_` stays
 * true during that pause, unless the new box has reached the limit, and so decides whether the
 * answer resumes the check. Saved squirrels are counted separately in the player state, along with
 * the extra rewards they earn.
 */
#include "economy/village/SquirrelManager.h"

#include "buildings/special/SquirrelBox.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/GameUtil.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "quests/tutorial/Tutorial.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/map/Tile.h"

namespace fern {

namespace {

constexpr std::string_view eligibility = "squirrel_extra_reward_eligibility";

void addToState(std::string_view counter, int amount) {
    // Widened before the addition, so the sum can't overflow an int. A negative amount takes away.
    G::playerState.set(counter, std::int64_t(G::playerState[counter].toInt()) + amount);
}

Ref<Tile> findPlace() {
    const Value base = G::cnt->getData(Tables::EXPANSIONS, "base");
    const Ref<Tile> start = GameUtil::getRandomTile(base["anchor_point"][0].toInt(), base["anchor_point"][1].toInt(),
                                                    base["height"].toInt());
    // Without a hero there is no place, and `checkPlacement` tries again later.
    return start && G::player->hero ? GameUtil::getAccessibleTile(*start) : nullptr;
}

}  // namespace

SquirrelManager::SquirrelManager() = default;
SquirrelManager::~SquirrelManager() = default;

// --- New boxes

void SquirrelManager::initBoxCheck() {
    if (!Tutorial::isCompleted()) return G::timeMgr->timer.add(bind(this, &SquirrelManager::waitForTutorial));
    if (G::visitMgr->isAway() || !hasRoom()) return;
    G::timeMgr->timer.add(bind(this, &SquirrelManager::checkPlacement));
    checking_ = true;
}

void SquirrelManager::waitForTutorial() {
    if (!Tutorial::isCompleted()) return;
    // Taken off the timer first, or it would start the check again at each tick.
    G::timeMgr->timer.remove(bind(this, &SquirrelManager::waitForTutorial));
    initBoxCheck();
}

void SquirrelManager::stopChecking() { G::timeMgr->timer.remove(bind(this, &SquirrelManager::checkPlacement)); }

void SquirrelManager::clean() {
    stopChecking();
    // `stopChecking` leaves this listener alone, so a wait for the tutorial has to be ended here.
    G::timeMgr->timer.remove(bind(this, &SquirrelManager::waitForTutorial));
}

bool SquirrelManager::hasRoom() const {
    return squirrelBoxes_.size() < G::cnt->getParameter("squirrel_boxes_limit").toUnsigned();
}

// The box stands at once; what is in it, the server says.
void SquirrelManager::checkPlacement() {
    if (!G::stateMgr->isInNormalMode() || !hasRoom()) return;
    const int interval = G::cnt->getParameter("squirrel_time_interval").toInt();
    const std::int64_t due = G::playerState["squirrel_timestamp"].toInt64() + interval;
    // With a timestamp of 1000 and an interval of 300, nothing happens at 1300 yet; the box comes
    // from 1301 on.
    if (G::timeMgr->getCurrentTime() <= due) return;
    const Ref<Tile> tile = findPlace();
    if (!tile) return;
    increaseBoxCount(make<SquirrelBox>("squirrel_box_1", Value::list(), tile->coords.column, tile->coords.row));
    // Until the server answers, the old timestamp still stands, and the next tick would place
    // another box.
    stopChecking();
    G::c2s->placeSquirrelBox(tile->coords);
}

void SquirrelManager::placeNewBoxFromServer(const Value& data) {
    // Set even when the player is away, so the interval counts from this box in any case.
    G::playerState.set("squirrel_timestamp", G::timeMgr->getCurrentTime());
    if (G::visitMgr->isAway()) return;  // the boxes in sight are somebody else's
    const TileCoords place{data["row"].toInt(-1), data["column"].toInt(-1)};
    // Loops over a copy, so the list itself may change while a box takes its id.
    for (const Ref<SquirrelBox>& box : std::vector(squirrelBoxes_))
        if (box->getAnchor() == place) box->setProperId(data["id"].text());
    if (checking_) initBoxCheck();
}

// --- Counting

void SquirrelManager::increaseBoxCount(const Ref<SquirrelBox>& box) {
    squirrelBoxes_.push_back(box);
    if (hasRoom()) return;
    checking_ = false;
    stopChecking();
}

void SquirrelManager::decreaseBoxCount(const Ref<SquirrelBox>& box) {
    std::erase(squirrelBoxes_, box);
    // With a limit of 3, going from 3 boxes to 2 makes room, and `initBoxCheck` below starts the
    // check that the third box had ended.
    if (checking_ && !hasRoom()) return stopChecking();
    initBoxCheck();
}

bool SquirrelManager::saveAndCheckForExtraReward(int squirrelsSaved) {
    const int step = G::cnt->getParameter("squirrel_reward_step").toInt();
    const std::int64_t before = G::playerState["squirrels_saved"].toInt();
    addToState("squirrels_saved", squirrelsSaved);
    // With a step of 10 and 27 saved before, 3 more give 7 + 3 = 10 and earn a reward, while 2
    // more give 9 and do not. A step below 1 turns rewards off and is tested first, which avoids a
    // division by zero.
    if (step < 1 || before % step + squirrelsSaved < step) return false;
    addToState(eligibility, 1);
    return true;
}

void SquirrelManager::useExtraReward() { addToState(eligibility, -1); }

}  // namespace fern
