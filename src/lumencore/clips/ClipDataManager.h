#pragma once

#include <string>
#include <unordered_map>

#include "lumencore/clips/ClipData.h"

namespace fern::lumencore {

class Device;

// The clips by name. A clip's file is read when it is first asked for, and kept.
class ClipDataManager : public Object {
public:
    explicit ClipDataManager(Device& device) : device_(device) {}

    // The library: for each clip and device profile the path of its file.
    void loadClipDataConfigFromObject(const Value& library) { library_ = library; }

    bool serves(const std::string& name) const { return !library_[name].isNothing(); }

    // Shared, and perhaps not loaded yet. Throws once for a clip that the library does not serve; from then on that
    // clip shows nothing.
    Ref<ClipData> getClipData(const std::string& name);

private:
    std::string path(const std::string& name) const;
    void onFileRead(const std::string& loaderName, const Ref<ClipData>& clip);

    Device& device_;
    Value library_;
    std::unordered_map<std::string, Ref<ClipData>> clips_;
};

}  // namespace fern::lumencore
