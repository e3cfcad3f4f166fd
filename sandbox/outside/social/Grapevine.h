#pragma once

#include <map>
#include <set>
#include <string>

#include "sandbox/outside/social/GrapevinePage.h"
#include "social/network/SocialNetwork.h"

namespace fern::sandbox {

// The stand-in for the social network and its client library. Its users are the content's table "people": those marked
// `account` can log in, and all of them have those marked `friend` as friends. The device remembers who is logged in.
class Grapevine : public SocialNetwork {
public:
    // The next "page", "query", "user" or "logout" fails.
    void failNext(const std::string& what) { failing_.insert(what); }
    int postCount() const { return postCount_; }  // stories and achievements

    void init(const std::string& appId, const std::string& accessToken, const Answer& answer) override;
    void login(const std::vector<std::string>& permissions, const Ref<WebSurface>& surface,
               const Answer& answer) override;
    void logout(const std::string& pageAddress, const Callback<bool>& answer) override;
    void api(const std::string& path, const Answer& answer, const Value& parameters, std::string_view method) override;
    void multiQuery(const Value& queriesByName, const Answer& answer) override;
    void deleteObject(const std::string& path, const Answer& answer) override;
    Ref<WebSurface> createWebSurface() override { return make<GrapevinePage>(); }
    void dialog(const std::string& type, const Value& data, const Ref<WebSurface>& surface,
                const Answer& answer) override;

    // --- Shared with the network's own application

    static std::string rememberedUser();
    static std::string tokenOf(const std::string& userId) { return "grape-" + userId; }
    GrapevinePage::Content loginPage(const Callback<const std::string&>& chosen);  // with no id when it is cancelled
    GrapevinePage::Content dialogPage(const Value& data, const Callback<const Value&>& ended);  // with nothing then

private:
    void logIn(const std::string& userId, const Answer& answer);
    Value carryOut(const Value& dialogData);
    bool fails(const std::string& what) { return failing_.erase(what) > 0; }

    std::set<std::string> failing_;
    std::map<std::string, std::int64_t> askedAt_;  // by friend
    int postCount_ = 0;
};

}  // namespace fern::sandbox
