#include "quests/requirements/CompletitionRequirement.h"

#include <algorithm>
#include <optional>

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
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {

using Type = QuestRequirementType;

constexpr std::string_view anyObject = "INACTIVE";

// Nothing for the types whose actions leave no trace in the village.
std::optional<int> countInVillage(std::string_view type, std::string_view object) {
    if (type == Type::BUILD_BUILDING)
        return G::bldgsUtil->getFinalStepBuildingCount(object) + G::bldgsUtil->getCompletedBuildingCount(object);
    if (type == Type::FINISH_BUILDING) return G::bldgsUtil->getCompletedBuildingCount(object);
    if (type == Type::UNLOCK_EXPANSION) return G::mapBuilder->hasThisExpansion(object) ? 1 : 0;
    // The cage opens once, perhaps long before a quest asks for it.
    if (type == Type::SPECIAL_ACTION && object == "open_dogs_cage")
        return G::bldgsUtil->getBuildingCount("doghouse") + int(InactiveDog::waitsForHouse());
    return {};
}

}  // namespace

CompletitionRequirement::CompletitionRequirement(std::string_view reqType, const Value& data, bool restore,
                                                 bool isAchievment)
    : type(reqType), requirementObject(data["object"].toText()), parameter(data["parameter"].toText()),
      text(data["lockit"].isMissing() ? "" : G::cnt->getLockit(data["lockit"])), thumbnail(data["image"].toText()),
      skipCostPacketName(data["skip_cost"].toText()), targetCount(data["amount"].toInt64()),
      isAchievment_(isAchievment), begunAt_(restore ? 0 : platform::Clock::now()) {
    if (isAchievment || Tutorial::isCompleted()) listen(restore);
}

CompletitionRequirement::~CompletitionRequirement() = default;

void CompletitionRequirement::listen(bool restore) {
    QuestRequirementDispatcher& reports = *G::questReqDispatcher;
    if (parameter == "specific_friend" || parameter == "any_friend" || parameter == "group_friend") {
        reports.registerFunctionOnDispatch(type, bind(this, &CompletitionRequirement::checkProgress), true);
    } else if (type == Type::DO_ACTION) {
        if (requirementObject != "go_fullscreen" || !RendererCapabilities::isFullscreenDisabled())
            reports.registerFunctionOnDispatch(type, bind(this, &CompletitionRequirement::onSingleAction));
        else if (advanceAndCheckIfCompleted(1))
            G::enterFrame.addOnce(bind(this, &CompletitionRequirement::signalDone));  // nobody listens yet
    } else if (type == Type::SEND_HERO_TO_WORK) {
        reports.registerHeroFunction(bind(this, &CompletitionRequirement::onHeroWorked));
    } else if (isTimeQuest()) {
        G::timeMgr->timer.add(bind(this, &CompletitionRequirement::onSecond));
        if (restore) return;
        progress = G::timeMgr->getCurrentTime();
        targetCount += progress;
    } else {
        reports.registerFunctionOnDispatch(type, bind(this, &CompletitionRequirement::checkProgress));
        if (type == Type::PLANT_CROP) doneSignal.addOnce(bind(G::stateMgr, &GameState::switchToNormalMode));
    }
}

// --- Counting

void CompletitionRequirement::checkProgress(const std::string& objectId, int value) {
    if (done_ || !matches(objectId)) return;
    if (isPaidSpend()) return followHeldAmount();
    if (type == Type::GET_RESOURCE && (value < 0 || G::questReqDispatcher->timeOfReport() < begunAt_)) return;

    const Ref<CompletitionRequirement> alive = this;
    const std::int64_t gain = value;
    if (advanceAndCheckIfCompleted(type == Type::SPEND_RESOURCE ? std::abs(gain) : gain)) finishByCount();
    if (value != 0) progressSignal.dispatch();
}

bool CompletitionRequirement::matches(const std::string& objectId) const {
    if (objectId == requirementObject || requirementObject == anyObject) return true;
    if (parameter != "group" && parameter != "group_friend") return false;
    const Value members = G::cnt->getData(Tables::GROUPS, requirementObject, {}, "name")["members"];
    return std::ranges::any_of(members.items(), [&](const Value& member) { return member.text() == objectId; });
}

