#pragma once

#include "platform/base/Object.h"

namespace fern {

// Placeholder: quests.
class QuestManager : public Object {};

}  // namespace fern
