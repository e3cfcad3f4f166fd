/*
 * Hands out clips by symbol and puts pictures into containers. A symbol that cannot be created is
 * replaced by a ThrobberNew, which addOnCompleteListener recognizes by its type. Pictures are kept
 * track of by full address in images_: calls for the same address share a loader, and each adds a
 * ring that onImageLoaded exchanges for the picture.
 */
#include "media/AssetManager.h"

#include <algorithm>

#include "core/Config.h"
#include "core/G.h"
#include "gui/display/Throbber.h"
#include "gui/display/ThrobberNew.h"
#include "media/VekLoader.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Symbols.h"
#include "social/PartnerManager.h"

namespace fern {

using platform::TimelineClip;

AssetManager::AssetManager() = default;
AssetManager::~AssetManager() = default;

Ref<TimelineClip> AssetManager::getAsset(std::string_view symbolId, bool switchAsset) {
    if (const auto clip = platform::Symbols::create<TimelineClip>(symbolId)) return clip;
    const auto standIn = make<ThrobberNew>(symbolId, "", switchAsset);
    standIn->stopTurning();  // nothing is on its way
    return standIn;
}

void AssetManager::addOnCompleteListener(const Ref<TimelineClip>& asset, const Callback<>& handler,
                                         const Callback<const Ref<TimelineClip>&>& updateReference) {
    const auto standIn = refCast<ThrobberNew>(asset);
    // A real clip has nothing to wait for, so updateReference is not used for it.
    if (!standIn) return handler();
    standIn->updateReference = updateReference;
    standIn->loaded.addOnce(handler);
}

Ref<TimelineClip> AssetManager::getIcon(std::string_view id, double scale) {
    // Both names lead to the one icon that the partner sets.
    const bool isPremium = id == "premium" || id == "currency_premium";
    const auto icon = getAsset(isPremium ? std::string_view(G::partnerMgr->premiumIconId) : id);
    icon->setScale(scale);
    return icon;
}

void AssetManager::loadImageToContainer(std::string_view fileOrUrl, const Ref<platform::Container>& container,
                                        const Callback<>& completeHandler) {
    // A name with "://" in it is taken as it is; "a.png" gets the folder of images in front.
    const bool isUrl = fileOrUrl.find("://") != fileOrUrl.npos;
    const std::string url = (isUrl ? "" : std::string(Config::IMAGES)) + std::string(fileOrUrl);
    Request& request = images_[url];
    // A new entry has no loader yet. When a disposed one is replaced, the entry keeps its handlers
    // and rings.
    if (!request.loader || request.loader->status() == platform::ImageLoader::State::disposed) {
        request.loader = make<VekLoader>(url);
        request.loader->completed.add(bind(this, &AssetManager::onImageLoaded, url));
        request.loader->failed.add(bind(this, &AssetManager::onImageFailed, url));
    }
    // Removing the same handler before adding it keeps it in the list once, however often the
    // picture is asked for.
    std::erase_if(request.handlers,
                  [&](const Callback<>& known) { return !known.alive() || known == completeHandler; });
    request.handlers.push_back(completeHandler);
    request.waiting.push_back(make<Throbber>());
    container->addChild(request.waiting.back());
    // Comes last, so that the ring and the handler are in place whenever the loader reports.
    request.loader->load();
}

void AssetManager::onImageLoaded(const Ref<platform::Bitmap>& image, const std::string& url) {
    // Emptying the list keeps a later completion from placing these pictures again. A ring that
    // has left the display list gets none.
    for (const Ref<Throbber>& place : std::exchange(images_[url].waiting, {})) {
        if (place->parent()) place->parent()->addChild(make<platform::Picture>(image));
        place->removeFromParent();
    }
    // Works on a copy, because a handler may ask for the same picture and so change the list.
    for (const Callback<>& handler : std::vector(images_[url].handlers)) guarded(handler);
}

// The address is forgotten together with its handlers, which are not called. Asking again starts
// with a new loader.
void AssetManager::onImageFailed(const std::string& url) {
    for (const Ref<Throbber>& place : images_.extract(url).mapped().waiting) place->removeFromParent();
    G::handleContentError("loading_error", {{"url", url}});
}

}  // namespace fern
