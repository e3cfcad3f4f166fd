/*
 * Logs the player in and out, and holds back an action until there is a login. A resumed session
 * or a successful login goes out on the bus as loggedIn with the user, and a failed login as a
 * failure; onLoggedIn records the user in the player. runCallback parks its callback in waiting_
 * and lets loggedIn release it.
 */
#include "social/login/FacebookLoginService.h"

#include "core/BuildConfig.h"
#include "platform/io/Formats.h"
#include "social/network/SocialNetwork.h"
#include "social/views/SocialViews.h"

namespace fern {

namespace {

bool isLogin(const Value& result) { return SocialNetwork::isPlainId(result["user"]["id"].toText()); }

std::string logoutPage() {
    // The next address is percent-encoded because it is itself a value in this query string.
    return BuildConfig::socialMobileHost + "/dialog/permissions.request?app_id=" + BuildConfig::portalAppId +
           "&display=touch&next=" + percentEncode(BuildConfig::socialWebHost + "/connect/login_success.html") +
           "&type=user_agent&perms=publish_stream&fbconnect=1";
}

}  // namespace

FacebookLoginService::FacebookLoginService(const SocialParts& parts, const Ref<SocialViews>& views)
    : SocialService(parts), views_(views) {}

FacebookLoginService::~FacebookLoginService() = default;

void FacebookLoginService::init(const std::string& accessToken) {
    SocialNetwork::instance().init(BuildConfig::portalAppId, accessToken, bind(this, &FacebookLoginService::onInit));
}

// Without a session to resume the player just stays logged out.
void FacebookLoginService::onInit(const Value& result) {
    if (isLogin(result)) bus_->loggedIn.dispatch({result["user"], autologged_});
}

void FacebookLoginService::startLogin(bool) {
    bus_->showWaiting.dispatch();
    SocialNetwork::instance().login(permissions(), views_->openWebView(), bind(this, &FacebookLoginService::onLogin));
}

void FacebookLoginService::onLogin(const Value& result, const Value& failure) {
    bus_->closeWindow();
    isLogin(result) ? bus_->loggedIn.dispatch({result["user"]}) : bus_->fail(result, failure);
}

void FacebookLoginService::onLoggedIn(const SocialLogin& login) {
    // The player is set first, so that whoever hears cleanRequests finds them logged in.
    player_->logIn(login.user);
    bus_->cleanRequests.dispatch();
}

void FacebookLoginService::logout() {
    SocialNetwork::instance().logout(logoutPage(), bind(this, [this](bool success) {
                                         if (success) bus_->loggedOut.dispatch();
                                     }));
}

void FacebookLoginService::runCallback(const Callback<>& callback) {
    waiting_ = callback;
    if (player_->isLoggedIn()) return runWaitingCallback();
    // A failed login leaves both this listener and the callback in place, so the next loggedIn
    // runs it.
    bus_->loggedIn.addOnce(bind(this, &FacebookLoginService::runWaitingCallback));
    startLogin(false);
}

// The overlay comes first, so that a callback which fails at once takes it away again.
void FacebookLoginService::runWaitingCallback() {
    bus_->showWaiting.dispatch();
    // The slot is emptied before the call, so a callback may itself use runCallback without its
    // new entry being wiped.
    std::exchange(waiting_, {})();
}

}  // namespace fern
