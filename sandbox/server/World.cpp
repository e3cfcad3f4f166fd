/*
 * Runs the game server's state: it checks the session of each incoming envelope, has the matching
 * rule change the player's record, saves, and only then hands the answer back. Messages that no
 * request asked for are put into the mailbox of a session and fetched by polling. Players are
 * loaded on first use and stay in memory, and an id that is bound to an account leads to the
 * account's player. Work on records mostly goes through saving(), which writes every player looked
 * up meanwhile or, on failure, forgets them.
 */
#include "sandbox/server/World.h"

#include <algorithm>

#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "sandbox/server/features/Enemies.h"
#include "sandbox/server/features/Goods.h"
#include "sandbox/server/features/HalfActs.h"
#include "sandbox/server/features/People.h"
#include "sandbox/server/features/Visits.h"
#include "sandbox/server/Rows.h"

namespace fern::sandbox {

namespace {

// One message is one line of JSON that ends in CR LF.
std::string line(std::string_view message, const Value& arguments) {
    return writeJson({{"action", message}, {"data", arguments}}) + "\r\n";
}

// A gift's id may say that it was asked for from the stash, and the first "_" of names is written as "*".
std::string restoreName(const Value& name) {
    return replaceFirst(replaceFirst(name.toText(), "4hearts", ""), "*", "_");
}

void bookFreeGift(Player& player, const Value& gift) {
    const Value type = gift["type"], what = gift["gift"];
    // The gift is either a pair of resource and amount, or a bare name, which counts as 1.
    if (type == "resource") player.add((what.isList() ? what[0] : what).text(), what.isList() ? what[1].toInt() : 1);
    for (const KindNames& kind : freeGifts)
        if (type == kind.type) player.stash(kind.inventory, kind.table, what);
}

// What can be placed on the map goes into the stash. Gives its type among the rewards; nothing for the rest.
Value bookPiece(Player& player, std::string_view table, const Value& id, const ContentFiles& content) {
    // Tables without a type for the map and ids without a row book nothing.
    if (KindNames::ofGift(table).type.empty() || content.row(table, id).isNothing()) return {};
    const Value goods = goodsOf(table, id, 1, content);
    player.give(goods, content);
    return goods[0]["type"];
}

// The game keeps a record of such a gift beside the piece itself.
void bookGift(Player& player, std::string_view table, const Value& id, const ContentFiles& content) {
    const Value piece = bookPiece(player, table, id, content);
    player.stash(Tables::STASH_GIFTS, piece[table == Tables::BUILDINGS ? 2 : 1].text(), id);
}

// Gifts and purchases from outside the game.
void bookTransaction(Player& player, const Value& transaction, const ContentFiles& content) {
    // The order of the branches matters: the plain "item" takes whatever the tables named before
    // it have left, and a purchase with a packet must be seen before the one that adds "premium".
    const Value type = transaction["type"];
    const std::string table = restoreName(transaction["table"]), id = restoreName(transaction["param"]);
    if (type == "freegift")
        bookFreeGift(player, content.row(Tables::FREE_GIFTS, transaction["id"]));
    else if (type == "neighbourInvited")
        addNeighbour(player, transaction["id"].toText(), content);
    else if (type == "item" && table == Tables::RESOURCES)
        player.add(id, transaction["amount"].isTrue() ? transaction["amount"].toInt(1) : 1);
    else if (type == "item" && table == Tables::ENERGY)
        player.stash(Tables::STASH_ENERGY, Tables::ENERGY, id);
    else if (type == "item" && table == Tables::SHARE_REWARDS)
        player.give(content.row(Tables::SHARE_REWARDS, id)["rewards"], content);
    else if (type == "item")
        bookGift(player, table, id, content);
    else if (type == "buy" && transaction["packet"].isTrue())
        bookPiece(player, transaction["packet"]["item_table"].text(), transaction["packet"]["item_id"], content);
    else if (type == "buy")
        player.add("premium", transaction["amount"].toInt());
}

// A newer record replaces the one with the same uid. It is cloned because push() hands the same
// message to several players, whose records must not share it.
void bookSprite(const Player& player, const Value& record) {
    eraseRow(player.list("sprites"), "uid", record["uid"]);
    player.list("sprites").push(record.clone());
}

}  // namespace

void Request::say(std::string_view message, const Value& arguments) { lines += line(message, arguments); }

// The rewards are in the player's record before the game is told of them, so they are kept even if
// it never picks them up. Empty rewards send no message.
void Request::drop(const Value& rewards, std::string_view source, const Value& place) {
    if (rewards.size() == 0) return;
    player.give(rewards, content);
    noteFallingRewards(player, rewards);
    Value arguments{{"drops", rewards}, {"source", source}};
    for (const char* member : {"column", "row", "x", "y"})
        if (place.has(member)) arguments.set(member, place[member]);
    say("drop", arguments);
}

World::World(const ServerSettings& settings, std::string address, std::function<void(const std::string&)> complain)
    : contentAddress(std::move(address)), content_(settings.content), complain_(std::move(complain)),
      files_(settings.players, complain_), beginning_(settings.beginning), newcomer_(readJson(settings.newcomer)) {}

// The connection does not tell whose it is, so every mailbox is asked.
void World::hear(int connection) {
    for (auto& [id, session] : sessions_) session.mailbox.wasRead(connection);
}

template<class Change>
void World::saving(const Change& change) {
    // From here on load() notes each player that is looked up. The list is shared, so a saving()
    // inside a change would wipe what the outer one has noted.
    touched_.clear();
    try {
        change();
        // Players who were merely read are in the list too; their text is unchanged, so SaveFolder
        // writes nothing.
        for (const std::string& id : touched_) files_.save(id, players_.at(id)->record);
    } catch (...) {
        // The next lookup reads the record from its file again. References to these players are
        // dead from here on.
        for (const std::string& id : touched_) players_.erase(id);  // what is half done; the files are whole
        throw;
    }
}

// A poll is only marked as waiting here, and pushes() serves it later. Any other envelope needs
// the current session id, unless it opens a session.
Answer World::answer(std::string_view text) {
    const Value envelope = readJson(text);
    const std::string id = envelope["id"].toText();
    if (id.empty()) throw Error("An envelope names its player.");

    // Sessions are kept under the id of the resolved player, so a device that is bound to an
    // account shares the account's session.
    Session& known = sessions_[player(id).id];
    const std::string session = known.id;
    const bool opens = envelope["action"] == "session_init", isValid = !session.empty() && envelope["sid"] == session;
    const bool listens = isValid && envelope["action"] == "long_pull";
    known.hasListened |= opens || listens;
    if (listens) {
        if (isHalfDone(player(id), "delete_visit_macros")) bookUnasked(id, settleAnsweredHelp);  // no more follows
        return {.lines = {}, .waits = true, .player = id, .session = session};
    }

    // With no session at all the game hears "no_session"; with another id than the current one,
    // somebody has opened a session since.
    if (!opens && !isValid)
        return {.lines = line(session.empty() ? "no_session" : "multiple_logins", Value::object()), .player = id};

    std::string lines;
    saving([&] {
        // The player is looked up anew, because saving() has just emptied the list of those to
        // save.
        Request request{*this,         player(id), content_, envelope["data"], platform::Clock::secondsSince1970(),
                        askedAt(known)};
        opens ? openSession(request) : carryOut(request, envelope);
        lines = request.lines;
    });
    // Reached only when the save has succeeded. A rule that says nothing still gets a bare line
    // end as its answer.
    return {.lines = lines.empty() ? "\r\n" : lines, .player = id, .action = envelope["action"].toText()};
}

// Must be called once the answer has gone out, or the potion's effect is never booked.
void World::sent(const Answer& answer) {
    // Now the game hears what the potion does.
    if (answer.action == "use_recipe")
        bookUnasked(answer.player, [](Request& potion) { bookFirst(potion, "use_recipe", takePotion); });
}

// For work without an envelope: the data is nothing, and what the work says is dropped with the
// request.
void World::bookUnasked(const std::string& playerId, void (*book)(Request& request)) {
    saving([&] {
        const Value nothing;
        const std::int64_t now = platform::Clock::secondsSince1970();
        Request request{*this, player(playerId), content_, nothing, now, now};
        book(request);
    });
}

// A game sends one request after the other, and listens as soon as none waits. So one that comes before it has listened
// has waited for the answer to the last, perhaps since that was asked for.
std::int64_t World::askedAt(Session& session) const {
    // The mark is used up by the first request after listening. If that comes at 100 and the next
    // at 104 without a poll between them, both count as asked at 100.
    if (std::exchange(session.hasListened, false)) session.askedAt = platform::Clock::secondsSince1970();
    return session.askedAt;
}

// No session is checked, and the lines of the rule go nowhere; only the changes to the record
// last.
void World::hearAside(const Value& envelope) {
    saving([&] {
        const std::int64_t now = platform::Clock::secondsSince1970();
        Request request{*this, player(envelope["id"].toText()), content_, envelope["data"], now, now};
        carryOut(request, envelope);
    });
}

std::optional<std::string> World::answerNews(std::string_view form) {
    std::optional<std::string> answer;
    saving([&] { answer = news_.answer(form); });
    return answer;
}

// Without a rule the record stays as it is and the answer empty. Otherwise respawns and answered
// help are settled first, so that the rule finds them booked, and due respawns are ordered after
// it. Logging in skips the help and the orders.
void World::carryOut(Request& request, const Value& envelope) {
    const std::string_view group = envelope["type"].text(), action = envelope["action"].text();
    const Rule* rule = findRule(group, action);
    if (!rule) return complain_("The server has no rule for " + std::string(group) + "/" + std::string(action) + ".");
    if (envelope["meta"].has("device_name")) request.player.record.set("device_name", envelope["meta"]["device_name"]);
    settleRespawns(request, envelope["meta"]["respawned"]);
    request.sender = envelope["id"].toText();
    const bool isLogin = action == "login" || action == "get_state";
    if (!isLogin) settleAnsweredHelp(request);
    rule->answer(request);
    if (!isLogin) orderDueRespawns(request);
    // Set after the rule, which can therefore still read the time of the action before.
    request.player.record.set("last_action_time", request.now);
    if (action == "get_state") sessions_[request.player.id].mailbox.stateWasSent();
}

void World::openSession(Request& request) {
    Session& session = sessions_[request.player.id];
    // The counter tells sessions of the same millisecond apart, the clock those of different runs.
    // The new id ends the session of any device that was playing this village before.
    session.id =
        "session-" + std::to_string(platform::Clock::millisecondsSince1970()) + "-" + std::to_string(++lastSession_);
    session.number = lastSession_;
    request.say("session_inited",
                {{"session_id", session.id}, {"nc_status", "ok"}, {"nc_token", news_.tokenOf(request.player)}});
}

// A poll from a session that has been replaced is told so at once. No result means that there is
// nothing to send yet.
std::optional<std::string> World::pushes(const Answer& poll, int connection, const std::function<bool(int)>& isOpen) {
    Session& session = sessions_[player(poll.player).id];
    if (session.id != poll.session) return line("multiple_logins", Value::object());
    const std::string lines = session.mailbox.take(connection, isOpen);
    return lines.empty() ? std::nullopt : std::optional(lines);
}

// Goes to everyone with a session. Goods are booked and saved right away, before any game has
// fetched the message. This happens outside saving(), hence the save for each receiver.
void World::push(const Value& message) {
    const std::string text = line(message["action"].text(), message["data"]);
    const Value drops = message["data"]["drops"], transactions = message["data"]["transactions"];
    for (auto& [id, session] : sessions_) {
        Player& receiver = player(id);
        receiver.give(drops, content_);
        for (const Value& transaction : transactions.items()) bookTransaction(receiver, transaction, content_);
        if (message["action"] == "sprite_info") bookSprite(receiver, message["data"]);
        files_.save(id, receiver.record);
        session.mailbox.put(text, drops.isList() || transactions.isList());
    }
}

bool World::hasPushes() const {
    return std::ranges::any_of(sessions_, [this](const auto& session) {
        // Only the session opened last counts; mail that waits for earlier ones is ignored.
        return session.second.number == lastSession_ && session.second.mailbox.hasUnsent();
    });
}

void World::change(const std::string& id, const Value& members) {
    Player& changed = player(id);
    for (auto [name, value] : members.members()) changed.state().set(name, value);
    // Saved under the resolved player's id, which differs from the given one for a bound device.
    files_.save(changed.id, changed.record);
}

// Books at once but saves nothing, which is left to the caller. Without a session there is nobody
// to tell.
void World::transact(Player& receiver, const Value& transaction) {
    bookTransaction(receiver, transaction, content_);
    if (const auto session = sessions_.find(receiver.id); session != sessions_.end())
        session->second.mailbox.put(line("update_transactions", {{"transactions", Value::list({transaction})}}), true);
}

// --- Who is who

Player& World::player(const std::string& id) {
    // The binding is followed for one step only. Both players are noted for saving, the device's
    // own and the account's.
    Player& named = load(id);
    return named.record.has("bound_to") ? load(named.record["bound_to"].toText()) : named;
}

// A record comes from the player's file, else from the people of the content, else from the chosen
// beginning with the newcomer's members laid over it. These are cloned, so that no two newcomers
// share a value.
Player& World::load(const std::string& id) {
    if (!players_.contains(id)) {
        Value record = files_.load(id);
        const std::int64_t now = platform::Clock::secondsSince1970();
        if (record.isNothing() && isVillagePerson(id, content_)) record = makePerson(id, content_, now).record;
        if (record.isNothing()) {
            record = Player::fresh(id, content_, now, beginning_).record;
            for (auto [name, value] : newcomer_.members()) Value(record["state"]).set(name, value.clone());
        }
        players_[id] = std::make_unique<Player>(id, record);
    }
    touched_.insert(id);
    return *players_[id];
}

// Unlike player(), this makes no new record for a stranger.
bool World::knows(const std::string& id) {
    return players_.contains(id) || isVillagePerson(id, content_) || files_.load(id).isObject();
}

std::vector<std::string> World::playerIds() {
    std::set<std::string> ids;
    // Devices bound to one account all lead to the same id, which the set keeps once.
    for (const std::string& id : files_.players()) ids.insert(player(id).id);
    for (const Value& person : content_.rows("people"))
        if (person.has("level")) ids.insert(person["id"].toText());
    return {ids.begin(), ids.end()};
}

void World::bindToAccount(Player& bound, const std::string& accountId, bool bringsVillage) {
    Player& account = load(accountId);
    // Copied before the binding is set, so that the account's record does not get "bound_to" from
    // it.
    if (bringsVillage) account.record = bound.record.clone();
    bound.record.set("bound_to", accountId);
    // The session goes along; a device that was playing the account's village has lost its own.
    sessions_[accountId] = std::move(sessions_[bound.id]);
    // An entry left under the old id would lead to the account as well, and push() would book
    // every gift twice.
    sessions_.erase(bound.id);
}

}  // namespace fern::sandbox
