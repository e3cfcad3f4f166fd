#pragma once

#include <string>
#include <string_view>

#include "platform/io/Files.h"
#include "platform/io/HttpRequest.h"

namespace fern {

// Finds the content file that the player state names. The file of the package or of the storage is used when its
// checksum is that of the content server; otherwise the server's file replaces the stored one.
class ContentLoader : public Object {
public:
    ContentLoader();

    // Abandons what an earlier call still waits for.
    void load(std::string_view contentServerUrl);

private:
    void stop();
    // The game cannot go on: says so, and the player can try again.
    void fail(std::string_view reason);
    void onChecksum(const Bytes& file);
    void onDownloaded(const Bytes& file);
    void onFailed(const platform::HttpFailure& failure) { fail(failure.text); }
    bool useLocal(const platform::Directory& folder);  // false when it has no sound copy
    bool store(const Bytes& file);
    bool hasRightChecksum(const Bytes& file) const;
    std::string path() const;

    const Ref<platform::HttpRequest> checksumRequest_ = make<platform::HttpRequest>();
    const Ref<platform::HttpRequest> fileRequest_ = make<platform::HttpRequest>();
    std::string url_;
    std::string version_;
    int revision_ = 0;
    bool isPackaged_ = false;  // the package has this revision
    std::string checksum_;
};

}  // namespace fern
