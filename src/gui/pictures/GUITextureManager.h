#pragma once

#include "platform/base/Value.h"

namespace fern {

// Placeholder: the sheets of interface pictures.
class GUITextureManager : public Object {
public:
    void loadRegionsMapFromAMF(const Value&) {}
    void reset() {}
};

}  // namespace fern
