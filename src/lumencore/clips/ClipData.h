#pragma once

#include <string>
#include <unordered_map>

#include "lumencore/clips/ClipAnimationData.h"
#include "lumencore/scene/Renderable.h"

namespace fern::lumencore {

// What a clip file holds, shared by everything that shows the clip. Empty until the file has been read.
//
// Events: "clip_data_loaded", or "clip_data_failed" when the file is missing or damaged.
class ClipData : public Notifier {
public:
    static constexpr EventType LOADED = "clip_data_loaded";
    static constexpr EventType FAILED = "clip_data_failed";

    const std::string& name() const { return name_; }
    bool isLoaded() const { return loaded_; }
    const Bounds& bounds() const { return bounds_; }

    bool has(const std::string& animation) const { return animations_.contains(animation); }
    // Throws for a name that the loaded clip lacks. Before that every name gives one frame that shows nothing.
    Ref<ClipAnimationData> getAnimationData(const std::string& name) const;

    // Takes over a clip file whole, or throws and stays as it was.
    void fromObject(const Value& file, TextureManager& textures);

private:
    std::string name_;
    bool loaded_ = false;
    Bounds bounds_;
    std::unordered_map<std::string, Ref<ClipAnimationData>> animations_;
};

}  // namespace fern::lumencore
