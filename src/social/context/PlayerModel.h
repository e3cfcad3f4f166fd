#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Who the player is to the social layer, and the records of the network's users that have been seen.
class PlayerModel : public Object {
public:
    static constexpr std::string_view USER_NAME_PLACEHOLDER = "###user_name###";  // in the title of a dialog

    bool isLoggedIn() const { return !portalId_.empty(); }
    std::string getPlayerName() const;  // the first name on the network, else the nick
    void setPlayerNick(const std::string& nick) { playerNick_ = nick; }
    void logIn(const Value& user);
    void logOut() { portalId_.clear(); }

    Value getUserData(std::string_view userId) const { return users_[userId]; }  // nothing when it is not known
    void addUserData(Value user);                                                // which gets its "pic_square"

private:
    std::string playerNick_;
    std::string portalId_;
    Value users_ = Value::object();
};

}  // namespace fern
