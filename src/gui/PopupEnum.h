#pragma once

// The names by which windows are asked for. Beside each stand its arguments, in order; those in brackets may be left
// out. `callbackValue` (gui/windows/CallbackValue.h) makes an argument of a callback.
namespace fern::PopupEnum {
// clang-format off

// --- Dialogs and news (gui/)

inline constexpr char NEWS_POPUP[] = "NewsPopup";  // type, slotsToShow
inline constexpr char SHOW_ME_POPUP[] = "MobileShowMeInfo";  // title, description, buttons
inline constexpr char CONFIRM_POPUP[] = "ConfirmPopup";  // header, text, [applyCallback], [denyCallback]

// --- Notices of the link (startup/)

inline constexpr char RELOAD_POPUP[] = "ReloadWindow";  // [message]
inline constexpr char DUPLICATE_LOGIN[] = "DuplicateLoginPopup";

// --- Land and the minigame (characters/)

inline constexpr char WHACK_A_MOLE_POPUP[] = "WhackAMolePopup";  // enemy
inline constexpr char QUIT_MINIGAME_POPUP[] = "QuitMinigamePopup";  // gamePopupId
inline constexpr char EXPANSION_BUY_POPUP[] = "ExpansionBuyWindow";  // expansionId
inline constexpr char EXPANSION_LOCKED_POPUP[] = "ExpansionLockedWindow";  // extensionNameTextId, lockObj

// --- Buying (shop/)

inline constexpr char FINISH_BUILD_POPUP[] = "ResourcesRequirementsPopup";  // buildingData, completeNowListener
inline constexpr char OUT_OF_EMPTY_CROPFIELDS_POPUP[] = "OutOfEmptyCropfields";
inline constexpr char NOT_ENOUGH_FOOD_POPUP[] = "NotEnoughGoodsPopup";
inline constexpr char OUT_OF_ENERGY_POPUP[] = "BuyEnergyPopup";
inline constexpr char SHOP_POPUP[] = "ShopPopup";  // openedFrom, [startingCategory], [itemNr], [windowClosedListener]
inline constexpr char TOOLTIP_RESOURCE[] = "MobileTooltipResource";  // resourceId
inline constexpr char TOOLTIP_GENERIC[] = "MobileTooltipGeneric";  // img, nameLockit, descriptionLockit
inline constexpr char OUT_OF_RESOURCE[] = "OutOfResource";  // resourceName, [neededAmount]
inline constexpr char PREMIUM_SHOP[] = "PremiumShopPopup";
inline constexpr char SPECIAL_OFFERS_POPUP[] = "SpecialOffersPopup";  // category, [offerId], [offerTime]
inline constexpr char CANCEL_OFFER_POPUP[] = "CancelOfferPopup";  // offerId
inline constexpr char CHEST_OFFER_POPUP[] = "ChestOfferPopup";  // [openAtChest], [isOnTop]
inline constexpr char SHOP_TOOLTIP_BUILDING[] = "ShopTooltipBuilding";  // id, buyCallback, unlockCallback
inline constexpr char SHOP_TOOLTIP_DISTRIBUTION[] = "ShopTooltipDistribution";  // id, buyCallback, unlockCallback
inline constexpr char SHOP_TOOLTIP_DOGHOUSE[] = "ShopTooltipDoghouse";  // id, buyCallback, unlockCallback
inline constexpr char SHOP_TOOLTIP_CRAFTING[] = "ShopTooltipCrafting";  // id, buyCallback, unlockCallback
inline constexpr char SHOP_TOOLTIP_HERO[] = "ShopTooltipHero";  // id, buyCallback, unlockCallback
inline constexpr char SHOP_TOOLTIP_STONEHENGE[] = "ShopTooltipStonehenge";  // id, buyCallback, unlockCallback
inline constexpr char SHOP_TOOLTIP_TROPHY_TREE[] = "ShopTooltipTrophyTree";  // id, buyCallback, unlockCallback
inline constexpr char LOCK_INFO_POPUP[] = "LockInfoPopup";  // lockData

// --- Crafting, stash, market, harbour (workshop/)

inline constexpr char COLLECTION_COMPLETED_POPUP[] = "CollectionCompletedPopup";  // collectionId
inline constexpr char CROP_UNLOCKED_POPUP[] = "BuildingFarmUnlockPopup";  // farmData, table
inline constexpr char SELL_POPUP[] = "SellPopup";  // worldObject
// dogName, nameChangedListener, boneGivenListener, [isSleeping]
inline constexpr char DOGHOUSE_POPUP[] = "DoghouseWindow";
inline constexpr char MAGIC_CAULDRON_POPUP[] = "PrepareRecipePopup";  // craftCallback, [selectedRecipe]
inline constexpr char MARKET_POPUP[] = "MarketPopup";  // [selectedCollectionId]
// usedClickedListener, showMeClickedListener, titleLockit, descriptionLockit, releaseRsrcAmount, releaseRsrcName
inline constexpr char USE_KEY_POPUP[] = "UseKeyPopup";
inline constexpr char SQUIRREL_REWARDS_POPUP[] = "SquirrelRewardsPopup";  // resourceChosenListener
inline constexpr char STASH_POPUP[] = "StashPopup";  // [startingCategory], [startingItem]
inline constexpr char SELL_FROM_STASH_POPUP[] = "MobileSellFromStashPopup";  // resourceData, maxCount, objectData
inline constexpr char CRAFTING_POPUP[] = "CraftingPopup";  // buildingId, craftCallback, [openAtRecipe]
inline constexpr char CRAFTING_RECIPE_POPUP[] = "CraftingRecipePopup";  // recipeData, craftCallback
inline constexpr char GACHA_POPUP[] = "GachaPopup";  // stonehenge
inline constexpr char HARBOUR_SHIP_POPUP[] = "HarbourShipPopup";  // harbour

// --- Friends and rankings (friends/)

inline constexpr char CHOOSE_SAVE_POPUP[] = "MobileChooseSavedVillagePopup";  // level, premium, device, seconds
inline constexpr char FACEBOOK_TEASE[] = "FacebookTeasePopup";  // connectCallback
inline constexpr char FIRST_FRIEND_VISIT_POPUP[] = "FirstFriendVisitPopup";  // friendId
inline constexpr char FRIEND_VISIT_EXTRA_AWARDS_POPUP[] = "FriendVisitExtraAwardPopup";  // friendId
inline constexpr char FRIEND_VISIT_POPUP[] = "FriendVisitPopup";  // friendId, [isFirstVisit]
inline constexpr char FRIENDS_LIST_POPUP[] = "MobileChooseVillageToVisitPopup";  // [headerLockit]
// buildingData, buildingInfo, anchor, completeBuildingListener
inline constexpr char FRIENDS_REQUIREMENTS_POPUP[] = "FriendsRequirementPopup";
inline constexpr char FRIEND_PICKER[] = "FriendsPicker";
inline constexpr char GAME_CENTER_POPUP[] = "MobileGameCenterPopup";
inline constexpr char CHOOSE_FRIEND_TO_HIRE[] = "ChooseFriendToHire";  // friendHiredCallback
inline constexpr char INVITE_METHOD_POPUP[] = "InviteMethodPopup";  // name and arguments of the window to go back to
inline constexpr char INVITE_CODE_POPUP[] = "InviteCodePopup";
inline constexpr char SUGGESTED_FRIENDS_POPUP[] = "SuggestedFriendsPopup";  // data
inline constexpr char REMOVE_FRIEND_POPUP[] = "RemoveFriendPopup";  // friendData, removeCallback
inline constexpr char FORBID_FRIEND_REMOVAL_POPUP[] = "ForbidFriendRemovalPopup";  // buildingId
inline constexpr char USER_INFO_POPUP[] = "UserInfoPopup";  // id
inline constexpr char TROPHY_TREE_REWARD_POPUP[] = "TrophyTreeRewardPopup";  // rewards
inline constexpr char TROPHY_TREE_POPUP[] = "TrophyTreePopup";

// --- Quests, levels, heroes, settings (progress/)

inline constexpr char CHAPTER_POPUP[] = "ChapterWindow";  // [milestoneReachedId]
inline constexpr char CHOOSE_AVATAR_POPUP[] = "NewChooseAvatarPopup";
inline constexpr char HAPPINESS_LEVEL_UP_POPUP[] = "HappinessLevelUpPopup";  // bonusCount
inline constexpr char HERO_PRODUCTION_POPUP[] = "HeroProductionPopup";  // hero, productionListener
inline constexpr char HERO_PRODUCTION_UNLOCKED_POPUP[] = "HeroProductionUnlockedPopup";  // heroProduction
inline constexpr char OUT_OF_HAPPINESS_POPUP[] = "OutOfHappinessPopup";
inline constexpr char LEVEL_UP_POPUP[] = "LevelUpPopup";  // level, [energyBonus]
inline constexpr char NEW_HERO_POPUP[] = "HeroArrivalPopup";  // heroId
inline constexpr char OPTIONS_POPUP[] = "OptionsPopup";
inline constexpr char QUEST_AWAIT_POPUP[] = "QuestAwaitPopup";  // questId, completionRequirement, ownerQuest
inline constexpr char QUEST_COMPLETED_POPUP[] = "QuestCompletedWindow";  // questId
inline constexpr char QUEST_POPUP[] = "QuestWindow";  // questId
inline constexpr char PLOTLINE_START_POPUP[] = "PlotStartPopup";  // plotQuestId
inline constexpr char VILLAGE_NAME_POPUP[] = "VillageNamePopup";  // nickName
inline constexpr char TUTORIAL_MODAL[] = "TutorialModalPopup";  // textLockit
inline constexpr char TUTORIAL_BEGIN[] = "TutorialBeginPopup";  // textLockit
inline constexpr char SUPPORT_POPUP[] = "SupportPopup";
inline constexpr char TUTORIAL_EXPERIENCE[] = "TutorialExperiencePopup";
inline constexpr char TUTORIAL_GOLD[] = "TutorialGoldPopup";
inline constexpr char TUTORIAL_WANDS[] = "TutorialWandsPopup";
inline constexpr char TUTORIAL_RUNES[] = "TutorialRunesPopup";  // [amountOfRunes]
inline constexpr char TUTORIAL_SWORDS[] = "TutorialSwordsPopup";
inline constexpr char HERO_CREW_POPUP[] = "HeroCrewPopup";  // layout, [heroId]
inline constexpr char LANGUAGE_CHOOSE[] = "MobileLanguageChoosePopup";
inline constexpr char DAILY_REWARDS_POPUP[] = "DailyRewardsPopup";  // [missedDays]
inline constexpr char ACHIEVEMENT_POPUP[] = "AchievementPopup";
inline constexpr char DIALOG_POPUP[] = "DialogPopup";  // plotQuestId, table, [firstShow]

// --- Notifications (publisher/)

inline constexpr char NOTIFICATION_REMINDER[] = "MobileNotificationPopup";
inline constexpr char NOTIFICATION_REWARD[] = "NotificationRewardPopup";  // notificationType, rewards

// --- Names without a window

inline constexpr char FRIEND_VILLAGE_LOADING_POPUP[] = "FriendVillageLoaderPopup";  // friendId, returnHome
inline constexpr char TOOLTIP_QUEST[] = "MobileTooltipQuest";  // quest
inline constexpr char BUY_PREMIUM_POPUP[] = "BuyPremiumPopup";
inline constexpr char LACKING_RESOURCES_POPUP[] = "LackingResourcesPopup";
inline constexpr char BUY_WANDS_POPUP[] = "BuyManaPopup";
inline constexpr char MAGIC_WANDS_TEASING_POPUP[] = "MagicWandTeaserPopup";
inline constexpr char CHOOSE_HERO_FRIEND[] = "ChooseHeroFriend";
inline constexpr char EDITOR_BUTTONS_POPUP[] = "EditorButtonsPopup";
inline constexpr char ENEMIES_EDITOR_POPUP[] = "EnemiesEditorPopup";
inline constexpr char EDITOR_POPUP[] = "EditorPopup";
inline constexpr char EXTERNAL_INTERFACE_DEBUG_POPUP[] = "ExternalInterfaceDebugPopup";
inline constexpr char FREE_GIFT_TEASER_POPUP[] = "FreeGiftTeaserPopup";
inline constexpr char SET_EDITOR_PARAMETER_POPUP[] = "SetEditorParameterPopup";
inline constexpr char HERO_SUMMARY_POPUP[] = "HeroSummaryPopup";
inline constexpr char TOP_PANEL_RESOURCES_POPUP[] = "TopPanelResourcesPopup";
inline constexpr char HARDWARE_ACCELERATION_POPUP[] = "HardwareAccelerationPopup";
inline constexpr char BOUGHT_TO_STASH_POPUP[] = "BoughtToStashPopup";
inline constexpr char UNLOCK_SHOP_CARD_POPUP[] = "MobileUnlockCardPopup";
inline constexpr char OUT_OF_PREMIUM_POPUP[] = "MobileOutOfPremiumPopup";
inline constexpr char BUY_GOLD_POPUP[] = "MobileBuyGoldPopup";

// clang-format on
}  // namespace fern::PopupEnum
