#pragma once

#include "platform/io/ImageQueue.h"

namespace fern {

// The queue of pictures from outside the renderer.
class LoadingManager : public Object {
public:
    enum Priority { PRIORITIZE = 1, PREPEND = 2, APPEND = 3 };

    LoadingManager();

    void start() { mainLoader_->start(); }
    void stopEverything();  // and begins anew

    // A loader that is not to be loaded now only takes its place.
    void addLoaderToQueue(const Ref<platform::ImageLoader>& loader, bool autoLoad = true, Priority priority = APPEND);

    // Where a picture for posts at the social network is found.
    static std::string getFeedImageUrl(const std::string& size, const std::string& name);

private:
    void createMainLoader();

    Ref<platform::ImageQueue> mainLoader_;
};

}  // namespace fern
