#pragma once

#include <string>
#include <vector>

#include "social/context/SocialService.h"
#include "social/news/GameCenterModel.h"

namespace fern {

namespace platform {
class HttpRequest;
}

// Talks to the news centre, by form posts that carry the game server's token. Only the inbox is an answer worth
// reading: it shows what became of everything else.
class GameCenterService : public SocialService {
public:
    explicit GameCenterService(const SocialParts& parts);
    ~GameCenterService() override;

    void setToken(const std::string& token) { token_ = token; }
    void getRequests();     // throws without a token
    void forgetRequests();  // of a village that the player has given up
    void acceptRequest(const std::string& id);
    void deleteRequest(const std::string& id);
    void send(const Value& variables) { post(variables); }

private:
    platform::HttpRequest& post(const Value& variables);
    void onInbox(const Bytes& body);
    void remove(const std::string& id);
    void announce();

    std::string token_;  // a secret: never logged
    GameCenterModel model_;
    bool isListOutdated_ = false;  // the player has answered an entry since the inbox was asked for
    std::vector<Ref<platform::HttpRequest>> posts_;
};

}  // namespace fern
