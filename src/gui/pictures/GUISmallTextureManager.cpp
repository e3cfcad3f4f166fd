/*
 * Loads the small copy of each sheet and hands it out. A null entry in copies_ means that the
 * sheet is known but its copy is not there yet: read fills it through a loader and onRead, while
 * readNow fills it on the spot when getSmallTexture cannot wait. reset empties the entries but
 * keeps their keys, from which reload reads them all again.
 */
#include "gui/pictures/GUISmallTextureManager.h"

#include "core/G.h"
#include "lumencore/Device.h"
#include "lumencore/loading/LoaderManager.h"
#include "media/TextureConfig.h"
#include "platform/io/Files.h"
#include "platform/io/ImageDecoder.h"

namespace fern {

void GUISmallTextureManager::loadSmallTexture(const std::string& sheet) {
    if (!copies_.try_emplace(sheet).second) return;
    if (G::device->isContextValid()) return read(sheet);
    G::device->addSingleTimeListener(lumencore::Device::CONTEXT_CREATED, bind(this, &GUISmallTextureManager::reload));
}

void GUISmallTextureManager::read(const std::string& sheet) {
    lumencore::LoaderManager& loaders = *G::device->loaderMgr;
    const std::string path = TextureConfig::getPopupSmallTextureURL(sheet), loaderName = path + "#" + sheet;
    // A sheet that has its loader is not requested twice, as when reload runs again before the
    // first one is done.
    if (loaders.getLoader(loaderName)) return;

    const lumencore::Listener done = bind(this, &GUISmallTextureManager::onRead, sheet, loaderName);
    if (TextureConfig::useCompressedPopupSmallTexture())
        loaders.startBinaryLoader(loaderName, path, false, done);
    else
        loaders.startBitmapLoader(loaderName, path, false, done);
}

void GUISmallTextureManager::onRead(const std::string& sheet, const std::string& loaderName) {
    // readNow may have been faster; its copy may already be on show, so it stays.
    if (copies_[sheet]) return;
    // With false, the copy stays on the GPU even when no widget uses it.
    const auto copy = make<GUITexture>("MINI#" + sheet, false);
    if (const auto file = G::device->loaderMgr->getBinaryLoader(loaderName))
        copy->setCompressedSource(file->takeByteArray());
    else
        copy->setBitmapSource(G::device->loaderMgr->getBitmapLoader(loaderName)->getBitmapData());
    copies_[sheet] = copy;
}

// A window that opens before its turn in the queue has come is laid out by the sizes of its pictures all the same.
void GUISmallTextureManager::readNow(const std::string& sheet) {
    const std::string path = TextureConfig::getPopupSmallTextureURL(sheet);
    if (!G::device->isContextValid() || !platform::Files::package().exists(path)) return;
    Bytes file = platform::Files::package().read(path);
    const auto copy = make<GUITexture>("MINI#" + sheet, false);
    if (TextureConfig::useCompressedPopupSmallTexture())
        copy->setCompressedSource(std::move(file));
    else
        copy->setBitmapSource(platform::decodeImage(file));
    copies_[sheet] = copy;
}

Ref<GUITexture> GUISmallTextureManager::getSmallTexture(const std::string& sheet) {
    // contains comes first because the brackets would add an unknown sheet, which reload would
    // then try to read. If readNow throws or finds no file, the entry stays null and the fallback
    // serves.
    if (copies_.contains(sheet) && !copies_[sheet]) guarded([&] { readNow(sheet); });
    if (const auto found = copies_.find(sheet); found != copies_.end() && found->second) return found->second;
    if (!fallback_) {
        fallback_ = make<GUITexture>("__FallbackTexture__", false);
        fallback_->setBitmapSource(make<platform::Bitmap>(2, 2, 0xffff0000));
    }
    return fallback_;
}

void GUISmallTextureManager::reset() {
    const auto drop = [](Ref<GUITexture>& texture) {
        // The entry is null before the users hear of it, so none of them can be handed the old
        // texture again.
        if (texture) std::exchange(texture, nullptr)->invalidate();
    };
    for (auto& [sheet, copy] : copies_) drop(copy);
    drop(fallback_);
}

void GUISmallTextureManager::reload() {
    for (const auto& [sheet, copy] : copies_) read(sheet);
}

}  // namespace fern
