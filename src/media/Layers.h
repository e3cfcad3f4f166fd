#pragma once

#include <vector>

#include "lumencore/scene/Node.h"

namespace fern {

// The scene's layers, from the bottom to the top. Whatever the game shows goes into one of these.
class Layers : public Object {
public:
    using Layer = Ref<lumencore::Node>;

    Layers();

    // --- The world: these move and zoom with the camera

    const Layer background = make<lumencore::Node>();
    const Layer fxBackground = make<lumencore::Node>();    // effects on the ground, marks below what is being placed
    const Layer paths = make<lumencore::Node>();           // flat things, sorted by place
    const Layer object = make<lumencore::Node>();          // everything that stands and walks, sorted by place
    const Layer expansionSigns = make<lumencore::Node>();  // fog and signs of land for sale, sorted by place
    const Layer balloon = make<lumencore::Node>();
    const Layer indicator = make<lumencore::Node>();       // signs over things
    const Layer move = make<lumencore::Node>();            // what is being placed, sorted by place
    const Layer ingameGuiLayer = make<lumencore::Node>();  // the bars of work; never touched
    const Layer ingameHudLayer = make<lumencore::Node>();  // ribbons
    const Layer dropLayer = make<lumencore::Node>();       // rewards; never touched
    const Layer textLayer = make<lumencore::Node>();       // floating texts; never touched
    const Layer debugLayer = make<lumencore::Node>();

    // --- The screen

    const Layer fxLayer = make<lumencore::Node>();  // zooms with the world, but does not move; never touched
    const Layer guiLayer = make<lumencore::Node>();
    const Layer popupLayer = make<lumencore::Node>();
    const Layer topBarLayer = make<lumencore::Node>();
    const Layer introLayer = make<lumencore::Node>();
    const Layer blendLayer = make<lumencore::Node>();  // the tutorial's spotlight
    const Layer tutorialLayer = make<lumencore::Node>();

    const std::vector<Layer> layers{background, fxBackground, paths,     object,         expansionSigns,
                                    balloon,    indicator,    move,      ingameGuiLayer, ingameHudLayer,
                                    dropLayer,  textLayer,    debugLayer};
    const std::vector<Layer> nonMovableLayers{fxLayer, guiLayer, popupLayer, topBarLayer, introLayer};

    // Draws a frame.
    void render();

    // A point p of the world is drawn at (p + (x, y)) * zoom.
    void setLayersPosition(double x, double y, double zoom);
    // Back to the place where nothing is moved. The zoom stays.
    void resetLayers();

    // --- Emptying. The owners keep what they put there.

    void reset();  // empties those of objects and paths
    void clearExpansionsSignsLayer();
    void clearTutorialLayers();
    void clearIngameGuiLayer();  // empties that of floating texts, too

    // --- Switching off and on

    void disableWorldTouching();  // no finger finds objects and paths
    void enableWorldTouching();
    void setTouchEnabled(bool enabled);  // the whole scene
    void disableWorldLayers();           // a window covers the screen
    void enableWorldLayers();
    void disableAllGameLayers();  // all but the intro's
    void enableAllGameLayers();

private:
    const Layer root_;
    const Layer worldLayers_ = make<lumencore::Node>();
    // All of the screen but the intro's.
    const std::vector<Layer> screenLayers_{fxLayer, guiLayer, popupLayer, topBarLayer, blendLayer, tutorialLayer};
};

}  // namespace fern
