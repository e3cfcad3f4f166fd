#include "media/RendererCapabilities.h"

#include "platform/base/Utf.h"
#include "platform/device/Device.h"

namespace fern {

// The runtimes of this maker cannot fill the screen.
bool RendererCapabilities::isFullscreenDisabled() {
    return toLower(platform::Device::instance().facts.manufacturer).find("pepper") != std::string::npos;
}

}  // namespace fern
