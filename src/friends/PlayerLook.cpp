/*
 * Derives picture paths from a player's id, so that the same id leads to the same picture without
 * anything being stored. The player's own face is the exception and follows the saved avatar.
 */
#include "friends/PlayerLook.h"

#include "core/G.h"
#include "social/PartnerManager.h"

namespace fern::PlayerLook {

namespace {

constexpr unsigned faces = 40;
constexpr unsigned villages = 13;

// Ids that follow each other give neighbouring numbers.
std::string numberOf(std::string_view playerId, unsigned count) {
    unsigned sum = 0;
    for (const unsigned char letter : playerId) sum = sum * 31 + letter;
    // "A" sums to 65, so its face is 65 % 40 + 1 = 26 and its village 65 % 13 + 1 = 1. Numbers
    // start at 1, and a changed count moves players to other pictures.
    return std::to_string(sum % count + 1);
}

}  // namespace

std::string faceOf(std::string_view playerId) {
    // Checked first, so the player's own id keeps the chosen avatar even if it starts with "AP".
    if (!playerId.empty() && playerId == G::playerState["server_player_id"].text())
        return G::playerState["avatar"] == "she" ? "players/she" : "players/he";
    if (playerId.empty() || playerId.starts_with("AP")) return "popups/" + G::partnerMgr->getDefaultFriendAvatar();
    return "players/" + numberOf(playerId, faces);
}

std::string villageOf(std::string_view playerId) { return "villages/" + numberOf(playerId, villages); }

}  // namespace fern::PlayerLook
