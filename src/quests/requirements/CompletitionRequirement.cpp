/*
 * Follows one requirement from its creation to its end. The constructor chooses a single source of
 * progress, and the handlers registered for it either add what is reported or replace the count
 * with a fresh one. Changes are announced through one signal and the end through another, which
 * fires once because a flag guards it. A resource to be handed over is the exception: holding
 * enough does not end it, only the skip or payment path does.
 */
#include "quests/requirements/CompletitionRequirement.h"

#include <algorithm>

#include "characters/dog/InactiveDog.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Player.h"
#include "economy/ResourceUtil.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "media/RendererCapabilities.h"
#include "platform/run/Clock.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/tutorial/Tutorial.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {

using Type = QuestRequirementType;

constexpr std::string_view anyObject = "INACTIVE";

int countFinished(std::string_view building) { return G::bldgsUtil->getCompletedBuildingCount(building); }
// Counts a building already at its final step, so 2 finished and 1 at that step make 3 here but 2
// in countFinished.
int countRaised(std::string_view building) {
    return countFinished(building) + G::bldgsUtil->getFinalStepBuildingCount(building);
}
int countFreed(std::string_view land) { return G::mapBuilder->hasThisExpansion(land) ? 1 : 0; }

// What can be seen in the village.
struct Standing {
    std::string_view type;
    int (*count)(std::string_view id);
};
constexpr Standing standing[] = {
    {Type::BUILD_BUILDING, countRaised},
    {Type::FINISH_BUILDING, countFinished},
    {Type::UNLOCK_EXPANSION, countFreed},
};

// The cage opens once, perhaps long before a quest asks for it.
constexpr std::string_view openedCage = "open_dogs_cage";
// A dog still waiting for its house adds one: 2 doghouses and a waiting dog make 3.
int countFreeDogs() { return G::bldgsUtil->getBuildingCount("doghouse") + int(InactiveDog::waitsForHouse()); }

}  // namespace

// Members are initialised in the order of their declaration. The choice of counting reads the
// type, object, parameter and achievement flag, so counting_ must stay declared after them. A
// restored requirement begins at 0, which lets reports of any age count.
CompletitionRequirement::CompletitionRequirement(std::string_view reqType, const Value& data, bool restore,
                                                 bool isAchievment)
    : type(reqType), requirementObject(data["object"].toText()), parameter(data["parameter"].toText()),
      text(data["lockit"].isMissing() ? "" : G::cnt->getLockit(data["lockit"])), thumbnail(data["image"].toText()),
      skipCostPacketName(data["skip_cost"].toText()), targetCount(data["amount"].toInt64()),
      isAchievment_(isAchievment), counting_(chooseCounting()), begunAt_(restore ? 0 : platform::Clock::now()) {
    if (isAchievment || Tutorial::isCompleted()) listen();
}

CompletitionRequirement::~CompletitionRequirement() = default;

// The order of the tests matters. A friend's requirement is caught before the table of standing
// things is consulted, or a building asked for in a friend's village would be counted in the
// player's own.
CompletitionRequirement::Counting CompletitionRequirement::chooseCounting() const {
    if (type == Type::TIME_PASSED) return CLOCK;
    if (type == Type::SPEND_RESOURCE && requirementObject != "energy" && !isAchievment_) return HELD;
    if (isForFriend()) return REPORTS;
    if (requirementObject == openedCage) return VILLAGE;
    // Of any, or of a group, only what comes after the quest has begun.
    const bool isOne = requirementObject != anyObject && parameter != "group";
    return isOne && std::ranges::count(standing, type, &Standing::type) > 0 ? VILLAGE : REPORTS;
}

