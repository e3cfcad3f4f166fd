#pragma once

#include "gui/widgets/GUIContainer.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "world/IInteractable.h"

namespace fern {

class EnemiesFormation;
class IRibbonBehaviour;
class WorldObject;

// The strip of buttons below an object of the map; its behaviour says what is on it. There is one at a time, and the
// class keeps it alive. It follows its object and ends with it.
class HudRibbon : public GUIContainer {
public:
    // Each takes the place of the one that is open. All but the first close at a tap elsewhere. Boosts and state
    // changes are lists of rows.
    static void createEditRibbon(const Ref<WorldObject>& object, const Callback<>& acceptCallback);
    static void createBoostRibbon(const Ref<IInteractable>& object, const Value& boosts);
    static void createExpansionRibbon(const Ref<EnemiesFormation>& formation, const Value& boosts);
    static void createStateChangeRibbon(const Ref<WorldObject>& object, const Value& stateChanges);

    static Ref<HudRibbon> getCurrentRibbon() { return currentRibbon_; }
    static bool isAtObject(const Ref<IInteractable>& object);
    static void destroyIfAtObject(const Ref<IInteractable>& object);
    static void destroyIfNotAtObject(const Ref<IInteractable>& object);  // never the one for moving
    static void destroyCurrent();
    static bool takesTapAt(Point onScreen);
    static Point textPlaceAt(const IInteractable& object);  // above the strip, if one is open there

    Signal<> destroyed;

    const Ref<IRibbonBehaviour>& getBehaviour() const { return ribbonBehaviour_; }
    void destroy();

    // --- For its behaviour

    Ref<GUIContainer> addSign(Point place);  // lies over the object, while the rest of the ribbon stays beside it

    HudRibbon(const Ref<IInteractable>& object, const Ref<IRibbonBehaviour>& behaviour, bool hideOnClick);
    ~HudRibbon() override;

private:
    static void createRibbon(const Ref<IInteractable>& object, const Ref<IRibbonBehaviour>& behaviour,
                             bool hideOnClick);
    void init();
    void addStrip();
    void fitToZoom();
    void updatePosition();
    void onStageTap();

    static Ref<HudRibbon>& currentRibbon_;

    const WeakRef<IInteractable> targetObject_;
    const Ref<IRibbonBehaviour> ribbonBehaviour_;
    const bool hideOnClick_;
    bool mayHideFoot_ = false;       // of its thing, where that stands low on the screen
    bool keepsObjectsSign_ = false;  // it asks for another tap there
    Rectangle keptSign_;             // its room stays free while work hides it, else the buttons would jump
    Ref<GUIContainer> sign_;         // if there is one
    Point signPlace_;
    double size_ = 1;  // by which its parts are larger than they were made
    bool isDestroyed_ = false;
};

}  // namespace fern
