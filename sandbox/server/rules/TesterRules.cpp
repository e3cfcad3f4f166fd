/*
 * Lets a tester erase their progress in two requests. The first stores the scrambled text that
 * means yes and sends a scrambled question with the same random head. The second starts the player
 * afresh only if the response equals the stored text.
 */
#include "core/BuildConfig.h"
#include "platform/base/Chance.h"
#include "platform/base/Errors.h"
#include "platform/io/Formats.h"
#include "sandbox/server/features/People.h"
#include "sandbox/server/Request.h"
#include "sandbox/server/Rows.h"

// A tester may begin anew, after confirming it.
namespace fern::sandbox {

namespace {

// The list names players with "fb" in place of the account prefix. The prefix is tested first, as
// substr() needs an id at least that long.
void requireTester(const Request& request) {
    const std::string& id = request.player.id;
    if (!id.starts_with(accountPrefix) ||
        !holds(request.content.parameter("cheaters"), "fb" + id.substr(accountPrefix.size())))
        throw Error("\"" + id + "\" is no tester.");
}

// As the game does it.
std::string scrambled(const Request& request, std::string text) {
    const std::string key =
        request.sender + BuildConfig::scramblerSeparator + BuildConfig::publisherAppId + BuildConfig::scramblerSuffix;
    // Filled up with zero bytes to whole blocks of 16: 37 characters become 48, and 32 stay 32.
    text.resize((text.size() + 15) / 16 * 16);
    return toBase64(aesEncrypt(asBytes(text), md5(asBytes(key)), BuildConfig::scramblerVector));
}

void askToConfirm(Request& request) {
    requireTester(request);
    if (request.data["action"] != "Erase") return;
    const std::string head = md5Hex(asBytes(std::to_string(Chance::next()))).substr(0, 16);
    request.player.record.set("awaited_confirmation", scrambled(request, head + ":Yes:Erase:"));
    request.say("confirm_cheat", {{"challange", scrambled(request, head + ":Really begin anew?:Erase:")}});
}

void erase(Request& request) {
    requireTester(request);
    Player& player = request.player;
    // Without a stored confirmation nothing is erased, even if the request has no response either.
    if (!player.record.has("awaited_confirmation") || player.record["awaited_confirmation"] != request.data["response"])
        return;
    const Value receipts = player.notes("receipts");  // they stay spent
    // Replaces the whole record, so what is to survive must be read before and set again after.
    player.record = Player::fresh(player.id, request.content, request.now, "new").record;
    player.record.set("receipts", receipts);
    request.say("no_session");  // so that the game fetches the new state
}

}  // namespace

extern const Rules testerRules = {
    {"cheater", "cheat", askToConfirm},
    {"cheater", "cheat_confirmed", erase},
};

}  // namespace fern::sandbox
