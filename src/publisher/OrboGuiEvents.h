#pragma once

namespace fern {

// What `OrboIntegration` tells of the publisher's windows.
struct OrboGuiEvents {
    static constexpr char XPROMO_OPENED[] = "window_opened";
    static constexpr char XPROMO_CLOSED[] = "window_closed";
    static constexpr char XPROMO_FAILED[] = "window_failed";  // none could be shown
};

}  // namespace fern
