#pragma once

#include <cstdint>
#include <string>

#include "social/context/SocialService.h"

namespace fern {

// Asks the social network about the player's friends and requests. Each query answers only who asked it: with a list of
// rows, or with nothing after a failure.
class FriendQueries : public SocialService {
public:
    using Rows = Callback<const Value&>;

    using SocialService::SocialService;

    void setRequestExpireTime(std::int64_t seconds) { expireTime_ = seconds; }

    void announcePlaying();                // {uid}, on the bus
    void findAskable(const Rows& answer);  // {uid, first_name, last_name}: who plays, and was not asked of late
    void findInvitable(const Rows& answer);
    void cleanRequests();  // deletes the asks that the player has let expire; invitations stay

private:
    void query(const std::string& name, const std::string& text, const Rows& answer);
    void deliver(const Value& rows, const Value& failure, const Rows& answer);
    void deleteRequests(const Value& rows);

    std::int64_t expireTime_ = 86'400;
};

}  // namespace fern
