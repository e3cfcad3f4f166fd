#pragma once

#include <vector>

#include "platform/base/Object.h"

namespace fern {

class GUIContainer;
class HudRibbon;

// What a ribbon shows, and what its buttons do. It lives as long as its ribbon.
class IRibbonBehaviour : public Object {
public:
    virtual std::vector<Ref<GUIContainer>> getButtons() = 0;  // without any there is no strip
    virtual int getCaption() const { return 0; }              // text id, for the lower part of the strip
    virtual int getHint() const { return 0; }                 // text id, below the caption
    virtual void onPaperTapped() {}                           // beside the buttons
    virtual void setupAdditionalGraphics(HudRibbon&) {}       // it may close the ribbon
    virtual void destroy() {}
};

}  // namespace fern
