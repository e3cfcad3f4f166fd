/*
 * Lets the hero clear wild growth step by step, or water a sprout that then becomes full-grown.
 * performAction queues the work, the action component counts the steps, and onStepCompleted leads
 * to updateAfterWater or updateAfterChop; the latter copies the count into chopped_, then redraws
 * or destroys the plant. While a hero clears it, labels in his clip make the plant shake, so that
 * listener has to go when the step ends, when it is cancelled and when the plant is destroyed.
 */
#include "buildings/plants/Growable.h"

#include <algorithm>

#include "buildings/Look.h"
#include "buildings/plants/Aqueduct.h"
#include "buildings/plants/WildPlace.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/heroes/Hero.h"
#include "characters/heroes/HeroState.h"
#include "core/content/Content.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/drops/RisingTexts.h"
#include "economy/GroupsUtil.h"
#include "gui/IndicatorIcon.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/effects/AnimationFx.h"
#include "world/GameState.h"
#include "world/map/Tile.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

using lumencore::Clip;

namespace {

// The fruit tree holds the same number on its own, so a new text has to be set in both places.
constexpr int wateringText = 148;

constexpr int animationRepeats = 3;

int maxStepsOf(const Value& row) { return std::max(row["max_steps"].toInt(), 1); }

// Whatever was saved, what still stands has a step left.
int withinSteps(int stepsDone, const Value& row) { return std::clamp(stepsDone, 0, maxStepsOf(row) - 1); }

std::string animationAfter(int stepsDone) { return std::to_string(stepsDone + 1); }

Ref<Growable> makeGrowable(const std::string& id, const Value& state) {
    const Value row = G::cnt->getData(Tables::GROWABLE, id);
    // Loading and planting both come through here, so an aqueduct gets its own class either way.
    if (id == Aqueduct::ID) return make<Aqueduct>(row, state);
    return make<Growable>(row, state);
}

}  // namespace

Growable::Growable(const Value& row, const Value& state)
    : maxSteps_(maxStepsOf(row)), isWalkable_(row["walkable"].isTrue()), chopped_(state["chopped"].toInt()) {
    data = row;
    id = row["id"].toText();
}

// Stands here because the header only declares AnimationFx, and the effect can be released only
// where that type is complete.
Growable::~Growable() = default;

void Growable::created() {
    WorldObject::created();
    actionComponent = make<WorldObjectActionComponent>(*this, make<ActionDataObject>("", animationRepeats, ""));
    actionComponent->commandStarted.add(bind(this, &Growable::startAnimationCheck));
    actionComponent->commandCompleted.add(bind(this, &Growable::onStepCompleted));
    // Fills in the animation, text and number of steps that were left open above, so the component
    // must exist already. updateClip in turn needs the state and chopped_ that are set here.
    setCurrentState(chopped_);
    updateClip();
    setupIndicator();
    // In other modes the water sign has to wait; for a sprout from the stash, onPlacedFromStash
    // shows it.
    if (G::stateMgr->isInNormalMode()) updateIndicator();
}

Ref<WorldObject> Growable::createFromSaved(int column, int row, const Value& saved) {
    const Ref<Growable> growable = makeGrowable(saved["id"].toText(), saved["state"]);
    growable->addToMap(column, row);
    growable->takeWildPlace();
    return growable;
}

Ref<WorldObject> Growable::createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement) {
    const Ref<Growable> sprout = makeGrowable(id, {{"chopped", -1}});
    sprout->startMove(placement);
    return sprout;
}

Ref<lumencore::Node> Growable::getPreviewNode(const Value& saved, int) {
    const Value row = G::cnt->getData(Tables::GROWABLE, saved["id"]);
    // A saved sprout has -1, which is clamped to 0, so a preview shows it full-grown.
    return Look{row["symbol_id"].toText(), animationAfter(withinSteps(saved["state"]["chopped"].toInt(), row))}
        .preview();
}

// --- State and look

