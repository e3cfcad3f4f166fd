#pragma once

#include "publisher/extensions/FacebookUtils.h"
#include "sandbox/outside/social/Grapevine.h"

namespace fern::sandbox {

// The network's own application, on a device that has it: the native way to log in and to show dialogs.
class GrapevineApp : public FacebookUtils {
public:
    explicit GrapevineApp(const Ref<Grapevine>& network) : network_(network) {}

    bool isSupported() const override { return true; }
    bool attemptLogin(const std::vector<std::string>& permissions) override;
    bool login(const std::vector<std::string>& permissions) override;
    bool logout(bool) override { return true; }  // the library forgets the session for both
    bool presentDialog(const std::string& method, const std::vector<std::string>& parameters) override;

private:
    void show(GrapevinePage::Content content);
    void endLogin(const std::string& userId);
    void endDialog(const Value& result);

    const Ref<Grapevine> network_;
    Ref<GrapevinePage> page_;
};

}  // namespace fern::sandbox
