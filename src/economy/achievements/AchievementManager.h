#pragma once

#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class Achievement;

// Long-term goals, in groups. Those of a group open one after the other, or all at once. One that is met stays active
// until the player has claimed its reward.
class AchievementManager : public Object {
public:
    AchievementManager();
    ~AchievementManager() override;

    Signal<const std::string&, const std::string&> progressed;  // achievement, group

    void init();

    const std::vector<Ref<Achievement>>& achievements() const { return achievements_; }
    Ref<Achievement> getAchievement(std::string_view id) const;  // empty unless it is active
    bool isAchievementActive(std::string_view id) const;
    int getAchievementRequiredActions(std::string_view id) const;
    int getAmountOfRewards() const;  // that wait for their claim

    void claimAchievementRewards(std::string_view id);
    void achievementMet(const std::string& id, const std::string& group);
    void achievementProgressed(const std::string& id, const std::string& group, double percent);

    void showNativeAchievements();
    void reportAllAchievements();

private:
    void build();
    void buildGroup(const Value& group);
    void open(std::string_view id, std::string_view group, const Value& status = {});
    void clean();

    std::vector<Ref<Achievement>> achievements_;
};

}  // namespace fern
