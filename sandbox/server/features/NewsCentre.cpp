/*
 * Answers the forms that the game posts to its inbox and passes requests and gifts between
 * players. A token from `tokenOf` tells whose form it is, and `answer` then lists the inbox, sends
 * requests, or accepts or deletes an entry. Entries lie in the notes of the receiver's record,
 * numbered by `put`. Accepting an ask puts a gift into the inbox of who asked, while accepting a
 * gift or an invitation ends in transactions of the world.
 */
#include "sandbox/server/features/NewsCentre.h"

#include <algorithm>
#include <random>

#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "sandbox/server/features/People.h"
#include "sandbox/server/Rows.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

constexpr int invitationText = 4653;

// Not from the game's source of chance, which anybody can foresee.
std::string newToken() {
    std::random_device source;
    std::string secret;
    for (int i = 0; i < 8; ++i) secret += std::to_string(source()) + " ";
    return md5Hex(asBytes(secret));
}

// Fields whose names end in "[]" are gathered in one list under the bare name: receiversIDs[]=a
// and receiversIDs[]=b become receiversIDs with [a, b]. Other fields stay plain values.
Value variablesOf(std::string_view form) {
    Value variables = Value::object();
    for (const auto& [name, value] : readForm(form)) {
        if (!name.ends_with("[]")) {
            variables.set(name, value);
            continue;
        }
        const std::string list = name.substr(0, name.size() - 2);
        if (!variables[list].isList()) variables.set(list, Value::list());
        Value(variables[list]).push(value);
    }
    return variables;
}

Value escapedName(const Player& player) { return classicEscape(player.state()["nick"].text()); }

// An ask carries its own answer: the callback fields say what the gift will contain and which text
// comes with it. The gift's "isRequest" is "0", by which `accept` tells it from an ask.
Value giftFor(const Value& ask) {
    return {{"isRequest", "0"},
            {"itemID", ask["callbackItemID"]},
            {"textLockit", ask["callbackTextLockit"]},
            {"lockitParamsIDs", Value::list()}};
}

// What lies in the inbox of one who has played for long: somebody `gives` a good, `asks` for one, or else invites.
Value entryOf(const Value& letter, const ContentFiles& content) {
    const Value row = content.row(Tables::FEED_CONTENT, letter[letter.has("gives") ? "gives" : "asks"]);
    if (row.isNothing())
        return {{"isRequest", "1"},
                {"itemID", "inviteNeighbour@a@" + letter["from"].toText()},
                {"textLockit", invitationText}};
    // The ask is built for a given good too, because the gift is made from its callback fields.
    const Value ask{{"isRequest", "1"},
                    {"itemID", "item@c*resources@" + row["id"].toText()},
                    {"textLockit", row["description_text_id"]},
                    {"lockitParamsIDs", Value::list({row["item_lockit"]})},
                    {"callbackItemID", "add*resource@c_resources@" + row["id"].toText()},
                    {"callbackTextLockit", row["answer_text_id"]}};
    return letter.has("gives") ? giftFor(ask) : ask;
}

}  // namespace

// The map is ordered by token, so the owner has to be searched for. A player who has a token gets
// the same one again.
std::string NewsCentre::tokenOf(const Player& player) {
    for (const auto& [token, owner] : owners_)
        if (owner == player.id) return token;
    return owners_.emplace(newToken(), player.id).first->first;
}

std::optional<std::string> NewsCentre::answer(std::string_view form) {
    const Value variables = variablesOf(form), action = variables["action"];
    const auto owner = owners_.find(variables["token"].toText());
    if (owner == owners_.end()) return {};

    Player& player = world_.player(owner->second);
    // Read before any action, so that first letters have already become numbered entries when one
    // is looked up by its id.
    const Value inbox = inboxOf(player);
    if (action == "requestsList") return writeJson({{"data", inbox}});
    if (action == "addRequest") {
        addRequests(player, variables);
    } else if (action == "computeRequest" || action == "deleteRequest") {
        // An id that is not in the inbox is passed over, so accepting the same entry a second time
        // gives nothing more. Deleting differs from accepting only in that nobody is answered.
        const Value entry = findRow(inbox, "id", variables["requestID"]);
        if (entry.isObject() && action == "computeRequest") accept(player, entry, variables["userName"]);
        eraseRow(inbox, "id", variables["requestID"]);
    } else {
        throw Error("It knows no action \"" + action.toText() + "\".");
    }
    return "{}";
}

