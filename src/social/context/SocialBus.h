#pragma once

#include <cstdint>
#include <string>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class IFriendPicker;

struct SocialLogin {
    Value user;
    bool isAutomatic = false;
};

// Takes the variables of a request to the game server, which hands them to the news centre.
using SendFunction = Callback<const Value&>;

// The events of the social layer, which is all that its parts and the facade know of each other. They are delivered
// inside the dispatch: first to the command (see `FacebookMobileContext`), then to the facade, then to anybody else.
class SocialBus : public Object {
public:
    // --- Settings
    Signal<const std::string&> setPlayerNick;
    Signal<std::int64_t> setRequestExpireTime;                     // seconds
    Signal<const std::string&, const std::string&> setBlendTexts;  // "connecting", "tap to close"
    Signal<const SendFunction&> setSendRequestCallback;

    // --- The session
    Signal<const std::string&> initPortalCommunication;  // with an access token, or without
    Signal<bool> attemptLogin;                           // quietly?
    Signal<> setAutologged;
    Signal<const SocialLogin&> loggedIn;
    Signal<> logOut;
    Signal<> loggedOut;

    // --- Questions to the network
    Signal<const std::string&, const Callback<const Value&>&> getUserData;
    Signal<const std::string&> reportAchievement;  // its link
    Signal<> requestPlayingFriends;
    Signal<const Value&> playingFriendsUpdated;
    Signal<> cleanRequests;
    Signal<const Value&, const Value&> failed;  // why, and the data of the dialog if it was one

    // --- Reaching friends
    Signal<const Value&, const Ref<IFriendPicker>&, const Value&, const Value&>
        ask;                                                 // neighbours, picker, variables, dialog data or nothing
    Signal<const Value&, const SendFunction&> invitePlayer;  // variables; without a function they are posted
    Signal<const Value&, const Ref<IFriendPicker>&> inviteFriends;  // dialog data
    Signal<const Value&> feed;                                      // dialog data

    // --- The news centre
    Signal<const std::string&> setToken;
    Signal<> getRequests;
    Signal<> forgetRequests;
    Signal<const std::string&> acceptRequest;
    Signal<const std::string&> deleteRequest;
    Signal<const Value&> sendRequest;                 // variables
    Signal<const Value&, const Value&> inboxUpdated;  // requests, gifts

    // --- What is on the screen
    Signal<> showWaiting;
    Signal<> hideWaiting;
    Signal<> windowClosed;    // the network's page or dialog is over
    Signal<> stopConnection;  // the player has tapped the overlay away
    Signal<> disableInput;
    Signal<> enableInput;

    void fail(const Value& failure) { failed.dispatch(failure, {}); }
    // The library reports some failures as a result with an "error_code".
    void fail(const Value& result, const Value& failure) { fail(result.has("error_code") ? result : failure); }
    void closeWindow() {
        windowClosed.dispatch();
        enableInput.dispatch();
    }
};

}  // namespace fern
