/*
 * Feeds picture loaders into one queue, which start() sets going and stopEverything() disposes of
 * and replaces by a new, running one.
 */
#include "media/LoadingManager.h"

#include "core/BuildConfig.h"
#include "core/log/Logger.h"

namespace fern {

LoadingManager::LoadingManager() { createMainLoader(); }

void LoadingManager::createMainLoader() {
    mainLoader_ = make<platform::ImageQueue>("mainLoader");
    mainLoader_->failed.add(unowned([](const std::string& reason) { Logger::warn("MainLoader ERROR: " + reason); }));
}

void LoadingManager::stopEverything() {
    mainLoader_->dispose();
    createMainLoader();
    start();
}

void LoadingManager::addLoaderToQueue(const Ref<platform::ImageLoader>& loader, bool autoLoad, Priority priority) {
    loader->setName(loader->url());
    // PRIORITIZE goes to the front like PREPEND, but enters with autoLoad off, because its load()
    // is called right below.
    if (priority == APPEND)
        mainLoader_->append(loader, autoLoad);
    else
        mainLoader_->prepend(loader, autoLoad && priority == PREPEND);
    if (autoLoad && priority == PRIORITIZE) loader->load();  // however busy the queue is
}

std::string LoadingManager::getFeedImageUrl(const std::string& size, const std::string& name) {
    return BuildConfig::staticURL + size + "/" + name;
}

}  // namespace fern