Value NewsCentre::inboxOf(Player& player) {
    const Value letters = player.record["first_letters"];
    // Taken out of the record before they are delivered, so that each letter enters the inbox
    // once.
    player.record.erase("first_letters");
    for (const Value& letter : letters.items()) {
        const Player& sender = world_.player(letter["from"].toText());
        Value entry = entryOf(letter, content_);
        entry.set("userName", escapedName(sender));
        put(player, sender, entry);
    }
    return player.notes("inbox");
}

void NewsCentre::put(Player& receiver, const Player& sender, Value entry) {
    // The number only grows, even when entries are erased, so an id is not used again for another
    // entry. It is stored as text, like the other fields of an entry.
    const std::int64_t number = receiver.record["last_letter"].toInt64() + 1;
    receiver.record.set("last_letter", number);
    entry.set("id", std::to_string(number));
    entry.set("publisherID", sender.id);
    receiver.notes("inbox").push(entry);
}

void NewsCentre::addRequests(Player& sender, const Value& variables) {
    for (const Value& id : variables["receiversIDs"].items())
        if (world_.knows(id.toText())) addRequest(sender, world_.player(id.toText()), variables);
}

void NewsCentre::addRequest(Player& sender, Player& receiver, const Value& variables) {
    if (&sender == &receiver) return;
    Value entry{{"isRequest", "1"}, {"publisherID", sender.id}};
    // Only these fields are taken from the form. "isRequest" and "publisherID" are set above, so a
    // form can neither pass itself off as a gift nor name another sender.
    for (const char* name :
         {"itemID", "textLockit", "lockitParamsIDs", "userName", "callbackItemID", "callbackTextLockit"})
        if (variables.has(name)) entry.set(name, variables[name].clone());
    // The ask is granted on the spot and never enters the receiver's inbox. The gift goes to the
    // sender under the receiver's name.
    if (isPlayedByNobody(receiver.id, content_)) {
        accept(receiver, entry, escapedName(receiver));
        return;
    }

    // A request for the same item from the same sender is not put in again while the first still
    // waits.
    const Value inbox = inboxOf(receiver);
    const auto isTheSame = [&](const Value& other) {
        return other["publisherID"] == sender.id && other["itemID"] == entry["itemID"];
    };
    if (std::ranges::none_of(inbox.items(), isTheSame)) put(receiver, sender, entry);
}

// Who sent it is what the centre knows, not what the item says.
void NewsCentre::accept(Player& player, const Value& entry, const Value& userName) {
    Player& sender = world_.player(entry["publisherID"].toText());
    // An item has three parts, as in "add*resource@c_resources@7": what to do, the table and the
    // row. With another number of parts nothing is given, though `answer` still erases the entry.
    const std::vector<std::string> item = split(entry["itemID"].text(), "@");
    if (item.size() != 3) return;

    // Both sides get a transaction, since each has to gain the other as a neighbour.
    if (item[0] == "inviteNeighbour") {
        world_.transact(player, {{"type", "neighbourInvited"}, {"id", sender.id}});
        world_.transact(sender, {{"type", "neighbourInvited"}, {"id", player.id}});
    } else if (entry["isRequest"] == "1") {
        // The roles turn round here: who accepts becomes the sender of the gift, and who asked
        // finds it in the inbox.
        Value gift = giftFor(entry);
        gift.set("userName", userName);
        put(sender, player, gift);
    } else {
        world_.transact(
            player,
            {{"type", "item"}, {"table", item[1]}, {"param", item[2]}, {"amount", 1}, {"friend_id", sender.id}});
    }
}

}  // namespace fern::sandbox
