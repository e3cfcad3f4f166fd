// A server that says everything that the game understands, but each time with something wrong in it.

#include <iostream>

#include "core/Config.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "link/MessageForms.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "sandbox/driver/Variants.h"
#include "sandbox/driver/Words.h"
#include "sandbox/server/WholeFile.h"

namespace fern::sandbox {

namespace {

// The path is relative, so the driver has to be started in the directory that holds `tests`.
constexpr const char* samplesFile = "tests/play/parts/messages.json";
constexpr int variantsBetweenRests = 12;
constexpr std::size_t manyItems = 100;  // as on a map
constexpr double mostMegabytesForAMessage = 600;

// --- The samples

// A sample with the server's own state below it: the tiles of a map replace those at the same place.
Value mapWith(const Value& tiles, const Value& state) {
    Value map = tiles;
    for (const Value& tile : state["game_map"].items()) {
        // Keys are compared as written JSON. If the sample has a tile at key 1 and the server has
        // tiles at 1 and 2, the map gets the sample's first tile and the server's second.
        const auto replaces = [&](const Value& own) { return writeJson(own["key"]) == writeJson(tile["key"]); };
        if (std::ranges::none_of(tiles.items(), replaces)) map.push(tile);
    }
    return map;
}

Value soundData(Playground& playground, const Value& sample) {
    // Marks are replaced in the written text together with their quotes, so "$now" becomes a bare
    // number. The loop runs while a mark is left, so no value may contain its own mark.
    std::string text = writeJson(sample["data"]);
    const std::pair<const char*, Value> stands[] = {{"\"$now\"", platform::Clock::secondsSince1970()},
                                                    {"\"$session\"", G::c2s->sessionId()},
                                                    {"\"$content\"", playground.server().address() + "content/"}};
    for (const auto& [mark, value] : stands)
        while (text.find(mark) != text.npos) text = replaceFirst(text, mark, writeJson(value));

    Value data = readJson(text);
    if (!data.has("players_map") && !data.has("player_state")) return data;
    const Value state = playground.server().state(G::cfg->getPlayerId());
    if (data.has("players_map")) data.set("players_map", mapWith(data["players_map"], state));
    if (Value own = data["player_state"]; own.isObject()) {
        own.set("game_map", mapWith(own["game_map"], state));
        // The sample's own fields win, and the server's state only fills in those it leaves out.
        for (const auto [name, value] : state.members())
            if (!own.has(name)) own.set(name, value);
    }
    return data;
}

// Whatever the game handles or waits for has a form, and whatever has a form has a sample. Beside `action`, `group` and
// `data` a sample may have:
//     unread          the game does not look at its data
//     names_rows      unknown ids in it are the content's to report: true, or the texts that such reports hold
//     is_damaged      no sound one can be written down
//     then            lines to be played after its variants
//     another_player  parts whose change makes a sound state of somebody else
std::vector<Value> samplesCalled(std::string_view name) {
    // Both checks of completeness run on each call, whatever name is asked for, so a handler
    // without a form or a form without a sample stops any siege at its start.
    const Value samples = readJson(readWholeFile(samplesFile).value());
    std::vector<std::string> heard = G::dispatcher->dispatchMgr->awaitedResponses();
    for (const auto* handlers : {&sessionHandlers, &stateHandlers, &villageHandlers, &playerHandlers, &windowHandlers})
        for (const MessageHandler& handler : *handlers) heard.emplace_back(handler.message);
    for (const std::string& message : heard)
        if (!MessageForm::find(message)) throw Error("\"" + message + "\" has no form.");
    for (const MessageForm& form : MessageForm::all())
        if (std::ranges::none_of(samples.items(), [&](const Value& one) { return one["action"] == form.message; }))
            throw Error("\"" + std::string(form.message) + "\" has no sample in " + samplesFile + ".");

    std::vector<Value> called;
    // The name may be a message or a group, so one call can yield several samples.
    for (const Value& sample : samples.items())
        if (sample["action"] == name || sample["group"] == name) called.push_back(sample);
    if (called.empty()) throw Error("There is no message or group \"" + std::string(name) + "\".");
    return called;
}

// --- What the game makes of them

class Siege {
public:
    explicit Siege(Playground& playground) : playground_(playground) {
        // The hook keeps this object's address, so the siege must stay in place until its
        // destructor takes the hook away.
        playground_.judge = [this](const std::string& complaint) { hear(complaint); };
    }
    ~Siege() { playground_.judge = nullptr; }

