/*
 * Builds the services of the social layer around one bus and one player model, then binds the
 * bus's signals to their methods, so a caller only has to dispatch. Where FacebookUtils reports
 * support, login and dialogs are handled by native subclasses, elsewhere by their base classes.
 * The order of construction matters: the views come before the session and the dialogs that take
 * them, and the flows come last because they need the session, the queries and the dialogs.
 */
#include "social/context/FacebookMobileContext.h"

#include "publisher/extensions/FacebookUtils.h"
#include "social/dialogs/FacebookNativeDialogService.h"
#include "social/dialogs/FriendFlows.h"
#include "social/dialogs/FriendQueries.h"
#include "social/login/FacebookNativeLoginService.h"
#include "social/login/UserService.h"
#include "social/news/GameCenterService.h"
#include "social/views/SocialViews.h"

namespace fern {

FacebookMobileContext::FacebookMobileContext(const Ref<SocialBus>& bus, const Ref<platform::Container>& rootView) {
    // Only the bus is given, so the player model comes from the default in SocialParts. Passing
    // the same parts to each service is what makes them share that model.
    const SocialParts parts{.bus = bus};
    const bool isNative = FacebookUtils::instance().isSupported();
    // The local references end with the constructor; keep also stores each service in services_,
    // which holds it as long as the context lives.
    const auto views = keep(make<SocialViews>(bus, rootView));
    const auto session = keep(isNative ? Ref<FacebookLoginService>(make<FacebookNativeLoginService>(parts, views))
                                       : make<FacebookLoginService>(parts, views));
    const auto dialogs = keep(isNative ? Ref<FacebookDialogService>(make<FacebookNativeDialogService>(parts, views))
                                       : make<FacebookDialogService>(parts, views));
    const auto users = keep(make<UserService>(parts));
    const auto news = keep(make<GameCenterService>(parts));
    const auto queries = keep(make<FriendQueries>(parts));
    const auto flows = keep(make<FriendFlows>(parts, session, queries, dialogs));

    bus->initPortalCommunication.add(bind(session, &FacebookLoginService::init));
    bus->attemptLogin.add(bind(session, &FacebookLoginService::startLogin));
    bus->loggedIn.add(bind(session, &FacebookLoginService::onLoggedIn));
    bus->logOut.add(bind(session, &FacebookLoginService::logout));
    // This goes straight to the model, which forgets the player's id but keeps the nick and the
    // user records, so getPlayerName falls back to the nick.
    bus->loggedOut.add(bind(parts.player, &PlayerModel::logOut));
    bus->setAutologged.add(bind(session, &FacebookLoginService::setAutologged));
    bus->setSendRequestCallback.add(bind(flows, &FriendFlows::setSendFunction));
    bus->setToken.add(bind(news, &GameCenterService::setToken));
    bus->getRequests.add(bind(news, &GameCenterService::getRequests));
    bus->forgetRequests.add(bind(news, &GameCenterService::forgetRequests));
    bus->deleteRequest.add(bind(news, &GameCenterService::deleteRequest));
    bus->acceptRequest.add(bind(news, &GameCenterService::acceptRequest));
    bus->setRequestExpireTime.add(bind(queries, &FriendQueries::setRequestExpireTime));
    bus->sendRequest.add(bind(news, &GameCenterService::send));
    bus->ask.add(bind(flows, &FriendFlows::ask));
    bus->invitePlayer.add(bind(flows, &FriendFlows::invitePlayer));
    bus->inviteFriends.add(bind(flows, &FriendFlows::inviteFriends));
    bus->feed.add(bind(flows, &FriendFlows::feed));
    bus->cleanRequests.add(bind(queries, &FriendQueries::cleanRequests));
    bus->requestPlayingFriends.add(bind(queries, &FriendQueries::announcePlaying));
    bus->reportAchievement.add(bind(users, &UserService::reportAchievement));
    bus->showWaiting.add(bind(views, &SocialViews::showBlend));
    // The bus's closeWindow dispatches this signal, so the blend goes when a page or dialog ends,
    // without a separate hideWaiting.
    bus->windowClosed.add(bind(views, &SocialViews::hideBlend));
    bus->hideWaiting.add(bind(views, &SocialViews::hideBlend));
    bus->setBlendTexts.add(bind(views, &SocialViews::setBlendTexts));
    bus->getUserData.add(bind(users, &UserService::getUserData));
    bus->setPlayerNick.add(bind(parts.player, &PlayerModel::setPlayerNick));
}

}  // namespace fern
