#pragma once

#include <string_view>
#include <vector>

#include "link/Form.h"

namespace fern {

// What the data of a message has to look like. This is the one place where what the server says is checked.
struct MessageForm {
    std::string_view message;
    Form form;
    bool (*isVital)() = nullptr;  // the game cannot go on without it now: a refusal is a failure of the link

    // Whether anything of the data can be used. All that is wrong with it makes one line in the log.
    bool admit(Value& data) const;

    // The player's state comes before its content, so the ids in it are checked afterwards.
    static void checkIdsOfState();

    static const std::vector<MessageForm>& all();
    static const MessageForm* find(std::string_view message);
};

}  // namespace fern
