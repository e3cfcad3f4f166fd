#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: texts of the interface.
class GUITextField : public Object {
public:
    static void revalidateAll() {}
};

}  // namespace fern
