#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

namespace fern {

struct RewardLook {
    int size = 100;                              // of the square into which the picture fits
    std::string_view amountStyle = "ink_large";  // none: no amount
    std::string_view amountPrefix = {};          // "x" or "+"
    bool helpButton = false;                     // for resources and recipes: it tells what this is
};

// A reward {type, amount}: its picture around the origin, and its amount beneath.
class RewardPicture : public GUIContainer {
public:
    explicit RewardPicture(const Value& reward, const RewardLook& look = {});

    static void showTooltipOf(const Value& reward);

private:
    void showTooltip() { showTooltipOf(reward_); }

    const Value reward_;
};

// Side by side, centred on a point.
void addRewardRow(GUIContainer& parent, const Value& rewards, Point middle, double pitch, const RewardLook& look = {});
// The same with each amount beside its picture.
void addRewardLine(GUIContainer& parent, const Value& rewards, Point middle, int pictureSize);

}  // namespace fern
