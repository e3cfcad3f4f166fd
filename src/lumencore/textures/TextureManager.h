#pragma once

#include <unordered_map>

#include "lumencore/loading/Loader.h"
#include "lumencore/textures/CompressedTextureResource.h"
#include "lumencore/textures/UncompressedTextureResource.h"

namespace fern::lumencore {

// The textures by name. Those of the library are read when they are first asked for, and come back by themselves after
// a loss of the GPU context. All others belong to whoever made them, who makes them anew.
//
// `src/lumencore/FILES.md` describes the library and its files.
class TextureManager : public Object {
public:
    static constexpr const char* UNLOADED_TEXTURE_NAME = "__unloadedTexture__";

    explicit TextureManager(Device& device) : device_(device) {}
    void init();  // once there is a GPU context

    // Takes what the library lists for the device's profile.
    void loadTexturesConfigFromObject(const Value& library);

    // Throws for a name that the library does not serve.
    Ref<TextureResource> loadTexture(const std::string& name);
    Ref<TextureResource> loadCompressedTexture(const std::string& name, const std::string& url);
    Ref<TextureResource> loadUncompressedTexture(const std::string& name, const std::string& url);

    // New textures under a name, in place of an older one.
    Ref<UncompressedTextureResource> createTextureBitmapData(const std::string& name,
                                                             const Ref<platform::Bitmap>& bitmap);
    Ref<UncompressedTextureResource> createUncompressedTexture(const std::string& name);
    Ref<CompressedTextureResource> createCompressedTexture(const std::string& name);

    // Frees the texture and forgets the name.
    void disposeTexture(const std::string& name);

    // What textures show until they are loaded: 2 by 2 clear texels.
    const TextureResource& unloadedTexture() const { return *unloaded_; }

    bool isLoading() const { return !pending_.empty(); }

    // Sums over all files, in milliseconds.
    int loadingTime() const { return loadingTime_; }
    int uploadingTime() const { return uploadingTime_; }

    void restoreAfterContextLoss();

private:
    struct File {
        std::string url;
        bool isPicture;
    };
    File libraryFile(const std::string& name) const;

    template<class T>
    Ref<T> add(const std::string& name);
    Ref<TextureResource> load(const std::string& name, const File& file);

    void readFile(TextureResource& texture, const File& file);
    void stopReading(const std::string& name);
    void onFileRead(const std::string& name);
    void upload(TextureResource& texture, Loader& loader);
    void finishReading(const std::string& name);

    Device& device_;
    std::unordered_map<std::string, Ref<TextureResource>> textures_;
    std::unordered_map<std::string, Value> library_;
    std::unordered_map<std::string, Ref<Loader>> pending_;  // by texture name, until the texels are on the GPU
    Ref<UncompressedTextureResource> unloaded_;
    int loadingTime_ = 0;
    int uploadingTime_ = 0;
};

}  // namespace fern::lumencore
