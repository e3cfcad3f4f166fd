/*
 * Records calls by number, and looks their names up only when an entry is turned into text.
 */
#include "core/log/StackTrace.h"

#include "platform/base/Utf.h"

namespace fern {

std::string StackEntry::functionName() const {
    // An unknown number gives an empty name; operator[] would add it to the map.
    const auto known = StackTrace::functionMap.find(name);
    return known == StackTrace::functionMap.end() ? std::string() : known->second;
}

std::string StackEntry::toString() const {
    if (arguments.empty()) return functionName();
    std::vector<std::string> texts;
    for (const Value& argument : arguments) texts.push_back(argument.toText());
    // A function named "buy" with arguments 3 and 5 reads "buy(3,5)".
    return functionName() + "(" + join(texts, ",") + ")";
}

void StackTrace::functionCall(unsigned functionId, std::vector<Value> arguments) {
    if (enabled_) calls_.push({functionId, std::move(arguments)});
}

}  // namespace fern
