/*
 * Waits for taps on map objects and, where the target names an action, for that action to be
 * reported on the event bus. onStart picks a Target for the row's type; watch then asks it in
 * every frame what there is to tap, marks new nodes and completes the step once there is no list
 * any more. Taps and actions are counted apart, both starting from the row's third entry. The last
 * tap either hands over to the work still awaited or completes the step after a delayed call.
 */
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
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"

namespace fern {

using lumencore::Node;

namespace {

constexpr double wandSeconds = 0.9;  // its magic is seen before the mode ends

}  // namespace

// --- What there is to tap

struct IngameStep::Target {
    explicit Target(IngameStep& waiting) : step(waiting) {}
    virtual ~Target() = default;

    // Those that are there so far: enemies and guards may come later than the step, with the server's answer. No list
    // once the player has done it, perhaps before the game was closed and this step begun anew.
    virtual std::optional<Nodes> find() const = 0;
    virtual void watch() {}  // in every frame
    virtual std::string getAwaitedAction() const { return {}; }
    virtual bool countsTaps() const { return true; }
    virtual bool isHit(Point place) const {
        // No list counts as an empty one, so then no place is a hit.
        return std::ranges::any_of(find().value_or(Nodes()),
                                   [&](const Ref<Node>& node) { return bool(node->getHitNode(place.x, place.y)); });
    }

    IngameStep& step;
    // Both read step, which therefore has to be declared, and so initialised, before them.
    const std::string type = step.getSpecific()[0].toText(), id = step.getSpecific()[1].toText();
    int height = 0;  // of its middle above the ground

    struct Objects;
    struct Enemies;
    struct Land;
    struct Guards;
};

struct IngameStep::Target::Objects : Target {
    explicit Objects(IngameStep& waiting) : Target(waiting) {
        if (type == BUILDING_TARGET) height = 47;
        for (const auto& object : G::objectMgr->getObjectTypeListById(type, id)) TutorialReach::openObject(*object);
    }

    // Having no object left means no list, which completes the step; unlike enemies, objects are
    // not waited for.
    std::optional<Nodes> find() const override {
        Nodes nodes;
        for (const auto& object : G::objectMgr->getObjectTypeListById(type, id)) nodes.push_back(object->node);
        return nodes.empty() ? std::nullopt : std::optional(nodes);
    }

    std::string getAwaitedAction() const override {
        if (type == ObjectType::GROWABLE) return std::string(GameEnum::GROWABLE_CLEARED);
        // An "empty" crop, or any crop in wand mode, falls through to the building lookup below
        // instead of awaiting a harvest.
        if (type == ObjectType::CROP && id != "empty" && !G::stateMgr->isInWandMode())
            return std::string(WorldObjectCommandEnum::HARVEST_CROP);
        const Ref<Building> building = G::bldgsUtil->getBuilding(id);
        const auto store = building ? refCast<DistributionBuilding>(building->buildingBehaviour) : nullptr;
        return store ? store->getActionEventForTutorial() : "";
    }
};

struct IngameStep::Target::Enemies : Target {
    explicit Enemies(IngameStep& waiting) : Target(waiting) {
        height = 35;
        TutorialReach::setEnemiesOpen(true);
        // These further objects, given as pairs of type and id, get an arrow but never enter
        // targetNodes_, so tapping them does not count.
        for (const Value& other : step.arrowOptions()[3].items())
            for (const auto& object : G::objectMgr->getObjectTypeListById(other[0].text(), other[1].text()))
                step.showArrows({object->node}, G::camera->currentZoom());
    }

    // The list may be empty but is never missing, so the step goes on waiting while no enemy of
    // this type has a character yet.
    std::optional<Nodes> find() const override {
        Nodes nodes;
        for (const Ref<Enemy>& enemy : G::enemiesMgr->getEnemiesByType(id))
            if (enemy->character) nodes.push_back(enemy->character->node);
        return nodes;
    }

    std::string getAwaitedAction() const override { return std::string(GameEnum::ENEMY_HIT); }
};

struct IngameStep::Target::Land : Target {
    explicit Land(IngameStep& waiting) : Target(waiting) {
        if (const auto nodes = find()) ExpansionMarker::drawAround(nodes->front());
    }

    // Land that is unknown, unlocked or already bought gives no list, and the step completes.
    std::optional<Nodes> find() const override {
        const Ref<SingleExpansion> land = G::mapBuilder->expansions->getExpansion(id);
        return land && !land->isUnlocked() && !land->isBought() ? std::optional(Nodes{land->getNode()}) : std::nullopt;
    }

    // A tap on the ground opens the land's window without passing its node.
    void watch() override {
        // front() is valid because IngameStep::watch calls this only after find has returned a
        // list, which for land holds exactly one node.
        if (G::popwMgr->getCurrentPopupType() == PopupEnum::EXPANSION_BUY_POPUP) step.onTargetTapped(find()->front());
    }
};

struct IngameStep::Target::Guards : Target {
    using Target::Target;

    Ref<SingleExpansion> land() const { return G::mapBuilder->expansions->getExpansion(id); }

    // Locked land whose formation has not arrived gives an empty list, so the step waits; unlocked
    // or unknown land ends it.
    std::optional<Nodes> find() const override {
        if (!land() || land()->isUnlocked()) return std::nullopt;
        return land()->enemyFormation ? Nodes{land()->getNode()} : Nodes();
    }

    // land() needs no null check here, since find has just returned a list for it in the same
    // frame.
    void watch() override {
        if (land()->enemyFormation && !land()->enemyFormation->fightComponent->canQueueAction()) step.letWork();
    }

