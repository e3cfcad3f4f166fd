#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

// The card of one job. It charges for the job before it hands on its id.
class HeroJobSlot : public GridSlot {
public:
    HeroJobSlot(Value job, Point size, Callback<std::string> start);

private:
    void setupGraphics() override;
    void addLock(const Rectangle& view);
    void start();

    const Value job_;
    const Point size_;
    const Callback<std::string> start_;
    const std::optional<std::string> lockText_;  // why it cannot be done; decided once
};

}  // namespace fern
