/*
 * Ties an image to a wish and a rising number, by which late pictures are told from current ones.
 * showRegion puts a picture on the image unless a newer request has shown one, and complete runs
 * the callback. The image is held weakly, so a request does not keep it alive.
 */
#include "gui/pictures/ImageRequest.h"

#include <cmath>

#include "core/G.h"
#include "core/PerGame.h"
#include "gui/pictures/GUITextureManager.h"

namespace fern {

namespace {

int& requestsSoFar = perGame(0);

}  // namespace

ImageRequest::ImageRequest(GUIImage& image, GUIImage::RestoreParams wish)
    : image_(&image), wish_(std::move(wish)), number_(++requestsSoFar) {}

Ref<GUIImage> ImageRequest::claimImage() const {
    const Ref<GUIImage> image = image_.lock();
    // Equal numbers pass, so that one request can show the blurred copy and later the sheet. Once
    // request 8 has shown something, request 7 gets null.
    if (!image || image->shownRequest > number_) return nullptr;
    image->shownRequest = number_;
    return image;
}

void ImageRequest::showRegion(const Ref<GUITexture>& sheet, double textureScale) const {
    const Ref<GUIImage> image = claimImage();
    const GUITextureManager::Graphics* region = G::guiTextureManager->getGraphicsByAssetName(fullName());
    if (!image || !region) return;
    image->offsetX = std::floor(region->offset.x);
    image->offsetY = std::floor(region->offset.y);
    image->setAssetScale(region->scale);
    image->center = center();
    image->corner = region->corner;
    image->cornerShare = region->cornerShare;
    image->setTexture(sheet, region->rect, textureScale);
}

void ImageRequest::complete() const {
    // The callback is taken off the image first, so that a reload does not run it again; a newer
    // wish with another callback keeps it. It runs even if the image is gone.
    if (const Ref<GUIImage> image = image_.lock())
        for (GUIImage::RestoreParams* params : {&image->restoreParams, &image->webRestoreParams})
            if (params->onComplete == wish_.onComplete) params->onComplete = nullptr;
    guarded(wish_.onComplete);
}

}  // namespace fern
