#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: what taps, ribbons and the tutorial ask of it.
class IInteractable {
public:
    virtual std::string getId() const = 0;    // of its content row
    virtual Value getUId() const = 0;         // [column, row], or the id of its saved state
    virtual std::string getType() const = 0;  // "building", "enemy", ...

protected:
    ~IInteractable() = default;
};

}  // namespace fern
