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
#include "gui/windows/MobilePopupManager.h"
#include "link/AppActivationMonitor.h"
#include "link/Dispatcher.h"
#include "link/RetryMediator.h"
#include "platform/run/Application.h"
#include "startup/Main.h"
#include "startup/ReloadView.h"

namespace fern {

ClientToServer::ClientToServer() : mediator_(make<RetryMediator>()), reloadView_(make<ReloadView>()) {
    mediator_->onSuccess.add(bind(this, &ClientToServer::onSuccess));
    mediator_->onFail.add(bind(this, &ClientToServer::onFail));
}

ClientToServer::~ClientToServer() = default;

void ClientToServer::createMsg(std::string_view type, std::string_view action, const Value& data, bool sendStats,
                               std::string_view statisticName, const Value& extraStatisticData) {
    if (sendStats)
        ActionStatistic(statisticName.empty() ? action : statisticName, ObjectUtil::merge({data, extraStatisticData}))
            .dispatchStatistic();

    const Value meta{{"device_name", Config::getDeviceName()}};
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
    mediator_->addMessage(sessionMessage());
}

void ClientToServer::resetAndReconnect(const Callback<>& callback) {
    isAsking_ = false;
    reloadView_->showWaitingScreen();
    mediator_->onSuccess.addOnce(callback);
    mediator_->resetAndReconnect(sessionMessage());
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
    mediator_->setSessionId(std::move(id));
    G::sessionReceived.dispatch();
    if (G::playerStateInit && G::contentInit) return;

    G::dispatcher->forgetWaitingMessages();  // the state that comes now holds what earlier sessions gave
    Logger::warn("Login: " + G::cfg->getPlayerId());
    login();
}

const std::string& ClientToServer::sessionId() const { return mediator_->getSessionId(); }
void ClientToServer::forgetRequests() { mediator_->forgetRequests(); }
void ClientToServer::disableSending() { mediator_->disableSending(); }
void ClientToServer::createHangingRequest() { mediator_->createHangingRequest(true); }

// --- Failures

void ClientToServer::onSuccess() {
    if (monitor_) monitor_->recalculateAutoReloadFlag();
    hasReloadedItself_ = false;
    reloadView_->hideWaitingScreen();
    if (std::exchange(isReconnecting_, false)) reconnected.dispatch();
}

void ClientToServer::onFail() {
    disableSending();
    isReconnecting_ = true;
    if (isAsking_) return;
    if (monitor_ && monitor_->isInBackground()) return monitor_->returned.addOnce(bind(this, &ClientToServer::onFail));
    if (!G::hasBeenInitialized) return askToReconnect(false);

    gameWillReload.dispatch();
    if (G::newVersionAvailable) return;
    if (reloadsItself())
        G::main->reload();
    else if (G::main->isLoadingBarCompleted && G::popwMgr->isPopupLayerReady())
        openReloadWindow();
    else
        askToReconnect(true);
}

bool ClientToServer::reloadsItself() {
    if (hasReloadedItself_ || !monitor_ || !monitor_->shouldAutoReload) return false;
    // The loading screen cannot hide that there is no network.
    if (!G::main->isLoadingBarCompleted && !platform::Application::isNetworkReachable()) return false;
    return hasReloadedItself_ = true;
}

// The notice of a second log-in stays, and offers the same.
void ClientToServer::openReloadWindow() {
    if (G::popwMgr->getCurrentPopupType() == "DuplicateLoginPopup") return;
    isAsking_ = true;
    G::popwMgr->clear();
    G::popwMgr->addPopup("ReloadWindow");
}

void ClientToServer::askToReconnect(bool showImage) {
    isAsking_ = true;
    if (showImage) reloadView_->showWaitingScreen();
    reloadView_->showReconnectDialog(bind(this, &ClientToServer::reconnect));
}

void ClientToServer::reconnect() {
    isAsking_ = false;
    if (G::hasBeenInitialized && G::playerStateInit)
        G::main->reload();
    else
        mediator_->reconnect(sessionMessage());
}

}  // namespace fern
