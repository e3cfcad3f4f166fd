#pragma once

#include <string_view>

#include "platform/base/Object.h"

namespace fern {

// Testers: who is one, and the questions by which the server has their actions confirmed.
class CheatManager : public Object {
public:
    bool cheater() const;                           // only who is logged in at the social network can be one
    void confirmCheat(std::string_view challenge);  // scrambled
};

}  // namespace fern
