/*
 * Reads the package's library files in one batch and hands their contents to the texture, clip and
 * font managers and to the popup textures. `load` starts the batch, its completion leads to
 * `onLoaded`, and that calls `install` before it announces success. A loading error or an
 * exception while installing ends in `failed` instead, after which `load` can be called again.
 */
#include "startup/EngineFiles.h"

#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/pictures/GUITextureManager.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/loading/LoaderManager.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/textures/TextureManager.h"
#include "media/TextureConfig.h"

namespace fern {

using lumencore::BatchedLoader;
using lumencore::Loader;

namespace {

// `name` is the key under which `install` looks the file up in the batch, so a change here needs
// the same change there.
struct File {
    const char* name;
    const char* path;
};
constexpr File libraries[] = {
    {"texturesLibrary", "our_assets/config/texturesLibrary.cfg"},
    {"notepadTexturesLibrary", "our_assets/config/notepadTexturesLibrary.cfg"},
    {"fontsTexturesLibrary", "our_assets/config/fontsTexturesLibrary.cfg"},
    {"clipLibrary", "our_assets/config/clipLibrary.cfg"},
    {"notepadClipLibrary", "our_assets/config/notepadClipLibrary.cfg"},
    {"fontsLibrary", "our_assets/config/fontsLibrary.cfg"},
    {"introClipLibrary", "our_intro/config/clipLibrary.cfg"},
    {"introTexturesLibrary", "our_intro/config/texturesLibrary.cfg"},
};
constexpr File sheetMaps[] = {
    {"popupsConfigLoader", "textures/popups_ios/file_map.amf"},
    {"popupsDescriptionLoader", "textures/popups_ios/image_map.amf"},
};

// All entries of several libraries; of two with one name the later one holds.
Value merged(const BatchedLoader& files, std::initializer_list<const char*> names) {
    Value all = Value::object();
    for (const char* name : names) {
        const Value library = files.getTextChild(name)->getJSON();
        // `set` replaces an earlier entry, so the order of `names` decides: a texture listed only
        // in `texturesLibrary` and `introTexturesLibrary` gets the description of the latter.
        for (const auto [entry, description] : library.members()) all.set(entry, description);
    }
    return all;
}

}  // namespace

void EngineFiles::load() {
    std::vector<Ref<Loader>> files;
    for (const File& file : libraries)
        files.push_back(G::device->loaderMgr->createTextLoader(file.name, file.path, true));
    for (const File& file : sheetMaps)
        files.push_back(G::device->loaderMgr->createBinaryLoader(file.name, file.path, true));

    // A new batch for each attempt, so nothing of a failed one is left in it.
    batch_ = make<BatchedLoader>(*G::device, "requiredFilesLoader");
    batch_->stopOnError = true;
    batch_->addListener(Loader::COMPLETE, bind(this, &EngineFiles::onLoaded));
    batch_->addListener(Loader::ERROR, bind(this, [this] { failed.dispatch(); }));
    batch_->addChildren(files);
    batch_->load();
}

void EngineFiles::onLoaded() {
    Logger::warn("Engine cfg files loaded.");
    try {
        // An exception from here counts as a failed load, too; the batch is then kept until the
        // next `load` replaces it.
        install();
    } catch (const std::exception& error) {
        Logger::error(std::string("A library of the package is damaged: ") + error.what());
        return failed.dispatch();
    }
    // `install` reads straight from the batch, so it can be let go only now.
    batch_ = nullptr;
    Logger::warn("All engine files loaded.");
    installed.dispatch();
}

void EngineFiles::install() {
    Logger::warn("Initializing engine resources.");
    const BatchedLoader& files = *batch_;
    // An attempt that failed halfway may have left names here.
    introTextureNames_.clear();
    const Value introTextures = files.getTextChild("introTexturesLibrary")->getJSON();
    // Kept as strings of their own, since the parsed library ends with this method.
    for (const auto [name, description] : introTextures.members()) introTextureNames_.emplace_back(name);

    G::device->textureMgr->loadTexturesConfigFromObject(
        merged(files, {"texturesLibrary", "notepadTexturesLibrary", "introTexturesLibrary", "fontsTexturesLibrary"}));
    G::device->clipDataMgr->loadClipDataConfigFromObject(
        merged(files, {"clipLibrary", "notepadClipLibrary", "introClipLibrary"}));
    G::device->fontMgr->loadFontsConfigFromObject(files.getTextChild("fontsLibrary")->getJSON());

    Logger::warn("Initializing popup resources.");
    TextureConfig::popupTextureFormats = files.getBinaryChild("popupsConfigLoader")->getAMF3();
    G::guiTextureManager->loadRegionsMapFromAMF(files.getBinaryChild("popupsDescriptionLoader")->getAMF3());
}

}  // namespace fern