    void push(const Value& sample, int every, const std::string& moment, const std::string& wayThere);
    void answer(const Value& sample, int every, const std::string& wayThere);
    void conclude(std::string_view name) const;

private:
    void begin(const Value& sample);
    void deliver(const std::string& description, const Value& data, bool isFaulty);
    void hear(const std::string& complaint);
    void find(const std::string& finding);
    void rest();
    void examine();
    template<class Step>
    void attempt(const Step& step);
    std::string screen() const;

    Playground& playground_;
    std::string message_, variant_;
    Value namesRows_;              // which are not checked where it enters, so that the content reports unknown ones
    bool haveSomeWaited_ = false;  // those make their line when they are due
    // Complaints that name the current message, and all that were counted. Both start at zero with
    // a delivery, and `examine` clears the second for each second it plays.
    int ownLines_ = 0, lines_ = 0;
    int variants_ = 0, turns_ = 0;
    double megabytes_ = 0;
    std::map<std::string, std::string> findings_;  // with the first variant that led to each
};

void Siege::begin(const Value& sample) {
    message_ = sample["action"].toText();
    namesRows_ = sample["names_rows"];
    // The starting point from which `examine` measures how much memory the message has taken.
    megabytes_ = measure(playground_, "memory");
}

// The sandbox's server may complain of what the game asks for afterwards: it knows nothing of what was said.
void Siege::hear(const std::string& complaint) {
    const auto holds = [&](std::string_view text) { return complaint.find(text) != complaint.npos; };
    const auto holdsText = [&](const Value& text) { return holds(text.text()); };
    if (complaint.starts_with("Refused the request")) return;
    // From here on a complaint counts as a line even if it is excused below. `deliver` relies on
    // that to see whether a faulty message was met with silence.
    ++lines_;
    if (holds("\tThe server's \"" + message_ + '"')) return void(++ownLines_);
    if (holds("\tThe server's \"") && (haveSomeWaited_ || message_ == "update_transactions")) return;  // of another
    if (holds("\t! LOCKIT TAKEN FROM EMPTY DATA OBJECT !") && !namesRows_.isMissing()) return;
    if (holds("\tContent error") && (namesRows_ == true || std::ranges::any_of(namesRows_.items(), holdsText))) return;
    // What is left and has a tab becomes a finding, without the text up to the first tab.
    if (holds("\t") && !holds("badFunctionCallFromServer") && !holds("\tThe content cannot be loaded"))
        find(complaint.substr(complaint.find('\t') + 1));
}

void Siege::find(const std::string& finding) {
    constexpr std::size_t longest = 900;
    // emplace leaves an existing entry alone, so a finding that comes again keeps the variant that
    // first led to it. Texts that agree in their first 900 characters count as one.
    findings_.emplace(message_ + ": " + finding.substr(0, longest), variant_);
}

template<class Step>
void Siege::attempt(const Step& step) {
    try {
        step();
    } catch (const Error& error) {
        // The failure is noted, pictured and followed by a fresh start, so that the siege can go
        // on. The lines for this run outside the try, so an Error from them leaves the siege.
        find(error.what());
        playLines(playground_, "shot hostile/" + message_ + ".png");
        playLines(playground_, "restart; until village");
    }
}

std::string Siege::screen() const {
    // A short text to compare before and after a delivery. The village is asked for first, so the
    // connection and the windows are consulted only once it is there.
    if (!holds(playground_, "village") || holds(playground_, "dialog") || G::c2s->isReconnecting()) return "notice";
    return G::popwMgr->getCurrentPopupType() + (G::popwMgr->isEmpty() ? "" : "+");
}

// A player closes what has opened. In the tutorial that leads on to the next step.
void Siege::rest() {
    attempt([&] { playLines(playground_, holds(playground_, "step:any") ? "monkey 1 0" : "settle"); });
}

void Siege::examine() {
    constexpr int mostSeconds = 10;
    // At least one second is played, and more only while the last one brought complaints. With
    // complaints in the first two seconds and none in the third it stops after three, without a
    // finding.
    for (int second = 0; second == 0 || (lines_ > 0 && second < mostSeconds); ++second) {
        lines_ = 0;
        playground_.play(1);
    }
    if (lines_ > 0) find("The complaints go on.");
    if (measure(playground_, "memory") - megabytes_ > mostMegabytesForAMessage) find("It has taken too much memory.");
    if (message_ == "set_state") return;  // it may bring debts
    for (const auto [name, amount] : G::player->status.members())
        if (amount.toInt() < 0) find("The player has less than nothing of \"" + std::string(name) + "\".");
}

void Siege::deliver(const std::string& description, const Value& data, bool isFaulty) {
    const bool isHeard = G::isGameInitialized() && !holds(playground_, "step:any");  // else it may wait
    // Once a message may have been kept waiting, this stays true for the rest of the siege, as its
    // line can come during any later one.
    haveSomeWaited_ |= !isHeard;
    variant_ = description;
    // The counters are cleared before the dispatch, so that complaints raised while the message is
    // being handled are counted.
    ownLines_ = lines_ = 0;
    G::dispatcher->dispatchEvent(message_, data.clone());
    // One line about the message is the most allowed. A faulty message that is heard without any
    // line is a finding too, reported as "0 lines in place of one."
    if (ownLines_ > 1 || (isFaulty && isHeard && lines_ == 0))
        find(std::to_string(ownLines_) + " lines in place of one.");
}

// Every variant reaches the dispatcher, unless another has come out of its form the same.
void Siege::push(const Value& sample, int every, const std::string& moment, const std::string& wayThere) {
    begin(sample);
    const Value sound = soundData(playground_, sample);
    const bool endsSession = sample["group"] == "session";
    const auto reachMoment = [&] {
        // The way is played only if the game is not already at the moment. The turn number in
        // place of "$turn" lets the lines differ from turn to turn.
        if (!holds(playground_, moment))
            attempt([&] { playLines(playground_, replaceFirst(wayThere, "$turn", std::to_string(turns_))); });
    };
    reachMoment();

    std::set<std::string> outcomes;
    int unrested = 0;
    for (const Variant& variant : Variant::allOf(sound)) {
        const Value data = variant.appliedTo(sound);
        Value sifted = data.clone();
        const Form::Verdict verdict = MessageForm::find(message_)->form.sift(sifted);
        // The outcome is the data as the form leaves it. With "unread" all usable variants share
        // one outcome, so only the first of them is new.
        const bool isNew = verdict.isUsable && outcomes.insert(sample.has("unread") ? "" : writeJson(sifted)).second;
        // Unusable variants are not thinned out. Of the usable ones only new outcomes count: with
        // a step of 3 the first, fourth and seventh are delivered.
        if (verdict.isUsable && (!isNew || (outcomes.size() - 1) % std::size_t(every) != 0)) continue;
        ++variants_;
        const std::string before = screen();
        deliver(variant.describe(), data, !verdict.fault.empty());
        if (!isNew || endsSession) continue;

        ++turns_;
        playground_.play(0.05);
        // As long as the screen stays the same, deliveries follow each other without a rest, and
        // the twelfth brings one. A changed screen brings it at once.
        if (screen() == before && ++unrested < variantsBetweenRests) continue;
        unrested = 0;
        rest();
        reachMoment();
    }
    // The sound message comes last, built anew so that its time is current. A line about it means
    // that the sample itself is at fault.
    if (!endsSession) deliver("sound", soundData(playground_, sample), false);
    if (!endsSession && ownLines_ > 0 && !sample.has("is_damaged")) find("Its sample is not sound.");
    playground_.play(0.1);
    if (sample.has("then")) attempt([&] { playLines(playground_, sample["then"].text()); });
    rest();
    examine();
}

// In place of the answer that the game waits for. Each turn has something wrong in as many parts as it can.
void Siege::answer(const Value& sample, int every, const std::string& wayThere) {
    begin(sample);
    const Value sound = soundData(playground_, sample);
    std::map<std::string, std::vector<Variant>> parts;
    std::set<std::string> outcomes;
    std::vector<std::vector<Variant>> turns;
    const std::vector<Variant> all = Variant::allOf(sound);
    // The step counts variants here, before they are sifted, while `push` counts distinct
    // outcomes.
    for (std::size_t i = 0; i < all.size(); i += std::size_t(every)) {
        const Variant& variant = all[i];
        Value sifted = variant.appliedTo(sound);
        const bool isUsable = MessageForm::find(message_)->form.sift(sifted).isUsable;
        const auto isThisPart = [&](const Value& part) { return part == variant.part(); };
        if (isUsable && std::ranges::any_of(sample["another_player"].items(), isThisPart)) continue;
        // All unusable variants share the empty outcome, so only the first is kept. A usable one
        // is kept if its part comes out of the form in a new way.
        if (!outcomes.insert(isUsable ? variant.part() + writeJson(variant.partOf(sifted)) : "").second) continue;
        // Such a variant gets a turn to itself, since others beside it would go unseen.
        const bool hidesOthers = !isUsable || variant.path.empty() || variant.partOf(sound).size() > manyItems;
        hidesOthers ? turns.push_back({variant}) : parts[variant.part()].push_back(variant);
    }

    // The remaining variants share turns after the lone ones. With 2 lone turns and parts of 3 and
    // 2 variants there are 5 turns: the first part goes to turns 2, 3 and 4, the second to 2 and
    // 3. As the shift runs on by one and no part exceeds the longest, two variants of one part
    // never meet in a turn.
    std::size_t first = turns.size(), longest = 0, shift = 0;
    for (const auto& [name, variants] : parts) longest = std::max(longest, variants.size());
    turns.resize(first + longest);
    for (const auto& [name, variants] : parts)
        for (const Variant& variant : variants) turns[first + shift++ % longest].push_back(variant);

    for (std::size_t turn = 0; turn < turns.size(); ++turn, ++turns_) {
        Value data = sound;
        variant_ = "turn " + std::to_string(turn);
        for (const Variant& variant : turns[turn]) data = variant.appliedTo(data);
        if (turns[turn].size() < 10)
            for (const Variant& variant : turns[turn]) variant_ += ", " + variant.describe();
        variants_ += int(turns[turn].size());
        ownLines_ = 0;
        megabytes_ = measure(playground_, "memory");
        // The replacement has to be in place before the lines that make the game ask. If it can
        // still be withdrawn afterwards, no request has used it up.
        playground_.server().replaceNext({{"action", message_}, {"data", data}});
        attempt([&] { playLines(playground_, replaceFirst(wayThere, "$turn", std::to_string(turn))); });
        if (playground_.server().withdrawReplacement()) find("The game has not asked for it.");
        if (ownLines_ > 2) find(std::to_string(ownLines_) + " lines in place of one.");
        attempt([&] { playLines(playground_, "monkey 1 0"); });
        examine();
    }
}

void Siege::conclude(std::string_view name) const {
    std::cout << name << ": " << variants_ << " variants in " << turns_ << " turns" << std::endl;
    std::string report;
    // All findings are gathered into one Error at the end, so a single run shows everything that
    // went wrong.
    for (const auto& [finding, variant] : findings_) report += "\n  " + finding + "\n    after " + variant;
    if (!report.empty()) throw Error("The game does not stand a hostile server:" + report);
}

// A step below 1 becomes 1, since `push` takes a remainder by it and `answer` advances by it.
int takeEvery(Line& line) { return std::max(int(line.takeNumber("a step")), 1); }

void pushHostile(Playground& playground, Line& line) {
    const std::string name = line.takeWord("a message or a group");
    const int every = takeEvery(line);
    const std::string moment = line.takeWord("a state"), wayThere = line.takeRest("the lines that lead to it");
    // One siege serves all the samples, so variants, turns and findings add up under the given
    // name. Its destructor frees the judge even when `conclude` throws.
    Siege siege(playground);
    for (const Value& sample : samplesCalled(name)) siege.push(sample, every, moment, wayThere);
    siege.conclude(name);
}

void answerHostile(Playground& playground, Line& line) {
    const std::string name = line.takeWord("a message");
    const int every = takeEvery(line);
    const std::string wayThere = line.takeRest("the lines that ask for it");
    Siege siege(playground);
    for (const Value& sample : samplesCalled(name)) siege.answer(sample, every, wayThere);
    siege.conclude(name);
}

}  // namespace

extern const Words hostileWords = {.lines = {{"hostile-push", pushHostile}, {"hostile-answer", answerHostile}}};

}  // namespace fern::sandbox
