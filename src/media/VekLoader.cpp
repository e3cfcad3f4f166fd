/*
 * Wraps one image loader, passes its picture on and repeats failed loads through the game timer.
 * `failed` goes out only when no retries are left.
 */
#include "media/VekLoader.h"

#include "core/G.h"
#include "core/time/TimeManager.h"

namespace fern {

using platform::ImageLoader;

namespace {

constexpr int allRetries = 30;

// Addresses that pass through a proxy end in the picture's own.
std::string alternateOf(const std::string& url) {
    // A single "http" is found at the same place from both ends, which means there is no second
    // address.
    const std::size_t last = url.rfind("http");
    return last == url.npos || last == url.find("http") ? "" : url.substr(last);
}

}  // namespace

VekLoader::VekLoader(const std::string& url) : loader_(make<ImageLoader>(url, alternateOf(url))), retries_(allRetries) {
    // `getVekLoader` follows this link back from the image loader to its wrapper.
    loader_->owner = this;
    loader_->completed.add(bind(this, [this](const Ref<platform::Bitmap>& picture) { completed.dispatch(picture); }));
    loader_->failed.add(bind(this, &VekLoader::onFailed));
}

Ref<VekLoader> VekLoader::getVekLoader(std::string_view url) {
    const Ref<ImageLoader> loader = ImageLoader::find(url);
    return loader ? refCast<VekLoader>(loader->owner.lock()) : nullptr;
}

void VekLoader::load() { G::loadMgr->addLoaderToQueue(loader_, true, priority); }

void VekLoader::onFailed() {
    if (retries_ == 0) return failed.dispatch();
    // Only the first failure sees the full 30 and is reported. The 31st finds 0 and gives up, as a
    // success does not refill the count.
    if (retries_-- == allRetries) G::handleContentError("loading_error", {{"url", loader_->name()}});
    G::timeMgr->timer.addOnce(bind(this, &VekLoader::load));
}

}  // namespace fern
