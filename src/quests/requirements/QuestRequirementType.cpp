/*
 * Supplies the full list of action types, from which QuestRequirementDispatcher builds its
 * signals, one per type on each side. A type that is declared in the header but absent here has no
 * signal, so registering for it or reporting it ends in the content error
 * "unknownRequirementType".
 */
#include "quests/requirements/QuestRequirementType.h"

namespace fern {

// The result is a view and copies nothing. Callers may keep it, and the texts in it, for as long
// as the program runs.
std::span<const std::string_view> QuestRequirementType::getAllTypes() {
    // Static storage is what lets the span outlive the call; a plain local array would leave it
    // dangling. The length follows from the entries, so a new type needs one more line and no
    // count to adjust. The order carries no meaning for the dispatcher, which puts the entries
    // into a sorted map, and an entry listed twice would change nothing there, because try_emplace
    // skips a key that it already has.
    static constexpr std::string_view all[] = {CLEAN_TERRITORY,
                                               BUILD_BUILDING,
                                               FINISH_BUILDING,
                                               BUY_DECORATION,
                                               PLANT_CROP,
                                               PLANT_TREE,
                                               HARVEST_CROP,
                                               HARVEST_TREE,
                                               WATER_TREE,
                                               WATER_GROWABLE,
                                               MOVE_OBJECT,
                                               HIDE_IN_STASH,
                                               PLACE_FROM_STASH,
                                               RESTOCK_DISTRIBUTION,
                                               COLLECT_FROM_DISTRIBUTION,
                                               COLLECT_FROM_COLLECTOR,
                                               PREPARE_RECIPE,
                                               COMPLETE_COLLECTION,
                                               DEFEAT_ENEMY,
                                               DEFEAT_FORMATION,
                                               SEND_HERO_TO_WORK,
                                               WAND_ACTION,
                                               UNLOCK_EXPANSION,
                                               GET_RESOURCE,
                                               SPEND_RESOURCE,
                                               QUESTS_FINISHED,
                                               QUESTS_STARTED,
                                               DO_ACTION,
                                               SPECIAL_ACTION,
                                               GROUP_ACTION,
                                               TIME_PASSED,
                                               WAND_CROP,
                                               OPEN_URL,
                                               CUSTOM_ACTION,
                                               CRAFT_ITEM,
                                               USE_BOOST,
                                               USE_STATE_CHANGE,
                                               SELL_FROM_STASH,
                                               CATCH_FISH,
                                               USE_POTION,
                                               BUY_PACKAGE,
                                               BOOST_BUILDING,
                                               REVIVE_CROP,
                                               FERTILIZE_CROP};
    return all;
}

}  // namespace fern
