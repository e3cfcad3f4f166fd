/*
 * Draws one day of the reward chain from a ready-made description: a coloured card with a head,
 * then the reward, then a tick or a cross. It decides nothing about the day itself; the caller
 * supplies the mark and the flags.
 */
#include "progress/daily/CollectionSlot.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/RewardPicture.h"

namespace fern {

CollectionSlot::CollectionSlot(const Day& day, double width) {
    constexpr double headHeight = 42;
    const double left = -width / 2, top = -height / 2;
    // Gold wins over green when today is also the gold day; the head below still marks it as
    // today.
    addStretched(*this, day.isGold ? "card_gold" : day.isToday ? "card_green" : "card", {left, top, width, height});
    if (day.isGold) addStretched(*this, "day_rays", {left + 4, top + headHeight, width - 8, height - headHeight - 4});
    const Rectangle head{left, top, width, headHeight};
    addStretched(*this, day.isToday ? "day_head_today" : "day_head", head);
    addText("sign_small", head, day.label, {.vAlign = IText::MIDDLE, .multiline = false});
    if (day.reward.isObject()) {
        const auto picture = add(make<RewardPicture>(day.reward, RewardLook{.size = 90, .amountStyle = ""}), {0, 6});
        // Rewards of past days are dimmed, but today's stays bright although it is ticked.
        if (day.mark == Mark::tick && !day.isToday) picture->setAlpha(0.55);
        if (day.reward["amount"].toInt() > 1)
            addText("ink", {left, 60, width, 38}, day.reward["amount"].toText(), {.vAlign = IText::MIDDLE});
    }
    if (day.mark != Mark::none)
        addImage(day.mark == Mark::tick ? "thick_green_ipad" : "daily_cross", {width / 2 - 30, 36, 0.9});
}

}  // namespace fern
