/*
 * Shows and books an amount of one resource, with energy going its own way through takeEnergy.
 */
#include "economy/drops/MobileResourceDrop.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "economy/Player.h"
#include "publisher/OrboStatisticsResourceSource.h"

namespace fern {

std::string MobileResourceDrop::getFloatingText() const {
    // Types outside the resource table show the bare number, followed by a name if the reward
    // brings its own picture.
    if (G::cnt->hasRow(Tables::RESOURCES, type_)) return GameTextUtil::getAmountText(type_.text(), amount_);
    const std::string name = reward_.has("img") ? rewardText("name_text_id") : "";
    return std::to_string(amount_) + (name.empty() ? "" : " " + name);
}

std::string_view MobileResourceDrop::getSfxId() const {
    if (type_ == GameEnum::GOLD) return "gold_up";
    if (type_ == GameEnum::WOOD) return "wood_up";
    return type_ == GameEnum::XP ? "exp_up" : MobileDrop::getSfxId();
}

void MobileResourceDrop::apply() {
    // "finish_quest@12" becomes "finish_quest"; without an @ the whole source remains.
    const std::string base = source_.substr(0, source_.find('@'));
    // Energy does not depend on addResource_, as nothing is added to the player here.
    if (type_ == GameEnum::ENERGY)
        takeEnergy(amount_, base);
    else if (addResource_)
        G::player->add(type_.text(), amount_, base, OrboStatisticsResourceSource::ofDropSource(base), source_);
    reportItem(type_.toText(), amount_);
}

}  // namespace fern
