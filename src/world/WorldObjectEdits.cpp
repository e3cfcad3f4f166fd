// What the player does to an object by hand. Each edit changes the map at once, and tells the server.

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/GameUtil.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Stash.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/ribbons/HudRibbon.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "platform/stage/Stage.h"
#include "publisher/store/IInAppPurchase.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/camera/ShowArrow.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/BuyPlacement.h"
#include "world/placement/MovePlacement.h"
#include "world/WorldObject.h"

namespace fern {

namespace {

constexpr int cannotBeStoredText = 101;
constexpr int cannotBeSoldText = 3654;

// Node positions are in world coordinates, so the stage position of the pointer is converted
// before it is compared with them.
Point pointerInWorld() { return TransformationUtil::stageToWorld({G::stage->mouseX(), G::stage->mouseY()}); }

}  // namespace

// --- Lifting and dragging

void WorldObject::startMove(const Ref<AbstractPlacementBehaviour>& placement) {
    // Hands the object over to a placement behaviour. Its own touch listeners go first, so that a
    // tap on the object in hand doesn't also run onClick() here. Clicks in the edit ribbon go to
    // the placement instead.
    G::showArrow->removeFrom(*this);
    removeTouchListeners();
    changeLayer(G::layers->move);
    playTapAnimation();
    HudRibbon::createEditRibbon(this, bind(placement, &AbstractPlacementBehaviour::onClick));
    placement->setPlaceable(this);
}

void WorldObject::startMovePlaced() {
    // Has to come before clearTiles(): an object that can't be picked up now must keep its tiles.
    if (AbstractPlacementBehaviour::inHand()) return;
    clearTiles(getAnchor());
    startMove(make<MovePlacement>(getAnchor()));
}

// Gives the spot at which the object was gripped. With the pointer at (130, 90) and the node at
// (100, 80) it is (30, 10). Given that offset, duringMovement() subtracts it again, so the object
// doesn't jump to the pointer when the drag begins.
Point WorldObject::getMouseOffset() const {
    const Point pointer = pointerInWorld();
    return {pointer.x - node->x(), pointer.y - node->y()};
}

void WorldObject::duringMovement(std::optional<Point> offset) {
    const Point pointer = pointerInWorld(), grip = offset.value_or(Point());
    moveOverTile(TransformationUtil::getTileCoordsUnderPoint({pointer.x - grip.x, pointer.y - grip.y}));
}

void WorldObject::centerOnScreen() { moveOverTile(TransformationUtil::screenCenterToTileCoords()); }

// Snaps the node to the centre of a tile. Clamping comes first, so a pointer beyond the map leaves
// the object over a tile at the border. The final tile is settled later by addToMap(), in
// onMoved() or onMovedCancelled().
void WorldObject::moveOverTile(TileCoords coords) {
    coords.clampCoordsToMap();
    const Point centre = TransformationUtil::tileCoordsToWorld(coords);
    updatePosition(centre.x, centre.y);
}

// --- Moving

void WorldObject::onMoved(const TileCoords& newAnchor, const TileCoords& oldAnchor) {
    // The map changes without waiting for the server, which then gets both the old and the new
    // anchor.
    addToMap(newAnchor.column, newAnchor.row);
    playPlaceAnimation();
    G::c2s->moveTile(oldAnchor, newAnchor, baseOffset.left, baseOffset.top);
    G::questReqDispatcher->update(QuestRequirementType::MOVE_OBJECT, id);
}

void WorldObject::onMovedCancelled(const TileCoords& oldAnchor) {
    // An object destroyed while it was in hand must not come back to the map.
    if (isDestroyed_) return;
    addToMap(oldAnchor.column, oldAnchor.row);
    playPlaceAnimation();
}

// --- New on the map

bool WorldObject::payPrice() { return G::iapMgr->isIAPProduct(id) || charge(getChargeType(), getOrboStatName()); }

// Returns what the packet's own charge() returns. payPrice() gets here only for objects that
// aren't in-app products; for those it is true without any charge.
bool WorldObject::charge(const std::string& forWhat, const std::string& orboStat) {
    const Ref<Packet> packet = G::pcktUtil->getPacket(data["id"].toText(), data["cost"].toText());
    packet->chargeStat = forWhat;
    packet->orboChargeStat = orboStat;
    return packet->charge();
}

std::string WorldObject::getChargeType() const { throw Error("please override it in the derived class"); }
std::string WorldObject::getOrboStatName() const { return WorldObject::getChargeType(); }

void WorldObject::onBought(const TileCoords& anchor, const std::string& command) {
    // The request to the server is built from getAnchor(), so the object has to stand on the map
    // before placeObjectOnServer() runs.
    addToMap(anchor.column, anchor.row);
    placeObjectOnServer(command);
    if (getClassName() != ObjectType::FRUIT_TREE) G::sndEffectMgr->playEffect("buy_in_shop");
}

void WorldObject::onPlacedFromStash(const TileCoords& anchor) {
    addToMap(anchor.column, anchor.row);
    // With PREMIUM, getPlaceObjectOnServerData() adds the stash record to the request. A bought
    // object sends the command it was bought with.
    placeObjectOnServer(BuyPlacementTypes::PREMIUM);
    G::questReqDispatcher->update(QuestRequirementType::PLACE_FROM_STASH, id);
    playPlaceAnimation();
}

void WorldObject::placeObjectOnServer(const std::string& command) {
    G::c2s->placeObject(command, getPlaceObjectOnServerData(command));
}

Value WorldObject::getPlaceObjectOnServerData(const std::string& command) const {
    Value request = baseCorner();
    request.set("anchorColumn", getAnchor().column);
    request.set("anchorRow", getAnchor().row);
    request.set("objectId", id);
    if (command == BuyPlacementTypes::PREMIUM) request.set("stashedObject", createStashDataObject());
    return request;
}

// Adds the base offset to the anchor: an anchor at column 10, row 7 with offsets -1 and -2 gives
// the corner 9, 5. Requests for placing and for stashing both start from this value.
Value WorldObject::baseCorner() const {
    return {{"leftCornerColumn", getAnchor().column + baseOffset.left},
            {"leftCornerRow", getAnchor().row + baseOffset.top}};
}

void WorldObject::removeFromLayer() {
    node->detachFromParent();
    // The lights of the glow hang under fxNode in an effects layer, not under the object's node,
    // so detaching the node doesn't take them along.
    removeGlow();
    if (hudIndicator) hudIndicator->destroy();
}

// --- Storing and selling

Value WorldObject::stashRecord(std::string_view inventoryTable, std::string_view specificType) const {
    // stash() reads these four names from the record, so a createStashDataObject() that builds its
    // record in another way must still supply them.
    return {
        {"basic_stash_type", inventoryTable}, {"specific_type", specificType}, {"id", id}, {"type", getBackendType()}};
}

std::string WorldObject::getIllegalStashText() const { return G::cnt->getLockit(cannotBeStoredText); }

// Wherever it was dragged, its anchor is still the one that the server knows.
void WorldObject::stash() {
    // A refusal only shows a text and leaves the object where it is.
    if (!isStashable() || !canStash()) return showFloatingText(getIllegalStashText());
    const Value record = createStashDataObject();
    G::stash->moveWorldObjectToStash(*this, record);

    Value request = baseCorner();
    request.set("column", getAnchor().column);
    request.set("row", getAnchor().row);
    // Just these four fields are copied, so anything else that createStashDataObject() puts in the
    // record stays out of this request.
    for (const char* name : {"id", "basic_stash_type", "specific_type", "type"}) request.set(name, record[name]);
    G::c2s->moveToStash(request);
    G::questReqDispatcher->update(QuestRequirementType::HIDE_IN_STASH, record["id"].toText());
    // Leaving comes last, because the request above still needs the object's anchor.
    leaveVillage(Leaving::forTheStash);
}

// Puts a record in the stash without the other steps of stash(): there is no check, no moveToStash
// request built here, no quest update and no leaveVillage().
void WorldObject::stashUnset() {
    Value record = createStashDataObject();
    record.set("type", getBackendType());
    G::stash->moveToStash(record);
}

void WorldObject::sell() {
    if (!isSellable())
        showFloatingText(G::cnt->getLockit(cannotBeSoldText));
    else if (GameUtil::canSellWithNoAsk(data))
        GameUtil::sell(*this);
    else
        G::popwMgr->addPopup(PopupEnum::SELL_POPUP, {Ref<WorldObject>(this)});
}

}  // namespace fern
