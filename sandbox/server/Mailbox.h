#pragma once

#include <functional>
#include <string>
#include <vector>

namespace fern::sandbox {

// Messages that the server sends of itself. They travel in the answer to a long-poll, which the client abandons when
// the player does something, and nothing tells whether it was read. But a client that speaks on a connection again has
// read the last answer on it, and one that has not read it ends the connection.
class Mailbox {
public:
    // What the player's state holds too need not survive the next state.
    void put(std::string line, bool isInState) { letters_.push_back({std::move(line), isInState}); }
    bool hasUnsent() const;

    // Sends what waits, with what was lost on its way.
    std::string take(int connection, const std::function<bool(int)>& isOpen);
    void wasRead(int connection);
    void stateWasSent();

private:
    struct Letter {
        std::string line;
        bool isInState;
        int connection = 0;  // on which it is under way
    };
    std::vector<Letter> letters_;
};

}  // namespace fern::sandbox
