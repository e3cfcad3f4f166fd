/*
 * Draws a bitmap at its own size from the origin and passes the bitmap's changes on as its own.
 */
#include "platform/stage/Picture.h"

#include <cairo.h>

#include "platform/stage/Canvas.h"

namespace fern::platform {

Picture::Picture(Ref<Bitmap> bitmap, bool smoothing) : smoothing_(smoothing) { setBitmap(std::move(bitmap)); }

void Picture::setBitmap(Ref<Bitmap> bitmap) {
    if (bitmap_ == bitmap) return;
    // The old bitmap must be let go before it is replaced, or it would go on reporting to this
    // picture.
    if (bitmap_) bitmap_->changed.remove(bind(this, &Picture::changed));
    bitmap_ = std::move(bitmap);
    if (bitmap_) bitmap_->changed.add(bind(this, &Picture::changed));
    changed();
}

void Picture::setSmoothing(bool smoothing) {
    if (std::exchange(smoothing_, smoothing) != smoothing) changed();
}

Rectangle Picture::ownBounds() const {
    return bitmap_ ? Rectangle{0, 0, double(bitmap_->width()), double(bitmap_->height())} : Rectangle();
}

void Picture::paint(cairo_t* canvas) const {
    // Without a bitmap there is nothing to paint, and `ownBounds` is empty.
    if (!bitmap_) return;
    Canvas::setPicture(canvas, *bitmap_, {}, smoothing_);
    cairo_rectangle(canvas, 0, 0, bitmap_->width(), bitmap_->height());
    cairo_fill(canvas);
}

}  // namespace fern::platform
