#pragma once

#include "core/PerGame.h"
#include "platform/base/Value.h"

namespace fern {

// Placeholder: the steps of the tutorial.
class Tutorial : public Object {
public:
    Tutorial(const Value&, const Value&, const Value&) {}

    static bool isCompleted() { return completed_; }
    static void setCompletedValue(const Value& progress) {
        completed_ = (progress.isList() ? progress[0] : progress) == "completed";
    }

private:
    inline static bool& completed_ = perGame(false);
};

}  // namespace fern
