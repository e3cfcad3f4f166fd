#pragma once

#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/io/Files.h"
#include "platform/io/HttpRequest.h"
#include "platform/stage/Bitmap.h"

namespace fern::platform {

// A picture to fetch from the web or from the package. It is known by its name until it is disposed of.
class ImageLoader : public Object {
public:
    enum class State { ready, loading, completed, failed, disposed };

    Signal<const Ref<Bitmap>&> completed;
    Signal<const std::string&> failed;  // with the reason

    // The alternate address is tried when the first one fails. Blanks and other strays in an address do no harm.
    explicit ImageLoader(std::string url, std::string alternateUrl = {});
    ~ImageLoader() override;

    static Ref<ImageLoader> find(std::string_view name);

    // Announces a completed picture again, and tries a failed one anew.
    void load();
    void dispose();  // gives up everything, the name included

    State state() const { return state_; }
    const std::string& url() const { return url_; }
    const std::string& name() const { return name_; }  // the address, until it is set
    void setName(std::string name) { name_ = std::move(name); }
    const Ref<Bitmap>& picture() const { return picture_; }

    WeakRef<Object> owner;              // whoever wants to find itself again from here
    int longestSide = Bitmap::maxSide;  // a picture that is wider or higher fails

private:
    friend class ImageQueue;
    void fetch(const std::string& url);
    void onRead(FileResult& file, int attempt);
    void onArrived(Bytes& bytes);
    void onDecoded(const Ref<Bitmap>& picture, const std::string& reason, int attempt);
    void onFailed(const std::string& reason);
    void announce();

    Signal<> ended_;  // a queue may load the next one

    std::string url_;
    std::string alternateUrl_;
    std::string name_;
    State state_ = State::ready;
    bool isTryingAlternate_ = false;
    int attempt_ = 0;  // tells apart the results of an abandoned attempt
    const Ref<HttpRequest> request_ = make<HttpRequest>();
    Ref<Bitmap> picture_;
};

// Loads pictures in order, a few at a time.
class ImageQueue : public Object {
public:
    Signal<const std::string&> failed;  // the reason of any failure in this queue

    explicit ImageQueue(std::string name, int mostAtOnce = 8) : name_(std::move(name)), mostAtOnce_(mostAtOnce) {}

    void start();
    // Each moves a loader that stands in the queue already. One that is not to be loaded waits for its own `load`.
    void append(const Ref<ImageLoader>& loader, bool isToLoad = true);
    void prepend(const Ref<ImageLoader>& loader, bool isToLoad = true);
    void dispose();  // with all its loaders

    const std::string& name() const { return name_; }

private:
    struct Entry {
        Ref<ImageLoader> loader;
        bool isToLoad;
    };
    void insert(const Ref<ImageLoader>& loader, bool isToLoad, bool inFront);
    void loadNext();
    void onFailed(const std::string& reason);

    std::string name_;
    int mostAtOnce_;
    bool isStarted_ = false;
    std::vector<Entry> entries_;
};

}  // namespace fern::platform
