#pragma once

#include <string>
#include <vector>

#include "social/context/SocialService.h"

namespace fern {

class SocialViews;

// Logs in and out through the client library, which shows its pages in a web view.
class FacebookLoginService : public SocialService {
public:
    FacebookLoginService(const SocialParts& parts, const Ref<SocialViews>& views);
    ~FacebookLoginService() override;

    virtual void init(const std::string& accessToken);
    virtual void startLogin(bool quiet);
    virtual void logout();
    // Logs in first when that is needed, and shows the waiting overlay. Only the latest callback waits.
    void runCallback(const Callback<>& callback);

    void setAutologged() { autologged_ = true; }  // for the rest of the run
    void onLoggedIn(const SocialLogin& login);

protected:
    static std::vector<std::string> permissions() { return {"email", "publish_actions", "user_friends"}; }

private:
    void onInit(const Value& result);
    void onLogin(const Value& result, const Value& failure);
    void runWaitingCallback();

    const Ref<SocialViews> views_;
    bool autologged_ = false;
    Callback<> waiting_;
};

}  // namespace fern
