#pragma once

#include <string>
#include <vector>

#include "gui/widgets/GUIImage.h"

namespace fern {

// One image's wish for a picture. Of two wishes of one image the later wins, whichever picture comes first.
class ImageRequest {
public:
    ImageRequest(GUIImage& image, GUIImage::RestoreParams wish);

    const std::string& fullName() const { return wish_.fullName; }
    bool center() const { return wish_.center; }

    // The image, to give it this picture. Empty when it is gone or shows a later one.
    Ref<GUIImage> claimImage() const;
    void showRegion(const Ref<GUITexture>& sheet, double textureScale) const;
    void complete() const;  // the picture is as sharp as it gets

private:
    WeakRef<GUIImage> image_;
    GUIImage::RestoreParams wish_;
    int number_;
};

using ImageRequests = std::vector<ImageRequest>;

}  // namespace fern
