#include "sandbox/server/Mailbox.h"

#include <algorithm>

#include "platform/run/Clock.h"

namespace fern::sandbox {

// What is sent between two frames of the client arrives with the next one.
bool Mailbox::hasUnheard() const {
    const std::int64_t now = platform::Clock::now();
    return std::ranges::any_of(letters_,
                               [now](const Letter& letter) { return letter.connection == 0 || letter.sentAt == now; });
}

std::string Mailbox::take(int connection, const std::function<bool(int)>& isOpen) {
    std::string lines;
    for (Letter& letter : letters_) {
        if (letter.connection != 0 && isOpen(letter.connection)) continue;
        letter.connection = connection;
        letter.sentAt = platform::Clock::now();
        lines += letter.line;
    }
    return lines;
}

void Mailbox::wasRead(int connection) {
    std::erase_if(letters_, [connection](const Letter& letter) { return letter.connection == connection; });
}

void Mailbox::stateWasSent() {
    std::erase_if(letters_, [](const Letter& letter) { return letter.isInState; });
}

}  // namespace fern::sandbox
