#pragma once

#include <cstdint>

#include "lumencore/base/Notifier.h"

namespace fern::lumencore {

class Hitmask;
class Node;

// A box in the units of a node.
struct Bounds {
    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;

    double width() const { return right - left; }
    double height() const { return bottom - top; }
    bool operator==(const Bounds&) const = default;
};

// Something that a node shows.
class Renderable : public Notifier {
public:
    // What draws it. In the order in which the renderers are called.
    enum class Kind : std::uint8_t { clip, image, text, debugSprite, shape, particles, nativeText };

    Kind typeId() const { return kind_; }
    Node* node() const { return node_; }  // null while it is attached to none

    // What must touch the screen for it to be drawn.
    virtual const Bounds& getBounds() = 0;
    // Where it can be touched; null when it cannot.
    virtual Hitmask* getHitmask() { return nullptr; }

protected:
    explicit Renderable(Kind kind) : kind_(kind) {}

private:
    friend class Node;

    const Kind kind_;
    Node* node_ = nullptr;
};

}  // namespace fern::lumencore
