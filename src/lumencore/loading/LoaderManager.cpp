/*
 * Registers loaders by name and address and feeds them to the device's frames. A new loader goes
 * from `start` through its own `queue` into `addToQueue`, and `processQueue` calls its `load` on a
 * frame event. Background reads report back through the status signal, where `onStatusEvent` finds
 * the loader by its address. The registry and the queue hold references, so `forget` and `reset`
 * must clear both maps and the queue.
 */
#include "lumencore/loading/LoaderManager.h"

#include <algorithm>

#include "lumencore/Device.h"
#include "lumencore/loading/NativeLoaders.h"
#include "platform/run/Clock.h"

namespace fern::lumencore {

using platform::Clock;

LoaderManager::LoaderManager(Device& device) : device_(device) {
    device_.nativeLoaders->status.add(bind(this, &LoaderManager::onStatusEvent));
}

Ref<Loader> LoaderManager::getLoader(const std::string& nameOrUrl) const {
    for (const auto* loaders : {&byName_, &byUrl_})
        if (const auto found = loaders->find(nameOrUrl); found != loaders->end()) return found->second;
    return nullptr;
}

Ref<BinaryLoader> LoaderManager::getBinaryLoader(const std::string& nameOrUrl) const {
    return refCast<BinaryLoader>(getLoader(nameOrUrl));
}

Ref<BitmapLoader> LoaderManager::getBitmapLoader(const std::string& nameOrUrl) const {
    return refCast<BitmapLoader>(getLoader(nameOrUrl));
}

Ref<TextLoader> LoaderManager::getTextLoader(const std::string& nameOrUrl) const {
    return refCast<TextLoader>(getLoader(nameOrUrl));
}

template<class T>
Ref<T> LoaderManager::create(const std::string& name, const std::string& url, bool async, const Listener& onComplete) {
    // A known name keeps its loader, and the address and `async` given here are then unused.
    if (const auto found = byName_.find(name); found != byName_.end()) {
        const Ref<T> loader = refCast<T>(found->second);
        if (!loader) throw Error("The loader \"" + name + "\" is of another kind.");
        loader->addListener(Loader::COMPLETE, onComplete);
        return loader;
    }
    const Ref<T> loader = make<T>(device_, async, name, url, onComplete);
    // A second loader for the same address takes over the entry in `byUrl_`, while both stay under
    // their names.
    byName_[name] = byUrl_[url] = loader;
    return loader;
}

Ref<BinaryLoader> LoaderManager::createBinaryLoader(const std::string& name, const std::string& url, bool async,
                                                    const Listener& onComplete) {
    return create<BinaryLoader>(name, url, async, onComplete);
}

Ref<BitmapLoader> LoaderManager::createBitmapLoader(const std::string& name, const std::string& url, bool async,
                                                    const Listener& onComplete) {
    return create<BitmapLoader>(name, url, async, onComplete);
}

Ref<TextLoader> LoaderManager::createTextLoader(const std::string& name, const std::string& url, bool async,
                                                const Listener& onComplete) {
    return create<TextLoader>(name, url, async, onComplete);
}

template<class T>
Ref<T> LoaderManager::start(const std::string& name, const std::string& url, bool async, const Listener& onComplete) {
    // Asked before `create`, which registers the name and would make a new loader look old.
    const bool isNew = !byName_.contains(name);
    const Ref<T> loader = create<T>(name, url, async, onComplete);
    isNew ? loader->queue() : loader->load();
    return loader;
}

Ref<BinaryLoader> LoaderManager::startBinaryLoader(const std::string& name, const std::string& url, bool async,
                                                   const Listener& onComplete) {
    return start<BinaryLoader>(name, url, async, onComplete);
}

Ref<BitmapLoader> LoaderManager::startBitmapLoader(const std::string& name, const std::string& url, bool async,
                                                   const Listener& onComplete) {
    return start<BitmapLoader>(name, url, async, onComplete);
}

Ref<TextLoader> LoaderManager::startTextLoader(const std::string& name, const std::string& url, bool async,
                                               const Listener& onComplete) {
    return start<TextLoader>(name, url, async, onComplete);
}

Ref<BatchedLoader> LoaderManager::startBatchedLoader(const std::string& name, const Listener& onComplete,
                                                     const std::vector<Ref<Loader>>& children) {
    Ref<BatchedLoader> batch = refCast<BatchedLoader>(getLoader(name));
    if (!batch) {
        batch = make<BatchedLoader>(device_, name, "", onComplete);
        // Goes under its name only: a batch reads no file of its own, so no status event has to
        // find it.
        byName_[name] = batch;
    }
    batch->addChildren(children);
    // A started batch has already started the new children in `addChildren`; loading it again
    // would restart those still pending.
    if (!children.empty() && !batch->hasStarted()) batch->load();
    return batch;
}

void LoaderManager::reset() {
    // Kept is only a loader that outlives the context and is still loading or queued; a completed
    // one goes even with the flag set.
    const auto isLeft = [](const Ref<Loader>& loader) { return !loader->outlivesContext || !loader->isUnderWay(); };
    // Must come before the maps are cleared, since it reaches the loaders through `byName_`.
    for (const auto& [name, loader] : byName_)
        if (isLeft(loader)) loader->cleanListeners();
    std::erase_if(byUrl_, [&](const auto& entry) { return isLeft(entry.second); });
    std::erase_if(byName_, [&](const auto& entry) { return isLeft(entry.second); });
    std::erase_if(queue_, isLeft);
}

void LoaderManager::forget(Loader& loader) {
    const auto erase = [&](auto& loaders, const std::string& key) {
        // The entry may by now belong to another loader with the same key, which must stay.
        if (const auto found = loaders.find(key); found != loaders.end() && found->second == &loader)
            loaders.erase(found);
    };
    erase(byName_, loader.name());
    erase(byUrl_, loader.url());
    std::erase(queue_, &loader);
}

void LoaderManager::onStatusEvent(const LoaderStatus& status) {
    const auto found = byUrl_.find(status.level);
    if (found == byUrl_.end()) return;
    // Holds the loader while its listeners run, as one of them may unload it.
    const Ref<Loader> loader = found->second;
    status.code == LoaderStatus::loadedFile ? loader->onLoaderComplete() : loader->onLoaderError(status.code);
}

void LoaderManager::addToQueue(const Ref<Loader>& loader) {
    if (std::find(queue_.begin(), queue_.end(), loader) != queue_.end()) return;
    if (queue_.empty()) device_.addListener(Device::ENTER_FRAME, bind(this, &LoaderManager::processQueue));
    // With a text T waiting, adding pictures A and then B gives B, A, T.
    loader->isPicture() ? queue_.push_front(loader) : queue_.push_back(loader);
}

void LoaderManager::processQueue() {
    const std::int64_t begin = Clock::now();
    // The limit is tested between loads, not during one: loads of 150 ms start at 0, 150 and 300,
    // and at 450 the next is left for another frame.
    while (!queue_.empty() && Clock::now() - begin < TIME_LIMIT) {
        const Ref<Loader> next = queue_.front();
        // Taken off first, so a load that queues itself again is not turned away as a duplicate.
        queue_.pop_front();
        guarded([&] { next->load(); });
    }
    if (queue_.empty()) device_.removeListener(Device::ENTER_FRAME, bind(this, &LoaderManager::processQueue));
}

}  // namespace fern::lumencore
