/*
 * Holds the count of one stashed thing and takes the holding out of the stash when that count
 * reaches zero. Changes go through addToCount, which calls onUsedUp at zero and then dispatches
 * the stash's `changed`, so listeners find the list already updated.
 */
#include "economy/StashedObject.h"

#include <algorithm>

#include "core/content/KindNames.h"
#include "core/G.h"
#include "economy/Stash.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "platform/base/Numbers.h"
#include "world/GameState.h"

namespace fern {

namespace {

// A type given in the record wins; otherwise it follows from the inventory table and the specific
// type.
std::string typeOf(const Value& record) {
    if (record["type"].isSet()) return record["type"].toText();
    return std::string(KindNames::ofHolding(record["basic_stash_type"].text(), record["specific_type"].text()).type);
}

Value textOrNothing(const std::string& text) { return text.empty() ? Value() : Value(text); }

}  // namespace

StashedObject::StashedObject(const Value& stashData, int startCount)
    : basicStashType(stashData["basic_stash_type"].toText()), specificType(stashData["specific_type"].toText()),
      objectId(stashData["id"].toText()), type(typeOf(stashData)), count(startCount) {}

Value StashedObject::stashDataObject() const {
    return {{"basic_stash_type", basicStashType},
            {"specific_type", textOrNothing(specificType)},
            {"id", objectId},
            {"type", textOrNothing(type)}};
}

void StashedObject::addToCount(int value, std::string_view source) {
    // Forgetting the holding drops the stash's reference, which may be the last one. This one
    // keeps the object alive until the method returns.
    const Ref<StashedObject> self = this;
    // Added in 64 bits, so that a large gift cannot overflow. With 3 held, -5 gives -2, which
    // becomes 0 and uses the holding up.
    count = std::max(cutToInt(std::int64_t(count) + value), 0);
    if (count == 0) onUsedUp(source);
    G::stash->changed.dispatch();
}

void StashedObject::onUsedUp(std::string_view source) {
    G::stash->forget(*this);
    const bool isPlacing = G::stateMgr->isInPlaceFromStashMode() || G::stateMgr->isInPlantFromStashMode();
    // Running out of a gift record does not end placing, as the piece itself is a separate
    // holding. Nor does a holding used up with the source "buy_energy_shop".
    if (isPlacing && basicStashType != Tables::STASH_GIFTS && source != "buy_energy_shop")
        G::gui->bottomPanel->deactivateBuildGUIMode();
}

}  // namespace fern
