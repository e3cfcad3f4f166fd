/*
 * Keeps one fetch per address, along with the requests that wait for it. A request starts a loader
 * or joins the one under way; success takes the fetch out of the map, gives the bitmap to the
 * images that still want it, and completes the requests last.
 */
#include "gui/pictures/WebPictureLoader.h"

#include <cmath>

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "media/LoadingManager.h"

namespace fern {

using platform::Bitmap;
using platform::ImageLoader;

void WebPictureLoader::load(const ImageRequest& request) {
    const std::string& address = request.fullName();
    Fetch& fetch = fetches_[address];
    // A failed loader stays in the map as a mark until `reset`, and turns later requests away
    // before they join.
    if (fetch.loader && fetch.loader->state() == ImageLoader::State::failed) return;
    fetch.waiters.push_back(request);
    // A loader still at work serves the new waiter too. A disposed one is replaced, and its
    // waiters stay for the successor.
    if (fetch.loader && fetch.loader->state() != ImageLoader::State::disposed) return;

    fetch.loader = make<ImageLoader>(address);
    fetch.loader->longestSide = 1024;  // other players choose these pictures
    fetch.loader->completed.add(bind(this, &WebPictureLoader::onLoaded, address));
    fetch.loader->failed.add(bind(this, &WebPictureLoader::onFailed, address));
    G::loadMgr->addLoaderToQueue(fetch.loader);
}

void WebPictureLoader::onLoaded(const Ref<Bitmap>& loaded, const std::string& address) {
    const auto entry = fetches_.extract(address);
    if (!entry) return;
    const Fetch& fetch = entry.mapped();
    const Ref<Bitmap> picture = loaded;
    const int width = picture->width(), height = picture->height();
    for (const ImageRequest& request : fetch.waiters) {
        const Ref<GUIImage> image = request.claimImage();
        if (!image || image->isDisposed()) continue;
        if (request.center()) {
            // A width of 101 gives -51, since the half, 50.5, is rounded up to a whole number.
            image->offsetX = -std::ceil(width / 2.0);
            image->offsetY = -std::ceil(height / 2.0);
        }
        GUIAssets::setImageBitmapData(address, *image, picture);
    }
    fetch.loader->dispose();
    for (const ImageRequest& request : fetch.waiters) request.complete();
}

void WebPictureLoader::onFailed(const std::string& address) {
    if (const auto found = fetches_.find(address); found != fetches_.end()) found->second.waiters.clear();
}

}  // namespace fern
