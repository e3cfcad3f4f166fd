#pragma once

#include "core/log/Logger.h"

namespace fern::platform {
class Stage;
class TextField;
}  // namespace fern::platform

namespace fern {

// Shows the latest info line in large letters over the game.
class TextFieldLogger : public ILogger {
public:
    explicit TextFieldLogger(const Ref<platform::Stage>& stage);
    void info(const std::string& line) override;

private:
    Ref<platform::TextField> field_;
};

}  // namespace fern
