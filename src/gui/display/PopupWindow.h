#pragma once

#include "platform/base/Value.h"
#include "platform/stage/Sprite.h"

namespace fern {

// Placeholder: the windows of the display list.
class PopupWindow : public platform::Sprite {
public:
    virtual Value getAdditionalStatsData() const { return {}; }
};

}  // namespace fern