void CompletitionRequirement::onSingleAction(const std::string& action, int value) {
    if (!done_ && action == requirementObject && advanceAndCheckIfCompleted(value)) signalDone();
}

void CompletitionRequirement::onHeroWorked(const std::string& heroId, const std::string& productionId) {
    if (done_ || (requirementObject != heroId && requirementObject != productionId && requirementObject != anyObject))
        return;
    if (advanceAndCheckIfCompleted(1)) signalDone();
    progressSignal.dispatch();
}

void CompletitionRequirement::onSecond() {
    if (!done_ && advanceAndCheckIfCompleted(1)) signalDone();
}

// Read, not summed up from changes: those of the tutorial come late, and no sum may land on `PAID`.
void CompletitionRequirement::followHeldAmount() {
    const int held = G::player->getCharacteristic(requirementObject);
    if (std::exchange(progress, held) != held) progressSignal.dispatch();
}

void CompletitionRequirement::updateProgressWhenNeeded() {
    if (done_) return;
    if (isPaidSpend()) return followHeldAmount();
    if (G::stateMgr->isInFriendMode()) return;
    const std::optional<int> counted = countInVillage(type, requirementObject);
    if (!counted) return;

    const Ref<CompletitionRequirement> alive = this;
    if (std::exchange(progress, *counted) != *counted) progressSignal.dispatch();
    if (isCompleted()) finishByCount();
}

void CompletitionRequirement::actualiseProgress(const Value& count) {
    if (done_) return;
    if (isTimeQuest()) {
        progress = G::timeMgr->getCurrentTime();
        targetCount = count[0].toInt64() + count[1].toInt64();
    } else if (isPaidSpend() && count.toInt() <= 0) {
        progress = PAID;
        signalDone();
    } else {
        // What has just been counted in the village is not counted twice.
        const std::int64_t known = countInVillage(type, requirementObject) ? progress : 0;
        checkProgress(requirementObject, Value(std::max<std::int64_t>(0, targetCount - count.toInt() - known)).toInt());
    }
}

bool CompletitionRequirement::advanceAndCheckIfCompleted(std::int64_t gain) {
    if (progress > PAID) progress += gain;
    return isCompleted();
}

// --- The end

void CompletitionRequirement::skipRequirement() {
    const Ref<CompletitionRequirement> alive = this;
    progress = type == Type::SPEND_RESOURCE ? PAID : targetCount;
    progressSignal.dispatch();
    signalDone();
}

void CompletitionRequirement::signalDone() {
    if (!std::exchange(done_, true)) doneSignal.dispatch();
}

// The player is not left placing more than the quest has asked for.
void CompletitionRequirement::finishByCount() {
    signalDone();
    if (!isAchievment_ && G::stateMgr->isInBuildMode()) G::gui->bottomPanel->cancelBuild();
}

void CompletitionRequirement::clean() {
    done_ = true;
    doneSignal.removeAll();
    progressSignal.removeAll();
    if (const Ref<Packet> packet = std::exchange(skipPacket_, {})) packet->destroy();
}

// --- What its row shows

bool CompletitionRequirement::isCompleted() const {
    return progress >= targetCount || (type == Type::SPEND_RESOURCE && progress == PAID);
}

bool CompletitionRequirement::isPaidSpend() const {
    return type == Type::SPEND_RESOURCE && requirementObject != "energy";
}

bool CompletitionRequirement::showTick() const { return isPaidSpend() ? progress == PAID : isCompleted(); }

bool CompletitionRequirement::canSkip4Hearts() const {
    return type == Type::GET_RESOURCE && G::rsrcUtil->getHeartPriceForResource(requirementObject) > 0;
}

bool CompletitionRequirement::isTimeQuest() const { return type == Type::TIME_PASSED; }

std::string CompletitionRequirement::getProgressText() const {
    return std::to_string(progress == PAID ? targetCount : progress) + "/" + std::to_string(targetCount);
}

// Made when it is first asked for: achievements and the tutorial have none.
const Ref<Packet>& CompletitionRequirement::skipPacket() {
    if (!skipPacket_) {
        skipPacket_ = G::pcktUtil->getPacket(skipCostPacketName, skipCostPacketName);
        skipPacket_->orboChargeStat = "spent_skip_quest";
        skipPacket_->chargeStat = "package_buy";
    }
    return skipPacket_;
}

}  // namespace fern
