/*
 * Wraps the game's requests in a session and decides what happens when one fails. createMsg hands
 * requests to the mediator, whose signals come back to onSuccess, onAnswered and onFail. A failure
 * moves phase_ from connected to lost, asking or retrying, and the next success returns it to
 * connected. While phase_ is asking, further failures only disable sending, so one question stands
 * at a time. The answer to a dialog leads through reconnect() to a new session or a full reload.
 */
#include "link/ClientToServer.h"

#include "core/analytics/Statistics.h"
#include "core/BuildConfig.h"
#include "core/Common.h"
#include "core/Config.h"
#include "core/events/EventBus.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "core/ObjectUtil.h"
#include "economy/village/RespawnManager.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/AppActivationMonitor.h"
#include "link/Dispatcher.h"
#include "link/RetryMediator.h"
#include "platform/run/Application.h"
#include "startup/Main.h"
#include "startup/ReloadView.h"

namespace fern {

namespace {

// A new session fetches a state only where there is none, and the one that is here is older than the other log-in.
void replaceOutdatedState() {
    if (G::playerStateInit && G::contentInit) G::c2s->login();
}

// A waiting screen would hide it.
void showNotice(const char* name) {
    G::c2s->reloadView()->hideWaitingScreen();
    G::popwMgr->addNotice(name);
}

}  // namespace

ClientToServer::ClientToServer() : mediator_(make<RetryMediator>()), reloadView_(make<ReloadView>()) {
    mediator_->onSuccess.add(bind(this, &ClientToServer::onSuccess));
    mediator_->onFail.add(bind(this, &ClientToServer::onFail));
    mediator_->answered.add(bind(this, &ClientToServer::onAnswered));
}

ClientToServer::~ClientToServer() = default;

void ClientToServer::createMsg(std::string_view type, std::string_view action, const Value& data, bool sendStats,
                               std::string_view statisticName, const Value& extraStatisticData) {
    if (sendStats)
        ActionStatistic(statisticName.empty() ? action : statisticName, ObjectUtil::merge({data, extraStatisticData}))
            .dispatchStatistic();

    const Value meta{{"device_name", Config::getDeviceName()}};
    // Both queues are flushed before this message is added, so whatever they send through the
    // mediator stands ahead of it.
    G::eventBus->flushBackendQueue(meta);
    G::respawnMgr->flushBackendQueue(meta);
    mediator_->addMessage(writeJson({{"id", G::cfg->getPlayerId()},
                                     {"sid", sessionId()},
                                     {"type", type.empty() ? Value() : Value(type)},
                                     {"action", action},
                                     {"data", data},
                                     {"meta", meta}}));
}

// --- The session

void ClientToServer::initCommunication(const Ref<AppActivationMonitor>& monitor) {
    monitor_ = monitor;
    mediator_->initService(BuildConfig::serverAddress);
    mediator_->openSession(sessionMessage());
}

void ClientToServer::resetAndReconnect(const Callback<>& callback) {
    // A rebuild of a connected game stays connected, so isReconnecting() remains false and
    // reconnected is not dispatched for it. After a failure the phase becomes retrying, and
    // mayReloadUnasked() refuses from then on.
    if (phase_ != Phase::connected) phase_ = Phase::retrying;
    reloadView_->showWaitingScreen();
    mediator_->onSuccess.addOnce(callback);
    mediator_->disableSending();
    mediator_->openSession(sessionMessage());
}

std::string ClientToServer::sessionMessage() const {
    const Value data{{"client_version", Common::getAppVersion()}, {"client_variant", "android"}};
    return writeJson({{"type", ""},
                      {"action", "session_init"},
                      {"data", data},
                      {"id", G::cfg->getPlayerId()},
                      {"sid", sessionId()}});
}

void ClientToServer::openedSession(std::string id) {
    // The id has to be stored first: listeners of sessionReceived and the login below may build
    // messages, and createMsg reads the id from the mediator.
    mediator_->setSessionId(std::move(id));
    G::sessionReceived.dispatch();
    // replaceOutdatedState logs in on the same two flags that make this return, so the two logins
    // exclude each other.
    if (G::playerStateInit && G::contentInit) return;

    G::dispatcher->forgetWaitingMessages();  // the state that comes now holds what earlier sessions gave
    Logger::warn("Login: " + G::cfg->getPlayerId());
    login();
}

void ClientToServer::refusedSession() { mediator_->refuseSession(); }
const std::string& ClientToServer::sessionId() const { return mediator_->getSessionId(); }
void ClientToServer::forgetRequests(std::string_view action) { mediator_->forgetRequests(action); }
bool ClientToServer::isIdle() const { return mediator_->isIdle() && !isReconnecting(); }
// False when everything is answered, and also while sending is disabled, even if requests still
// wait in the queue.
bool ClientToServer::isAnswering() const { return mediator_->isSendingEnabled() && !mediator_->isIdle(); }
void ClientToServer::disableSending() { mediator_->disableSending(); }
void ClientToServer::createHangingRequest() { mediator_->createHangingRequest(true); }

// --- Failures

void ClientToServer::onSuccess() {
    if (monitor_) monitor_->recalculateAutoReloadFlag();
    if (!G::main->hasEndedVillage()) reloadView_->hideWaitingScreen();
    // The phase is connected before the listeners run, so isReconnecting() is already false for
    // them.
    if (std::exchange(phase_, Phase::connected) != Phase::connected) reconnected.dispatch();
}

// Before a village stands, what is due has not been sent again.
void ClientToServer::onAnswered() {
    if (G::main->standsVillage()) forgetDueRequests();
}

void ClientToServer::onFail() {
    disableSending();
    if (phase_ == Phase::asking) return;
    if (phase_ == Phase::connected) phase_ = Phase::lost;
    // In the background nothing is decided yet. A failure that found the game connected comes
    // through here again on return, with phase_ still lost; as onDeactivate has raised
    // shouldAutoReload, the game can then reload without a question.
    if (monitor_ && monitor_->isInBackground()) return monitor_->returned.addOnce(bind(this, &ClientToServer::onFail));
    if (!G::hasBeenInitialized) return askToReconnect(false);

    G::main->endVillage();
    if (mayReloadUnasked() || G::newVersionAvailable) return G::main->reload();
    canShowWindows() ? openReloadWindow() : askToReconnect(true);
}

void ClientToServer::onSecondLogin() {
    disableSending();
    if (std::exchange(phase_, Phase::asking) == Phase::asking) return;  // the answer opens a new session in any case
    if (G::newVersionAvailable) return G::main->reload();               // no session of this game will do
    // A game that is initialized ends its village here. One that is still loading goes on, and
    // replaceOutdatedState fetches a fresh state at the next session if the old one has arrived by
    // then.
    if (G::hasBeenInitialized)
        G::main->endVillage();
    else
        G::sessionReceived.addOnce(unowned(replaceOutdatedState));

    if (canShowWindows())
        showNotice(PopupEnum::DUPLICATE_LOGIN);
    else
        reloadView_->showSecondLoginDialog(bind(this, &ClientToServer::reconnect));
}

// Only the first failure in a row.
bool ClientToServer::mayReloadUnasked() const {
    // The first failure is lost, and resetAndReconnect turns that into retrying. If the attempt
    // fails too, this returns false, so a dead line does not by itself cause one reload after
    // another.
    if (phase_ != Phase::lost || !monitor_ || !monitor_->shouldAutoReload) return false;
    // The loading screen cannot hide that there is no network.
    return G::main->isLoadingBarCompleted || platform::Application::isNetworkReachable();
}

bool ClientToServer::canShowWindows() const {
    return G::hasBeenInitialized && G::main->isLoadingBarCompleted && G::popwMgr->isPopupLayerReady();
}

void ClientToServer::openReloadWindow() {
    // Set before the window appears, so that a failure arriving meanwhile returns early in onFail.
    phase_ = Phase::asking;
    showNotice(PopupEnum::RELOAD_POPUP);
}

void ClientToServer::askToReconnect(bool showImage) {
    if (G::newVersionAvailable) return;  // that is asked for already
    phase_ = Phase::asking;
    if (showImage) reloadView_->showWaitingScreen();
    reloadView_->showReconnectDialog(bind(this, &ClientToServer::reconnect));
}

void ClientToServer::reconnect() {
    phase_ = Phase::retrying;
    // Before the game is initialized or has a player state, opening a session is enough, for the
    // login that follows asks for the state.
    if (!G::hasBeenInitialized || !G::playerStateInit) return mediator_->openSession(sessionMessage());
    G::main->reload();
}

}  // namespace fern
