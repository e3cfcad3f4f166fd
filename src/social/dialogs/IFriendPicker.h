#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

// The window in which friends are chosen for an ask or an invitation.
class IFriendPicker {
public:
    static constexpr std::string_view ASK = "CSRE.request";
    static constexpr std::string_view INVITE = "FNARE.invite";

    virtual ~IFriendPicker() = default;

    virtual std::string getSelectedFBIds() const = 0;  // friends of the social network, joined by ","
    virtual std::vector<std::string> getSelectedNonFBIds() const = 0;
    virtual std::vector<std::string> getSelectedAllIds() const = 0;

    // The window closes after either call.
    virtual void setOnCancelCallback(const Callback<>& callback) = 0;
    virtual void setOnOkCallback(const Callback<>& callback) = 0;

    // Users are {uid, first_name, last_name} on the social network, else {uid, name}. An ask names its
    // `RequestItemId`. From here on the popup manager holds the window.
    virtual void show(const Value& users, std::string_view type, std::string_view itemId) = 0;
    virtual void dispose() = 0;  // of one that will not be shown
};

}  // namespace fern
