#include "quests/tutorial/steps/IngameStep.h"

#include <algorithm>

#include "buildings/Building.h"
#include "buildings/production/DistributionBuilding.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/enemies/Enemy.h"
#include "characters/heroes/Hero.h"
#include "characters/land/ExpansionMarker.h"
#include "characters/land/SingleExpansion.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "platform/run/Tween.h"
#include "quests/tutorial/TutorialReach.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"

namespace fern {

using lumencore::Node;

namespace {

constexpr double wandSeconds = 0.9;  // its magic is seen before the mode ends

constexpr struct {
    std::string_view type, action;
} fixedActions[] = {
    {IngameStep::ENEMY_TARGET, GameEnum::ENEMY_HIT},
    {IngameStep::ENEMY_FORMATION, GameEnum::ENEMY_FORMATION_HIT},
    {ObjectType::GROWABLE, GameEnum::GROWABLE_CLEARED},
};

void removeArrowOf(Node& node) { node.dispatch(lumencore::NodeTouchEvent::DESTROY); }

}  // namespace

void IngameStep::onStart() {
    const Value specific = getSpecific();
    targetType_ = specific[0].toText();
    targetId_ = specific[1].toText();
    tapsToPerform_ = specific[2].toInt();
    if (!getAwaitedAction().empty()) {
        actionsToComplete_ = specific[2].toUnsigned();
        G::eventBus->addEventListener(InteractableActionEvent::TYPE, bind(this, &IngameStep::onAction));
    }
    TutorialReach::setEnemiesOpen(targetType_ == ENEMY_TARGET);

    if (targetType_ == EXPANSION || targetType_ == ENEMY_FORMATION) {
        G::enterFrame.add(bind(this, &IngameStep::watchLand));
        watchLand();
    } else if (targetType_ == ENEMY_TARGET) {
        G::enterFrame.add(bind(this, &IngameStep::aimAtEnemies));
        aimAtEnemies();
        for (const Value& extra : arrowOptions()[3].items())
            for (const auto& object : G::objectMgr->getObjectTypeListById(extra[0].text(), extra[1].text()))
                showArrows({object->node}, G::camera->currentZoom());
    } else {
        aimAtObjects();
    }
}

void IngameStep::onCompleting() { G::gui->bottomPanel->activateNormalMode(); }

// --- Targets

// Without any, the player has done it already: the game was closed before the step was saved.
void IngameStep::aimAtObjects() {
    for (const Ref<WorldObject>& object : G::objectMgr->getObjectTypeListById(targetType_, targetId_)) {
        TutorialReach::openObject(*object);
        addTarget(object->node);
    }
    if (targetNodes_.empty()) onCompleted();
}

// They may come later than the step, with the server's answer.
void IngameStep::aimAtEnemies() {
    for (const Ref<Enemy>& enemy : G::enemiesMgr->enemies()) {
        if (!enemy->character || std::ranges::count(seenEnemies_, enemy->character->node) > 0) continue;
        seenEnemies_.push_back(enemy->character->node);
        if (enemy->getId() == targetId_) addTarget(enemy->character->node);
    }
}

// Guards come with the server's answer too. And a tap on the ground opens the land's window without passing its node.
void IngameStep::watchLand() {
    const Ref<SingleExpansion> land = G::mapBuilder->expansions->getExpansion(targetId_);
    if (!land || land->isUnlocked() || (targetType_ == EXPANSION && land->isBought())) return onCompleted();
    if (targetNodes_.empty() && tapsToPerform_ > 0 && (targetType_ == EXPANSION || land->enemyFormation)) {
        if (targetType_ == EXPANSION) ExpansionMarker::drawAround(land->getNode());
        addTarget(land->getNode());
    }
    if (areAllBlowsQueued(*land)) letWork();
    if (targetType_ == EXPANSION && G::popwMgr->showsWindow() &&
        G::popwMgr->currentPopup()->windowTypeName == PopupEnum::EXPANSION_BUY_POPUP)
        onTap(land->getNode());
}

// The guards take taps themselves, which the land's node does not hear.
bool IngameStep::areAllBlowsQueued(const SingleExpansion& land) const {
    return targetType_ == ENEMY_FORMATION && land.enemyFormation &&
           !land.enemyFormation->fightComponent->canQueueAction();
}

void IngameStep::addTarget(const Ref<Node>& node) {
    targetNodes_.push_back(node);
    listenedNodes_.push_back(node);
    node->touchEnabled = true;
    node->addListener("touchTap", bind(this, &IngameStep::onTap, WeakRef<Node>(node)));
    showArrows({node}, G::camera->currentZoom());
}

Ref<Building> IngameStep::targetBuilding() const {
    const auto buildings = G::objectMgr->getObjectTypeListById(BUILDING_TARGET, getSpecific()[1].text());
    return buildings.empty() ? nullptr : refCast<Building>(buildings.front());
}

// --- Taps and actions

void IngameStep::onTap(const WeakRef<Node>& target) {
    const Ref<Node> node = target.lock();
    if (std::erase(listenedNodes_, node) > 0) onTargetTapped(node);
}

void IngameStep::onTargetTapped(const Ref<Node>& node) {
    node->touchEnabled = false;
    if (targetType_ != ENEMY_FORMATION) removeArrowOf(*node);  // or it would cover what the work says there
    if (--tapsToPerform_ != 0) return;

    for (const Ref<Node>& target : std::exchange(targetNodes_, {})) target->touchEnabled = false;
    listenedNodes_.clear();
    if (actionsToComplete_ > 0) {
        if (targetType_ != ENEMY_FORMATION) letWork();
        return;
    }
    if (!G::stateMgr->isInWandMode()) return onCompleted();
    platform::Tween::delayedCall(wandSeconds, bind(this, &IngameStep::onCompleted));
}

std::string IngameStep::getAwaitedAction() const {
    for (const auto& fixed : fixedActions)
        if (fixed.type == targetType_) return std::string(fixed.action);
    if (targetType_ == ObjectType::CROP) {
        const bool isTapEnough = targetId_ == "empty" || G::stateMgr->isInWandMode();
        return std::string(isTapEnough ? "" : WorldObjectCommandEnum::HARVEST_CROP);
    }
    const Ref<Building> building = targetType_ == BUILDING_TARGET ? targetBuilding() : nullptr;
    const auto store =
        building && building->completed ? refCast<DistributionBuilding>(building->buildingBehaviour) : nullptr;
    return store ? store->getActionEventForTutorial() : "";
}

// The same action of any object counts.
void IngameStep::onAction(platform::Event& event) {
    if (static_cast<InteractableActionEvent&>(event).getAction() != getAwaitedAction()) return;
    if (actionsToComplete_ > 0 && --actionsToComplete_ == 0) onCompleted();
}

// --- The spotlight

std::optional<Rectangle> IngameStep::getBlendRect() {
    if (targetNodes_.empty()) return std::nullopt;
    const auto [left, right] = std::ranges::minmax(targetNodes_, {}, [](const Ref<Node>& node) { return node->x(); });
    const auto [top, bottom] = std::ranges::minmax(targetNodes_, {}, [](const Ref<Node>& node) { return node->y(); });
    const Point centre =
        TransformationUtil::worldToStage({(left->x() + right->x()) / 2.0, (top->y() + bottom->y()) / 2.0});
    const int raise = targetType_ == BUILDING_TARGET ? 47 : targetType_ == ENEMY_TARGET ? 35 : 0;
    return Rectangle{centre.x, centre.y - raise, 0, 0};
}

double IngameStep::getBlendRadiusFactor() const { return G::camera->currentZoom() / 1.5; }

bool IngameStep::isMisclick(Point place) {
    const auto isHit = [&](const Ref<Node>& node) { return node && node->getHitNode(place.x, place.y); };
    if (targetType_ == ENEMY_FORMATION)
        return !TransformationUtil::getExpansionUnderTile(*TransformationUtil::stageToTile(place.x, place.y));
    if (targetType_ == ENEMY_TARGET)
        return std::ranges::none_of(G::enemiesMgr->getEnemiesByType(targetId_), [&](const Ref<Enemy>& enemy) {
            return enemy->character && isHit(enemy->character->node);
        });
    return std::ranges::none_of(targetNodes_, isHit);
}

void IngameStep::onBlendUpdated() {
    if (targetType_ == ENEMY_TARGET) TutorialReach::setEnemiesOpen(true);
}

}  // namespace fern
