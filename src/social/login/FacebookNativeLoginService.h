#pragma once

#include "social/login/FacebookLoginService.h"

namespace fern {

namespace platform {
class StatusEvent;
}

// Logs in through the device's own extension, and hands the token that it gets to the client library.
class FacebookNativeLoginService : public FacebookLoginService {
public:
    using FacebookLoginService::FacebookLoginService;

    void init(const std::string& accessToken) override;
    void startLogin(bool quiet) override;
    void logout() override;

private:
    void onStatus(platform::StatusEvent& status);
    void stopListening();
    void fail(const std::string& code, const std::string& description);

    bool verbose_ = false;
};

}  // namespace fern
