/*
 * Opens web and mail addresses in an outside program and composes mail addresses. An accepted
 * address is remembered, then handed to a new process unless the clock is driven. That process is
 * polled, and an early failure is announced through the device's nothingOpened signal, as is a
 * failed start.
 */
#include <algorithm>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/run/Tween.h"

namespace fern::platform {

namespace {

std::string& openedAddress() {
    static std::string address;
    return address;
}

bool beginsWith(std::string_view text, std::string_view scheme) {
    // Only the text is lowered, so the scheme must be given in small letters. A scheme with
    // nothing behind it is refused.
    return text.size() > scheme.size() && std::ranges::equal(text.substr(0, scheme.size()), scheme, {}, [](char c) {
               return char(c >= 'A' && c <= 'Z' ? c + 32 : c);
           });
}

// One that stays has become the browser itself, and how that ends says nothing.
void lookAfter(pid_t program, std::int64_t start) {
    constexpr double secondsBetween = 0.2;
    constexpr std::int64_t patience = 10'000;
    const auto look = [=] {
        int result = 0;
        // Zero means still running. Not waiting keeps the caller from blocking, and the original
        // start is passed on so that patience counts from the launch.
        if (waitpid(program, &result, WNOHANG) == 0) return lookAfter(program, start);
        if (result != 0 && Clock::now() < start + patience) Device::instance().nothingOpened.dispatch();
    };
    Tween::delayedCall(secondsBetween, unowned(look));
}

}  // namespace

void openWith(std::string program, std::string address) {
    char* const words[] = {program.data(), address.data(), nullptr};
    pid_t started = 0;
    if (posix_spawnp(&started, words[0], nullptr, nullptr, words, environ) == 0)
        return lookAfter(started, Clock::now());
    Loop::deliver(unowned([] { Device::instance().nothingOpened.dispatch(); }));
}

bool openAddress(const std::string& address) {
    if (!beginsWith(address, "http://") && !beginsWith(address, "https://") && !beginsWith(address, "mailto:"))
        return false;
    openedAddress() = escapeStrays(address);
    if (!Clock::isDriven()) openWith("xdg-open", openedAddress());
    return true;
}

const std::string& lastOpenedAddress() { return openedAddress(); }

std::string mailAddress(const std::vector<std::string>& recipients, const std::string& subject,
                        const std::string& body) {
    // A backslash followed by "n" in the body becomes a real line break before encoding.
    return "mailto:" + join(recipients, ",") + "?subject=" + percentEncode(subject) +
           "&body=" + percentEncode(replaceAll(body, "\\n", "\n"));
}

}  // namespace fern::platform
