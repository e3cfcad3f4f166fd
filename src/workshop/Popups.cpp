/*
 * Ties the popup ids of this part of the game, from crafting to market, stash and harbour, to the
 * static functions that build the windows from a Value of arguments.
 */
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "workshop/crafting/MobileCraftingPopup.h"
#include "workshop/crafting/MobileCraftingRecipePopup.h"
#include "workshop/crafting/MobileMagicCauldronPopup.h"
#include "workshop/critters/MobileCropUnlockPopup.h"
#include "workshop/critters/MobileDoghousePopup.h"
#include "workshop/critters/MobileSquirrelRewardsPopup.h"
#include "workshop/critters/MobileUseKeyPopup.h"
#include "workshop/harbour/HarbourShipPopup.h"
#include "workshop/market/MobileCollectionCompletedPopup.h"
#include "workshop/market/MobileMarketPopup.h"
#include "workshop/stash/MobileSellFromStashPopup.h"
#include "workshop/stash/MobileSellPopup.h"
#include "workshop/stash/MobileStashPopup.h"
#include "workshop/stonehenge/MobileGachaPopup.h"

namespace fern {

// An entry holds a function pointer, so listing a window here does not make one; its create() must
// take a const Value& and return a Ref to a MobilePopupWindow. Entries without news leave that
// member at its default. The vector is filled during static initialisation, whose order between
// source files is not fixed, so no static initialiser elsewhere may read it.
const std::vector<PopupKind> workshopPopups = {
    {PopupEnum::COLLECTION_COMPLETED_POPUP, &MobileCollectionCompletedPopup::create, news},
    {PopupEnum::CRAFTING_POPUP, &MobileCraftingPopup::create},
    {PopupEnum::CRAFTING_RECIPE_POPUP, &MobileCraftingRecipePopup::create},
    {PopupEnum::CROP_UNLOCKED_POPUP, &MobileCropUnlockPopup::create, news},
    {PopupEnum::DOGHOUSE_POPUP, &MobileDoghousePopup::create},
    {PopupEnum::GACHA_POPUP, &MobileGachaPopup::create},
    {PopupEnum::HARBOUR_SHIP_POPUP, &HarbourShipPopup::create},
    {PopupEnum::MAGIC_CAULDRON_POPUP, &MobileMagicCauldronPopup::create},
    {PopupEnum::MARKET_POPUP, &MobileMarketPopup::create},
    {PopupEnum::SELL_FROM_STASH_POPUP, &MobileSellFromStashPopup::create},
    {PopupEnum::SELL_POPUP, &MobileSellPopup::create},
    {PopupEnum::SQUIRREL_REWARDS_POPUP, &MobileSquirrelRewardsPopup::create},
    {PopupEnum::STASH_POPUP, &MobileStashPopup::create},
    {PopupEnum::USE_KEY_POPUP, &MobileUseKeyPopup::create},
};

}  // namespace fern
