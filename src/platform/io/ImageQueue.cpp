/*
 * Fetches pictures by web address or package path, decodes them and announces the result, several
 * at a time. A load passes through fetch, onRead or the request's signal, onArrived and onDecoded;
 * a failure on the way goes to onFailed, which turns once to the alternate address. Completion,
 * final failure and disposal dispatch ended_, by which the queue starts its next entry. An attempt
 * number and the state keep late results from changing a loader that has moved on.
 */
#include "platform/io/ImageQueue.h"

#include <algorithm>

#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "platform/run/Loop.h"

namespace fern::platform {

namespace {

constexpr std::size_t largestWebPicture = 8 << 20;  // bytes

// The list stays on the heap for good, so loaders destroyed while the program ends can still take
// themselves out of it. Its pointers own nothing.
std::vector<ImageLoader*>& everyLoader() {
    static auto* list = new std::vector<ImageLoader*>;
    return *list;
}

bool isWebAddress(std::string_view url) { return url.starts_with("http://") || url.starts_with("https://"); }

}  // namespace

ImageLoader::ImageLoader(std::string url, std::string alternateUrl)
    : url_(std::move(url)), alternateUrl_(std::move(alternateUrl)), name_(url_) {
    everyLoader().push_back(this);
    request_->completed.add(bind(this, &ImageLoader::onArrived));
    request_->failed.add(bind(this, [this](const HttpFailure& failure) { onFailed(failure.text); }));
}

ImageLoader::~ImageLoader() { std::erase(everyLoader(), this); }

Ref<ImageLoader> ImageLoader::find(std::string_view name) {
    for (ImageLoader* loader : everyLoader())
        if (loader->name_ == name && loader->state_ != State::disposed) return loader;
    return {};
}

void ImageLoader::load() {
    if (state_ == State::completed) return Loop::deliver(bind(this, &ImageLoader::announce));
    if (state_ == State::loading || state_ == State::disposed) return;
    state_ = State::loading;
    isTryingAlternate_ = false;
    fetch(url_);
}

void ImageLoader::dispose() {
    if (state_ == State::disposed) return;
    // The state changes before the signal, so that a queue hearing ended_ finds this loader
    // disposed and drops it.
    state_ = State::disposed;
    request_->close();
    picture_ = nullptr;
    ended_.dispatch();
}

void ImageLoader::fetch(const std::string& url) {
    ++attempt_;
    if (isWebAddress(url))
        request_->send({.url = escapeStrays(url), .largestAnswer = largestWebPicture});
    else
        Files::package().readLater(url, bind(this, &ImageLoader::onRead, attempt_));
}

void ImageLoader::onRead(FileResult& file, int attempt) {
    if (attempt != attempt_) return;
    if (file.ok)
        onArrived(file.bytes);
    else
        onFailed("The file \"" + file.path + "\" cannot be read.");
}

void ImageLoader::onArrived(Bytes& bytes) {
    decodeImageLater(std::move(bytes), bind(this, &ImageLoader::onDecoded, attempt_), longestSide);
}

void ImageLoader::onDecoded(const Ref<Bitmap>& picture, const std::string& reason, int attempt) {
    // After disposal the attempt number still matches, so the state has to be checked as well.
    if (attempt != attempt_ || state_ != State::loading) return;
    if (!picture) return onFailed(reason);
    state_ = State::completed;
    picture_ = picture;
    announce();
    ended_.dispatch();
}

void ImageLoader::onFailed(const std::string& reason) {
    if (state_ != State::loading) return;
    // The exchange lets this through once: the first failure goes on with the alternate while the
    // state stays loading, the second is final.
    if (!alternateUrl_.empty() && !std::exchange(isTryingAlternate_, true)) return fetch(alternateUrl_);
    state_ = State::failed;
    failed.dispatch(reason);
    ended_.dispatch();
}

void ImageLoader::announce() {
    if (state_ == State::completed) completed.dispatch(picture_);
}

void ImageQueue::start() {
    isStarted_ = true;
    loadNext();
}

void ImageQueue::append(const Ref<ImageLoader>& loader, bool isToLoad) { insert(loader, isToLoad, false); }
void ImageQueue::prepend(const Ref<ImageLoader>& loader, bool isToLoad) { insert(loader, isToLoad, true); }

void ImageQueue::insert(const Ref<ImageLoader>& loader, bool isToLoad, bool inFront) {
    std::erase_if(entries_, [&](const Entry& entry) { return entry.loader == loader; });
    entries_.insert(inFront ? entries_.begin() : entries_.end(), Entry{loader, isToLoad});
    loader->ended_.add(bind(this, &ImageQueue::loadNext));
    loader->failed.add(bind(this, &ImageQueue::onFailed));
    loadNext();
}

void ImageQueue::dispose() {
    isStarted_ = false;
    // The list is emptied first, since each disposal calls loadNext through ended_, which would
    // otherwise erase entries during this walk.
    for (const Entry& entry : std::exchange(entries_, {})) entry.loader->dispose();
}

void ImageQueue::onFailed(const std::string& reason) { failed.dispatch(reason); }

void ImageQueue::loadNext() {
    using State = ImageLoader::State;
    std::erase_if(entries_, [](const Entry& entry) { return entry.loader->state() == State::disposed; });
    auto running =
        std::ranges::count_if(entries_, [](const Entry& entry) { return entry.loader->state() == State::loading; });
    // With 6 loading and 8 allowed, the first two entries still marked are started. Clearing the
    // mark keeps a finished or failed entry from being loaded again, though it stays in the list
    // until disposed.
    for (Entry& entry : entries_) {
        if (!isStarted_ || running >= mostAtOnce_) return;
        if (!std::exchange(entry.isToLoad, false)) continue;
        entry.loader->load();
        ++running;
    }
}

}  // namespace fern::platform
