/*
 * Connects the game with the social network, the game server and the news centre. Requests go out
 * as signals on a shared bus, and answers come back to the handlers added in the constructor,
 * which keep the state and tell the listeners by the name of the event. Actions that need the news
 * centre wait in a list until `setNCstatus` brings its state. The server's answer about the
 * account decides whether the village is bound, exchanged or refused.
 */
#include "social/Facebook.h"

#include <algorithm>

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "core/time/TimeManager.h"
#include "gui/NativeDialogManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "platform/base/Utf.h"
#include "platform/run/Timer.h"
#include "publisher/OrboIntegration.h"
#include "quests/tutorial/Tutorial.h"
#include "social/context/FacebookMobileContext.h"
#include "social/context/FailureText.h"
#include "social/dialogs/DialogData.h"
#include "social/dialogs/IFriendPicker.h"
#include "social/Friends.h"
#include "social/news/NewsVariables.h"
#include "startup/Main.h"
#include "world/input/UserInputManager.h"

namespace fern {

namespace {

constexpr int unavailableText = 2;
constexpr int okText = 159;
constexpr int collisionTitleText = 4284;
constexpr int collisionText = 4285;
constexpr int automaticCollisionText = 4425;

constexpr double pollMilliseconds = 60'000;

void reportAction(std::string_view action) { G::orboIntegration->report("social_action", {"Facebook", action}); }

void logFailure(const Value& failure, const Value& dialogData) {
    Logger::debug(failureText(failure) + "\n- - - - - - -\n" + failureText(dialogData));
}

void tell(int titleText, int messageText) {
    const std::string title = G::cnt->getLockit(titleText), message = G::cnt->getLockit(messageText);
    // If the native dialog cannot be added, the message still reaches the log.
    if (!G::dialogMgr->addDialog(false, title, message, {G::cnt->getLockit(okText)}))
        Logger::debug(title + "\n" + message);
}

// Callers test the result and do nothing without a picker.
Ref<IFriendPicker> createPicker() { return refCast<IFriendPicker>(G::popwMgr->createPopup(PopupEnum::FRIEND_PICKER)); }

// Before anything else: what the player does until then may be given up with this village.
void offerSavedVillage(const Value& village) {
    G::popwMgr->removeAllVisiblePopups();
    // A premium below zero is shown as 0.
    G::popwMgr->addPopupOnTop(PopupEnum::CHOOSE_SAVE_POPUP,
                              {village["level"].toInt(), std::max(village["premium"].toInt(), 0),
                               village["device_name"].toText(), village["last_action_time"].toInt64()});
}

}  // namespace

Facebook::Facebook(const Ref<platform::Container>& rootView)
    : bus_(make<SocialBus>()), context_(make<FacebookMobileContext>(bus_, rootView)),
      pollTimer_(make<platform::Timer>(pollMilliseconds)) {
    // This signal is sent rather than listened to: it hands over the function that sends requests.
    // It comes after the making of `context_`, which gets the same bus.
    bus_->setSendRequestCallback.dispatch(bind(this, &Facebook::sendGcRequest));

    bus_->loggedIn.add(bind(this, &Facebook::onLoggedIn));
    bus_->inboxUpdated.add(bind(this, &Facebook::onInboxUpdated));
    bus_->loggedOut.add(bind(this, &Facebook::onLoggedOut));
    bus_->playingFriendsUpdated.add(bind(this, [this](const Value& rows) { tellListeners(PLAYING_FRIENDS, rows); }));
    bus_->disableInput.add(bind(this, &Facebook::disableInput));
    bus_->enableInput.add(bind(this, &Facebook::enableInputNextFrame));
    bus_->failed.add(unowned(logFailure));
    pollTimer_->ticked.add(bind(this, &Facebook::poll));
}

Facebook::~Facebook() = default;

void Facebook::addContextListener(std::string_view type, const Callback<const Value&>& listener) {
    listeners_[std::string(type)].add(listener);
}

void Facebook::removeContextListener(std::string_view type, const Callback<const Value&>& listener) {
    listeners_[std::string(type)].remove(listener);
}

void Facebook::tellListeners(std::string_view type, const Value& data) { listeners_[std::string(type)].dispatch(data); }

// --- The social network

void Facebook::initCommunication() { bus_->initPortalCommunication.dispatch({}); }

void Facebook::attempLogin() { bus_->attemptLogin.dispatch(false); }

void Facebook::logout() { bus_->logOut.dispatch(); }

void Facebook::getUserData(std::string_view userId, const Callback<const Value&>& answer) {
    bus_->getUserData.dispatch(std::string(userId), answer);
}

void Facebook::requestPlayingFriends() { bus_->requestPlayingFriends.dispatch(); }

void Facebook::hideBlend() { bus_->hideWaiting.dispatch(); }

void Facebook::closeNetworkPage() { bus_->closeWindow(); }

void Facebook::setPlayerNick(std::string_view nick) { bus_->setPlayerNick.dispatch(std::string(nick)); }

void Facebook::setWaitingText(std::string_view connecting, std::string_view tapToClose) {
    bus_->setBlendTexts.dispatch(std::string(connecting), std::string(tapToClose));
}

void Facebook::setRequestTimeLimit(int hours) {
    // The hours are widened before they are multiplied, so large values do not overflow an int. 24
    // hours become 86400 seconds, and negative hours count as 0. `isDue` uses the same limit that
    // the bus is told.
    requestExpireTime_ = std::int64_t(std::max(hours, 0)) * 60 * 60;
    bus_->setRequestExpireTime.dispatch(requestExpireTime_);
}

void Facebook::onLoggedIn(const SocialLogin& login) {
    loggedIn_ = true;
    autologged_ = login.isAutomatic;
    // An id that is already set is kept; `onLoggedOut` clears it, so the next login can bring
    // another. It must be there before `bindFb`, which sends it.
    if (partnerId.empty()) partnerId = Config::convertToPortalPartner(login.user["id"].toText());
    bindFb();
    startNewsCentre();
    reportAction("facebook_login");
    onLoggedInSignal.dispatch();
    // The state is complete before anyone is told, and these listeners get a copy of the user's
    // data.
    tellListeners(LOGGED_IN, login.user.clone());
}

void Facebook::onLoggedOut() {
    partnerId.clear();
    loggedIn_ = false;
    reportAction("facebook_logout");
    onLoggedOutSignal.dispatch();
    tellListeners(LOGGED_OUT, {});
}

void Facebook::disableInput() {
    // Input may already be due to come back in the next frame. Without this line that earlier call
    // would undo the new block.
    G::enterFrame.remove(bind(this, &Facebook::enableInput));
    isInputOff_ = true;
    G::layers->setTouchEnabled(false);
    G::inputMgr->removeListeners();
}

// Input that is off for another reason, such as a village that is loading, stays off.
void Facebook::enableInputNextFrame() {
    // The flag is set only by `disableInput` and stays set until `enableInput` has run.
    if (isInputOff_) G::enterFrame.addOnce(bind(this, &Facebook::enableInput));
}

void Facebook::enableInput() {
    isInputOff_ = false;
    G::layers->setTouchEnabled(true);
    G::inputMgr->addListeners();
}

// --- Binding the village to the social account

void Facebook::bindFb() {
    // All three must hold: the news centre works, the player is logged in and the tutorial is
    // done. Otherwise the call does nothing and has to be repeated later.
    if (ncFunctional_ && loggedIn_ && Tutorial::isCompleted()) G::c2s->bindPartner(partnerId);
}

void Facebook::handleMappingResponse(const Value& data) {
    // A status may lead to several steps: "overwritten" both confirms the binding and asks for a
    // token. One that is not named here does nothing.
    const std::string_view status = data["status"].text();
    // The answer may come after a logout. Then neither the offer nor the refusal concerns the
    // player any more.
    if (status == "exists" && loggedIn_) offerSavedVillage(data);
    if (status == "collides" && loggedIn_) refuseBinding();
    if (status == "binded") switchToSavedVillage();
    if (status == "done" || status == "overwritten") bindingConfirmed.dispatch();
    if (status == "created" || status == "overwritten") G::c2s->getToken();
}

void Facebook::switchToSavedVillage() {
    bus_->forgetRequests.dispatch();  // its inbox may be the shorter one
    G::c2s->disableSending();         // what waits was done in the village that is given up, and would change this one
    G::main->reloadWhenAnswered();
}

void Facebook::refuseBinding() {
    // Logging out leaves `autologged_` as it is, so the text can still depend on how the player
    // came in.
    logout();
    hideBlend();
    tell(collisionTitleText, autologged_ ? automaticCollisionText : collisionText);
}

// --- Asking, inviting, telling

void Facebook::askResource(std::string_view rowId, std::string_view prefix) {
    const Value row = G::cnt->getData(Tables::FEED_CONTENT, rowId);
    if (!row.has("item_table")) return;  // reported
    // Neighbours are asked through the picker. The data for the network's own dialog is added only
    // while the player is logged in; otherwise an empty value goes along.
    if (const Ref<IFriendPicker> picker = createPicker())
        bus_->ask.dispatch(askableNeighbours(), picker, NewsVariables::ask(row, prefix),
                           loggedIn_ ? DialogData::ask(row) : Value());
}

bool Facebook::isDue(const FriendData& neighbour) const {
    // The limit must have passed entirely: with a last request at 1000 and a limit of 3600, the
    // neighbour is due from 4601 on.
    return neighbour.lastRequestTime + requestExpireTime_ < G::timeMgr->getCurrentTime();
}

// Who has an account at the network without being a friend there cannot be asked while the player is logged in.
bool Facebook::canAskNeighbours() const {
    return std::ranges::any_of(Friends::getNeighboursCopy(), [this](const auto& neighbour) {
        const bool isStranger = neighbour->isFacebookFriend() && !neighbour->occupiedSlot.empty();
        return isDue(*neighbour) && !(loggedIn_ && isStranger);
    });
}

// While the player is logged in, the network names its own users.
Value Facebook::askableNeighbours() const {
    Value records = Value::list();
    for (const auto& neighbour : Friends::getNeighboursCopy()) {
        if (loggedIn_ && neighbour->isFacebookFriend()) continue;
        // Neighbours who are not due yet stay in the list, marked as not to be asked.
        records.push({{"uid", neighbour->id}, {"name", neighbour->name()}, {"canSendRequest", isDue(*neighbour)}});
    }
    return records;
}

void Facebook::invite() {
    if (const Ref<IFriendPicker> picker = createPicker())
        bus_->inviteFriends.dispatch(DialogData::invitation(), picker);
}

Value Facebook::invitationTo(std::string_view receiver) const {
    // A logged-in player is named by the partner id, any other by the player id.
    Value variables = NewsVariables::invitation(loggedIn_ ? partnerId : G::cfg->getPlayerId());
    variables.set("receiversIDs", Value::list({receiver}));
    return variables;
}

void Facebook::inviteById(std::string_view playerId, const Callback<>& sent) {
    // The variables are made now, not when the action runs, so a login or logout during the wait
    // does not change who invites. `sent` follows the dispatch directly and does not tell whether
    // the invitation arrived. It is not called if the waiting action is dropped.
    whenNewsCentreIsUsable(bind(this, [this, variables = invitationTo(playerId), sent] {
        bus_->invitePlayer.dispatch(variables, {});
        sent();
    }));
}

void Facebook::inviteByCode(std::string_view code) {
    // Unlike `inviteById`, this does not wait for the news centre. The code is put in lower case,
    // and `sendGcInvite` is given as the way to send it through the game server.
    bus_->invitePlayer.dispatch(invitationTo(toLower(code)), bind(this, &Facebook::sendGcInvite));
}

void Facebook::feed(std::string_view rowId, const std::vector<Value>& parameters) {
    bus_->feed.dispatch(DialogData::story(G::cnt->getData(Tables::FEED_CONTENT, rowId), parameters));
    reportAction("post_achievement");
}

void Facebook::reportAchievement(std::string_view achievementId) {
    // Without a login the achievement is not reported, nor is it kept for later.
    if (!loggedIn_) return;
    const Value link = G::cnt->getData(Tables::ACHIEVEMENT, achievementId)["fb_link"];
    if (link.isSet()) bus_->reportAchievement.dispatch(link.toText());
}

// --- The inbox

void Facebook::onInboxUpdated(const Value& requests, const Value& gifts) {
    // Both lists are stored before the listeners are told.
    requests_ = requests;
    gifts_ = gifts;
    tellListeners(INBOX_UPDATED, getGameCenterData());
}

void Facebook::askResponse(std::string_view entryId) {
    // The id is copied because the action may run long after the caller's text is gone.
    whenNewsCentreIsUsable(bind(this, [this, id = std::string(entryId)] { bus_->acceptRequest.dispatch(id); }));
}

void Facebook::deleteRequest(std::string_view entryId) {
    whenNewsCentreIsUsable(bind(this, [this, id = std::string(entryId)] { bus_->deleteRequest.dispatch(id); }));
}

// --- The news centre

void Facebook::whenNewsCentreIsUsable(const Callback<>& action) {
    // A usable news centre runs the action at once. Otherwise it is put in the list and a token is
    // requested; `setNCstatus` then runs the list or gives it up.
    if (isNewsCentreUsable()) return action();
    pendingActions_.push_back(action);
    G::c2s->getToken();
}

// The inbox is fetched last: it still holds what the waiting actions answer.
void Facebook::setNCstatus(std::string_view status, std::string_view token) {
    ncFunctional_ = status == "ok";
    // An empty token leaves the earlier one in place. The bus gets the token before the waiting
    // actions run.
    if (!token.empty()) token_ = token;
    bus_->setToken.dispatch(token_);
    sendPendingActions();
    if (!token.empty()) startNewsCentre();
}

void Facebook::sendPendingActions() {
    // The list is emptied before anything runs. An action that has to wait again lands in the new
    // list and does not disturb the loop.
    const std::vector<Callback<>> actions = std::exchange(pendingActions_, {});
    // If the news centre is still not usable, all waiting actions are dropped and the player gets
    // a single message. If none was waiting, nothing is shown.
    if (!actions.empty() && !isNewsCentreUsable()) return errorMessage();
    for (const Callback<>& action : actions) guarded(action);
}

void Facebook::errorMessage() { tell(unavailableText, unavailableText); }

void Facebook::startNewsCentre() {
    // Login and token can come in either order. A login without a token stops here, and
    // `setNCstatus` calls this again when one arrives.
    if (token_.empty()) return;
    bus_->getRequests.dispatch();
    pollTimer_->start();
}

void Facebook::poll() {
    // The timer ticks once a minute and keeps running while the news centre cannot be used; those
    // ticks are skipped.
    if (isNewsCentreUsable()) bus_->getRequests.dispatch();
}

void Facebook::sendGcRequest(const Value& variables) {
    G::c2s->sendRequest(variables);
    // Every receiver gets a new time of request, from which `isDue` counts the wait until the next
    // one.
    for (const Value& receiver : variables["receiversIDs"].items()) Friends::updateRequestTimestamp(receiver.text());
}

void Facebook::sendGcInvite(const Value& variables) { G::c2s->inviteByCode(variables); }

}  // namespace fern
