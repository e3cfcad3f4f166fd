#pragma once

#include "lumencore/loading/FileLoader.h"
#include "platform/base/Value.h"

namespace fern::lumencore {

// Reads a text, which may hold JSON.
class TextLoader : public FileLoader {
public:
    explicit TextLoader(Device& device, bool async, std::string name = {}, std::string url = {},
                        const Listener& onComplete = {})
        : FileLoader(device, async, std::move(name), std::move(url), onComplete) {}

    const std::string& getString() const { return text_; }
    Value getJSON() const;  // a new object at every call

protected:
    bool readNow(NativeLoaders& files) override;
    void readLater(NativeLoaders& files) override;
    void takeResult(NativeLoaders& files) override;
    void drop() override { text_ = {}; }

private:
    std::string text_;
};

}  // namespace fern::lumencore
