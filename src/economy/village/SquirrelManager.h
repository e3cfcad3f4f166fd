#pragma once

#include <vector>

#include "platform/base/Value.h"

namespace fern {

class SquirrelBox;

// Drops a squirrel box into the village now and then, up to a limit, and counts the squirrels that are saved.
class SquirrelManager : public Object {
public:
    SquirrelManager();
    ~SquirrelManager() override;

    void initBoxCheck();  // once the tutorial is over, and not in a friend's village
    void stopChecking();
    void clean();
    void placeNewBoxFromServer(const Value& data);  // {column, row, id}: what the new box holds

    void increaseBoxCount(const Ref<SquirrelBox>& box);
    void decreaseBoxCount(const Ref<SquirrelBox>& box);

    bool saveAndCheckForExtraReward(int squirrelsSaved);  // true when they earn one
    void useExtraReward();

private:
    bool hasRoom() const;
    void waitForTutorial();
    void checkPlacement();

    std::vector<Ref<SquirrelBox>> squirrelBoxes_;
    bool checking_ = false;  // true while new boxes may come
};

}  // namespace fern
