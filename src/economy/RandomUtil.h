#pragma once

#include "platform/base/Value.h"

namespace fern {

class RandomUtil : public Object {
public:
    // One of the rows [item, weight, ...], each as often as it weighs. The last one when nothing weighs anything;
    // nothing of an empty list.
    static Value getRandomElement(const Value& list);
};

}  // namespace fern
