#pragma once

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: visits to friends.
class VisitManager : public Object {
public:
    Value visitMacrosRawData;
    bool loadingVillage = false;
    Signal<> macrosInited;

    void initVisitMacros() {}
    void sendVisitorMacrosIfPossible() {}
    void showMacroMarkers() {}
    void stopAndHideMacros() {}
    void completeFriendVillageLoading() { loadingVillage = false; }
};

}  // namespace fern
