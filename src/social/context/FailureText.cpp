/*
 * Writes a record as JSON from a copy that has lost its token members and the tail of texts that
 * mention a token; a record that is nothing gives an empty text.
 */
#include "social/context/FailureText.h"

#include "platform/base/Utf.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

constexpr std::string_view secretWord = "token";
constexpr int deepest = 8;

// Whatever follows the word may be the secret itself.
Value withoutSecrets(const Value& value, int depth) {
    // The record itself is depth 0, so nine levels are copied and anything deeper becomes "...".
    if (depth > deepest) return "...";
    if (value.isText()) {
        // Such a text comes back in lower case and cut: "Access_Token=abc" turns into
        // "access_token...".
        const std::string lower = toLower(value.text());
        const std::size_t place = lower.find(secretWord);
        return place == lower.npos ? value : Value(lower.substr(0, place + secretWord.size()) + "...");
    }
    if (!value.isList() && !value.isObject()) return value;

    Value copy = value.isList() ? Value::list() : Value::object();
    for (const Value& item : value.items()) copy.push(withoutSecrets(item, depth + 1));
    for (const auto [name, member] : value.members())
        if (toLower(name).find(secretWord) == std::string::npos) copy.set(name, withoutSecrets(member, depth + 1));
    return copy;
}

}  // namespace

std::string failureText(const Value& record) { return record.isNothing() ? "" : writeJson(withoutSecrets(record, 0)); }

}  // namespace fern