// Visitors see no sprouts. A sprout looks like the last stage of another row.
void Growable::setCurrentState(int stepsDone) {
    currentState = stepsDone < 0 && !G::stateMgr->isInFriendMode() ? SPROUT : GROWN;
    if (isSprout()) {
        // For a sprout chopped_ is only a picture number: if the other row has 3 steps, it becomes
        // 2 and shows animation "3". The component is therefore set to step 0 below, not to
        // chopped_.
        chopped_ = maxStepsOf(G::cnt->getData(Tables::GROWABLE, data["sprout_symbol"], {}, "symbol_id")) - 1;
        actionComponent->updateActionDataProperties({{"animation", HeroState::CROP},
                                                     {"worldObjectCommandType", WorldObjectCommandEnum::WATER_GROWABLE},
                                                     {"lockit", wateringText},
                                                     {"maximumSteps", 1}});
    } else {
        // With 3 steps, a saved 5 becomes 2, and the -1 of a sprout seen by a visitor becomes 0.
        chopped_ = withinSteps(stepsDone, data);
        actionComponent->updateActionDataProperties(
            {{"animation", data["animation"]},
             {"worldObjectCommandType", WorldObjectCommandEnum::CLEAN_TERRITORY},
             {"lockit", data["clearing_label"]},
             {"maximumSteps", maxSteps_}});
    }
    actionComponent->multistepComponent->setCurrentStep(isSprout() ? 0 : chopped_);
}

// A sprout stands where the player has planted it, in the middle of its tile.
void Growable::takeWildPlace() {
    if (isSprout()) return;
    const WildPlace wild = WildPlace::on(getAnchor());
    // This adds to the present position, so a second call would push the plant further off. It
    // runs once for a plant, either after loading or after watering.
    updatePosition(node->x() + wild.aside.x, node->y() + wild.aside.y);
    restingSize = wild.size;
    node->setScale(restingSize);
}

void Growable::updateClip() {
    if (getClip()) {
        node->removeRenderable(getClip());
        animationFx_->disable();
    }
    setClip(Look{data[isSprout() ? "sprout_symbol" : "symbol_id"].toText(), animationAfter(chopped_)}.clip(0));
    // The effect is tied to one clip, so a new clip needs a new effect. The end of an animation
    // turns it off again, which limits it to a single stroke.
    animationFx_ = make<AnimationFx>();
    animationFx_->setParent(node, getClip());
    getClip()->addListener(Clip::ANIMATION_FINISHED, bind(animationFx_, &AnimationFx::disable));
}

void Growable::updateTreeDisplay() {
    getClip()->playAnimation(animationAfter(chopped_), 0, 0);
    animationFx_->disable();
}

void Growable::updateIndicator() {
    if (isSprout())
        hudIndicator->show(IndicatorIcon::WATER);
    else
        hudIndicator->hide();
}

bool Growable::getObjectWalkability() const {
    // The last stage can be walked over: with 3 steps, as soon as 2 are done. A plant with a
    // single step is in its last stage from the start and would never block the way, hence the
    // test for more than one.
    return isWalkable_ || (maxSteps_ > 1 && actionComponent->getCurrentStep() == maxSteps_ - 1);
}

void Growable::playTapAnimation() {
    if (data["animation"] == HeroState::CROP || id.find("stone") != id.npos) return WorldObject::playTapAnimation();
    shake();
}

// --- Work

void Growable::performAction(const Value& boostData) {
    const bool mayWork =
        G::stateMgr->isInFriendMode() ? !data["friend_locked"].isTrue() && !isSprout() : G::stateMgr->isInNormalMode();
    if (!mayWork) return;
    if (!isSprout()) playTapAnimation();
    actionComponent->queueAction(boostData, isSprout() ? data["water_cost"] : Value());
}

