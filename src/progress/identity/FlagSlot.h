#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The card of one language: its flag, and its name or the tick.
class FlagSlot : public GUIContainer {
public:
    explicit FlagSlot(const Value& language);

    Signal<> tapped;

    void setSelected(bool selected);

private:
    Ref<GUIContainer> highlight_, name_, tick_;
};

}  // namespace fern
