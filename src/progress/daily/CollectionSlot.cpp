#include "progress/daily/CollectionSlot.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/RewardPicture.h"

namespace fern {

CollectionSlot::CollectionSlot(const Day& day) {
    addImage(day.isGold ? "progress_card_gold" : "progress_card");
    if (day.reward.isObject())
        add(make<RewardPicture>(
                day.reward, RewardLook{.size = 84, .amountStyle = day.reward["amount"].toInt() > 1 ? "amount_4" : ""}),
            {0, -48});
    addImage(day.isToday ? "progress_sash_green" : "progress_sash", {0, 68});
    addText("collection_amount", {-70, 44, 140, 48}, day.label, {.vAlign = IText::MIDDLE});
    if (day.mark != Mark::none) addImage(day.mark == Mark::tick ? "thick_green_ipad" : "daily_cross", {52, -92});
}

}  // namespace fern
