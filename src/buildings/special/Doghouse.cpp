/*
 * Keeps the dog's name and the time of its last outing, and holds a `Dog` for as long as it is
 * out. An outing starts from the popup through `useBone`, or goes on after loading through
 * `resumeOuting`; both end in `letTheDogOut`. The dog reports its return by `dogInHouse`, and
 * `dogIsBack` then drops it. The time of the outing is also the start of the rest, which decides
 * on the sign over the house and is passed to the popup.
 */
#include "buildings/special/Doghouse.h"

#include "characters/dog/Dog.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/village/BuildingManager.h"
#include "gui/widgets/GUIFloatingText.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {

constexpr int defaultNameText = 244;
constexpr int offYouGoText = 4294;
constexpr int hereHeIsText = 4295;

std::string defaultName() { return LockitUtil::getText(defaultNameText, {"Dog"}); }

int restingTime() { return G::cnt->getParameter("dog_resting_time").toInt(); }

void sayAt(Point place, int textId) { GUIFloatingText::show(G::cnt->getLockit(textId), place); }

}  // namespace

Doghouse::Doghouse() : dogName(defaultName()) {}
Doghouse::~Doghouse() = default;

Ref<Doghouse> Doghouse::ofTheVillage() {
    const Ref<Building> house = G::bldgsUtil->getBuilding(GameEnum::DOGHOUSE);
    return house ? refCast<Doghouse>(house->buildingBehaviour) : nullptr;
}

Ref<Dog> Doghouse::dogOutside() {
    const Ref<Doghouse> house = ofTheVillage();
    return house ? house->dog : nullptr;
}

// --- Its life

void Doghouse::init(Building& building) {
    setOwner(building);
    building.hudIndicator->hide();
    if (G::stateMgr->isInFriendMode()) return;
    checkDogState();
    // The outing is resumed only when the village is ready. A visitor has returned above, so a
    // friend's house never resumes one.
    G::mapBuilder->villageInited.addOnce(bind(this, &Doghouse::resumeOuting));
}

void Doghouse::onCompletion(Building& building) {
    setOwner(building);
    building.hudIndicator->hide();
    changeName(defaultName());
    lastDogAbilityUsage = 0;
    G::playerState.set("remaining_mounds", 0);  // the dog of a house that was sold may have been out
    G::bldgMgr->doghousePlaced.dispatch(*this);
}

void Doghouse::setState(const Value& state) {
    dogName = state["data"][0].toText();
    // `changeName` also tells the server, which a visitor must not do for a friend's house, so
    // there an empty name stays empty.
    if (dogName.empty() && !G::stateMgr->isInFriendMode()) changeName(defaultName());
    lastDogAbilityUsage = state["data"][1].toUnsigned();
    checkDogState();
}

void Doghouse::destroy() {
    // The house may go before the village is ready, and the signal would then call a destroyed
    // object.
    G::mapBuilder->villageInited.remove(bind(this, &Doghouse::resumeOuting));
    if (const Ref<Dog> gone = std::exchange(dog, nullptr)) gone->destroy();
}

// --- At home

std::int64_t Doghouse::getEndOfRest() const { return lastDogAbilityUsage + restingTime(); }

// The last moment still counts as rest: let out at 1000 with a resting time of 600, the dog rests
// up to and including 1600, and is ready from 1601.
bool Doghouse::isResting() const { return getEndOfRest() >= G::timeMgr->getCurrentTime(); }

void Doghouse::checkDogState() {
    // Zero is tested apart, because it would otherwise pass for a rest that ended long ago and
    // bring up the sign. While the dog rests neither branch runs, and the indicator stays as it
    // was.
    if (lastDogAbilityUsage == 0 || dog)
        owner().hudIndicator->hide();
    else if (!isResting())
        showSignAtHome(IndicatorIcon::SEND_TO_WORK);
}

void Doghouse::skipCooldown() {
    lastDogAbilityUsage = G::timeMgr->getCurrentTime() - restingTime();
    showSignAtHome(IndicatorIcon::SEND_TO_WORK);
}

void Doghouse::changeName(const std::string& newName) {
    dogName = newName;
    G::c2s->changeDogName(dogName, owner().getAnchor());
}

void Doghouse::performBuildingAction() {
    if (dog) return G::camera->animateToAndNotify(dog->getPosition(), bind(this, &Doghouse::showDog));
    G::popwMgr->addPopup(PopupEnum::DOGHOUSE_POPUP,
                         {dogName, callbackValue<std::string>(bind(this, &Doghouse::changeName)),
                          callbackValue(bind(this, &Doghouse::useBone)), isResting()});
}

void Doghouse::showDog() const {
    // Asked again because the camera takes time to get there, and the dog may have come home
    // meanwhile.
    if (dog) sayAt(dog->getPosition(), hereHeIsText);
}

// --- Out

void Doghouse::useBone() {
    // This count is what `resumeOuting` reads after the next loading: anything but zero means that
    // the outing is not over.
    G::playerState.set("remaining_mounds", G::cnt->getParameter("dog_no_of_holes").toInt());
    G::c2s->letTheDogOut(owner().getAnchor(), true);
    G::questReqDispatcher->update(QuestRequirementType::SPECIAL_ACTION, "wake_up_dog");
    letTheDogOut();
}

void Doghouse::resumeOuting() {
    if (G::playerState["remaining_mounds"].toInt() != 0) letTheDogOut();
}

void Doghouse::letTheDogOut() {
    createDog();
    dog->init();
    sayAt(owner().getPosition(), offYouGoText);
    lastDogAbilityUsage = G::timeMgr->getCurrentTime();
    owner().hudIndicator->hide();
}

void Doghouse::dogsFirstArrival(const TileCoords& source) {
    if (dog) return;
    createDog();
    // The temporary reference keeps the dog alive until `init` returns, as `dogIsBack` may empty
    // the member during the call.
    Ref<Dog>(dog)->init(source, true);  // without a way it is home, and forgotten, at once
}

void Doghouse::createDog() {
    // There is one dog at most, so a dog still out is destroyed before its successor is made.
    if (dog) dog->destroy();
    dog = make<Dog>(owner());
    dog->dogInHouse.addOnce(bind(this, &Doghouse::dogIsBack));
}

void Doghouse::dogIsBack() {
    std::exchange(dog, nullptr)->destroy();
    owner().hudIndicator->hide();
}

}  // namespace fern
