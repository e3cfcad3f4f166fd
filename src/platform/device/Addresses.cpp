#include <algorithm>
#include <SDL.h>

#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"

namespace fern::platform {

namespace {

std::string& openedAddress() {
    static std::string address;
    return address;
}

bool beginsWith(std::string_view text, std::string_view scheme) {
    return text.size() > scheme.size() && std::ranges::equal(text.substr(0, scheme.size()), scheme, {}, [](char c) {
               return char(c >= 'A' && c <= 'Z' ? c + 32 : c);
           });
}

}  // namespace

bool openAddress(const std::string& address) {
    if (!beginsWith(address, "http://") && !beginsWith(address, "https://") && !beginsWith(address, "mailto:"))
        return false;
    openedAddress() = escapeStrays(address);
    return Clock::isDriven() || SDL_OpenURL(openedAddress().c_str()) == 0;
}

const std::string& lastOpenedAddress() { return openedAddress(); }

std::string mailAddress(const std::vector<std::string>& recipients, const std::string& subject,
                        const std::string& body) {
    return "mailto:" + join(recipients, ",") + "?subject=" + percentEncode(subject) +
           "&body=" + percentEncode(replaceAll(body, "\\n", "\n"));
}

}  // namespace fern::platform
