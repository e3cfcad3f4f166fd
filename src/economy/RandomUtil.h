#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: weighted choices.
class RandomUtil : public Object {
public:
    Value getRandomElement(const Value& rows) const { return rows[0]; }
};

}  // namespace fern
