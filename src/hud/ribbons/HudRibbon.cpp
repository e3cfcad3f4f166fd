/*
 * Opens one ribbon at a time for an object of the map and holds it beside that object until it is
 * closed. createRibbon ends the old ribbon, stores the new one in currentRibbon_ and calls init,
 * which builds the strip and the behaviour's graphics and then attaches the node to the HUD layer.
 * From then on updatePosition runs on each frame and whenever the object moves, and asks
 * RibbonRoom how far to shift. destroy takes back the registrations and clears currentRibbon_.
 */
#include "hud/ribbons/HudRibbon.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/PerGame.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "hud/MobileGUI.h"
#include "hud/MobileUIScale.h"
#include "hud/ribbons/BoostRibbonBehaviour.h"
#include "hud/ribbons/EditRibbonBehaviour.h"
#include "hud/ribbons/ExpansionRibbonBehaviour.h"
#include "hud/ribbons/RibbonRoom.h"
#include "hud/ribbons/StateChangeRibbonBehaviour.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "platform/stage/Stage.h"
#include "world/IActionObject.h"
#include "world/IndicatorManager.h"
#include "world/input/UserInputManager.h"
#include "world/tasks/WorkBar.h"

namespace fern {

namespace {
constexpr int beforeTheMap = 100;  // which forgets that a tap has ended a drag
constexpr int buttonPitch = 70, pitchWithAmounts = 92;

// What the strip is made of, and half its least width.
constexpr struct Paper {
    const char *roll, *sheet;
    int least;
} bare{"paper_edit_fill_2", "paper_edit_fill_1", 0}, withCaption{"paper_caption_fill_2", "paper_caption_fill_1", 76},
    withHint{"paper_hint_fill_2", "paper_hint_fill_1", 124};

constexpr int aboveObject = 50;   // where a ribbon hangs
constexpr int heightOfName = 42;  // above a sign

Rectangle moved(const Rectangle& box, Point way) { return {box.x + way.x, box.y + way.y, box.width, box.height}; }

// Unites the node's parts, skipping empty slots, and applies its position and scale, so the result
// is in the coordinates of its parent. Rotation is left out.
Rectangle pictureOf(const lumencore::Node& node) {
    Rectangle picture;
    for (int slot = 0; slot < node.numRenderables(); ++slot) {
        if (!node.getRenderable(slot)) continue;
        const lumencore::Bounds& part = node.getRenderable(slot)->getBounds();
        picture = picture.united({part.left, part.top, part.width(), part.height()});
    }
    return Matrix::placed(node.x(), node.y(), node.scaleX(), node.scaleY(), 0).apply(picture);
}

Rectangle pictureOf(const IInteractable& thing) {
    Rectangle picture;
    for (const Ref<lumencore::Node>& figure : thing.figures()) picture = picture.united(pictureOf(*figure));
    const lumencore::Node& place = *thing.getNode();
    return picture.isEmpty() ? Rectangle{double(place.x()), double(place.y())} : picture;  // nothing is loaded yet
}

Rectangle workBarOf(const IInteractable& thing) {
    const auto* target = dynamic_cast<const IActionObject*>(&thing);
    return target ? WorkBar::boundsOver(*target) : Rectangle();
}

// Null for an object that is not an IActionObject.
Ref<WorldHudIndicator3d> signOf(const IInteractable& thing) {
    const auto* target = dynamic_cast<const IActionObject*>(&thing);
    return target ? target->getIndicator() : nullptr;
}

// Else the tap came by its sign, or by the arrow that points at it.
bool isHitItself(const IInteractable& thing) {
    // Climbs from the node under the pointer towards the root; the object is hit when its own node
    // lies on that path.
    const lumencore::Node* hit = G::layers->object->getHitNode(G::stage->mouseX(), G::stage->mouseY());
    while (hit && hit != thing.getNode().get()) hit = hit->parent();
    return hit;
}

}  // namespace

Ref<HudRibbon>& HudRibbon::currentRibbon_ = perGame<Ref<HudRibbon>>();

// --- The one that is open

void HudRibbon::createEditRibbon(const Ref<WorldObject>& object, const Callback<>& acceptCallback) {
    createRibbon(object, make<EditRibbonBehaviour>(object, acceptCallback), false);
}

void HudRibbon::createBoostRibbon(const Ref<IInteractable>& object, const Value& boosts) {
    createRibbon(object, make<BoostRibbonBehaviour>(object, boosts), true);
}

void HudRibbon::createExpansionRibbon(const Ref<EnemiesFormation>& formation, const Value& boosts) {
    createRibbon(formation, make<ExpansionRibbonBehaviour>(formation, boosts), true);
}

void HudRibbon::createStateChangeRibbon(const Ref<WorldObject>& object, const Value& stateChanges) {
    createRibbon(object, make<StateChangeRibbonBehaviour>(object, stateChanges), true);
}

void HudRibbon::createRibbon(const Ref<IInteractable>& object, const Ref<IRibbonBehaviour>& behaviour,
                             bool hideOnClick) {
    destroyCurrent();
    // Stored before init, because a behaviour may close the ribbon during its setup and destroy
    // then clears currentRibbon_. The local reference keeps the ribbon alive until init returns.
    const Ref<HudRibbon> ribbon = currentRibbon_ = make<HudRibbon>(object, behaviour, hideOnClick);
    ribbon->init();
}

bool HudRibbon::isAtObject(const Ref<IInteractable>& object) {
    return currentRibbon_ && currentRibbon_->targetObject_ == object.get();
}

void HudRibbon::destroyIfAtObject(const Ref<IInteractable>& object) {
    if (isAtObject(object)) destroyCurrent();
}

void HudRibbon::destroyIfNotAtObject(const Ref<IInteractable>& object) {
    if (currentRibbon_ && currentRibbon_->hideOnClick_ && !isAtObject(object)) destroyCurrent();
}

bool HudRibbon::takesTapAt(Point onScreen) {
    // While the HUD layer has its touches switched off, the ribbon takes no tap.
    return currentRibbon_ && G::layers->ingameHudLayer->touchEnabled &&
           currentRibbon_->node->getHitNode(onScreen.x, onScreen.y);
}

Point HudRibbon::textPlaceAt(const IInteractable& object) {
    const bool hasRibbon = currentRibbon_ && currentRibbon_->targetObject_ == &object && currentRibbon_->visible();
    const Ref<lumencore::Node> place = hasRibbon ? currentRibbon_->node : object.getNode();
    // Takes back the offset that updatePosition puts in: an object at y 300 has its ribbon's home
    // at 250, and 250 + 50 is 300 again.
    return {double(place->x()), double(place->y() + (hasRibbon ? aboveObject : 0))};
}

void HudRibbon::destroyCurrent() {
    if (currentRibbon_) currentRibbon_->destroy();
}

// --- A ribbon

HudRibbon::HudRibbon(const Ref<IInteractable>& object, const Ref<IRibbonBehaviour>& behaviour, bool hideOnClick)
    : targetObject_(object), ribbonBehaviour_(behaviour), hideOnClick_(hideOnClick) {
    // destroy removes these with the same bindings, so whatever is added here needs its
    // counterpart there.
    object->addPositionUpdatedListener(bind(this, &HudRibbon::updatePosition));
    object->getDestroyedSignal().add(bind(this, &HudRibbon::destroy));
    if (hideOnClick) G::inputMgr->registerForInputAction(bind(this, &HudRibbon::onStageTap), beforeTheMap);
    G::enterFrame.add(bind(this, &HudRibbon::updatePosition));
}

HudRibbon::~HudRibbon() = default;

void HudRibbon::init() {
    // Of what stands behind a house, the sign is all that a finger can reach.
    keepsObjectsSign_ = ribbonBehaviour_->getHint() && !isHitItself(*targetObject_.lock());
    G::gui->topPanel->raiseBoards();  // one of them would hide what is high on the screen
    addStrip();
    ribbonBehaviour_->setupAdditionalGraphics(*this);
    // The behaviour may have closed the ribbon in its setup. Attaching the node now would leave it
    // on the layer, since a second destroy does nothing.
    if (isDestroyed_) return;
    // Comes before the node is attached, so that the ribbon is not shown at its initial place
    // first.
    updatePosition();
    G::layers->ingameHudLayer->addChild(node);
}

// Where there is a caption the paper is longer, and wide enough for it.
void HudRibbon::addStrip() {
    const std::vector<Ref<GUIContainer>> buttons = ribbonBehaviour_->getButtons();
    if (buttons.empty()) return;
    mayHideFoot_ = hideOnClick_;  // else the player looks for a place for the thing
    const int caption = ribbonBehaviour_->getCaption(), hint = ribbonBehaviour_->getHint();
    const Paper& paper = hint ? withHint : caption ? withCaption : bare;
    const int pitch = caption ? pitchWithAmounts : buttonPitch;
    // Three buttons without a caption give half = 105, and the paper reaches from -105 to 105. One
    // button with caption and hint gives only 46, so the least width sets end to 124.
    const int half = pitch * int(buttons.size()) / 2, end = std::max(half, paper.least), inner = end - 20;

    const Ref<GUIContainer> strip = addGroup({1, 127, 0.85});
    strip->addImage(paper.roll, {end, -4});
    strip->addImage(paper.roll, {-end, -4, -1, 1});
    // Sheets 15 apart fill the space between the rolls: for inner = 85 they stand from -70 to 80.
    for (int x = 15 - inner; x < inner; x += 15)
        strip->addImage(paper.sheet, {x, 1})
            ->addListener("touchTap", bind(ribbonBehaviour_, &IRibbonBehaviour::onPaperTapped));
    int line = 36;
    for (const int text : {caption, hint}) {
        if (text) strip->addText("thick_info", {-inner - 4, line, 2 * inner + 8, 30}, G::cnt->getLockit(text));
        // Advances for a missing text too, so the hint has a fixed line: caption at 36, hint at
        // 63.
        line += 27;
    }
    // From the right, so that the wide reach of "accept" lies beneath its neighbour and takes no taps from it.
    for (int place = int(buttons.size()) - 1; place >= 0; --place) {
        const Ref<GUIContainer>& button = buttons[std::size_t(place)];
        // Centres the row: three buttons at a pitch of 70 stand at -70, 0 and 70. The button's own
        // scale is passed on, so that cancel and accept stay as small as their behaviour made
        // them.
        strip->add(button, {pitch / 2 - half + place * pitch, 0, button->scaleX(), button->scaleY()});
    }
}

Ref<GUIContainer> HudRibbon::addSign(Point place) {
    signPlace_ = place;
    return sign_ = addGroup(place);
}

void HudRibbon::fitToZoom() {
    // The exchange stores the new size and yields the old one, so change is their ratio: going
    // from 1 to 1.5 multiplies by 1.5, and from 1.5 to 1.2 by 0.8. Multiplying keeps each part's
    // own factor, such as the 0.85 of the strip.
    const double size = G::uiScale->getMapTextScale(), change = size / std::exchange(size_, size);
    if (change != 1)
        for (const Ref<GUIContainer>& part : children()) part->setScale(part->scaleX() * change);
}

// Its pictures may still be loading, and the view moves as well as the object.
void HudRibbon::updatePosition() {
    const Ref<IInteractable> object = targetObject_.lock();
    // Without an object or its node there is nothing to follow, and the ribbon stays where it is.
    if (!object || !object->getNode()) return;
    fitToZoom();
    const Point home{double(object->getNode()->x()), double(object->getNode()->y() - aboveObject)};
    Rectangle picture = pictureOf(*object);
    // The ribbon for moving passes the object's whole picture as well; the others pass an empty
    // box with the point.
    G::newIndicatorMgr->giveWayTo(home, hideOnClick_ ? Rectangle() : picture);
    if (const auto sign = keepsObjectsSign_ ? signOf(*object) : nullptr) {
        sign->setRoom(1);
        // Kept relative to home, so that it moves with the object, and united with what was there,
        // so that it never shrinks while the ribbon is open.
        keptSign_ = keptSign_.united(moved(pictureOf(*sign->node), {-home.x, -home.y}));
    }
    // The top edge stays, so only the lower half may be covered: a picture from 100 to 180 counts
    // as 100 to 140.
    if (mayHideFoot_) picture.height /= 2;
    // The hint asks for more taps, and the bar shows what they do.
    RibbonRoom room(picture.united(moved(keptSign_, home)),
                    ribbonBehaviour_->getHint() ? workBarOf(*object) : Rectangle());

    Point signWay;
    if (sign_) {
        // Measured from signPlace_ and not from the sign's present position, which the last line
        // of this method changes; otherwise the shifts would add up from frame to frame.
        Rectangle sign = moved(sign_->localBounds().value(), signPlace_);
        // Extends the box upward and leaves its lower edge: y 10 with height 30 becomes -32 with
        // 72, and both end at 40.
        sign.y -= heightOfName;
        sign.height += heightOfName;
        signWay = room.wayOver(moved(sign, home));
    }
    Rectangle scroll;
    // All parts but the sign are placed as one box. Parts without bounds are skipped.
    for (const Ref<GUIContainer>& part : children())
        if (const auto box = part == sign_ ? std::nullopt : part->localBounds())
            scroll = scroll.united(moved(*box, {double(part->x()), double(part->y())}));
    const Point way = room.wayBeside(moved(scroll, home));

    setPosition(home.x + way.x, home.y + way.y);
    // The sign is a child and would share the ribbon's shift, so that is subtracted: with way.x =
    // 30 and signWay.x = 10 it moves by -20 inside the ribbon, which is 10 on the map.
    if (sign_) sign_->setPosition(signPlace_.x + signWay.x - way.x, signPlace_.y + signWay.y - way.y);
}

void HudRibbon::onStageTap() {
    if (G::inputMgr->deleteClick || G::inputMgr->isZooming()) return;  // the end of a drag or a pinch
    if (node->getHitNode(G::stage->mouseX(), G::stage->mouseY())) return;
    // A target that has been pointed at keeps its ribbon; a target that is gone does not.
    if (const Ref<IInteractable> target = targetObject_.lock(); !target || !target->hasBeenPointed()) destroy();
}

void HudRibbon::destroy() {
    // A second call, such as one from a listener during the first, ends here.
    if (std::exchange(isDestroyed_, true)) return;
    // currentRibbon_ may hold the last reference, so this one keeps the ribbon alive until its
    // listeners have been told.
    const Ref<HudRibbon> self = this;
    G::inputMgr->unregisterForInputAction(bind(this, &HudRibbon::onStageTap));
    G::enterFrame.remove(bind(this, &HudRibbon::updatePosition));
    if (const Ref<IInteractable> target = targetObject_.lock()) {
        target->removePositionUpdatedListener(bind(this, &HudRibbon::updatePosition));
        target->getDestroyedSignal().remove(bind(this, &HudRibbon::destroy));
    }
    node->detachFromParent();
    G::newIndicatorMgr->takePlaceAgain();
    dispose();
    ribbonBehaviour_->destroy();
    // Cleared before the signal goes out, so that a listener finds no open ribbon and one that it
    // opens is not wiped here.
    currentRibbon_ = nullptr;
    destroyed.dispatch();
    destroyed.removeAll();
}

}  // namespace fern
