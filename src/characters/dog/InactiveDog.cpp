/*
 * Takes the puppy from its cage to the doghouse. A tap opens the key popup, which queues the
 * release; release starts the run, countRunningFrame ends it in a cloud, and the rain follows
 * until moveInto hands the dog over. A puppy saved without its cage starts in the rain. The house
 * may be placed before or after the puppy is free, so both ways to freedom listen for
 * doghousePlaced and also look for a house that stands already.
 */
#include "characters/dog/InactiveDog.h"

#include <algorithm>

#include "buildings/Look.h"
#include "buildings/special/Doghouse.h"
#include "characters/heroes/HeroState.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/village/BuildingManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "quests/actions/InfoPopupAction.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/camera/tips/CameraToEnemy.h"
#include "world/effects/AnimationFx.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/ObjectManager.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int hintTitleText = 797;
constexpr int freeingText = 1968;
constexpr int lockedInText = 1970;
constexpr int useKeyText = 1971;
constexpr int noEnemyText = 4088;

constexpr int framesToRunOut = 40;
constexpr int sinking = 5;  // lower than other things on its tile

const Look inCage{"dog_cage", "in"};

std::string keyName() { return G::cnt->getParameter("dog_release_resource_name").toText(); }
int keysNeeded() { return G::cnt->getParameter("dog_release_resource_amount").toInt(); }

// Moves the camera to an enemy of the configured kind if that is feasible, and otherwise explains
// in a popup that there is none.
void showWhoHasKeys() {
    const auto enemy = make<CameraToEnemy>(CameraTip::Ids{G::cnt->getParameter("dogcage_key_enemy").toText()});
    if (enemy->isFeasable()) return enemy->play();
    make<InfoPopupAction>(hintTitleText, noEnemyText)->execute({});
}

}  // namespace

InactiveDog::InactiveDog(bool caged) : animationFx_(make<AnimationFx>()), isCaged_(caged) {
    id = "inactive_dog";
    data = {{"id", "dogcage"}};
}

InactiveDog::~InactiveDog() = default;

void InactiveDog::created() {
    WorldObject::created();
    setClip(inCage.clip());
    if (isCaged_) {
        actionComponent = make<WorldObjectActionComponent>(
            *this, make<ActionDataObject>(HeroState::CROP, 1, WorldObjectCommandEnum::RELEASE_DOG, freeingText));
        actionComponent->commandCompleted.add(bind(this, &InactiveDog::release), -1);
    } else {
        G::bldgMgr->doghousePlaced.addOnce(bind(this, &InactiveDog::moveInto));
        // The village may still be loading, so the search for a standing house waits until it is
        // complete.
        G::mapBuilder->villageInited.addOnce(bind(this, &InactiveDog::lookForHouse));
        waitInTheRain();
    }
    setupIndicator();
    callOnPositionUpdate(bind(this, [this] { node->setY(node->y() + sinking); }));
}

Ref<WorldObject> InactiveDog::createFromSaved(int column, int row, const Value& objectInfo) {
    // Any state other than "cage", a missing one included, makes a free puppy.
    const auto cage = make<InactiveDog>(objectInfo["state"] == "cage");
    cage->addToMap(column, row);
    return cage;
}

Ref<lumencore::Node> InactiveDog::getPreviewNode(const Value&, int) { return inCage.preview(); }

void InactiveDog::destroy() {
    animationFx_->disable();
    G::enterFrame.remove(bind(this, &InactiveDog::countRunningFrame));
    // The listener on villageInited is not taken off here, which is why lookForHouse asks whether
    // the puppy is destroyed.
    G::bldgMgr->doghousePlaced.remove(bind(this, &InactiveDog::moveInto));
    WorldObject::destroy();
}

// --- Caged

void InactiveDog::onClick() {
    // In wand mode the tap only ends that mode and does not reach the cage.
    G::stateMgr->isInWandMode() ? G::stateMgr->switchToNormalMode() : WorldObject::onClick();
}

void InactiveDog::performAction(const Value& boostData) {
    playTapAnimation();
    // A free puppy answers a tap with its animation and nothing more.
    if (!isCaged_) return;
    G::popwMgr->addPopup(PopupEnum::USE_KEY_POPUP,
                         {callbackValue(bind(this, &InactiveDog::queueRelease, boostData)),
                          callbackValue(unowned(&showWhoHasKeys)), lockedInText, useKeyText, keysNeeded(), keyName()});
}

// The keys are paid as the hero opens the cage: until then they may go to something else.
void InactiveDog::queueRelease(const Value& boostData) {
    actionComponent->queueAction(boostData, CostUtil::costOf(keyName(), keysNeeded()));
}

void InactiveDog::release() {
    // Set before the run is over, so waitsForHouse counts the puppy from this moment.
    isCaged_ = false;
    G::sndEffectMgr->playEffect("open_box_door");
    getClip()->playAnimation("run", 0, 1);
    G::enterFrame.add(bind(this, &InactiveDog::countRunningFrame));
}

// --- Free

bool InactiveDog::waitsForHouse() {
    return std::ranges::any_of(G::objectMgr->getObjectTypeListById("InactiveDog", "inactive_dog"),
                               [](const Ref<WorldObject>& puppy) { return !refCast<InactiveDog>(puppy)->isCaged(); });
}

// It listens for a doghouse from now on, because the cloud comes only while the player looks.
void InactiveDog::countRunningFrame() {
    // The first 39 calls return here and the 40th goes on to the cloud.
    if (++runningFrames_ < framesToRunOut) return;
    G::enterFrame.remove(bind(this, &InactiveDog::countRunningFrame));
    G::bldgMgr->doghousePlaced.addOnce(bind(this, &InactiveDog::moveInto));
    getClip()->playAnimation("cloud", 0, 1);
    getClip()->addSingleTimeListener(lumencore::Clip::ANIMATION_FINISHED, bind(this, &InactiveDog::waitInTheRain));
    G::sndEffectMgr->playEffect("close_box_door");
    G::questReqDispatcher->update(QuestRequirementType::SPECIAL_ACTION, "open_dogs_cage");
    // Comes last, since it may destroy the puppy. The listener was added above, so destroy can
    // take it off again and the puppy does not move in twice.
    lookForHouse();
}

void InactiveDog::waitInTheRain() {
    getClip()->playAnimation("rain");
    // The effect is tied to the puppy's node and clip before it is enabled; destroy disables it.
    animationFx_->setParent(node, getClip());
    animationFx_->enable();
}

// It may stand already: the game may have ended before the server heard that somebody has moved in.
void InactiveDog::lookForHouse() {
    if (destroyed() || G::stateMgr->isInFriendMode()) return;
    if (const Ref<Doghouse> doghouse = Doghouse::ofTheVillage()) moveInto(*doghouse);
}

void InactiveDog::moveInto(Doghouse& doghouse) {
    // Ends the listening before the doghouse is told. The anchor is read afterwards, so destroy
    // has to leave it as it was.
    destroy();
    doghouse.dogsFirstArrival({getAnchor().row + 1, getAnchor().column});
    VillagePeopleManager::welcomeToCrew("dog");
}

}  // namespace fern
