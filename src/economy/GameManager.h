#pragma once

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: the life of a village, from its building to its end.
class GameManager : public Object {
public:
    Signal<> onActivated;
    Signal<> onDeactivated;
    Signal<> villageDestroyed;
    Signal<> expansionUnfogged;

    void init() {}
    void prepare() {}
    void initGame(const Value&, const Value&) {}
    void destroyVillage(bool) {}
    void resetLayers() {}
    void onActivate() {}
    void onDeactivate() {}
};

}  // namespace fern
