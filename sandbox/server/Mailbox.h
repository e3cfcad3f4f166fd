#pragma once

#include <string>
#include <vector>

namespace fern::sandbox {

// Messages that the server sends of itself. They travel in the answer to a long-poll, which the client abandons, read
// or unread, when the player does something.
class Mailbox {
public:
    // What the player's state holds too need not survive the next state.
    void put(std::string line, bool isInState) { waiting_.push_back({std::move(line), isInState}); }
    bool isEmpty() const { return waiting_.empty(); }
    std::string take(int connection);

    // The client speaks again. It uses the same connection only after it has read the last answer on it; otherwise that
    // answer is lost, and its messages wait again.
    void clientSpoke(int connection);
    void stateWasSent();

private:
    struct Letter {
        std::string line;
        bool isInState;
    };
    std::vector<Letter> waiting_;
    std::vector<Letter> underWay_;
    int connection_ = 0;
};

}  // namespace fern::sandbox
