#pragma once

#include "core/log/Logger.h"

namespace fern::platform {
class Stage;
}

namespace fern {

// Shows debug, error and fatal lines on a message screen for developers, which all sinks of this kind share.
class PopupLogger : public ILogger {
public:
    explicit PopupLogger(const Ref<platform::Stage>& stage);

    void debug(const std::string& line) override;
    void error(const std::string& line) override;
    void fatal(const std::string& line) override;

    static bool isShown();  // touches belong to the screen then
};

}  // namespace fern
