#pragma once

#include "world/camera/tips/CameraToWorldObject.h"

namespace fern {

// The way to a box, whatever scratches inside.
class CameraToSquirrelBox : public CameraToWorldObject {
public:
    explicit CameraToSquirrelBox(const Ids& /*ignored*/ = {})
        : CameraToWorldObject(Ids{"skunk_box", "squirrel_box_1", "squirrel_box_2", "squirrel_box_3"}) {}
};

}  // namespace fern
