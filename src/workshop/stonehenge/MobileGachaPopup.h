#pragma once

#include <string_view>

namespace fern {

// Placeholder: the window of the stone circle.
class MobileGachaPopup {
public:
    struct Menhir {
        std::string_view img;
        int name;  // a text id
    };
    static constexpr Menhir menhirMap[] = {
        {"resources/runestone_reward_1.png", 6243}, {"resources/runestone_reward_2.png", 6244},
        {"resources/runestone_reward_3.png", 6245}, {"resources/runestone_reward_4.png", 6246},
        {"resources/runestone_reward_5.png", 6247},
    };
};

}  // namespace fern
