#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The card of one day in the chain of daily rewards.
class CollectionSlot : public GUIContainer {
public:
    enum class Mark { none, tick, cross };
    struct Day {
        Value reward;
        std::string label;
        Mark mark;
        bool isToday;
        bool isGold;  // the day of the week's own reward
    };

    static constexpr double height = 214;

    CollectionSlot(const Day& day, double width);
};

}  // namespace fern
