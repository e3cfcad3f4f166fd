#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/stage/TimelineClip.h"

namespace fern {

class Throbber;
class VekLoader;

// Pictures and clips for the display list, by their names.
class AssetManager : public Object {
public:
    static constexpr double ICON_DIMENSION = 40;  // the height of icons

    AssetManager();
    ~AssetManager() override;

    // A new one; a still ring of dots when the package has none of that name.
    Ref<platform::TimelineClip> getAsset(std::string_view symbolId, bool switchAsset = true);
    Ref<platform::TimelineClip> getIcon(std::string_view id, double scale = 1);
    // At once for a real symbol; for a stand-in, when its symbol has come.
    void addOnCompleteListener(const Ref<platform::TimelineClip>& asset, const Callback<>& handler,
                               const Callback<const Ref<platform::TimelineClip>&>& updateReference = {});

    // Fetches a picture of the folder of images, or from the web, and puts it there. A ring turns meanwhile.
    void loadImageToContainer(std::string_view fileOrUrl, const Ref<platform::Container>& container,
                              const Callback<>& completeHandler = {});

private:
    struct Request {
        Ref<VekLoader> loader;
        std::vector<Ref<Throbber>> waiting;  // where the image is to be
        std::vector<Callback<>> handlers;    // each once, called whenever it has come
    };
    void onImageLoaded(const Ref<platform::Bitmap>& image, const std::string& url);
    void onImageFailed(const std::string& url);

    std::map<std::string, Request> images_;  // by address
};

}  // namespace fern
