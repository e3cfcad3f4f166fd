#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

namespace platform {
class Container;
class Timer;
}  // namespace platform
class FacebookMobileContext;
class FriendData;
class SocialBus;
struct SocialLogin;

// The one way into the social layer: the social network, and the news centre that carries requests and gifts between
// players. It outlives reloads.
class Facebook : public Object {
public:
    // What `addContextListener` hears, and with which data.
    static constexpr std::string_view LOGGED_IN = "FB.logged_in";                // the user's record
    static constexpr std::string_view LOGGED_OUT = "logged_out";                 // nothing
    static constexpr std::string_view INBOX_UPDATED = "GC.updated";              // {requests, gifts}
    static constexpr std::string_view PLAYING_FRIENDS = "FFUE.updated_playing";  // rows {uid}

    explicit Facebook(const Ref<platform::Container>& rootView);
    ~Facebook() override;

    std::string partnerId;      // the player's id by the social account; empty while logged out
    Signal<> bindingConfirmed;  // this village belongs to the social account
    Signal<> onLoggedInSignal;
    Signal<> onLoggedOutSignal;

    // The facade is up to date when these listeners run.
    void addContextListener(std::string_view type, const Callback<const Value&>& listener);
    void removeContextListener(std::string_view type, const Callback<const Value&>& listener);

    // --- The social network

    void initCommunication();  // logs in quietly where it can
    void attempLogin();
    void logout();
    bool isLoggedIn() const { return loggedIn_; }
    // Answers {first_name, last_name, pic_square}, or nothing when the look-up has failed.
    void getUserData(std::string_view userId, const Callback<const Value&>& answer);
    void requestPlayingFriends();
    void hideBlend();         // the overlay that shows while the network is reached
    void closeNetworkPage();  // closes the overlay too

    void setPlayerNick(std::string_view nick);
    void setWaitingText(std::string_view connecting, std::string_view tapToClose);
    void setRequestTimeLimit(int hours);  // between two asks to one neighbour

    // --- Binding the village to the social account

    void bindFb();
    void handleMappingResponse(const Value& data);

    // --- Asking, inviting, telling. Rows are those of "c_feed_content".

    void askResource(std::string_view rowId, std::string_view prefix = "add_resource@");  // or "add_energy@"
    bool canAskNeighbours() const;  // there is one who has not been asked lately
    void invite();                  // asks friends who do not play yet
    // `sent` may have to wait for the news centre.
    void inviteById(std::string_view playerId, const Callback<>& sent = {});
    void inviteByCode(std::string_view code);  // the server answers "code_response"
    void feed(std::string_view rowId, const std::vector<Value>& parameters = {});
    void reportAchievement(std::string_view achievementId);

    // --- The inbox. An entry is {id, type: "request" or "gift", itemID (see `RequestItemId`), textLockit,
    //     lockitParamsIDs, userName, publisherID}.

    bool hasGameCenterData() const { return requests_.isList(); }
    int getGameCenterDataLength() const { return int(requests_.size() + gifts_.size()); }
    Value getGameCenterData() const { return {{"requests", requests_}, {"gifts", gifts_}}; }  // the lists themselves
    void askResponse(std::string_view entryId);  // takes a gift, grants a request
    void deleteRequest(std::string_view entryId);

    // --- The news centre

    void setNCstatus(std::string_view status, std::string_view token = {});  // without one the last token stays
    void errorMessage();
    void sendGcRequest(const Value& variables);
    void sendGcInvite(const Value& variables);

private:
    void onLoggedIn(const SocialLogin& login);
    void onLoggedOut();
    void onInboxUpdated(const Value& requests, const Value& gifts);
    void tellListeners(std::string_view type, const Value& data);
    void disableInput();
    void enableInputNextFrame();
    void enableInput();
    void switchToSavedVillage();
    void refuseBinding();
    void sendPendingActions();
    void startNewsCentre();
    void poll();
    bool isNewsCentreUsable() const { return ncFunctional_ && !token_.empty(); }
    void whenNewsCentreIsUsable(const Callback<>& action);
    Value invitationTo(std::string_view receiver) const;
    bool isDue(const FriendData& neighbour) const;
    Value askableNeighbours() const;

    const Ref<SocialBus> bus_;
    const Ref<FacebookMobileContext> context_;
    const Ref<platform::Timer> pollTimer_;
    std::map<std::string, Signal<const Value&>, std::less<>> listeners_;
    bool loggedIn_ = false;
    bool autologged_ = false;
    bool isInputOff_ = false;
    std::string token_;  // a secret: never logged
    bool ncFunctional_ = false;
    std::vector<Callback<>> pendingActions_;
    std::int64_t requestExpireTime_ = 0;
    Value requests_;
    Value gifts_;
};

}  // namespace fern
