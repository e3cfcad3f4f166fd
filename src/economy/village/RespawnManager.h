#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: what comes back after it was cleared.
class RespawnManager : public Object {
public:
    void init() {}
    void flushBackendQueue(const Value&) {}
    void respawn(std::string_view, const Value&, const Value&) {}
    void suspendRespawning() {}
    void resumeRespawning() {}
};

}  // namespace fern
