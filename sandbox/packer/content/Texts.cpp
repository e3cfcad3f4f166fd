/*
 * Gives marked texts their numbers and writes the language files that go by them. While numbered
 * copies a value, numberOf notes each new text in texts_, which translated and findOrphans go
 * through later. These two see only the texts met so far, so the tables have to pass through
 * numbered first.
 */
#include "sandbox/packer/content/Texts.h"

#include <set>

#include "platform/base/Utf.h"

namespace fern::packer {

Texts::Texts(const Value& numbered) {
    for (const auto [number, text] : numbered.members()) texts_[std::stoi(std::string(number))] = text.toText();
}

Value Texts::numbered(const Value& value) {
    if (value.text().starts_with('~')) return numberOf(value.text().substr(1));
    if (value.isList()) {
        Value items = Value::list();
        for (const Value& item : value.items()) items.push(numbered(item));
        return items;
    }
    if (!value.isObject()) return value;
    Value object = Value::object();
    for (const auto [name, member] : value.members()) object.set(name, numbered(member));
    return object;
}

int Texts::numberOf(std::string_view english) {
    // A text met before keeps its number; the first new one gets 10000, the next 10001. Texts from
    // the constructor are not looked up here, so a marked "OK" gets a new number even if 159 is
    // "OK".
    const auto [place, isNew] = numbers_.try_emplace(std::string(english), next_);
    if (isNew) texts_[next_++] = english;
    return place->second;
}

std::vector<std::string> Texts::findOrphans(const Value& translations) const {
    std::set<std::string> keys;
    for (const auto& [number, english] : texts_) keys.insert({std::to_string(number), english});
    std::vector<std::string> orphans;
    for (const auto [key, translation] : translations.members())
        if (!keys.contains(std::string(key)))
            orphans.push_back("There is no English text \"" + std::string(key) + "\" to translate.");
    return orphans;
}

std::string Texts::translated(const Value& translations) const {
    std::string lines;
    for (const auto& [number, english] : texts_) {
        const std::string id = std::to_string(number);
        // The number is tried before the English text, and with neither the English stays.
        const Value& own = translations[std::string_view(id)];
        const Value& shared = own.isText() ? own : translations[std::string_view(english)];
        // The game's text fields turn a backslash and an "n" into a line break.
        lines += id + "#+#" + replaceAll(shared.isText() ? shared.text() : english, "\n", "\\n") + "\n";
    }
    return lines;
}

}  // namespace fern::packer