void CompletitionRequirement::listen() {
    QuestRequirementDispatcher& reports = *G::questReqDispatcher;
    if (isForFriend()) {
        reports.registerFunctionOnDispatch(type, bind(this, &CompletitionRequirement::checkProgress), true);
    } else if (type == Type::DO_ACTION) {
        // Where fullscreen is disabled the action cannot be done, so it is counted at once.
        if (requirementObject != "go_fullscreen" || !RendererCapabilities::isFullscreenDisabled())
            reports.registerFunctionOnDispatch(type, bind(this, &CompletitionRequirement::onSingleAction));
        else if (advanceAndCheckIfCompleted(1))
            G::enterFrame.addOnce(bind(this, &CompletitionRequirement::signalDone));  // nobody listens yet
    } else if (type == Type::SEND_HERO_TO_WORK) {
        reports.registerHeroFunction(bind(this, &CompletitionRequirement::onHeroWorked));
    } else if (isTimeQuest()) {
        G::timeMgr->timer.add(bind(this, &CompletitionRequirement::onSecond));
        // The amount is a duration until here. At server time 1000, an amount of 60 becomes
        // progress 1000 and target 1060, and the wait is over when the clock reaches the target.
        progress = G::timeMgr->getCurrentTime();  // the server's status may tell of an earlier beginning
        targetCount += progress;
    } else {
        reports.registerFunctionOnDispatch(type, bind(this, &CompletitionRequirement::checkProgress));
        // What was done as the player left is seen on the return.
        if (counting_ == VILLAGE)
            G::visitMgr->returnedHome.add(bind(this, &CompletitionRequirement::updateProgressWhenNeeded));
        if (type == Type::PLANT_CROP) doneSignal.addOnce(bind(G::stateMgr, &GameState::switchToNormalMode));
    }
}

// --- Counting

void CompletitionRequirement::checkProgress(const std::string& objectId, int value) {
    if (done_ || !matches(objectId)) return;
    // The reported value is ignored: what the player holds is read afresh, so progress can fall as
    // well as rise.
    if (counting_ == HELD) return updateProgressWhenNeeded();
    // Some reports come just before the village changes.
    if (counting_ == VILLAGE)
        return G::enterFrame.addOnce(bind(this, &CompletitionRequirement::updateProgressWhenNeeded));
    if (type == Type::GET_RESOURCE && (value < 0 || G::questReqDispatcher->timeOfReport() < begunAt_)) return;
    // Spending is reported as a negative value: -5 counts as 5. It is widened before the sign is
    // turned, so even the lowest int does not overflow.
    if (type == Type::SPEND_RESOURCE && value > 0) return;
    gain(type == Type::SPEND_RESOURCE ? -std::int64_t(value) : value);
}

void CompletitionRequirement::gain(std::int64_t count) {
    // A listener to the end may drop the last reference to this requirement, and the progress
    // signal is still needed after that.
    const Ref<CompletitionRequirement> alive = this;
    if (advanceAndCheckIfCompleted(count)) finishByCount();
    if (count != 0) progressSignal.dispatch();
}

bool CompletitionRequirement::matches(const std::string& objectId) const {
    if (objectId == requirementObject || requirementObject == anyObject) return true;
    if (parameter != "group" && parameter != "group_friend") return false;
    // The group is looked up by its name column rather than by id, and one matching member is
    // enough.
    const Value members = G::cnt->getData(Tables::GROUPS, requirementObject, {}, "name")["members"];
    return std::ranges::any_of(members.items(), [&](const Value& member) { return member.text() == objectId; });
}

void CompletitionRequirement::onSingleAction(const std::string& action, int value) {
    if (!done_ && action == requirementObject && advanceAndCheckIfCompleted(value)) signalDone();
}

void CompletitionRequirement::onHeroWorked(const std::string& heroId, const std::string& productionId) {
    // The object may name the hero or the production; either match counts as one job.
    if (done_ || (requirementObject != heroId && requirementObject != productionId && requirementObject != anyObject))
        return;
    if (advanceAndCheckIfCompleted(1)) signalDone();
    progressSignal.dispatch();
}

void CompletitionRequirement::onSecond() {
    if (done_) return;
    progress = G::timeMgr->getCurrentTime();
    if (isCompleted()) signalDone();
}

