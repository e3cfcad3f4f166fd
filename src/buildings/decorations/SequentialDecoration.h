#pragma once

#include "buildings/decorations/Decoration.h"
#include "buildings/decorations/Joint.h"

namespace fern {

// Placeholder: joining up while it is being placed. Paths, fences and rivers show the picture that fits their
// neighbours.
class SequentialDecoration : public Decoration {
public:
    using Decoration::Decoration;

    // Of a saved one in the start village.
    static std::string previewAnimation(Joint joint, int column, int row);

    std::string_view getClassName() const override { return "SequentialDecoration"; }
    Joint getJoint() const { return jointOf(data); }
    void updateSequentialStatus(bool updateNeighbours = true);

protected:
    Ref<lumencore::Node> getLayer() const override;
};

}  // namespace fern
