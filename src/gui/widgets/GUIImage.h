#pragma once

#include <limits>

#include "gui/widgets/GUIContainer.h"

namespace fern {

// One picture of a sheet, or one made of a bitmap. `GUIAssets` fills it.
//
// Sizes are in design pixels, at whatever scale the picture was packed.
class GUIImage : public GUIContainer {
public:
    // What it loads again after a lost GPU context.
    struct RestoreParams {
        std::string fullName;
        bool center = false;
        Callback<> onComplete = {};  // empty once it has been called
    };

    double scaleX() const override { return scale_.x; }
    double scaleY() const override { return scale_.y; }
    void setScaleX(double scale) override;
    void setScaleY(double scale) override;

    // Before any scale or crop. Not a number until it has a picture.
    double originalImageWidth() const { return originalSize_.x; }
    double originalImageHeight() const { return originalSize_.y; }

    // Shows only so many pixels, unstretched: the left ones, or the lower ones.
    void cropWidth(double width);
    void cropHeight(double height);

    // Shrinks a larger picture into the box, now or when it comes.
    void setMaxWidth(int width) { setMaxSize(width, maxHeight_); }
    void setMaxHeight(int height) { setMaxSize(maxWidth_, height); }
    void setMaxSize(int width, int height);

    void setVerticesAlpha(double topLeft, double bottomLeft, double bottomRight, double topRight);
    void extendHitmask(double margin);  // its corners move outwards by this much

    // Of the picture alone; none without one.
    std::optional<Rectangle> localBounds() const override;
    std::optional<Rectangle> getBounds() const override;

    void reloadTextures() override;

    // --- Set before a texture

    double offsetX = 0, offsetY = 0;  // lead from the origin to the top left corner
    bool center = false;              // it lies on the origin, whatever the offset
    void setAssetScale(Point scale);  // the packed size over the designed one
    double corner = 0;                // when it is stretched, its corners keep their form, in this size
    Point cornerShare;                // the part of the picture's sides that its corners take

    RestoreParams restoreParams;
    RestoreParams webRestoreParams;  // names a picture from the web, which takes the place of the other when it comes
    int shownRequest = 0;            // the number of the request whose picture it shows

protected:
    Rectangle getImageRect(double width, double height) override;
    Rectangle getUVs() const override;

private:
    static constexpr double unknown = std::numeric_limits<double>::quiet_NaN();
    static constexpr int unlimited = std::numeric_limits<int>::max();

    void shrinkIntoBox();
    void applyHitmask();
    void shapeCorners();

    Point scale_{1, 1};  // what its owner asked for
    Point assetScale_{1, 1};
    Point originalSize_{unknown, unknown};
    std::optional<double> cropWidth_, cropHeight_;
    int maxWidth_ = unlimited, maxHeight_ = unlimited;
    double hitmaskThickness_ = 0;
};

}  // namespace fern