Value Growable::getExtraCommandParameters() const {
    Value fields = G::enemiesMgr->calculatePositionData(getTile()->transformedCenter, actionComponent->assignedHero);
    if (!fields.isObject()) fields = Value::object();
    const Value groups = GroupsUtil::getAllGroupsForGrowable(id);
    // Of a visitor's steps only one counts as clearing it.
    const bool isMereStep =
        G::stateMgr->isInFriendMode() && actionComponent->getCurrentStep() != data["quest_step"].toInt();
    fields.set("id", id);
    fields.set("groups", {{"length", groups.size()}, {"groups", groups}});
    fields.set("action_change", isMereStep ? Value("clean_territory_step") : Value());
    return fields;
}

void Growable::friendHelpEffect() {
    if (isSprout()) return;
    // updateAfterChop reads the step from the component, so the component has to be brought up to
    // date first.
    actionComponent->updateAfterFriendAction();
    updateAfterChop();
}

void Growable::onStepCompleted() { isSprout() ? updateAfterWater() : updateAfterChop(); }

void Growable::updateAfterWater() {
    // This comes first, because takeWildPlace leaves sprouts alone and updateClip picks the symbol
    // by the state.
    setCurrentState(0);
    takeWildPlace();
    updateClip();
    updateIndicator();
    G::questReqDispatcher->update(QuestRequirementType::WATER_GROWABLE, id);
}

void Growable::updateAfterChop() {
    const Ref<Growable> self = this;  // outlives its place on the map
    stopAnimationCheck();
    const int before = std::exchange(chopped_, actionComponent->getCurrentStep());
    const int questStep = data["quest_step"].toInt();
    // Crossing the step is what counts: with quest_step 2, going from 1 to 3 reports once, and
    // going from 2 to 3 does not report again.
    if (before < questStep && chopped_ >= questStep)
        G::questReqDispatcher->update(QuestRequirementType::CLEAN_TERRITORY, id);

    if (chopped_ < maxSteps_) {
        if (chopped_ == maxSteps_ - 1 && data["stump_text_id"].isSet())  // the player may look elsewhere by now
            make<RisingTexts>(getCurrentPosition())->addLine(G::cnt->getLockit(data["stump_text_id"]));
        return updateTreeDisplay();
    }
    destroy();
    G::eventBus->dispatchEvent(make<InteractableActionEvent>(*this, std::string(GameEnum::GROWABLE_CLEARED)));
}

// --- Strokes

void Growable::startAnimationCheck() {
    if (isSprout()) return;
    const Ref<Clip> clip = actionComponent->assignedHero->clip;
    workersClip_ = clip;
    clip->addListener(Clip::LABEL_REACHED, bind(this, &Growable::onWorkersLabel));
    actionComponent->commandCanceled.add(bind(this, &Growable::onCancel));
}

void Growable::stopAnimationCheck() {
    // The hero's clip may be gone by now, and then there is nothing to unhook. The pointer is
    // emptied here, so a second call does nothing. If the listener stayed, the hero's next job
    // would shake this plant too.
    if (const Ref<Clip> clip = std::exchange(workersClip_, nullptr).lock())
        clip->removeListener(Clip::LABEL_REACHED, bind(this, &Growable::onWorkersLabel));
}

void Growable::onWorkersLabel(std::string_view label) {
    if (label != "CUT") return;
    shake();
    animationFx_->enable();
}

void Growable::shake() { getClip()->playAnimation(animationAfter(chopped_), 0, 1); }

void Growable::onCancel() {
    stopAnimationCheck();
    if (!destroyed()) updateTreeDisplay();
}

// --- Coming and going

Value Growable::createStashDataObject() const { return stashRecord(Tables::STASH_PLANTS, Tables::GROWABLE); }

void Growable::onPlacedFromStash(const TileCoords& anchor) {
    WorldObject::onPlacedFromStash(anchor);
    updateIndicator();
}

void Growable::destroy() {
    stopAnimationCheck();
    animationFx_->disable();
    WorldObject::destroy();
}

}  // namespace fern
