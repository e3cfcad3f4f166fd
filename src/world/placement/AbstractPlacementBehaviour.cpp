/*
 * Carries one object over the map, shows each frame whether it fits, and ends by landing it or
 * undoing the placement. A new behaviour ends the current one in created and takes its place;
 * setPlaceable then ties it to its object. Both connect signals, and cleanup, where every ending
 * comes together, disconnects them again. isLanding_ tells cleanup whether the object has been
 * handed to place or must still be undone.
 */
#include "world/placement/AbstractPlacementBehaviour.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/GUIFloatingText.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/ribbons/EditRibbonBehaviour.h"
#include "hud/ribbons/HudRibbon.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "world/GameState.h"
#include "world/input/TouchUtil.h"
#include "world/input/UserInputManager.h"
#include "world/map/TransformationUtil.h"
#include "world/placement/CollisionTiles.h"

namespace fern {

namespace {

using Self = AbstractPlacementBehaviour;

constexpr int doesNotFitText = 83;

// Where it would land; empty when it does not fit there.
Ref<Tile> freeTileUnder(const WorldObject& object) {
    const Ref<Tile> tile = TransformationUtil::getTileUnderPoint(object.getCurrentPosition());
    return tile && !object.isColliding(*tile) ? tile : nullptr;
}

// Who looks something up in a panel does not mean the tile behind it. The tutorial closes their layers, so these are
// not asked themselves.
bool isCovered(Point onScreen) {
    for (const Ref<lumencore::Node>& layer : {G::layers->guiLayer, G::layers->topBarLayer})
        for (int i = 0; i < layer->numChildren(); ++i)
            if (layer->getChild(i)->getHitNode(onScreen.x, onScreen.y)) return true;
    return HudRibbon::takesTapAt(onScreen);
}

void setObjectsTouchable(bool touchable) {
    for (const Ref<lumencore::Node>& layer : Self::objectLayers) layer->touchEnabled = touchable;
}

}  // namespace

Ref<Self>& Self::current_ = perGame<Ref<Self>>();

AbstractPlacementBehaviour::AbstractPlacementBehaviour() : markers_(make<CollisionTiles>()) {}
AbstractPlacementBehaviour::~AbstractPlacementBehaviour() = default;

void AbstractPlacementBehaviour::created() {
    // The old placement goes first, because its cleanup makes the objects touchable again and
    // would otherwise cancel what is set below.
    if (current_) current_->cleanup();
    current_ = this;
    locked = false;
    setObjectsTouchable(false);
    G::stateMgr->changed.addOnce(bind(this, &Self::cleanup));
    G::gui->bottomPanel->placingCancelled.addOnce(bind(this, &Self::cleanup));
    G::enterFrame.add(bind(this, &Self::update));
}

void AbstractPlacementBehaviour::setPlaceable(const Ref<WorldObject>& placeable) {
    placeable_ = placeable;
    placeable->getDestroyedSignal().addOnce(bind(this, &Self::cleanup));
    markers_->setup(placeable->getBaseTilePosition());
    markers_->attachAtNode(placeable->getNode(), placeable->getClip());
    TouchUtil::registerIn(placeable->getNode());
    G::inputMgr->registerForInputAction(bind(this, &Self::onStageTap));
    G::c2s->gameWillReload.addOnce(bind(placeable, &WorldObject::destroy));
}

Ref<WorldObject> AbstractPlacementBehaviour::inHand() {
    // Null during landing, so that place, when it asks, sees only a placement that has begun
    // since, as BuyPlacement does for the next piece.
    return current_ && !current_->isLanding_ ? current_->placeable_ : nullptr;
}

// --- On its way

void AbstractPlacementBehaviour::update() {
    // While locked, the marks, the tint and the ribbon keep their last state.
    if (!placeable_ || locked) return;
    const bool fits = bool(freeTileUnder(*placeable_));
    markers_->updatePosition(placeable_->getCurrentPosition());
    markers_->setCollision(!fits);
    // The refusal text is held weakly, as it may be gone by itself before the object fits.
    if (const auto refusal = refusal_.lock(); fits && refusal) refusal->dispose();
    if (HudRibbon::isAtObject(placeable_))
        refCast<EditRibbonBehaviour>(HudRibbon::getCurrentRibbon()->getBehaviour())->showWhetherItFits(fits);
}

void AbstractPlacementBehaviour::onStageTap(platform::TouchEvent& tap) {
    if (G::inputMgr->mouseMoved() || !placeable_ || locked || G::popwMgr->showsWindow()) return;
    if (isCovered({tap.stageX, tap.stageY})) return;
    placeable_->duringMovement(TouchUtil::offset);
    // Brings marks and ribbon up to date at once instead of with the next frame.
    update();
}

void AbstractPlacementBehaviour::lock() {
    // Has to come before the flag is set, since update does nothing once locked.
    if (current_) current_->update();
    locked = true;
}

// --- The end

void AbstractPlacementBehaviour::onClick() {
    const Ref<WorldObject> placeable = placeable_;
    if (!placeable) return;
    const Ref<Tile> tile = freeTileUnder(*placeable);
    if (!tile) return refuse(*placeable);
    const Ref<Self> self = this;  // landing may change the mode, or begin the next placement
    HudRibbon::destroyIfAtObject(placeable);
    // Set before place, which may begin the next placement: that one calls cleanup on this one,
    // and without the flag the object just landed would be undone.
    isLanding_ = true;
    place(*placeable, tile->coords);
    // Does nothing if a newer placement has already ended this one.
    cleanup();
}

void AbstractPlacementBehaviour::refuse(const WorldObject& placeable) {
    placeable.showFloatingText(G::cnt->getLockit(doesNotFitText));
    refusal_ = GUIFloatingText::lastOnMap();
    G::sndEffectMgr->playEffect("block");
}

void AbstractPlacementBehaviour::cleanup() {
    // Several signals lead here, and a placement that is no longer current has been cleaned up
    // before.
    if (current_ != this) return;
    // current_ may hold the last reference, so self keeps this object alive to the end of the
    // method. From here on inHand gives null, also while undo runs.
    const Ref<Self> self = std::exchange(current_, nullptr);
    markers_->clear();
    setObjectsTouchable(true);
    G::stateMgr->changed.remove(bind(this, &Self::cleanup));
    G::gui->bottomPanel->placingCancelled.remove(bind(this, &Self::cleanup));
    G::enterFrame.remove(bind(this, &Self::update));
    G::inputMgr->unregisterForInputAction(bind(this, &Self::onStageTap));

    // Emptied before the ribbon goes and undo runs, so whatever they set off finds nothing in
    // hand.
    const Ref<WorldObject> placeable = std::exchange(placeable_, nullptr);
    if (!placeable) return;
    HudRibbon::destroyIfAtObject(placeable);
    TouchUtil::unregisterIn(placeable->getNode());
    placeable->getDestroyedSignal().remove(bind(this, &Self::cleanup));
    // Once landed, the object outlives its placement, and a connection left here would destroy it
    // at the next reload.
    G::c2s->gameWillReload.remove(bind(placeable, &WorldObject::destroy));
    // An object that is already destroyed has nothing left to take back.
    if (!isLanding_ && !placeable->destroyed()) undo(*placeable);
}

}  // namespace fern
