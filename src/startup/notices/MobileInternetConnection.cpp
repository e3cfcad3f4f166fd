/*
 * Tells that the connection failed or is missing, in the caller's words if there are any, and
 * reloads the game at the press of its button.
 */
#include "startup/notices/MobileInternetConnection.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "platform/run/Application.h"
#include "startup/Main.h"

namespace fern {

namespace {

constexpr int brokenTitleText = 7194;
constexpr int offlineTitleText = 4058;
constexpr int brokenText = 4286;
constexpr int offlineText = 3720;
constexpr int tryAgainText = 4060;

std::string messageOr(std::string_view message) {
    if (!message.empty()) return std::string(message);
    return G::cnt->getLockit(platform::Application::isNetworkReachable() ? brokenText : offlineText);
}

}  // namespace

Ref<MobilePopupWindow> MobileInternetConnection::create(const Value& arguments) {
    return make<MobileInternetConnection>(arguments[0].text());
}

// The title follows the network even when a message is given: 7194 while it is reachable, 4058
// while not. The string from messageOr() lives only until the LinkNotice constructor returns, so
// no view of it may be kept.
MobileInternetConnection::MobileInternetConnection(std::string_view message)
    : LinkNotice(platform::Application::isNetworkReachable() ? brokenTitleText : offlineTitleText, messageOr(message),
                 tryAgainText) {}

void MobileInternetConnection::reload() { G::main->reload(); }

}  // namespace fern
