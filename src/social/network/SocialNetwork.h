#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"
#include "social/network/WebSurface.h"

namespace fern {

// The social network's client library. With this class every call fails; a device that has the library installs a
// subclass before the game starts.
class SocialNetwork : public Object {
public:
    using Answer = Callback<const Value& /*result*/, const Value& /*failure*/>;

    static SocialNetwork& instance();
    static void install(const Ref<SocialNetwork>& library);  // an empty one takes it away

    // Only such an id of a user or a request may become part of a path.
    static bool isPlainId(std::string_view id);

    // The result of a log-in holds the record `user`. Without a token only a remembered session is resumed.
    virtual void init(const std::string& appId, const std::string& accessToken, const Answer& answer);
    virtual void login(const std::vector<std::string>& permissions, const Ref<WebSurface>& surface,
                       const Answer& answer);
    virtual void logout(const std::string& pageAddress, const Callback<bool>& answer);

    virtual void api(const std::string& path, const Answer& answer, const Value& parameters = {},
                     std::string_view method = "GET");
    virtual void multiQuery(const Value& queriesByName, const Answer& answer);  // rows by name
    virtual void deleteObject(const std::string& path, const Answer& answer);

    virtual Ref<WebSurface> createWebSurface() { return make<WebSurface>(); }
    virtual void dialog(const std::string& type, const Value& data, const Ref<WebSurface>& surface,
                        const Answer& answer);
};

}  // namespace fern
