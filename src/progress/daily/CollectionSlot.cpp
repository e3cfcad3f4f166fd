#include "progress/daily/CollectionSlot.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/RewardPicture.h"

namespace fern {

CollectionSlot::CollectionSlot(const Day& day, double width) {
    constexpr double margin = 8, headHeight = 42;
    const double left = -width / 2, top = -height / 2;
    addStretched(*this, day.isGold ? "card_gold" : "card", {left, top, width, height});
    const Rectangle head{left + margin, top + margin, width - 2 * margin, headHeight};
    addStretched(*this, day.isToday ? "plate_green" : "plate_violet", head);
    addText("sign_small", head, day.label, {.vAlign = IText::MIDDLE, .multiline = false});
    if (day.reward.isObject()) {
        add(make<RewardPicture>(day.reward, RewardLook{.size = 90, .amountStyle = ""}), {0, 12});
        addText("ink", {left, 64, width, 38}, day.reward["amount"].toText(), {.vAlign = IText::MIDDLE});
    }
    if (day.mark != Mark::none)
        addImage(day.mark == Mark::tick ? "thick_green_ipad" : "daily_cross", {width / 2 - 32, 48, 0.9});
}

}  // namespace fern
