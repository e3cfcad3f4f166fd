#pragma once

#include <cstdint>
#include <string>

#include "lumencore/base/Notifier.h"

namespace fern::lumencore {

class Device;

// Something that is loaded by name, and kept until it is unloaded.
//
// Events, each with the loader's name: "complete" and "error".
class Loader : public Notifier {
public:
    static constexpr EventType COMPLETE = "complete";
    static constexpr EventType ERROR = "error";

    // Goes on when the GPU context is lost meanwhile, because whoever asked for it will not ask again.
    bool outlivesContext = false;

    const std::string& name() const { return name_; }
    const std::string& url() const { return url_; }
    bool isCompleted() const { return state_ == State::completed; }
    bool isUnderWay() const { return state_ == State::underWay; }
    int loadingTime() const { return loadingTime_; }  // milliseconds

    virtual void load() = 0;
    // Loads when the shared queue comes to it.
    void queue();
    // Drops what was read and leaves the loader manager. The listeners stay.
    void unload();

    // How a background read ended.
    virtual void onLoaderComplete() {}
    void onLoaderError(const std::string& reason);

    // Pictures are read before all other files.
    virtual bool isPicture() const { return false; }

protected:
    Loader(Device& device, std::string name, std::string url, const Listener& onComplete);

    void start();
    void finish();
    virtual void drop() {}

    Device& device_;
    int loadingTime_ = 0;

private:
    enum class State { idle, underWay, completed, failed };

    std::string name_;
    std::string url_;
    State state_ = State::idle;
    std::int64_t startTime_ = 0;
};

}  // namespace fern::lumencore
