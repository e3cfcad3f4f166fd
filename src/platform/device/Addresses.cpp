#include <algorithm>
#include <SDL.h>

#include "platform/device/Device.h"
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

// Blanks, line breaks and quotes have no place in an address.
std::string encodeStray(std::string_view address) {
    static constexpr std::string_view digits = "0123456789ABCDEF", stray = "\"<>\\^`{|}";
    std::string encoded;
    for (const char c : address) {
        const auto byte = static_cast<unsigned char>(c);
        if (byte > 32 && byte < 127 && stray.find(c) == stray.npos)
            encoded += c;
        else
            encoded.append({'%', digits[byte >> 4], digits[byte & 15]});
    }
    return encoded;
}

}  // namespace

bool openAddress(const std::string& address) {
    if (!beginsWith(address, "http://") && !beginsWith(address, "https://") && !beginsWith(address, "mailto:"))
        return false;
    openedAddress() = encodeStray(address);
    return Clock::isDriven() || SDL_OpenURL(openedAddress().c_str()) == 0;
}

const std::string& lastOpenedAddress() { return openedAddress(); }

}  // namespace fern::platform
