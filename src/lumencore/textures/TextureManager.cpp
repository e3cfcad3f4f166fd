/*
 * Keeps textures by name and fills them from files. A request for an unknown name registers an
 * unloaded texture at once and queues a loader, which waits in pending_ until onFileRead() has
 * uploaded its data. Loaders report by name, so a name must have no old loader when a new texture
 * takes it over. library_ gives the files by name, and after a context loss it also decides which
 * textures are kept and read again. init() has to run before that, as the restoring uses
 * unloaded_.
 */
#include "lumencore/textures/TextureManager.h"

#include "lumencore/base/Log.h"
#include "lumencore/Device.h"
#include "lumencore/loading/LoaderManager.h"

namespace fern::lumencore {

using platform::Bitmap;

void TextureManager::init() {
    if (unloaded_) return;
    unloaded_ = make<UncompressedTextureResource>(device_, UNLOADED_TEXTURE_NAME);
    unloaded_->loadFromBitmapData(make<Bitmap>(2, 2));
    textures_[UNLOADED_TEXTURE_NAME] = unloaded_;
}

void TextureManager::loadTexturesConfigFromObject(const Value& library) {
    library_.clear();
    // A texture without an entry for this device profile is left out, and libraryFile() then
    // throws for it.
    for (const auto& [name, profiles] : library.members())
        if (const Value& entry = profiles[device_.deviceProfile]; entry.isObject()) library_[std::string(name)] = entry;
}

TextureManager::File TextureManager::libraryFile(const std::string& name) const {
    const auto entry = library_.find(name);
    if (entry == library_.end()) throw Error("Missing config for texture '" + name + "'");

    const std::string compressed = entry->second["compressedUrl"].toText();
    const std::string uncompressed = entry->second["uncompressedUrl"].toText();
    const bool hasChoice = !compressed.empty() && !uncompressed.empty();
    // With both files given the GPU decides; a compressed file alone is taken whatever the GPU
    // reads.
    if (hasChoice ? device_.gpu->readsBlocks() : !compressed.empty()) return {compressed, false};
    if (uncompressed.empty()) throw Error("Missing url in config for texture '" + name + "'");
    // An uncompressed file that is not a PNG is also read as a texture container.
    return {uncompressed, uncompressed.find(".png") != uncompressed.npos};
}

Ref<TextureResource> TextureManager::loadTexture(const std::string& name) {
    const auto found = textures_.find(name);
    // The library is asked only for a name that is not here yet, so textures made by other methods
    // need no entry in it.
    return found != textures_.end() ? found->second : load(name, libraryFile(name));
}

Ref<TextureResource> TextureManager::loadCompressedTexture(const std::string& name, const std::string& url) {
    // The name alone counts: a known one gives its texture even when the url differs.
    const auto found = textures_.find(name);
    return found != textures_.end() ? found->second : load(name, {url, false});
}

Ref<TextureResource> TextureManager::loadUncompressedTexture(const std::string& name, const std::string& url) {
    const auto found = textures_.find(name);
    return found != textures_.end() ? found->second : load(name, {url, true});
}

Ref<TextureResource> TextureManager::load(const std::string& name, const File& file) {
    Ref<TextureResource> texture;
    if (file.isPicture)
        texture = add<UncompressedTextureResource>(name);
    else
        texture = add<CompressedTextureResource>(name);
    readFile(*texture, file);
    return texture;
}

template<class T>
Ref<T> TextureManager::add(const std::string& name) {
    // A loader still reading for the old texture would otherwise deliver its data to the new one,
    // which it finds under the same name.
    stopReading(name);
    const Ref<T> texture = make<T>(device_, name);
    texture->initAsUnloaded();
    // Takes the place of an earlier texture without disposing of it; whoever holds that one keeps
    // it.
    textures_[name] = texture;
    return texture;
}

Ref<UncompressedTextureResource> TextureManager::createUncompressedTexture(const std::string& name) {
    return add<UncompressedTextureResource>(name);
}

Ref<CompressedTextureResource> TextureManager::createCompressedTexture(const std::string& name) {
    return add<CompressedTextureResource>(name);
}

Ref<UncompressedTextureResource> TextureManager::createTextureBitmapData(const std::string& name,
                                                                         const Ref<Bitmap>& bitmap) {
    const Ref<UncompressedTextureResource> texture = add<UncompressedTextureResource>(name);
    texture->loadFromBitmapData(bitmap);
    return texture;
}

void TextureManager::disposeTexture(const std::string& name) {
    stopReading(name);
    // Taken out of the map before it is disposed of, so that the name is free by then. The node
    // keeps the texture alive meanwhile.
    const auto node = textures_.extract(name);
    if (!node) return;
    node.mapped()->dispose();
    // In the background it is freed on the return, and has to live until then.
    if (!device_.isActive()) device_.addSingleTimeListener(Device::ACTIVATE, bind(this, [kept = node.mapped()] {}));
}

void TextureManager::readFile(TextureResource& texture, const File& file) {
    texture.isLoading = true;

    const std::string loaderName = file.url + "#" + texture.name();  // two textures may come from one file
    Ref<Loader> loader;
    if (file.isPicture)
        loader = device_.loaderMgr->createBitmapLoader(loaderName, file.url, false);
    else
        loader = device_.loaderMgr->createBinaryLoader(loaderName, file.url, false);
    loader->addListener(Loader::COMPLETE, bind(this, &TextureManager::onFileRead, texture.name()));
    loader->addListener(Loader::ERROR, bind(this, &TextureManager::finishReading, texture.name()));
    // Entered before the loader is queued, because onFileRead() looks it up with at(), which
    // throws for a missing name.
    pending_[texture.name()] = loader;
    loader->queue();
}

void TextureManager::stopReading(const std::string& name) {
    const auto found = pending_.find(name);
    if (found == pending_.end()) return;
    // Silences the loader first, so that unloading it cannot report back for this name.
    found->second->cleanListeners();
    finishReading(name);
}

void TextureManager::onFileRead(const std::string& name) {
    // The two references keep texture and loader alive while listeners of the upload may remove
    // both from the maps.
    const Ref<TextureResource> texture = textures_.at(name);
    const Ref<Loader> loader = pending_.at(name);
    texture->isLoading = false;
    guarded([&] { upload(*texture, *loader); });

    // Without a context the texture stays pending: it comes with the next one.
    if (device_.isContextValid()) finishReading(name);
}

void TextureManager::upload(TextureResource& texture, Loader& loader) {
    // Loader and texture have to be of the same kind, or the cast throws std::bad_cast. load()
    // picks the texture by isPicture, and readFile() picks the loader by the same flag.
    if (auto* picture = dynamic_cast<BitmapLoader*>(&loader))
        dynamic_cast<UncompressedTextureResource&>(texture).loadFromBitmapData(picture->getBitmapData());
    else
        dynamic_cast<CompressedTextureResource&>(texture).loadFromByteArray(
            dynamic_cast<BinaryLoader&>(loader).takeByteArray());

    loadingTime_ += loader.loadingTime();
    uploadingTime_ += texture.uploadTime();
    Log::print("Texture '" + loader.url() + "' loaded. (" + std::to_string(loader.loadingTime()) +
               "ms/up: " + std::to_string(texture.uploadTime()) + "ms)");
}

void TextureManager::finishReading(const std::string& name) {
    // Also reached when a file fails or its reading is stopped, so one bad file does not hold up
    // the event below. With three files pending, the event comes after the third has ended in one
    // way or another.
    const auto node = pending_.extract(name);
    if (!node) return;  // listeners of the upload may have disposed the texture
    node.mapped()->unload();
    if (const auto texture = textures_.find(name); texture != textures_.end()) texture->second->isLoading = false;
    if (pending_.empty()) device_.dispatch(Device::ALL_TEXTURES_UPLOADED);
}

void TextureManager::restoreAfterContextLoss() {
    // Dropped without the event, as the textures from the library are read again below and enter
    // themselves anew.
    pending_.clear();
    unloaded_->initAsUnloaded();
    unloaded_->loadFromBitmapData(make<Bitmap>(2, 2));

    std::erase_if(textures_, [&](const auto& entry) {
        const auto& [name, texture] = entry;
        if (texture == unloaded_) return false;
        texture->initAsUnloaded();
        // Textures without a library entry, such as those made from a bitmap, have no file to come
        // back from. They leave the map, and their holders are left with an unloaded texture.
        return !library_.contains(name);
    });
    // A second loop, because readFile() is meant for the textures that remain. It changes pending_
    // but not textures_, so the iteration stays valid.
    for (const auto& [name, texture] : textures_) {
        if (texture == unloaded_) continue;
        Log::print("TextureManager: Restoring texture '" + name + "'");
        readFile(*texture, libraryFile(name));
    }
}

}  // namespace fern::lumencore