    std::string getAwaitedAction() const override { return std::string(GameEnum::ENEMY_FORMATION_HIT); }
    // Without a tap listener tapsToPerform_ never falls, so it is the reported hits, or the
    // unlocking of the land, that end the step.
    bool countsTaps() const override { return false; }  // they take them themselves
    // Looks for an expansion under the tapped tile, where the other kinds test the nodes' own hit
    // areas.
    bool isHit(Point place) const override {
        return bool(TransformationUtil::getExpansionUnderTile(*TransformationUtil::stageToTile(place.x, place.y)));
    }
};

// --- Beginning and end

IngameStep::IngameStep(const Value& row) : TutorialStep(row) {}
// Defined here because unique_ptr needs the complete Target to delete it, and the header only
// declares that type.
IngameStep::~IngameStep() = default;

void IngameStep::onStart() {
    const Value specific = getSpecific(), type = specific[0];
    // Has to come before the target is made, as the constructor of Enemies opens the enemies
    // again.
    TutorialReach::setEnemiesOpen(false);
    if (type == ENEMY_TARGET)
        target_ = std::make_unique<Target::Enemies>(*this);
    else if (type == EXPANSION)
        target_ = std::make_unique<Target::Land>(*this);
    else if (type == ENEMY_FORMATION)
        target_ = std::make_unique<Target::Guards>(*this);
    else
        target_ = std::make_unique<Target::Objects>(*this);

    tapsToPerform_ = specific[2].toInt();
    // Asks target_, so it must already exist. Where no action is named, actionsToComplete_ stays 0
    // and the taps alone end the step.
    if (!getAwaitedAction().empty()) {
        actionsToComplete_ = specific[2].toUnsigned();
        G::eventBus->addEventListener(InteractableActionEvent::TYPE, bind(this, &IngameStep::onAction));
    }
    G::enterFrame.add(bind(this, &IngameStep::watch));
    // Marks the targets that are already there without waiting for the next frame.
    watch();
}

void IngameStep::onCompleting() { G::gui->bottomPanel->activateNormalMode(); }

void IngameStep::watch() {
    const std::optional<Nodes> nodes = target_->find();
    if (!nodes) return onCompleted();
    // A node is added once only. The check of tapsToPerform_ matters after the last tap:
    // targetNodes_ has been emptied by then, and every node would otherwise be marked again.
    for (const Ref<Node>& node : *nodes)
        if (tapsToPerform_ > 0 && std::ranges::count(targetNodes_, node) == 0) addTarget(node);
    target_->watch();
}

void IngameStep::addTarget(const Ref<Node>& node) {
    targetNodes_.push_back(node);
    node->touchEnabled = true;
    // The listener sits on the node itself, so it holds the node weakly; a strong reference would
    // make a cycle. It fires once, so each node counts for one tap.
    if (target_->countsTaps())
        node->addSingleTimeListener(
            "touchTap", bind(this, [this, target = WeakRef<Node>(node)] { onTargetTapped(target.lock()); }));
    showArrows({node}, G::camera->currentZoom());
}

// --- Taps and actions

void IngameStep::onTargetTapped(const Ref<Node>& node) {
    node->touchEnabled = false;
    node->dispatch(lumencore::NodeTouchEvent::DESTROY);  // or its arrow would cover what the work says there
    // Only the tap that brings the count to exactly zero goes on; any later one takes it below
    // zero and returns here.
    if (--tapsToPerform_ != 0) return;

    // Targets left untapped stop taking taps, and the emptied list also takes the spotlight's
    // rectangle away.
    for (const Ref<Node>& target : std::exchange(targetNodes_, {})) target->touchEnabled = false;
    // With a count of 3 and an action awaited, the third tap leads here if actions are still due,
    // and the third matching action completes the step.
    if (actionsToComplete_ > 0) return letWork();
    // Not within the tap, which the next step would take for its own.
    const double wait = G::stateMgr->isInWandMode() ? wandSeconds : 0;
    platform::Tween::delayedCall(wait, bind(this, &IngameStep::onCompleted));
}

std::string IngameStep::getAwaitedAction() const { return target_->getAwaitedAction(); }

// The same action of any object counts.
void IngameStep::onAction(platform::Event& event) {
    if (static_cast<InteractableActionEvent&>(event).getAction() != getAwaitedAction()) return;
    // The count is unsigned, so it is tested before it is lowered; an action that comes after the
    // last would otherwise wrap it round.
    if (actionsToComplete_ > 0 && --actionsToComplete_ == 0) onCompleted();
}

// --- The spotlight

std::optional<Rectangle> IngameStep::getBlendRect() {
    if (targetNodes_.empty()) return std::nullopt;
    // The centre lies midway between the outermost nodes and is not their average: x values of
    // 100, 180 and 400 give 250.
    const auto [left, right] = std::ranges::minmax(targetNodes_, {}, [](const Ref<Node>& node) { return node->x(); });
    const auto [top, bottom] = std::ranges::minmax(targetNodes_, {}, [](const Ref<Node>& node) { return node->y(); });
    const Point centre =
        TransformationUtil::worldToStage({(left->x() + right->x()) / 2.0, (top->y() + bottom->y()) / 2.0});
    // A point without size, raised from the ground to the middle of the target: for a building, a
    // stage y of 300 becomes 253.
    return Rectangle{centre.x, centre.y - target_->height, 0, 0};
}

// A zoom of 1.5 gives a factor of 1, and a zoom of 3 gives 2.
double IngameStep::getBlendRadiusFactor() const { return G::camera->currentZoom() / 1.5; }

bool IngameStep::isMisclick(Point place) { return !target_->isHit(place); }

// Who was tapped can be tapped again.
void IngameStep::onBlendUpdated() { TutorialReach::setEnemiesOpen(TutorialReach::areEnemiesOpen()); }

}  // namespace fern
