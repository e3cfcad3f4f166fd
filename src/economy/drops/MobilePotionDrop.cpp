/*
 * Files the potions in the stash as recipes, with the amount as it is, so that 0 stays 0.
 */
#include "economy/drops/MobilePotionDrop.h"

#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/Stash.h"

namespace fern {

void MobilePotionDrop::apply() {
    G::stash->moveToStash({{"id", type_[0]},
                           {"basic_stash_type", Tables::STASH_POTIONS},
                           {"specific_type", Tables::RECIPE},
                           {"type", "potion"}},
                          amount_);
}

}  // namespace fern
