#pragma once

#include "social/context/SocialService.h"

namespace fern {

// Reads the records of the network's users, and writes the player's achievements there.
class UserService : public SocialService {
public:
    using SocialService::SocialService;

    // A known record is answered at once; a failure answers nothing.
    void getUserData(const std::string& userId, const Callback<const Value&>& answer);
    void reportAchievement(const std::string& link);

private:
    void onUserData(const Value& user, const Value& failure, const Callback<const Value&>& answer);
};

}  // namespace fern
