#pragma once

#include "platform/io/Formats.h"

namespace fern {

// Placeholder: the sending of analytics records.
class StatisticMediator : public Object {
public:
    void addMessage(const FormFields&) {}
};

}  // namespace fern
