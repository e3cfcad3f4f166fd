#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: what starts a quest.
class QuestTriggerManager : public Object {};

}  // namespace fern
