/*
 * Answers the game's calls to a social network out of a content table. Results go back through the
 * platform's loop, mostly by way of reply(), which turns a missing value into an error. Logging in
 * and dialogs load a page into the given surface, and the player's choice there leads to logIn()
 * or carryOut(). Building a page is kept apart from loading it, so that GrapevineApp can show the
 * same ones. The user's id is kept in a shared object, while the asks and the post count last only
 * as long as this object.
 */
#include "sandbox/outside/social/Grapevine.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "platform/base/Utf.h"
#include "platform/io/SharedObject.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"

namespace fern::sandbox {

using Answer = SocialNetwork::Answer;

namespace {

constexpr std::string_view memory = "grapevine";

constexpr int whoText = 7235;
constexpr int permissionText = 7236;
constexpr int addresseesText = 7237;
constexpr int postText = 4635;
constexpr int sendText = 3729;
constexpr int cancelText = 3903;

// The users who have this mark, or all of them.
std::vector<Value> users(std::string_view mark = "first_name") {
    // Converting an empty id gives the bare prefix, and its length is cut from the front of each
    // id. Every id in the table has to carry it: if it were "p:", then "p:12" would become "12".
    const std::string prefix = Config::convertToPortalPartner("");
    const Value people = G::cnt->getTable("people");
    std::vector<Value> found;
    for (const Value& person : people.items()) {
        if (!person[mark].isTrue()) continue;
        const std::string id = person["id"].toText().substr(prefix.size());
        // Whoever has a level in the table counts as a player of the game, and friendsWho() sorts
        // friends by that.
        found.push_back({{"id", id},
                         {"uid", id},
                         {"first_name", person["first_name"]},
                         {"last_name", person["last_name"]},
                         {"is_app_user", person.has("level")}});
    }
    return found;
}

Value userOf(std::string_view id) {
    // An id that nobody has gives nothing, which reply() then reports as a failure.
    for (const Value& user : users())
        if (user["id"].text() == id) return user;
    return {};
}

Value friendsWho(bool play) {
    std::vector<Value> friends = users("friend");
    std::erase_if(friends, [&](const Value& user) { return user["is_app_user"].isTrue() != play; });
    return Value::list(friends);
}

std::string nameOf(const Value& user) { return user["first_name"].toText() + " " + user["last_name"].toText(); }

// Nothing is a failure.
void reply(const Answer& answer, const Value& result) {
    // The answer and the result are copied into the function, so they outlive the call that made
    // them. The second argument is an error with a message, or nothing on success.
    platform::Loop::deliver(unowned([answer, result] {
        answer(result, result.isNothing() ? Value{{"message", "Grapevine cannot do that right now."}} : Value());
    }));
}

}  // namespace

// --- The session

std::string Grapevine::rememberedUser() { return platform::SharedObject::read(memory)["user"].toText(); }

void Grapevine::init(const std::string&, const std::string& accessToken, const Answer& answer) {
    // Without a token the remembered user comes back. Otherwise the front of the token is taken
    // off, tokenOf("") being "grape-", so "grape-7" logs in user 7.
    logIn(accessToken.empty() ? rememberedUser() : replaceFirst(accessToken, tokenOf(""), ""), answer);
}

void Grapevine::logIn(const std::string& userId, const Answer& answer) {
    // An empty id comes from a cancelled page or from having nobody to remember. It fails like an
    // unknown one, and neither changes what is remembered.
    const Value user = userId.empty() ? Value() : userOf(userId);
    if (user.isNothing()) return reply(answer, {});
    platform::SharedObject::write(memory, {{"user", userId}});
    reply(answer, {{"user", user}});
}

GrapevinePage::Content Grapevine::loginPage(const Callback<const std::string&>& chosen) {
    const auto choice = [&](const std::string& id) { return unowned([chosen, id] { chosen(id); }); };
    GrapevinePage::Content page{G::cnt->getLockit(whoText), G::cnt->getLockit(permissionText), {}};
    for (const Value& account : users("account"))
        page.choices.push_back({nameOf(account), choice(account["id"].toText())});
    page.choices.push_back({G::cnt->getLockit(cancelText), choice(""), false});
    return page;
}

void Grapevine::login(const std::vector<std::string>&, const Ref<WebSurface>& surface, const Answer& answer) {
    // A planned failure is used up as the page starts to load, so the next page loads again.
    // Dialogs draw on the same "page" failure.
    refCast<GrapevinePage>(surface)->load(loginPage(bind(this, &Grapevine::logIn, answer)), fails("page"));
}

void Grapevine::logout(const std::string&, const Callback<bool>& answer) {
    const bool succeeds = !fails("logout");
    // The empty object leaves no user to remember. When logging out fails, the session stays as it
    // was.
    if (succeeds) platform::SharedObject::write(memory, Value::object());
    platform::Loop::deliver(unowned([answer, succeeds] { answer(succeeds); }));
}

// --- Questions

void Grapevine::api(const std::string& path, const Answer& answer, const Value&, std::string_view) {
    if (path == "/me/invitable_friends") return reply(answer, fails("query") ? Value() : friendsWho(false));
    // Any other path is read as a slash and a user's id, so "/12" asks for user 12.
    if (path != "/me/achievements") return reply(answer, fails("user") ? Value() : userOf(path.substr(1)));
    ++postCount_;
    reply(answer, Value::object());
}

// Of a query it reads only the name, and for how long an ask counts.
void Grapevine::multiQuery(const Value& queriesByName, const Answer& answer) {
    // This comes before the check for a planned failure, so asking for requests does not use that
    // up.
    if (queriesByName.has("requests")) return reply(answer, {{"requests", Value::list()}});
    if (fails("query")) return reply(answer, {});

    constexpr std::string_view since = "created_time > now() - ";
    const std::string text = queriesByName["friends"].toText();
    Value friends = friendsWho(true);
    if (const std::size_t place = text.find(since); place != text.npos) {
        // The number after the phrase is a span in seconds, and std::stoll stops at the first
        // character that is no digit. With a span of 86400 at time 100000, oldest is 13600: a
        // friend asked at 20000 is left out, one asked at 10000 is listed. Whoever was never asked
        // gets 0 from the map and stays.
        const std::int64_t oldest = platform::Clock::secondsSince1970() - std::stoll(text.substr(place + since.size()));
        std::erase_if(friends.edit(), [&](const Value& user) { return askedAt_[user["id"].toText()] > oldest; });
    }
    reply(answer, {{"friends", friends}});
}

void Grapevine::deleteObject(const std::string&, const Answer& answer) { reply(answer, true); }

// --- Dialogs

GrapevinePage::Content Grapevine::dialogPage(const Value& data, const Callback<const Value&>& ended) {
    // Data without addressees is a story to post, and with them it is a request to send.
    // carryOut() draws the same line.
    const bool isStory = !data.has("to");
    std::vector<std::string> names;
    for (const std::string& id : split(data["to"].text(), ",")) names.push_back(nameOf(userOf(id)));
    const std::string text =
        isStory ? data["description"].toText() + "\n" + data["caption"].toText()
                : data["message"].toText() + "\n" + LockitUtil::getText(addresseesText, {join(names, ", ")});
    // Nothing is counted or noted until the main button is pressed, so cancelling leaves no trace.
    return {
        data["name"].toText(),
        text,
        {{G::cnt->getLockit(isStory ? postText : sendText), bind(this, [this, data, ended] { ended(carryOut(data)); })},
         {G::cnt->getLockit(cancelText), unowned([ended] { ended({}); }), false}}};
}

Value Grapevine::carryOut(const Value& dialogData) {
    if (!dialogData.has("to")) return {{"post_id", ++postCount_}};
    // Sending to "12,34" gives request "1", "to[0]" as "12" and "to[1]" as "34".
    Value result{{"request", "1"}};
    int index = 0;
    for (const std::string& id : split(dialogData["to"].text(), ",")) {
        result.set("to[" + std::to_string(index++) + "]", id);
        // Invitations are not noted as asks, so they do not hide anyone from the list of friends
        // in multiQuery().
        if (dialogData["data"] != "invite") askedAt_[id] = platform::Clock::secondsSince1970();
    }
    return result;
}

void Grapevine::dialog(const std::string&, const Value& data, const Ref<WebSurface>& surface, const Answer& answer) {
    // Cancelling ends with nothing, which reply() would report as an error, so a filler object
    // goes in its place.
    const auto ended = [answer](const Value& result) { reply(answer, result.isObject() ? result : Value{{"_", "_"}}); };
    refCast<GrapevinePage>(surface)->load(dialogPage(data, unowned(ended)), fails("page"));
}

}  // namespace fern::sandbox
