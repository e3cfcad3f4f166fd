/*
 * Leads one map object through its phases: a closed box is freed and opened, and may then become a
 * gift that falls, lands and bursts. Opening needs both the hero's finished work and the proper
 * id, and whichever comes second calls `openBox`. Without an extra reward the box destroys itself
 * after its opening animation. With one, the player's choice is kept in `rewards_`, which later
 * decides whether a tap on the landed gift collects it or asks again. An object whose id is that
 * of the gift starts with the fall.
 */
#include "buildings/special/SquirrelBox.h"

#include <algorithm>

#include "buildings/Look.h"
#include "characters/heroes/Hero.h"
#include "characters/heroes/HeroState.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/village/SquirrelManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Chance.h"
#include "platform/run/Tween.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"
#include "world/tasks/QueueManager.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

using lumencore::Clip;
using platform::Tween;

namespace {

constexpr int freeingText = 1968;

constexpr std::string_view giftId = "gift", skunkId = "skunk_box";
constexpr Point fallStart{30, -400};  // from where the gift lands
constexpr double fallSeconds = 3;
constexpr int mostSquirrelsShown = 3;  // each has an animation of its own

const Look closedBox{"squirrel_box", "idle1"};

// The upper bound is raised by one because the cast cuts off the fraction: for 1 to 3, a draw of
// 3.7 gives 3, which makes the highest number as likely as the others.
int drawFromTo(int least, int most) { return int(Chance::between(least, most + 1)); }

}  // namespace

// The list is cloned because `saveChoice` adds to it, and the caller's saved state must not change
// with it. Anything but a list counts as no reward yet.
SquirrelBox::SquirrelBox(std::string_view boxId, const Value& rewards, int column, int row)
    : rewards_(rewards.isList() ? rewards.clone() : Value::list()) {
    id = boxId;
    data = {{"id", "squirell_box"}};  // as the server spells it
    // The anchor takes the row first, the reverse of the parameters' order.
    setAnchor({row, column});
}

SquirrelBox::~SquirrelBox() = default;

void SquirrelBox::created() {
    WorldObject::created();
    animals_->touchEnabled = false;
    node->addChild(animals_);
    setClip(closedBox.clip(0));
    setupIndicator();
    addToMap(getAnchor().column, getAnchor().row);
    // The object must have its place on the map by now, since the gift takes its current position
    // as the point to land on.
    id == giftId ? setSquirrelGift() : setupBox();
}

Ref<WorldObject> SquirrelBox::createFromSaved(int column, int row, const Value& objectInfo) {
    const auto box = make<SquirrelBox>(objectInfo["id"].text(), objectInfo["state"], column, row);
    // The constructor needed the id to tell a gift from a box. This call marks it as final and
    // reads the number of animals.
    box->setProperId(objectInfo["id"].text());
    G::squirrels->increaseBoxCount(box);
    return box;
}

Ref<lumencore::Node> SquirrelBox::getPreviewNode(const Value&, int) { return closedBox.preview(); }

void SquirrelBox::setProperId(std::string_view boxId) {
    gotProperId_ = true;
    id = boxId;
    if (id != giftId) animalCount_ = G::cnt->getParameter(id)[0].toInt();
    // The hero was quicker than the id: `releaseSquirrels` left the box freed but shut, and it
    // opens now.
    if (phase_ == Phase::freed) openBox();
}

void SquirrelBox::showSign() {
    if (!G::stateMgr->isInFriendMode()) hudIndicator->show(IndicatorIcon::MAGNIFIER);
}

void SquirrelBox::onClick() {
    // With the wand in hand, a tap only puts the wand away and does not reach the box.
    G::stateMgr->isInWandMode() ? G::stateMgr->switchToNormalMode() : WorldObject::onClick();
}

// Every change of the game mode makes the node touchable again, so the phase decides.
void SquirrelBox::performAction(const Value& boostData) {
    if (!G::stateMgr->isInNormalMode() || (phase_ != Phase::closed && phase_ != Phase::landed)) return;
    playTapAnimation();
    // A landed gift with a choice in it is collected. An empty one, whose window closed
    // unanswered, asks again.
    if (phase_ == Phase::landed) return rewards_.size() > 0 ? collectExtraReward() : offerChoice();

    actionComponent->commandCanceled.addOnce(bind(this, &SquirrelBox::onFreeingCancelled));
    actionComponent->queueAction(boostData);
}

void SquirrelBox::destroy() {
    // A second call must not lower the count of boxes again.
    if (destroyed()) return;
    // Keeps the box alive to the end, as the manager or the base class may let go of it on the
    // way.
    const Ref<SquirrelBox> self = this;
    G::squirrels->decreaseBoxCount(self);
    stopRandomIdle();
    WorldObject::destroy();
}

// --- The box

void SquirrelBox::setupBox() {
    // The box's parameter holds the number of animals first and the hero's blows second; a missing
    // second value means one blow.
    const int blows = G::cnt->getParameter(id)[1].toInt(1);
    actionComponent = make<WorldObjectActionComponent>(
        *this, make<ActionDataObject>(HeroState::CROP, blows, WorldObjectCommandEnum::FREE_SQUIRRELS, freeingText));
    actionComponent->commandStarted.add(bind(this, &SquirrelBox::onFreeingStarted));
    actionComponent->commandCompleted.add(bind(this, &SquirrelBox::releaseSquirrels), -1);
    nextIdle_->ticked.add(bind(this, &SquirrelBox::startRandomIdle));
    startRandomIdle();
    showSign();
}

void SquirrelBox::playRandomIdle() {
    const std::string animation = "idle" + std::to_string(drawFromTo(1, 3));
    getClip()->playAnimation(animation, 0, drawFromTo(1, 4));
}

