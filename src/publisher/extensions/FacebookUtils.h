#pragma once

#include <string>
#include <vector>

#include "platform/base/Value.h"
#include "platform/stage/Event.h"

namespace fern {

// The device's own log-in to the social network, and its dialogs. This class is the stub, which has neither; a device
// that has them installs a subclass before the game starts.
//
// Results come later, as "status" events (`platform::StatusEvent`) of the levels below. The stub never sends one.
class FacebookUtils : public platform::EventTarget {
public:
    static constexpr std::string_view LOGGED = "LOGGED";  // the code is the access token
    static constexpr std::string_view LOGIN = "LOGIN";    // "CLOSED_LOGIN_FAILED"
    static constexpr std::string_view ERROR = "ERROR";    // a code, "#", a description
    static constexpr std::string_view SOURCE = "SOURCE";  // "AUTOLOGIN": a remembered session was used
    static constexpr std::string_view DIALOG = "DIALOG";  // "FAILED", or an address with the answers after its last "?"

    static FacebookUtils& instance();
    static void install(const Ref<FacebookUtils>& extension);  // an empty one brings the stub back

    void addListener(const platform::EventListener& listener) { addEventListener("status", listener); }
    void removeListener(const platform::EventListener& listener) { removeEventListener("status", listener); }

    virtual bool isSupported() const { return false; }
    virtual Value getUserData() const { return {}; }
    virtual bool attemptLogin(const std::vector<std::string>& /*permissions*/) { return false; }  // shows nothing
    virtual bool login(const std::vector<std::string>& /*permissions*/) { return false; }
    virtual bool logout(bool /*clear*/ = false) { return false; }
    // The method has no leading "/"; the parameters are key, value, key, value.
    virtual bool presentDialog(const std::string& /*method*/, const std::vector<std::string>& /*parameters*/) {
        return false;
    }

protected:
    void sendStatus(std::string_view level, std::string code);  // never inside the call
};

}  // namespace fern
