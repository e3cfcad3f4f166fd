/*
 * Finds the popup id for a window name from the content by an exact search through a fixed table,
 * and throws for a name that is not in it.
 */
#include "quests/tutorial/TutorialWindowMap.h"

#include <string>

#include "gui/PopupEnum.h"
#include "platform/base/Errors.h"

namespace fern {

namespace {

constexpr std::pair<std::string_view, std::string_view> popups[] = {
    {"tutor_window", PopupEnum::TUTORIAL_BEGIN},
    {"info", PopupEnum::TUTORIAL_MODAL},
    {"quest_completed", PopupEnum::QUEST_COMPLETED_POPUP},
    {"level_up", PopupEnum::LEVEL_UP_POPUP},
    {"gameloop_gold", PopupEnum::TUTORIAL_GOLD},
    {"gameloop_exp", PopupEnum::TUTORIAL_EXPERIENCE},
    {"wand_tease", PopupEnum::TUTORIAL_WANDS},
    {"runes", PopupEnum::TUTORIAL_RUNES},
    {"swords", PopupEnum::TUTORIAL_SWORDS},
};

}  // namespace

// The returned view points to constant text and stays valid. An unknown name throws, so callers
// need not test for an empty result.
std::string_view TutorialWindowMap::getPopupId(std::string_view contentId) {
    for (const auto& [id, popup] : popups)
        if (id == contentId) return popup;
    throw Error("Id '" + std::string(contentId) + "' is not mapped in the TutorialWindowMap");
}

}  // namespace fern