int CompletitionRequirement::countInVillage() const {
    if (requirementObject == openedCage) return countFreeDogs();
    // The result of the search is used without a check. That holds because VILLAGE is chosen only
    // for the cage, handled above, or for a type found in this table. A new way to choose VILLAGE
    // needs its own branch here.
    return std::ranges::find(standing, type, &Standing::type)->count(requirementObject);
}

void CompletitionRequirement::updateProgressWhenNeeded() {
    if (done_) return;
    if (counting_ == HELD) setProgress(G::player->getCharacteristic(requirementObject));
    // During a visit the old progress is kept, and the listener on the return home counts again.
    if (counting_ == VILLAGE && !G::visitMgr->isAway()) setProgress(countInVillage());
}

void CompletitionRequirement::setProgress(std::int64_t count) {
    const Ref<CompletitionRequirement> alive = this;
    if (std::exchange(progress, count) != count) progressSignal.dispatch();
    // Checked even when the count has not changed, so a target already met still ends the
    // requirement. A held resource is left out, since it waits for payment.
    if (counting_ == VILLAGE && isCompleted()) finishByCount();
}

void CompletitionRequirement::actualiseProgress(const Value& count) {
    if (done_) return;
    if (counting_ == CLOCK) {
        progress = G::timeMgr->getCurrentTime();
        // The two numbers add up to the end of the wait: 1000 and 60 give 1060. The next tick of
        // the timer then decides whether it is over.
        targetCount = count[0].toInt64() + count[1].toInt64();
    } else if (counting_ == REPORTS) {
        // The server tells what is missing, so a target of 10 with 4 missing adds 6. The lower
        // bound keeps a larger remainder from taking progress away.
        gain(std::max<std::int64_t>(0, targetCount - count.toInt()));
    } else if (count.toInt() <= 0) {
        skipRequirement();  // it was paid, or bought off
    }
}

bool CompletitionRequirement::advanceAndCheckIfCompleted(std::int64_t gain) {
    progress += gain;
    return isCompleted();
}

// --- The end

void CompletitionRequirement::skipRequirement() {
    const Ref<CompletitionRequirement> alive = this;
    // Raising progress to the target makes isCompleted true whatever the source. The payment mark
    // is needed besides for a held resource, whose tick depends on it.
    progress = targetCount;
    isPaid_ = counting_ == HELD;
    progressSignal.dispatch();
    signalDone();
}

void CompletitionRequirement::signalDone() {
    // The flag is set before the listeners run, so one that leads back here cannot announce the
    // end twice.
    if (!std::exchange(done_, true)) doneSignal.dispatch();
}

// The player is not left placing more than the quest has asked for.
void CompletitionRequirement::finishByCount() {
    signalDone();
    if (!isAchievment_ && G::stateMgr->isInBuildMode()) G::gui->bottomPanel->cancelBuild();
}

void CompletitionRequirement::clean() {
    // The handlers registered in listen return early on this flag, so reports that still arrive
    // change nothing.
    done_ = true;
    doneSignal.removeAll();
    progressSignal.removeAll();
    skipPacket_ = nullptr;
}

// --- What its row shows

bool CompletitionRequirement::showTick() const { return counting_ == HELD ? isPaid_ : isCompleted(); }

bool CompletitionRequirement::canSkip4Hearts() const {
    return type == Type::GET_RESOURCE && G::rsrcUtil->getHeartPriceForResource(requirementObject) > 0;
}

std::string CompletitionRequirement::getProgressText() const {
    return std::to_string(progress) + "/" + std::to_string(targetCount);
}

// Made when it is first asked for: achievements and the tutorial have none.
const Ref<Packet>& CompletitionRequirement::skipPacket() {
    // The packet is kept, so later calls return the same one until clean drops it.
    if (!skipPacket_) {
        skipPacket_ = G::pcktUtil->getPacket(skipCostPacketName, skipCostPacketName);
        skipPacket_->orboChargeStat = "spent_skip_quest";
        skipPacket_->chargeStat = "package_buy";
    }
    return skipPacket_;
}

}  // namespace fern
