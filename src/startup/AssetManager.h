#pragma once

#include <string_view>

#include "platform/stage/TimelineClip.h"

namespace fern {

// Pictures and clips for the display list, by their names.
class AssetManager : public Object {
public:
    static constexpr double ICON_DIMENSION = 40;  // the height of icons

    // A new one; a still ring of dots when the package has none of that name.
    Ref<platform::TimelineClip> getAsset(std::string_view symbolId);
    Ref<platform::TimelineClip> getIcon(std::string_view id, double scale = 1);
};

}  // namespace fern
