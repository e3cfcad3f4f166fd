#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

class IngameEvent;

// Which in-game events somebody wants to hear of: {type, data}. Without a type all types match. The data names members
// that the event must have, with their values, or with nothing for any value.
class IngameEventFilter {
public:
    explicit IngameEventFilter(const Value& filter) : type_(filter["type"]), data_(filter["data"]) {}

    bool matches(const IngameEvent& event) const;
    std::string toString() const;  // the same for equal filters

private:
    Value type_;
    Value data_;
};

}  // namespace fern
