#include "sandbox/server/Mailbox.h"

#include <utility>

namespace fern::sandbox {

std::string Mailbox::take(int connection) {
    underWay_ = std::exchange(waiting_, {});
    connection_ = connection;
    std::string lines;
    for (const Letter& letter : underWay_) lines += letter.line;
    return lines;
}

void Mailbox::clientSpoke(int connection) {
    if (connection != connection_) waiting_.insert(waiting_.begin(), underWay_.begin(), underWay_.end());
    underWay_.clear();
}

void Mailbox::stateWasSent() {
    std::erase_if(waiting_, [](const Letter& letter) { return letter.isInState; });
}

}  // namespace fern::sandbox
