#pragma once

#include <string>
#include <vector>

#include "social/context/SocialService.h"

namespace fern {

class SocialViews;

// Opens the social network's dialogs, in a web view.
class FacebookDialogService : public SocialService {
public:
    static constexpr const char* REQUESTS = "/apprequests";
    static constexpr const char* FEED = "/feed";

    using Sent = Callback<const Value&>;  // with the result; not called for a dialog that was closed or has failed

    FacebookDialogService(const SocialParts& parts, const Ref<SocialViews>& views);
    ~FacebookDialogService() override;

    void send(const std::string& type, Value data, const Sent& sent = {});
    // A result names them "to[0]", "to[1]" and so on. Gaps are closed, malformed names are left out.
    static std::vector<std::string> recipientsOf(const Value& result);

protected:
    virtual void open(const std::string& type, const Value& data, const Sent& sent);

private:
    void onClosed(const Value& result, const Value& failure, const Value& data, const Sent& sent);

    const Ref<SocialViews> views_;
};

}  // namespace fern
