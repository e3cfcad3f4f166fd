#pragma once

namespace fern {

// Placeholder: the message screen for developers.
class PopupLogger {
public:
    static bool isShown() { return false; }
};

}  // namespace fern
