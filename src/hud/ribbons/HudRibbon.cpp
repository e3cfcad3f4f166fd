#include "hud/ribbons/HudRibbon.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/PerGame.h"
#include "hud/MobileGUI.h"
#include "hud/MobileUIScale.h"
#include "hud/ribbons/BoostRibbonBehaviour.h"
#include "hud/ribbons/EditRibbonBehaviour.h"
#include "hud/ribbons/ExpansionRibbonBehaviour.h"
#include "hud/ribbons/StateChangeRibbonBehaviour.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "world/IndicatorManager.h"
#include "world/input/UserInputManager.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {
constexpr int beforeTheMap = 100;  // which forgets that a tap has ended a drag
constexpr int buttonPitch = 70, pitchWithAmounts = 92, leastWithCaption = 76;

constexpr int aboveObject = 50;      // where a ribbon hangs
constexpr double lowerEdge = 170;    // of the strip, below the ribbon's place
constexpr double longestRise = 220;  // at most above the object
constexpr double panelHeight = 125;  // of the bottom panel while something is placed, in its own units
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
    return currentRibbon_ && G::layers->ingameHudLayer->touchEnabled &&
           currentRibbon_->node->getHitNode(onScreen.x, onScreen.y);
}

Point HudRibbon::textPlaceAt(const IInteractable& object) {
    const Ref<lumencore::Node> target = object.getNode();
    const bool hasRibbon = currentRibbon_ && currentRibbon_->targetObject_ == &object;
    return {double(target->x()), double(hasRibbon ? currentRibbon_->node->y() + aboveObject : target->y())};
}

void HudRibbon::destroyCurrent() {
    if (currentRibbon_) currentRibbon_->destroy();
}

// --- A ribbon

HudRibbon::HudRibbon(const Ref<IInteractable>& object, const Ref<IRibbonBehaviour>& behaviour, bool hideOnClick)
    : targetObject_(object), ribbonBehaviour_(behaviour), hideOnClick_(hideOnClick) {
    object->addPositionUpdatedListener(bind(this, &HudRibbon::updatePosition));
    object->getDestroyedSignal().add(bind(this, &HudRibbon::destroy));
    if (hideOnClick)
        G::inputMgr->registerForInputAction(bind(this, &HudRibbon::onStageTap), beforeTheMap);
    else
        G::enterFrame.add(bind(this, &HudRibbon::updatePosition));  // the view moves, too
}

HudRibbon::~HudRibbon() = default;

void HudRibbon::init() {
    G::gui->topPanel->raiseBoards();  // one of them would hide what is high on the screen
    addStrip();
    ribbonBehaviour_->setupAdditionalGraphics(*this);
    if (isDestroyed_) return;
    updatePosition();
    G::layers->ingameHudLayer->addChild(node);
    G::newIndicatorMgr->giveWayTo({double(node->x()), double(node->y())});
}

// Where there is a caption the paper is longer, and wide enough for it.
void HudRibbon::addStrip() {
    const std::vector<Ref<GUIContainer>> buttons = ribbonBehaviour_->getButtons();
    if (buttons.empty()) return;
    const int caption = ribbonBehaviour_->getCaption();
    const int least = caption ? leastWithCaption : 0, pitch = caption ? pitchWithAmounts : buttonPitch;
    const int half = pitch * int(buttons.size()) / 2, end = std::max(half, least), inner = end - 20;

    const Ref<GUIContainer> strip = addGroup({1, 127, 0.85});
    const char *roll = caption ? "paper_caption_fill_2" : "paper_edit_fill_2",
               *sheet = caption ? "paper_caption_fill_1" : "paper_edit_fill_1";
    strip->addImage(roll, {end, -4});
    strip->addImage(roll, {-end, -4, -1, 1});
    for (int x = 15 - inner; x < inner; x += 15)
        strip->addImage(sheet, {x, 1})
            ->addListener("touchTap", bind(ribbonBehaviour_, &IRibbonBehaviour::onPaperTapped));
    if (caption) strip->addText("thick_info", {-inner - 4, 36, 2 * inner + 8, 30}, G::cnt->getLockit(caption));
    // From the right, so that the wide reach of "accept" lies beneath its neighbour and takes no taps from it.
    for (int place = int(buttons.size()) - 1; place >= 0; --place) {
        const Ref<GUIContainer>& button = buttons[std::size_t(place)];
        strip->add(button, {pitch / 2 - half + place * pitch, 0, button->scaleX(), button->scaleY()});
    }
}

// The buttons for placing rise above the panel that tells of them.
void HudRibbon::updatePosition() {
    const Ref<lumencore::Node> target = targetObject_.lock()->getNode();
    double y = target->y() - aboveObject;
    if (!hideOnClick_) {
        const double panelTop = G::stage->fullScreenHeight() - panelHeight * G::uiScale->bottomPanelScale;
        const double lowest = TransformationUtil::stageToWorld({0, panelTop}).y - lowerEdge;
        y = std::clamp(lowest, y - longestRise, y);
    }
    node->setPosition(target->x(), y);
}

void HudRibbon::onStageTap() {
    if (node->getHitNode(G::stage->mouseX(), G::stage->mouseY()) || G::inputMgr->deleteClick) return;
    if (const Ref<IInteractable> target = targetObject_.lock(); !target || !target->hasBeenPointed()) destroy();
}

void HudRibbon::destroy() {
    if (std::exchange(isDestroyed_, true)) return;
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
    currentRibbon_ = nullptr;
    destroyed.dispatch();
    destroyed.removeAll();
}

}  // namespace fern
