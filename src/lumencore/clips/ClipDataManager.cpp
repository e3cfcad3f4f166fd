/*
 * Finds a clip's file in the library, queues a loader for it and returns the clip at once, still
 * empty. When the file is there, `onFileRead` fills that same object, so those who already hold it
 * learn of the outcome through its events.
 */
#include "lumencore/clips/ClipDataManager.h"

#include "lumencore/Device.h"
#include "lumencore/loading/LoaderManager.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/base/Utf.h"

namespace fern::lumencore {

Ref<ClipData> ClipDataManager::getClipData(const std::string& name) {
    if (const auto found = clips_.find(name); found != clips_.end()) return found->second;

    // Stored before `path` can throw, which is why a second request for an unknown name finds the
    // empty clip here.
    const Ref<ClipData> clip = clips_[name] = make<ClipData>();
    const std::string url = path(name);
    const std::string loaderName = url + "#" + name;  // two clips may come from one file
    const Ref<Loader> loader = device_.loaderMgr->createBinaryLoader(
        loaderName, url, false, bind(this, &ClipDataManager::onFileRead, loaderName, clip));
    loader->addSingleTimeListener(Loader::ERROR, bind(clip, [clip = clip.get()] { clip->dispatch(ClipData::FAILED); }));
    loader->outlivesContext = true;
    loader->queue();
    return clip;
}

std::string ClipDataManager::path(const std::string& name) const {
    const Value& files = library_[name];
    if (files.isNothing()) throw Error("No clipData for name '" + name + "'.");
    const Value& file = files[device_.deviceProfile];
    if (file.isNothing()) throw Error("No clipData for profile '" + device_.deviceProfile + "' for '" + name + "'.");
    // A path such as "hero.full" is read as "hero.amf".
    return replaceFirst(file.toText(), ".full", ".amf");
}

void ClipDataManager::onFileRead(const std::string& loaderName, const Ref<ClipData>& clip) {
    const Ref<BinaryLoader> loader = device_.loaderMgr->getBinaryLoader(loaderName);
    guarded([&] { clip->fromObject(loader->getAMF3(), *device_.textureMgr); });
    loader->unload();
    // The clip still being unloaded is the sign that reading failed; its listeners hear of that
    // after the loader was released.
    if (!clip->isLoaded()) clip->dispatch(ClipData::FAILED);
}

}  // namespace fern::lumencore
