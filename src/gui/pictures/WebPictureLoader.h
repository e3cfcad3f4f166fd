#pragma once

#include <map>
#include <string>

#include "gui/pictures/ImageRequest.h"
#include "platform/io/ImageQueue.h"

namespace fern {

// Fetches pictures from the web, once for all images that wait for them. An image whose picture fails keeps what it
// shows, and the address is not tried again.
class WebPictureLoader : public Object {
public:
    static bool isAddress(std::string_view name) { return name.starts_with("http://") || name.starts_with("https://"); }

    void load(const ImageRequest& request);
    void reset() { fetches_.clear(); }

private:
    struct Fetch {
        Ref<platform::ImageLoader> loader;
        ImageRequests waiters;
    };

    void onLoaded(const Ref<platform::Bitmap>& picture, const std::string& address);
    void onFailed(const std::string& address);

    std::map<std::string, Fetch> fetches_;  // by address
};

}  // namespace fern
