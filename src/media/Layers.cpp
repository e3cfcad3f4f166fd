/*
 * Builds the tree of layers under the device's root node and changes it as a whole. The world's
 * layers hang from worldLayers_, so one node zooms, hides or returns them all, while the screen's
 * layers hang from the root itself. The order of adding is the order of drawing. Questions about
 * the ground start at the innermost node hit and climb towards the root until one is answered.
 */
#include "media/Layers.h"

#include "core/G.h"
#include "lumencore/Device.h"
#include "platform/stage/DoubleTap.h"
#include "platform/stage/Stage.h"
#include "world/placement/AbstractPlacementBehaviour.h"

namespace fern {

using platform::GroundQuestion;

namespace {

// Of the nodes under the finger, from the innermost outwards.
void ask(GroundQuestion& question) {
    Ref<lumencore::Node> node = G::device->rootNode->getHitNode(question.place.x, question.place.y);
    for (; node && !question.isAnswered(); node = node->parent()) node->dispatch(GroundQuestion::TYPE, question);
}

}  // namespace

Layers::Layers() : root_(G::device->rootNode) {
    root_->addChild(worldLayers_);
    for (const Layer& layer : {dropLayer, fxLayer, ingameGuiLayer, textLayer}) layer->touchEnabled = false;
    for (const Layer& layer : {paths, object, move, expansionSigns}) layer->setSortingEnabled(true);

    // The world was added first and so lies below all of these; blendLayer and tutorialLayer
    // follow to lie above them.
    for (const Layer& layer : nonMovableLayers) root_->addChild(layer);
    for (const Layer& layer : layers) worldLayers_->addChild(layer);
    root_->addChild(blendLayer);
    root_->addChild(tutorialLayer);

    AbstractPlacementBehaviour::objectLayers = {paths, object};

    // Each of several quick taps counts on the map and on the comic. What lies over the map has to want them:
    // `ButtonUtil::takeQuickTaps`.
    G::stage->addEventListener(GroundQuestion::TYPE, bind(this, &ask));
    // An empty answer still ends the climb in `ask`. Nodes inside these layers are asked earlier
    // and may answer differently.
    for (const Layer& layer : {ingameHudLayer, guiLayer, popupLayer, topBarLayer, tutorialLayer})
        layer->addListener(GroundQuestion::TYPE, unowned([](GroundQuestion& question) { question.answer(nullptr); }));
}

void Layers::render() {
    lumencore::Device& device = *G::device;
    device.clear();
    device.resetStateVariables();
    device.renderScene();
    device.present();
}

void Layers::setLayersPosition(double x, double y, double zoom) {
    // The zoom sits on the parent and the shift on its children, so the shift is zoomed too: a
    // point at 10 with x = 5 and zoom 2 is drawn at 30. fxLayer hangs from the root and needs the
    // zoom separately.
    worldLayers_->setScale(zoom);
    fxLayer->setScale(zoom);
    for (const Layer& layer : layers) layer->setPosition(x, y);
}

void Layers::resetLayers() {
    for (const Layer& layer : layers) layer->setPosition(0, 0);
    for (const Layer& layer : nonMovableLayers) layer->setPosition(0, 0);
}

void Layers::reset() {
    object->removeChildren();
    paths->removeChildren();
}

void Layers::clearExpansionsSignsLayer() { expansionSigns->removeChildren(); }

void Layers::clearTutorialLayers() {
    tutorialLayer->removeChildren();
    blendLayer->removeChildren();
}

void Layers::clearIngameGuiLayer() {
    ingameGuiLayer->removeChildren();
    textLayer->removeChildren();
}

void Layers::disableWorldTouching() { object->touchEnabled = paths->touchEnabled = false; }

void Layers::enableWorldTouching() { object->touchEnabled = paths->touchEnabled = true; }

void Layers::setTouchEnabled(bool enabled) { root_->touchEnabled = enabled; }

// The layers stay attached to worldLayers_, so their content and positions outlast the removal.
void Layers::disableWorldLayers() { root_->removeChild(worldLayers_); }

// Index 0 puts the world below the screen's layers again; addChild would draw it over them.
void Layers::enableWorldLayers() { root_->addChildAt(worldLayers_, 0); }

void Layers::disableAllGameLayers() {
    disableWorldLayers();
    for (const Layer& layer : screenLayers_) root_->removeChild(layer);
}

// The order of screenLayers_ matters here, as each one is added above the one before, with
// tutorialLayer on top.
void Layers::enableAllGameLayers() {
    enableWorldLayers();
    for (const Layer& layer : screenLayers_) root_->addChild(layer);
}

}  // namespace fern
