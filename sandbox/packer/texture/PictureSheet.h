#pragma once

#include <vector>

#include "sandbox/packer/paint/Picture.h"
#include "sandbox/packer/texture/Atlas.h"

namespace fern::packer {

// Pictures that share a texture. Equal ones lie there once. The pictures themselves stay with the caller.
class PictureSheet {
public:
    // Each picture begins `inset` texels inside a cell of a grid of `gap`, and is that far from the next one.
    PictureSheet(int largestSide, int gap, int inset) : largestSide_(largestSide), gap_(gap), inset_(inset) {}

    // Takes all of them, or none when there is no room.
    bool add(const std::vector<Picture>& pictures);

    int width() const { return atlas_.page.width * gap_; }
    int height() const { return atlas_.page.height * gap_; }
    Atlas::Place placeOf(const Picture& picture) const;
    Picture compose() const;

private:
    int largestSide_;
    int gap_;
    int inset_;
    std::vector<const Picture*> pictures_;
    Atlas atlas_;  // measured in cells of `gap_` texels
};

}  // namespace fern::packer
