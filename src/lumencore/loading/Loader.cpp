/*
 * Keeps the state and timing that the kinds of loader share. `start` opens a load, and `finish` or
 * `onLoaderError` closes it, setting the state before listeners hear of it, so that they see how
 * it ended.
 */
#include "lumencore/loading/Loader.h"

#include "lumencore/base/Log.h"
#include "lumencore/Device.h"
#include "lumencore/loading/LoaderManager.h"
#include "platform/run/Clock.h"

namespace fern::lumencore {

using platform::Clock;

Loader::Loader(Device& device, std::string name, std::string url, const Listener& onComplete)
    : device_(device), name_(std::move(name)), url_(std::move(url)) {
    addListener(COMPLETE, onComplete);
}

void Loader::queue() {
    // Counts as under way while still waiting, so `reset` can keep it.
    state_ = State::underWay;
    device_.loaderMgr->addToQueue(this);
}

void Loader::unload() {
    // `forget` may release the last other reference.
    const Ref<Loader> self = this;
    drop();
    state_ = State::idle;
    device_.loaderMgr->forget(*this);
}

void Loader::onLoaderError(const std::string& reason) {
    drop();
    state_ = State::failed;
    loadingTime_ = int(Clock::now() - startTime_);
    Log::print("Loader \"" + name_ + "\" for url " + url_ + " failed with IO error " + reason);
    dispatch(ERROR, std::string_view(name_));
}

void Loader::start() {
    state_ = State::underWay;
    startTime_ = Clock::now();
}

void Loader::finish() {
    state_ = State::completed;
    loadingTime_ = int(Clock::now() - startTime_);
    dispatch(COMPLETE, std::string_view(name_));
}

}  // namespace fern::lumencore
