/*
 * Puts texture sheets on the GPU and hands them to the image requests that asked for them. A sheet
 * that the texture manager holds is shown at once; otherwise the request joins the entry in
 * `loads_` under the texture's name, and the first to join starts the read. The bytes then become
 * a texture uploaded in slices, and the end of that, or a failure, takes the entry out and serves
 * its waiters. Waiters of a preview go on to the full sheet, so one request may pass through two
 * entries. Idle means that the map is empty.
 */
#include "gui/pictures/SheetLoader.h"

#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/pictures/GUITextureManager.h"
#include "link/ClientToServer.h"
#include "lumencore/Device.h"
#include "lumencore/loading/LoaderManager.h"
#include "media/TextureConfig.h"
#include "platform/run/Loop.h"

namespace fern {

SheetLoader::SheetLoader() {
    G::c2s->gameWillReload.add(bind(this, [this] { idle_.removeAll(); }));
}

bool SheetLoader::showIfThere(const std::string& sheet, const ImageRequest& request) {
    const Ref<GUITexture> texture = G::guiTextureManager->getTexture(sheet);
    if (!texture) return false;
    request.showRegion(texture, TextureConfig::getPopupTextureScale(sheet));
    request.complete();
    return true;
}

void SheetLoader::load(const std::string& sheet, const ImageRequest& request) {
    if (showIfThere(sheet, request)) return;
    const std::string previewName = sheet + std::string(GUITextureManager::PREVIEW);
    // A preview is shown at the scale configured for the full sheet. With the full sheet already
    // under way, no preview is fetched, and the request joins the waiters of the full one.
    if (const Ref<GUITexture> preview = G::guiTextureManager->getTexture(previewName))
        request.showRegion(preview, TextureConfig::getPopupTextureScale(sheet));
    else if (TextureConfig::usePreviewTexture(sheet) && !loads_.contains(sheet))
        return wait(previewName, sheet, TextureConfig::getPopupPreviewTextureURL(sheet), request);
    loadWithoutPreview(sheet, request);
}

void SheetLoader::loadWithoutPreview(const std::string& sheet, const ImageRequest& request) {
    // Looks again first, because the sheet may have arrived while its preview was loading.
    if (!showIfThere(sheet, request)) wait(sheet, sheet, TextureConfig::getPopupTextureURL(sheet), request);
}

void SheetLoader::wait(const std::string& name, const std::string& sheet, const std::string& path,
                       const ImageRequest& request) {
    // `try_emplace` leaves an existing entry alone, so two requests for one name make one entry
    // with two waiters and a single read. The entry is there before the read starts, as `onRead`
    // looks it up with `at`, which throws for an unknown name.
    const auto [load, isNew] = loads_.try_emplace(name, Load{sheet, path, {}});
    load->second.waiters.push_back(request);
    if (!isNew) return;
    const auto file = G::device->loaderMgr->startBinaryLoader(path, path, true, bind(this, &SheetLoader::onRead, name));
    file->addListener(lumencore::Loader::ERROR, bind(this, &SheetLoader::onFailed, name));
}

void SheetLoader::onRead(const std::string& name) {
    Load& load = loads_.at(name);
    load.uploading = make<GUITexture>(name);
    try {
        load.uploading->setCompressedSourceInSlices(G::device->loaderMgr->getBinaryLoader(load.path)->takeByteArray(),
                                                    bind(this, &SheetLoader::onUploaded, name));
    } catch (const std::exception& error) {
        Logger::warn(error.what());
        load.uploading->checkIfUsed();
        return onFailed(name);
    }
    endRead(load.path);
}

void SheetLoader::onUploaded(const std::string& name) {
    // The entry leaves the map before its waiters are served, so what they ask for next sees this
    // load as finished. After a reset there may be no entry, and nothing is left to do.
    const auto entry = loads_.extract(name);
    if (!entry) return;
    const Load& load = entry.mapped();
    const bool isPreview = name != load.sheet;
    G::guiTextureManager->addTexture(load.uploading);
    if (!isPreview) Logger::warn("Popup texture " + name + " uploaded!");

    // All take the texture before any callback runs, which might dispose of its only user.
    for (const ImageRequest& request : load.waiters)
        request.showRegion(load.uploading, TextureConfig::getPopupTextureScale(load.sheet));
    // After a preview each request moves on to the full sheet, which puts a new entry into the
    // map. That is why idleness is reported only at the end.
    for (const ImageRequest& request : load.waiters)
        isPreview ? loadWithoutPreview(load.sheet, request) : request.complete();
    load.uploading->checkIfUsed();
    reportIfIdle();
}

void SheetLoader::onFailed(const std::string& name) {
    const Load load = std::move(loads_.extract(name).mapped());
    Logger::error("The sheet " + load.path + " cannot be read.");
    endRead(load.path);
    // Without its preview a sheet can still be shown, so the waiters go straight to the full one.
    if (name != load.sheet)  // only its preview
        for (const ImageRequest& request : load.waiters) loadWithoutPreview(load.sheet, request);
    reportIfIdle();
}

void SheetLoader::endRead(const std::string& path) {
    if (const auto file = G::device->loaderMgr->getLoader(path)) file->unload();
}

void SheetLoader::whenIdle(const Callback<>& callback) {
    // With nothing under way the callback runs within this call, otherwise once, at the next
    // report.
    if (loads_.empty()) return callback();
    idle_.addOnce(callback);
}

void SheetLoader::reportIfIdle() {
    if (loads_.empty()) idle_.dispatch();
}

// The images ask again before this frame ends, and whoever waits for them goes on waiting.
void SheetLoader::reset() {
    loads_.clear();
    // If the map has filled again by then, `reportIfIdle` stays silent and the callbacks are kept
    // for a later report.
    platform::Loop::deliver(bind(this, &SheetLoader::reportIfIdle));
}

}  // namespace fern
