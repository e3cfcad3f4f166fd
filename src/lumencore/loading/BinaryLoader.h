#pragma once

#include "lumencore/loading/FileLoader.h"
#include "platform/base/Value.h"

namespace fern::lumencore {

// Reads bytes, which may hold an AMF3 value.
class BinaryLoader : public FileLoader {
public:
    explicit BinaryLoader(Device& device, bool async, std::string name = {}, std::string url = {},
                          const Listener& onComplete = {})
        : FileLoader(device, async, std::move(name), std::move(url), onComplete) {}

    const Bytes& getByteArray() const { return bytes_; }
    Bytes takeByteArray() { return std::exchange(bytes_, {}); }  // without a copy
    // The value at the start of the bytes. Compressed ones are inflated in place, once.
    Value getAMF3(bool compressed = false);

protected:
    bool readNow(NativeLoaders& files) override;
    void readLater(NativeLoaders& files) override;
    void takeResult(NativeLoaders& files) override;
    void drop() override { set({}); }

private:
    void set(Bytes bytes);

    Bytes bytes_;
    bool inflated_ = false;
};

}  // namespace fern::lumencore
