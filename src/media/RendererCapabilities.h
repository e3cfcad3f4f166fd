#pragma once

namespace fern {

// What the platform cannot do.
struct RendererCapabilities {
    static bool isFullscreenDisabled();
};

}  // namespace fern
