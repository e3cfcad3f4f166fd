/*
 * Counts the collections made around an object on the map, up to a capacity, and lets a hero empty
 * it. A bump within reach adds one, setAmount writes the count and keeps bar and sign in step with
 * it, and the hero's finished command comes back through onEmptied. The reach test that decides a
 * bump also picks what glows while the object is dragged.
 */
#include "buildings/production/Collector.h"

#include "buildings/Look.h"
#include "buildings/plants/CropField.h"
#include "buildings/plants/FruitTree.h"
#include "buildings/production/DistributionBuilding.h"
#include "buildings/production/HeroBuilding.h"
#include "characters/heroes/HeroState.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/village/CollectorManager.h"
#include "gui/widgets/GUIProgressBar.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {
constexpr int collectingText = 124;
}

Collector::Collector(const std::string& collectorId)
    : progressBar(make<GUIProgressBar>(ProgressbarStyle::COLLECTOR, 200, 24)),
      collectorData_(G::cnt->getData(Tables::COLLECTOR, collectorId)) {
    id = collectorId;
    data = G::cnt->getData(Tables::BUILDINGS, id);
    setClip(Look{data["symbol_id"].toText(), BuildingsStates::WORK}.clip());
}

Collector::~Collector() = default;

void Collector::created() {
    WorldObject::created();
    actionComponent = make<WorldObjectActionComponent>(
        *this, make<ActionDataObject>(HeroState::COLLECT, 3, WorldObjectCommandEnum::COLLECT_COLLECTOR, collectingText),
        true);
    actionComponent->commandCompleted.add(bind(this, &Collector::onEmptied));
    setupIndicator();
    progressBar->setMax(collectorData_["capacity"].toInt());
    callOnPositionUpdate(bind(this, [this] { progressBar->node->setPosition(node->x(), node->y() - 20); }));
    // Needs the indicator and the bar's maximum set up above, since it updates both.
    setAmount(0);
    G::collectorMgr->addCollector(type(), *this);
}

Ref<WorldObject> Collector::createFromSaved(int column, int row, const Value& saved) {
    const auto collector = make<Collector>(saved["id"].toText());
    collector->addToMap(column, row);
    collector->setAmount(saved["state"].toInt());
    return collector;
}

// It starts out as a move. Until it is placed, bump ignores it and performAction queues no hero.
Ref<WorldObject> Collector::createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement) {
    const auto collector = make<Collector>(id);
    collector->startMove(placement);
    return collector;
}

Value Collector::createStashDataObject() const { return stashRecord(Tables::STASH_BUILDINGS, Tables::COLLECTOR); }

void Collector::destroy() {
    G::collectorMgr->removeCollector(type(), *this);
    // The glows sit on other objects and would outlast this one, so they go before the base class
    // tears it down.
    removeHighlights();
    WorldObject::destroy();
}

// --- Filling and emptying

// From where it is now, also while it is dragged.
bool Collector::reaches(const Rectangle& rect) const {
    constexpr double size = Config::TILE_SIZE;
    const TileCoords tile = TransformationUtil::getTileCoordsUnderPoint(getPosition());
    // The square spans `range` tiles to each side of its own tile. With range 2 on tile (10, 10)
    // the side is 5 tiles, from 8 * size to 13 * size, which covers tiles 8 to 12 both ways.
    const double range = collectorData_["range"].toReal(), side = (1 + 2 * range) * size;
    return Rectangle{(tile.column - range) * size, (tile.row - range) * size, side, side}.intersects(rect);
}

// One call adds one, however much was collected. A full collector drops the call, so nothing past
// the capacity is counted or sent to the server.
void Collector::bump(const Rectangle& worldObjectRect) {
    if (!isPlaced || isFull() || !reaches(worldObjectRect)) return;
    setAmount(currAmount_ + 1);
    G::c2s->bumpCollector(getAnchor());
}

// The amount is not clamped: a saved one above the capacity still counts as full. With a capacity
// of 20, 19 hides the sign and 20 shows it.
void Collector::setAmount(int amount) {
    currAmount_ = amount;
    progressBar->setValue(amount, std::to_string(amount) + "/" + collectorData_["capacity"].toText());
    if (!isFull()) return hudIndicator->hide();
    hudIndicator->show("tooltip_" + std::string(type()));
}

void Collector::performAction(const Value& boostData) {
    if (G::stateMgr->isInMoveMode()) return startMovePlaced();
    if (G::stateMgr->isInStashMode()) return stash();
    if (isPlaced && isFull()) actionComponent->queueAction(boostData);
}

void Collector::onFriendAction() {
    if (isFull()) actionComponent->queueAction();
}

// Empties it without the quest update that onEmptied makes.
void Collector::friendHelpEffect() {
    if (isFull()) setAmount(0);
}

void Collector::onEmptied() {
    G::questReqDispatcher->update(QuestRequirementType::COLLECT_FROM_COLLECTOR, id);
    setAmount(0);
}

// --- While it is dragged, what it would gather from glows

bool Collector::gathersFrom(const Ref<WorldObject>& object) const {
    // A building is judged here alone and never reaches the food test below.
    if (const auto building = refCast<Building>(object))
        return type() == "gold" && (refCast<DistributionBuilding>(building->buildingBehaviour) ||
                                    refCast<HeroBuilding>(building->buildingBehaviour));
    return type() == GameEnum::FOOD && (refCast<FruitTree>(object) || object->isIn(CropField::WITHERED));
}

void Collector::duringMovement(std::optional<Point> offset) {
    WorldObject::duringMovement(offset);
    // The list is rebuilt on each call. Clearing it first takes the glow from what fell out of
    // reach and keeps an object from being listed again.
    removeHighlights();
    for (const std::string_view kind : {ObjectType::BUILDING, ObjectType::CROP, ObjectType::FRUIT_TREE})
        for (const Ref<WorldObject>& object : *G::objectMgr->getObjectTypeList(kind))
            if (gathersFrom(object) && reaches(object->getBaseTileRect())) {
                object->addGlow();
                buildingsInRange_.push_back(object);
            }
}

void Collector::onMovedCancelled(const TileCoords& oldAnchor) {
    WorldObject::onMovedCancelled(oldAnchor);
    removeHighlights();
    hudIndicator->hide();
}

void Collector::removeHighlights() {
    // The exchange empties the member before the loop, so a second call finds nothing to undo.
    for (const Ref<WorldObject>& object : std::exchange(buildingsInRange_, {})) object->removeGlowAndColorTransform();
}

}  // namespace fern
