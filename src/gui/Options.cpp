/*
 * Keeps the device's settings in one Value, settings_, and writes it whole as JSON. The
 * constructor starts from defaults() and lays over it the saved values whose kind fits, so a name
 * missing from defaults() does not survive a load. Traders and expansions are lists of records
 * inside settings_: methods fetch a list or record into a local Value, change it and save
 * settings_, which works only while copies of a Value share their contents.
 */
#include "gui/Options.h"

#include <algorithm>

#include "core/G.h"
#include "core/ObjectUtil.h"
#include "economy/Player.h"
#include "platform/base/Errors.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"

namespace fern {

namespace {

constexpr std::string_view path = "options";

Value defaults() {
    return {{"musicVolume", 50},
            {"sfxVolume", 50},
            {"notifications", false},
            {"showedNotificationsPrompt", false},
            {"allowNotificationsReminder", true},
            // Long ago for the device's clock, so that a first reminder is due.
            {"lastNotificationsReminder", platform::Clock::now()},
            {"contentRevision", 0},
            {"fbReminderTime", 0},
            {"dueRequests", Value::list()},
            {"language", "auto"},
            {"showXPromo", false},
            {"traders", Value::list()},
            {"expansions", Value::list()},
            {"gamesServicesCanceled", false}};
}

// An unreadable file counts as none.
Value readSaved() {
    try {
        return readJson(platform::Files::storage().readText(path));
    } catch (const Error&) {
        return {};
    }
}

// A negative count gives an empty list; cast to std::size_t without the max it would ask for a
// huge one.
Value zeros(int count) { return Value::list(std::vector<Value>(std::size_t(std::max(count, 0)), 0)); }

}  // namespace

Options::Options() : settings_(defaults()) {
    const Value saved = readSaved(), standards = defaults();
    for (const auto [name, standard] : standards.members()) {
        const Value& value = saved[name];
        // A number may replace any number, so a saved 62.5 takes the place of 50; the text "80"
        // does not, and a missing name leaves the default.
        if (standard.isNumber() ? value.isNumber() : value.kind() == standard.kind()) settings_.set(name, value);
    }
    // The file may hold any number: 250 becomes 100, and -5 becomes 0.
    for (const char* volume : {"musicVolume", "sfxVolume"})
        settings_.set(volume, std::clamp(settings_[volume].toReal(), 0.0, 100.0));
}

void Options::setMusicVolume(double percent) { set("musicVolume", std::min(percent, 100.0)); }

void Options::setSfxVolume(double percent) { set("sfxVolume", std::min(percent, 100.0)); }

void Options::set(std::string_view name, Value value) {
    settings_.set(name, std::move(value));
    save();
}

// On a full device the change holds until the game ends.
void Options::save() const {
    guarded([&] { platform::Files::storage().writeText(path, writeJson(settings_)); });
}

Value Options::getTrader(std::string_view id) {
    Value traders = settings_["traders"];
    for (const Value& trader : traders.items())
        if (trader["id"] == id) return trader;
    traders.push({{"id", id}, {"arrival", 0}, {"shown", Value::list()}, {"packed", Value::list()}});
    // Returns the stored element, so that a caller's changes reach settings_. It has no level
    // until an arrival sets one.
    return traders[traders.size() - 1];
}

void Options::setTraderArrivalTimestamp(std::string_view id, std::int64_t arrival, int packages, bool speededUp) {
    Value trader = getTrader(id);
    // A repeated call with the same arrival keeps the level and the crates' times. A new arrival
    // with 3 packages makes both lists 0, 0, 0.
    if (trader["arrival"].toInt64() != arrival) {
        if (!speededUp) trader.set("level", G::player->status["level"].toInt());
        trader.set("shown", zeros(packages));
        trader.set("packed", zeros(packages));
    }
    trader.set("arrival", arrival);
    save();
}

void Options::setTraderPackageShownTimestamp(std::string_view id, int index, std::int64_t timestamp) {
    setPackage(id, "shown", index, timestamp);
}

void Options::setTraderPackagePackedTimestamp(std::string_view id, int index, std::int64_t timestamp) {
    setPackage(id, "packed", index, timestamp);
}

void Options::setPackage(std::string_view id, std::string_view list, int index, std::int64_t timestamp) {
    Value times = getTrader(id)[list];
    if (!times.isList() || index < 0 || index >= int(times.size())) return;  // the ship has no such crate
    // Readers see the new time at once; only the write to storage waits for the next frame.
    times.setAt(std::size_t(index), timestamp);
    G::enterFrame.addOnce(bind(this, &Options::save));  // once for all the crates of a window
}

void Options::setExpansionBoughtTimestamp(std::string_view id, std::int64_t timestamp) {
    // The temporary Value shares the list in settings_, so the push lands there.
    Value(settings_["expansions"]).push({{"id", id}, {"bought", timestamp}, {"swords", 0}});
    save();
}

Value Options::getExpansion(std::string_view id) const { return ArrayUtil::find(settings_["expansions"], "id", id); }

void Options::updateExpansionSwords(std::string_view id, int swords) {
    Value expansion = getExpansion(id);
    // An unknown id changes nothing and writes nothing.
    if (expansion.isNothing()) return;
    expansion.set("swords", expansion["swords"].toInt() + swords);
    save();
}

void Options::deleteExpansion(std::string_view id) {
    Value expansions = settings_["expansions"];
    // Runs from the last record to the first, for 3 records 2, 1, 0, and stops after one match.
    // The test comes before the decrement, so an empty list ends at once.
    for (std::size_t i = expansions.size(); i-- > 0;) {
        if (!(expansions[i]["id"] == id)) continue;
        expansions.eraseAt(i);
        return save();
    }
}

}  // namespace fern
