/*
 * Gets the access token from the device extension instead of a web view. startLogin listens and
 * begins a quiet or an open attempt, onStatus waits for its outcome, and a token goes out on the
 * bus as initPortalCommunication. When init is given a token, the base class does the rest.
 */
#include "social/login/FacebookNativeLoginService.h"

#include "platform/device/Device.h"
#include "publisher/extensions/FacebookUtils.h"

namespace fern {

void FacebookNativeLoginService::init(const std::string& accessToken) {
    accessToken.empty() ? bus_->attemptLogin.dispatch(true) : FacebookLoginService::init(accessToken);
}

void FacebookNativeLoginService::startLogin(bool quiet) {
    // Kept for the statuses that arrive later, so that fail stays silent after a quiet attempt.
    verbose_ = !quiet;
    FacebookUtils& extension = FacebookUtils::instance();
    extension.addListener(bind(this, &FacebookNativeLoginService::onStatus));
    quiet ? extension.attemptLogin(permissions()) : extension.login(permissions());
}

void FacebookNativeLoginService::logout() {
    FacebookUtils::instance().logout(true);
    FacebookLoginService::logout();
}

void FacebookNativeLoginService::onStatus(platform::StatusEvent& status) {
    const std::string& code = status.code;
    if (status.level == FacebookUtils::LOGGED) {
        stopListening();
        if (!code.empty()) bus_->initPortalCommunication.dispatch(code);  // without one it would try for ever
        bus_->closeWindow();
    } else if (status.level == FacebookUtils::LOGIN && code == "CLOSED_LOGIN_FAILED") {
        stopListening();
        bus_->closeWindow();
        fail(status.level, code);
    } else if (status.level == FacebookUtils::ERROR) {
        // "12#No network" gives the code "12" and the description "No network"; without a '#' the
        // whole text is the description and the code is empty. The listener stays on after an
        // error.
        const std::size_t mark = code.find('#');
        mark == code.npos ? fail("", code) : fail(code.substr(0, mark), code.substr(mark + 1));
    } else if (status.level == FacebookUtils::SOURCE && code == "AUTOLOGIN") {
        bus_->setAutologged.dispatch();
    }
}

void FacebookNativeLoginService::stopListening() {
    // Removal relies on an equal bind, so object and method must match those in startLogin.
    FacebookUtils::instance().removeListener(bind(this, &FacebookNativeLoginService::onStatus));
}

void FacebookNativeLoginService::fail(const std::string& code, const std::string& description) {
    if (verbose_) bus_->fail({{"code", code}, {"description", description}});
}

}  // namespace fern