void SquirrelBox::startRandomIdle() {
    playRandomIdle();
    // Each run sets the next delay anew, so that boxes do not move in step: a draw of 7 gives
    // 7000.
    nextIdle_->setDelay(1000 * drawFromTo(5, 20));
    nextIdle_->start();
}

void SquirrelBox::stopRandomIdle() { nextIdle_->stop(); }

void SquirrelBox::onFreeingStarted() {
    // Remembered here because `openBox` may run later than the work, when the id arrives late, and
    // a skunk still has to find its hero.
    hero_ = actionComponent->assignedHero;
    playRandomIdle();
}

void SquirrelBox::onFreeingCancelled() {
    // After the box is freed the idle timer must stay stopped, or an idle animation would break
    // into the opening.
    if (phase_ == Phase::closed) startRandomIdle();
}

void SquirrelBox::releaseSquirrels() {
    stopRandomIdle();
    switchMouseAvailability(false);
    phase_ = Phase::freed;
    // Without the proper id the contents are unknown, so the box waits in the freed phase for
    // `setProperId`.
    if (gotProperId_) openBox();
}

void SquirrelBox::openBox() {
    // Leaving the freed phase at once keeps a later `setProperId` from opening the box again.
    phase_ = Phase::opened;
    hudIndicator->hide();
    getClip()->playAnimation("open", 0, 1);
    // The skunk is ruled out first, so its box never reaches the manager's tally of animals.
    const bool extraReward = id != skunkId && G::squirrels->saveAndCheckForExtraReward(animalCount_);
    getClip()->addSingleTimeListener(Clip::ANIMATION_FINISHED,
                                     bind(this, extraReward ? &SquirrelBox::offerChoice : &SquirrelBox::destroy));
    G::questReqDispatcher->update(QuestRequirementType::SPECIAL_ACTION, "open_squirrel_box");

    if (id == skunkId) {
        letOut("skunk", "1");
        // The skunk costs the hero the rest of his queue. He may have no list of work, hence the
        // check.
        if (const Ref<CommandList> work = G::queueMgr->listOf(hero_.peek())) work->cancelQueue();
    } else {
        // Five animals show three figures, with the animations "01" to "03"; two animals show two.
        for (int i = 1; i <= std::min(animalCount_, mostSquirrelsShown); ++i)
            letOut("squirrel", "0" + std::to_string(i));
    }
}

void SquirrelBox::letOut(const std::string& animal, const std::string& animation) {
    const auto figure = make<lumencore::Node>();
    figure->addRenderable(Look{animal, animation}.clip(1));
    animals_->addChild(figure);
}

// --- The gift

// When the game takes the window away unanswered, the gift comes all the same, and asks again.
void SquirrelBox::offerChoice() {
    const auto window = G::popwMgr->addPopup(PopupEnum::SQUIRREL_REWARDS_POPUP,
                                             {callbackValue<std::string>(bind(this, &SquirrelBox::saveChoice))});
    if (!window) return;
    window->removed.addOnce(bind(this, [this] {
        // An answer has already moved the phase on to falling, so this acts only on a window
        // closed without one. If the question came from a landed gift, the phase is still landed
        // and the gift stays for another tap.
        if (!destroyed() && phase_ == Phase::opened) setSquirrelGift();
    }));
}

void SquirrelBox::saveChoice(const std::string& resourceId) {
    // Takes one choice only: once a reward is stored, a further answer is ignored.
    if (destroyed() || rewards_.size() > 0) return;
    G::squirrels->useExtraReward();
    rewards_.push(resourceId);
    G::c2s->saveSquirrelExtraReward(resourceId, getAnchor());
    setSquirrelGift();
}

void SquirrelBox::setSquirrelGift() {
    phase_ = Phase::falling;
    switchMouseAvailability(false);
    hudIndicator->hide();
    animals_->removeChildren();
    node->removeRenderable(getClip());
    setClip(Look{"squirrel_gift", "flight"}.clip());
    // The resting place is read before the node is moved. For a place of (100, 500) the gift
    // starts at (130, 100), up and to the side, and takes three seconds to come down.
    const Point place = getPosition();
    node->setPosition(place.x + fallStart.x, place.y + fallStart.y);
    Tween::to(node, fallSeconds, {{"x", place.x}, {"y", place.y}}, {.onComplete = bind(this, &SquirrelBox::land)});
}

void SquirrelBox::land() {
    // Set before the landing animation, so the gift can be tapped while that still plays. The
    // listener below therefore checks the phase again, so as not to cover the burst with the idle
    // animation.
    phase_ = Phase::landed;
    switchMouseAvailability(true);
    getClip()->playAnimation("landing", 0, 1);
    getClip()->addSingleTimeListener(Clip::ANIMATION_FINISHED, bind(this, [this] {
                                         if (phase_ != Phase::landed) return;  // it was tapped meanwhile
                                         getClip()->playAnimation("idle");
                                         showSign();
                                     }));
}

void SquirrelBox::collectExtraReward() {
    // Leaving the landed phase first makes `performAction` refuse further taps, so the reward is
    // asked of the server once. The object itself lasts until the burst has played.
    phase_ = Phase::bursting;
    G::c2s->collectSquirrelExtraReward(getAnchor());
    getClip()->playAnimation("boom", 0, 1);
    getClip()->addSingleTimeListener(Clip::ANIMATION_FINISHED, bind(this, &SquirrelBox::destroy));
    G::sndEffectMgr->playEffect("get_reward_from_balloon");
    hudIndicator->hide();
    switchMouseAvailability(false);
}

}  // namespace fern
