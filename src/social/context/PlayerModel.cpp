/*
 * Keeps user records by id; logging in stores the player's own record and remembers its id, by
 * which getPlayerName finds the first name.
 */
#include "social/context/PlayerModel.h"

#include "core/BuildConfig.h"
#include "social/context/ForeignNames.h"

namespace fern {

std::string PlayerModel::getPlayerName() const {
    return isLoggedIn() ? users_[portalId_]["first_name"].toText() : playerNick_;
}

void PlayerModel::logIn(const Value& user) {
    portalId_ = user["id"].toText();
    // addUserData sets members on its argument, so the clone keeps those changes out of the
    // caller's record.
    addUserData(user.clone());
}

void PlayerModel::addUserData(Value user) {
    const std::string id = user["id"].toText();
    shortenNames(user);
    user.set("pic_square", BuildConfig::graphURL + "/" + id + "/picture?width=128&height=128");
    users_.set(id, user);
}

}  // namespace fern
