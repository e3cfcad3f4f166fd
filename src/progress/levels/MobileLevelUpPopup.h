#pragma once

#include "progress/CelebrationPopup.h"

namespace fern {

// Celebrates a new level with what it gives and opens. It only shows: the player has all of it by then.
class MobileLevelUpPopup : public CelebrationPopup {
public:
    struct LevelUpRewardSlot {
        std::string picture;  // with its folder
        std::string name;
        std::string label;
        bool isUnlock = false;
    };

    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileLevelUpPopup(const std::string& level, int energyBonus = 0);

    // As many as fit: unlocks give way first, and the energy always stays.
    static std::vector<LevelUpRewardSlot> cardsOf(const Value& levelRow, int energyBonus);

private:
    void addCards(const std::vector<LevelUpRewardSlot>& cards);
    void addView(const std::vector<LevelUpRewardSlot>& cards, const Rectangle& area, int count);
};

}  // namespace fern
