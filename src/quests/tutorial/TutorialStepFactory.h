#pragma once

#include "platform/base/Value.h"

namespace fern {

class TutorialStep;

struct TutorialStepFactory {
    static Ref<TutorialStep> create(const Value& row);  // throws for a kind that there is not
};

}  // namespace fern
