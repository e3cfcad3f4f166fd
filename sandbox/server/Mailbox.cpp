/*
 * Keeps a pushed line until its connection is known to be read or a state has carried it, and
 * sends it again if that connection has closed.
 */
#include "sandbox/server/Mailbox.h"

#include <algorithm>

namespace fern::sandbox {

bool Mailbox::hasUnsent() const {
    return std::ranges::any_of(letters_, [](const Letter& letter) { return letter.connection == 0; });
}

std::string Mailbox::take(int connection, const std::function<bool(int)>& isOpen) {
    std::string lines;
    for (Letter& letter : letters_) {
        // Still under way on an open connection; sending it again could deliver it twice.
        if (letter.connection != 0 && isOpen(letter.connection)) continue;
        letter.connection = connection;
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
