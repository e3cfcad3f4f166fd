#pragma once

#include "link/Requests.h"
#include "platform/base/Signal.h"

namespace fern {

class AppActivationMonitor;
class ReloadView;
class RetryMediator;

// The game's one link with its server.
//
// No request is sent twice. When one fails, the player is asked once, and then a new session opens; a village that
// stands is rebuilt from the server's state, since nobody knows which of its last changes arrived. An application that
// has just been in the background rebuilds it without asking, once it is back.
class ClientToServer : public Requests {
public:
    Signal<> gameWillReload;  // everything that belongs to the village on screen ends now
    Signal<> reconnected;     // the first reply after a failure

    ClientToServer();
    ~ClientToServer() override;

    // --- The session

    void initCommunication(const Ref<AppActivationMonitor>& monitor);  // opens the first one
    // Opens a new session for a game that is rebuilt. `callback` runs at the first reply.
    void resetAndReconnect(const Callback<>& callback);
    // The server has opened one. The player logs in with each until the player state and its content are here.
    void openedSession(std::string id);
    void refusedSession();  // the player has been told why
    const std::string& sessionId() const;
    void forgetRequests(std::string_view action = {});  // drops those that have not been sent yet
    bool isIdle() const;                                // every request has been answered
    bool isAnswering() const;                           // the line works, and some have not
    void disableSending();
    void createHangingRequest();  // lets the server speak first from now on

    // --- Failures

    // Something that the game cannot go on without has not come, or is refused by the server.
    void onFail();
    void onSecondLogin();  // the player has logged in elsewhere
    bool isReconnecting() const { return phase_ != Phase::connected; }
    const Ref<ReloadView>& reloadView() const { return reloadView_; }

protected:
    void createMsg(std::string_view type, std::string_view action, const Value& data, bool sendStats,
                   std::string_view statisticName, const Value& extraStatisticData) override;

private:
    // From a failure to the next reply.
    enum class Phase {
        connected,
        lost,      // nothing has been tried yet
        asking,    // the player has not answered yet
        retrying,  // a new session is on its way
    };

    void onSuccess();
    void onAnswered();
    bool mayReloadUnasked() const;
    bool canShowWindows() const;
    void openReloadWindow();
    void askToReconnect(bool showImage);
    void reconnect();
    std::string sessionMessage() const;

    const Ref<RetryMediator> mediator_;
    const Ref<ReloadView> reloadView_;
    Ref<AppActivationMonitor> monitor_;
    Phase phase_ = Phase::connected;
};

}  // namespace fern
