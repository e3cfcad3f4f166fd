#pragma once

#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/stage/DisplayObject.h"

namespace fern {

// Placeholder: the social layer.
class Facebook : public Object {
public:
    explicit Facebook(const Ref<platform::DisplayObject>&) {}

    std::string partnerId;  // the player's id on the network, while logged in
    Signal<> bindingConfirmed;

    bool isLoggedIn() const { return false; }
    // Answers {first_name, last_name, pic_square}, or nothing when the look-up has failed.
    void getUserData(std::string_view, const Callback<const Value&>& answer) { answer({}); }
    void requestPlayingFriends() {}
    void addContextListener(std::string_view, const Callback<const Value&>&) {}
    void removeContextListener(std::string_view, const Callback<const Value&>&) {}
    void feed(std::string_view, const std::vector<Value>& = {}) {}
    void initCommunication() {}
    void handleMappingResponse(const Value&) {}
    void setNCstatus(std::string_view) {}
    void setPlayerNick(std::string_view) {}
    void setRequestTimeLimit(int) {}
    void setToken(std::string_view) {}
    void setWaitingText(std::string_view, std::string_view) {}
};

}  // namespace fern
