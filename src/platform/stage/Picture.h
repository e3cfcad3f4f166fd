/*
 * Shows a bitmap as a display object, listening to it for changes as long as it is set.
 */
#pragma once

#include "platform/stage/Bitmap.h"
#include "platform/stage/DisplayObject.h"

namespace fern::platform {

// A bitmap on the display list.
class Picture : public DisplayObject {
public:
    explicit Picture(Ref<Bitmap> bitmap = nullptr, bool smoothing = true);

    const Ref<Bitmap>& bitmap() const { return bitmap_; }
    // Setting the same bitmap again does nothing; an empty one clears the picture.
    void setBitmap(Ref<Bitmap> bitmap);
    bool smoothing() const { return smoothing_; }
    void setSmoothing(bool smoothing);

protected:
    Rectangle ownBounds() const override;
    void paint(_cairo* canvas) const override;

private:
    Ref<Bitmap> bitmap_;
    bool smoothing_;
};

}  // namespace fern::platform
