#pragma once

#include "lumencore/loading/Loader.h"

namespace fern::lumencore {

class NativeLoaders;

// Reads one file of the application's package: before `load` returns, or in the background when it is asynchronous.
class FileLoader : public Loader {
public:
    void load() override;
    void onLoaderComplete() override;

protected:
    FileLoader(Device& device, bool async, std::string name, std::string url, const Listener& onComplete)
        : Loader(device, std::move(name), std::move(url), onComplete), async_(async) {}

    // Throws when the file cannot be read. False when more is to be done; whoever does it calls `finish`.
    virtual bool readNow(NativeLoaders& files) = 0;
    virtual void readLater(NativeLoaders& files) = 0;
    virtual void takeResult(NativeLoaders& files) = 0;

private:
    bool async_;
};

}  // namespace fern::lumencore
