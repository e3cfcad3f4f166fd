#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The parts that the counters of resources are made of. A tap on any of their pictures asks for more.
struct CounterSlot {
    Ref<GUIImage> icon;
    Ref<GUIContainer> plus;
    Ref<GUITextField> amount;

    static CounterSlot build(GUIContainer& pictures, GUIContainer& labels, std::string_view iconName,
                             const lumencore::Listener& onTap);
    // Around a background of the caller's own, which ends at the "+".
    static CounterSlot around(GUIContainer& pictures, GUIContainer& labels, std::string_view iconName, int plusX,
                              const lumencore::Listener& onTap);
    static Ref<GUITextField> addAmount(GUIContainer& labels, int left, int right);
};

}  // namespace fern
