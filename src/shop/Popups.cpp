/*
 * Ties the popup ids of the shop to the functions that create their windows, so that code such as
 * getMoreResource can ask for a window by its id and arguments without knowing its class. The
 * table covers the shop itself, the tooltips, the shortage windows, the bank and the offers.
 */
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"
#include "shop/bank/MobileChestOfferPopup.h"
#include "shop/bank/MobilePremiumShopPopup.h"
#include "shop/MobileShopPopup.h"
#include "shop/offers/MobileCancelOfferPopup.h"
#include "shop/offers/MobileSpecialOffersPopup.h"
#include "shop/shortages/MobileFinishBuildPopup.h"
#include "shop/shortages/MobileNotEnoughGoodsPopup.h"
#include "shop/shortages/MobileOutOfEmptyCropfields.h"
#include "shop/shortages/MobileOutOfEnergyPopup.h"
#include "shop/shortages/MobileOutOfResourcePopup.h"
#include "shop/tooltips/MobileLockInfoPopup.h"
#include "shop/tooltips/MobileTooltipResource.h"
#include "shop/tooltips/ShopTooltips.h"

namespace fern {

// The building tooltips share one create template and differ in the class they pass to it. An id
// that ShopBuildingType names as a tooltip needs its entry here, as the six in its table have. The
// arguments are read by position inside the create functions, so a change of their order there has
// to be followed by the callers. The vector is filled at run time during static initialisation, so
// initialisers of other globals must not count on its contents.
const std::vector<PopupKind> shopPopups = {
    {PopupEnum::SHOP_POPUP, &MobileShopPopup::create},
    {PopupEnum::SHOP_TOOLTIP_BUILDING, &MobileShopTooltipBuilding::create<MobileShopTooltipBuilding>},
    {PopupEnum::SHOP_TOOLTIP_DISTRIBUTION, &MobileShopTooltipBuilding::create<MobileShopTooltipDistribution>},
    {PopupEnum::SHOP_TOOLTIP_DOGHOUSE, &MobileShopTooltipBuilding::create<MobileShopTooltipDoghouse>},
    {PopupEnum::SHOP_TOOLTIP_CRAFTING, &MobileShopTooltipBuilding::create<MobileShopTooltipCrafting>},
    {PopupEnum::SHOP_TOOLTIP_HERO, &MobileShopTooltipBuilding::create<MobileShopTooltipHero>},
    {PopupEnum::SHOP_TOOLTIP_STONEHENGE, &MobileShopTooltipBuilding::create<MobileShopTooltipStonehenge>},
    {PopupEnum::SHOP_TOOLTIP_TROPHY_TREE, &MobileShopTooltipBuilding::create<MobileShopTooltipTrophyTree>},
    {PopupEnum::TOOLTIP_GENERIC, &MobileTooltipGeneric::create},
    {PopupEnum::TOOLTIP_RESOURCE, &MobileTooltipResource::create},
    {PopupEnum::LOCK_INFO_POPUP, &MobileLockInfoPopup::create},
    {PopupEnum::FINISH_BUILD_POPUP, &MobileFinishBuildPopup::create},
    {PopupEnum::NOT_ENOUGH_FOOD_POPUP, &MobileNotEnoughGoodsPopup::create},
    {PopupEnum::OUT_OF_EMPTY_CROPFIELDS_POPUP, &MobileOutOfEmptyCropfields::create},
    {PopupEnum::OUT_OF_ENERGY_POPUP, &MobileOutOfEnergyPopup::create},
    {PopupEnum::OUT_OF_RESOURCE, &MobileOutOfResourcePopup::create},
    {PopupEnum::PREMIUM_SHOP, &MobilePremiumShopPopup::create},
    {PopupEnum::CHEST_OFFER_POPUP, &MobileChestOfferPopup::create},
    {PopupEnum::SPECIAL_OFFERS_POPUP, &MobileSpecialOffersPopup::create, news},
    {PopupEnum::CANCEL_OFFER_POPUP, &MobileCancelOfferPopup::create},
};

}  // namespace fern
