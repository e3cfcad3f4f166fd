#pragma once

#include <string>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// One condition of a quest or a milestone: {type, param}. Levels and quests open it during play; dates and stores are
// judged once, when it is made.
class UnlockElement : public Object {
public:
    explicit UnlockElement(const Value& data);

    const std::string type;
    const std::string reqParam;
    Signal<> unlocked;

    bool locked() const { return locked_; }
    void clean();

private:
    bool holds() const;
    void check();
    void onQuestFinished(const std::string& questId);

    bool locked_ = true;
};

}  // namespace fern
