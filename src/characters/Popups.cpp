/*
 * Pairs the popup ids of the characters' windows with the create functions that build them.
 */
#include "characters/land/MobileExpansionBuyPopup.h"
#include "characters/land/MobileExpansionLockedPopup.h"
#include "characters/minigame/MobileQuitMinigamePopup.h"
#include "characters/minigame/MobileWhackAMoleGamePopup.h"
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"

namespace fern {

// A new window of this group needs its row here and its header above.
const std::vector<PopupKind> charactersPopups = {
    {PopupEnum::EXPANSION_BUY_POPUP, &MobileExpansionBuyPopup::create},
    {PopupEnum::EXPANSION_LOCKED_POPUP, &MobileExpansionLockedPopup::create},
    {PopupEnum::WHACK_A_MOLE_POPUP, &MobileWhackAMoleGamePopup::create},
    {PopupEnum::QUIT_MINIGAME_POPUP, &MobileQuitMinigamePopup::create},
};

}  // namespace fern
