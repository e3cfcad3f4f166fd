#pragma once

#include <string>

#include "media/LoadingManager.h"

namespace fern {

// One picture from outside, shared by everybody who wants it. It is tried once a second until it comes, 30 times more
// at most.
class VekLoader : public Object {
public:
    Signal<const Ref<platform::Bitmap>&> completed;  // at every `load` of a picture that is there
    Signal<> failed;                                 // for good

    explicit VekLoader(const std::string& url);

    static Ref<VekLoader> getVekLoader(std::string_view url);  // the one of that address, or none

    void load();
    const Ref<platform::ImageLoader>& getLoader() const { return loader_; }
    platform::ImageLoader::State status() const { return loader_->state(); }

    LoadingManager::Priority priority = LoadingManager::APPEND;

private:
    void onFailed();

    const Ref<platform::ImageLoader> loader_;
    int retries_;
};

}  // namespace fern
