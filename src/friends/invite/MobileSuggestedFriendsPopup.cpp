/*
 * Asks the server for players to invite and shows its answer as a grid of slots. askServer puts up
 * a waiting window and sends the request; onAnswer replaces that window with this popup and hands
 * it the answer. The popup keeps the answer as proposal_, from which getFriends builds its
 * players.
 */
#include "friends/invite/MobileSuggestedFriendsPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/FriendParts.h"
#include "friends/invite/SuggestedVillageSlot.h"
#include "gui/PopupEnum.h"
#include "link/ClientToServer.h"

namespace fern {

namespace {
constexpr int titleText = 3435;
constexpr int nobodyText = 7220;

constexpr int suggestionsWanted = 6;
}  // namespace

void MobileSuggestedFriendsPopup::askServer() {
    // The window is kept in per-game state because onAnswer, a separate static call, needs it to
    // know what to replace.
    asked_ = AskingWindow::present();
    G::c2s->getProposedPlayers(suggestionsWanted);
}

void MobileSuggestedFriendsPopup::onAnswer(const Value& proposal) {
    asked_.replaceBy(PopupEnum::SUGGESTED_FRIENDS_POPUP, {proposal});
}

Ref<MobilePopupWindow> MobileSuggestedFriendsPopup::create(const Value& arguments) {
    return make<MobileSuggestedFriendsPopup>(arguments[0]);
}

MobileSuggestedFriendsPopup::MobileSuggestedFriendsPopup(const Value& proposal) : proposal_(proposal) {
    FriendParts::addFrameWithBackButton(*this, titleText, unowned(FriendParts::backToFriendsList));
}

Friends::List MobileSuggestedFriendsPopup::getFriends() {
    Friends::List players;
    // A failed request yields an empty list, just like a success without players.
    if (proposal_["state"] != "success") return players;
    for (const Value& row : proposal_["players"].items()) {
        // The server's row gives only id, level and nick; whatever else the data holds stays as
        // getEmptyFriendData made it.
        players.push_back(FriendData::getEmptyFriendData(row["user_id"].toText()));
        players.back()->level = row["level"].toInt();
        players.back()->setName(row["nick"]);
    }
    return players;
}

Ref<MobileVillageSlot> MobileSuggestedFriendsPopup::createSlot(const Ref<FriendData>& player) {
    return make<SuggestedVillageSlot>(player);
}

void MobileSuggestedFriendsPopup::setupNoFriendsLayout() { addTutorPage(G::cnt->getLockit(nobodyText)); }

}  // namespace fern
