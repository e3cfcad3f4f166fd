/*
 * Derives from sound data a list of variants, each with one place in it replaced or removed.
 * collect() walks the data and records for each place the path and one variant per wrong value;
 * changed() later follows such a path through any data of the same form and copies only the
 * containers along it. The path is thus the link between the two: a text step is a member, a
 * number step an index.
 */
#include "sandbox/driver/Variants.h"

#include <algorithm>
#include <set>

#include "platform/io/Formats.h"

namespace fern::sandbox {

namespace {

using Path = std::span<const Value>;

constexpr std::string_view missing = "missing";

Value repeated(const Value& item, std::size_t times) { return Value::list(std::vector(times, item)); }

// "missing" and "null" carry the same empty value; only the name tells changed() to remove the
// place. The whole data cannot be removed, so there both come to the same.
std::vector<Value::Member> wrongsFor(const Value& sound) {
    static const std::vector<Value::Member> forAll = {
        {missing, {}},
        {"null", {}},
        {"true", true},
        {"an unknown id", "no_such_thing"},
        {"an empty text", ""},
        {"a long text", std::string(250, 'W')},
        {"a very long text", std::string(100'000, 'W')},
        {"0", 0},
        {"7", 7},
        {"-1", -1},
        {"ten million", 10'000'000},
        {"a billion", 1'000'000'000},
        {"2^31", 2'147'483'648},
        {"-2^31", -2'147'483'648},
        {"2^63", 9'223'372'036'854'775'807},
        {"1e300", 1e300},
        {"-1e300", -1e300},
        {"1e300 as a text", "1e300"},
    };
    std::vector<Value::Member> wrongs = forAll;
    wrongs.push_back({"an empty list", Value::list()});
    wrongs.push_back({"a list of a number", Value::list({7})});
    wrongs.push_back({"an empty object", Value::object()});
    // A number is also tried as a text of itself, 12 as "12", for readers that tell the two apart.
    if (sound.isNumber()) wrongs.push_back({"its digits", sound.toText()});
    if (sound.isList()) wrongs.push_back({"a long list", repeated(sound[0], 40)});
    if (sound.isList()) wrongs.push_back({"a very long list", repeated(sound[0], 100'001)});
    return wrongs;
}

// A key for comparing items and no longer JSON: {"id":3} becomes {"id":}. Digits inside texts go
// too, while signs and points stay, so 3 and -3 differ.
std::string withoutDigits(const Value& item) {
    std::string text = writeJson(item);
    std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}

// One path is shared by the whole walk. Each variant takes a copy of it as it stands, and enter()
// restores it after each step. Variants of a container come before those of its contents.
void collect(const Value& sound, std::vector<Value>& path, std::vector<Variant>& variants) {
    for (const Value::Member& wrong : wrongsFor(sound)) variants.push_back({path, wrong.name, wrong.value});
    const auto enter = [&](const Value& step, const Value& inner) {
        path.push_back(step);
        collect(inner, path, variants);
        path.pop_back();
    };
    for (const auto [name, member] : sound.members()) enter(name, member);

    std::set<std::string> seen;
    // Numbers are entered one by one and never reach the set. Of [{"x":1}, {"x":2}, {"y":1}] the
    // items 0 and 2 are entered, since the first two look alike without digits.
    for (std::size_t i = 0; i < sound.items().size(); ++i)
        if (sound[i].isNumber() || seen.insert(withoutDigits(sound[i])).second) enter(i, sound[i]);
}

// Each call handles one step and passes on the rest of the path. The replacement is cloned, so the
// result does not share it with the variant.
Value changed(const Value& data, Path path, const Variant& variant) {
    if (path.empty()) return variant.replacement.clone();
    // Removal is the work of the container around the place, so it happens one step before the
    // path ends.
    const bool removes = path.size() == 1 && variant.wrong == missing;
    if (const std::string_view name = path[0].text(); data.has(name)) {
        Value copy = Value::object();
        for (const auto [other, member] : data.members()) copy.set(other, member);
        removes ? void(copy.erase(name)) : copy.set(name, changed(data[name], path.subspan(1), variant));
        return copy;
    }
    const std::size_t index = path[0].toUnsigned();
    if (path[0].isText() || index >= data.items().size()) return data;  // another variant has taken the place away
    Value copy = Value::list({data.items().begin(), data.items().end()});
    removes ? copy.eraseAt(index) : copy.setAt(index, changed(data[index], path.subspan(1), variant));
    return copy;
}

// Ends just after the first index: the path quests, 0, prizes, 2 gives quests, 0. Without an index
// it is the whole path. The result only points into the given path, which has to outlive it.
Path wayToPart(Path path) {
    const auto index = std::ranges::find_if(path, &Value::isNumber);
    return {path.begin(), index == path.end() ? index : index + 1};
}

std::string textOf(Path path) {
    // Gives texts such as "data.quests[0].prize"; an empty path is just "data".
    std::string text = "data";
    for (const Value& step : path) text += step.isText() ? "." + step.toText() : "[" + step.toText() + "]";
    return text;
}

}  // namespace

std::vector<Variant> Variant::allOf(const Value& sound) {
    std::vector<Value> path;
    std::vector<Variant> variants;
    collect(sound, path, variants);
    return variants;
}

Value Variant::appliedTo(const Value& data) const { return changed(data, path, *this); }
std::string Variant::describe() const { return textOf(path) + " = " + std::string(wrong); }
std::string Variant::part() const { return textOf(wayToPart(path)); }

// Follows the same steps that part() puts into words, so for that path it returns the whole first
// quest.
Value Variant::partOf(const Value& data) const {
    Value inner = data;
    for (const Value& step : wayToPart(path)) inner = Value(step.isText() ? inner[step.text()] : inner[step.toInt()]);
    return inner;
}

}  // namespace fern::sandbox
