#pragma once

#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "world/IInteractable.h"

namespace fern {

// The rows of a table of boosts or of state changes, by the type of object that they work on.
class MagicRows {
public:
    using Targets = std::vector<Ref<IInteractable>>;

    // `mixedTypesError` is thrown at whoever asks for targets of different types at once.
    MagicRows(std::string_view table, const char* mixedTypesError);

    std::span<const Value> forTypeOf(const Targets& targets) const;
    static bool aimsAt(const Value& row, const Targets& targets);  // it names all of their ids, or no ids

private:
    std::map<std::string, std::vector<Value>> byType_;
    const char* mixedTypesError_;
};

}  // namespace fern
