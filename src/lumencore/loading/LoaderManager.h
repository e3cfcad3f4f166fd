#pragma once

#include <deque>
#include <unordered_map>

#include "lumencore/loading/BatchedLoader.h"

namespace fern::lumencore {

struct LoaderStatus;

// The loaders by name, and the queue in which they wait.
//
// The queue works on the device's frames, for at most `TIME_LIMIT` milliseconds each: pictures first and the newest
// before the others, then all other files in order.
class LoaderManager : public Object {
public:
    static constexpr int TIME_LIMIT = 400;

    explicit LoaderManager(Device& device);

    // Registered under that name, else read from that address. Empty when there is none of that kind.
    Ref<Loader> getLoader(const std::string& nameOrUrl) const;
    Ref<BinaryLoader> getBinaryLoader(const std::string& nameOrUrl) const;
    Ref<BitmapLoader> getBitmapLoader(const std::string& nameOrUrl) const;
    Ref<TextLoader> getTextLoader(const std::string& nameOrUrl) const;

    // The loader of that name, made when there is none. The callback joins its listeners.
    Ref<BinaryLoader> createBinaryLoader(const std::string& name, const std::string& url, bool async,
                                         const Listener& onComplete = {});
    Ref<BitmapLoader> createBitmapLoader(const std::string& name, const std::string& url, bool async,
                                         const Listener& onComplete = {});
    Ref<TextLoader> createTextLoader(const std::string& name, const std::string& url, bool async,
                                     const Listener& onComplete = {});

    // The same, and a new loader is queued. One that was there loads again at once.
    Ref<BinaryLoader> startBinaryLoader(const std::string& name, const std::string& url, bool async,
                                        const Listener& onComplete = {});
    Ref<BitmapLoader> startBitmapLoader(const std::string& name, const std::string& url, bool async,
                                        const Listener& onComplete = {});
    Ref<TextLoader> startTextLoader(const std::string& name, const std::string& url, bool async,
                                    const Listener& onComplete = {});

    // The batch of that name, with these children more, started.
    Ref<BatchedLoader> startBatchedLoader(const std::string& name, const Listener& onComplete = {},
                                          const std::vector<Ref<Loader>>& children = {});

    // After a loss of the GPU context: forgets every loader but the unfinished ones that outlive it.
    void reset();

    void addToQueue(const Ref<Loader>& loader);
    void forget(Loader& loader);

private:
    template<class T>
    Ref<T> create(const std::string& name, const std::string& url, bool async, const Listener& onComplete);
    template<class T>
    Ref<T> start(const std::string& name, const std::string& url, bool async, const Listener& onComplete);

    void onStatusEvent(const LoaderStatus& status);
    void processQueue();

    Device& device_;
    std::unordered_map<std::string, Ref<Loader>> byName_;
    std::unordered_map<std::string, Ref<Loader>> byUrl_;  // of two with one address the later one
    std::deque<Ref<Loader>> queue_;
};

}  // namespace fern::lumencore
