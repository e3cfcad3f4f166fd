#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The card of one language: its flag, its name, and a tick on the chosen one.
class FlagSlot : public GUIContainer {
public:
    static constexpr double width = 300, height = 200;

    explicit FlagSlot(const Value& language);

    Signal<> tapped;

    void setSelected(bool selected);

private:
    Ref<GUIContainer> highlight_, tick_;
};

}  // namespace fern
