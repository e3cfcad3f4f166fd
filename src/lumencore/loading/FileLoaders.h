#pragma once

#include "lumencore/loading/Loader.h"
#include "platform/base/Value.h"
#include "platform/stage/Bitmap.h"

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

class BitmapLoader : public FileLoader {
public:
    explicit BitmapLoader(Device& device, bool async, std::string name = {}, std::string url = {},
                          const Listener& onComplete = {})
        : FileLoader(device, async, std::move(name), std::move(url), onComplete) {}

    const Ref<platform::Bitmap>& getBitmapData() const { return bitmap_; }
    bool isPicture() const override { return true; }

protected:
    bool readNow(NativeLoaders& files) override;
    void readLater(NativeLoaders& files) override;
    void takeResult(NativeLoaders& files) override;
    void drop() override;

private:
    void onDecoded(const Ref<platform::Bitmap>& bitmap, const std::string& reason, int decoding);

    Ref<platform::Bitmap> bitmap_;
    int decoding_ = 0;  // tells the last decoding from abandoned ones
};

}  // namespace fern::lumencore
