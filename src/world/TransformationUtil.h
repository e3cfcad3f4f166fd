#pragma once

namespace fern {

// Placeholder: the way between tiles and the picture.
class TransformationUtil {
public:
    static void setTransformationMatrices() {}
};

}  // namespace fern
