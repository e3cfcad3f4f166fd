#pragma once

#include "platform/stage/Sprite.h"

namespace fern {

// Puts what it holds in a row or a column.
class Box : public platform::Sprite {
public:
    enum class Direction { across, down };
    explicit Box(Direction direction, double gap = 0) : direction_(direction), gap_(gap) {}

    void add(const Ref<DisplayObject>& item);
    void remove(DisplayObject* item);  // the others close up
    void arrange();                    // after an item changed its size

private:
    Direction direction_;
    double gap_;
};

}  // namespace fern
