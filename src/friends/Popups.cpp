/*
 * Ties the enum values of the friend popups to the static functions that build the windows. A
 * function gets its arguments as a single Value and returns the finished window. Three values lead
 * to MobileFriendVisitPopup, each through a function of its own, and three rows carry the
 * additional entry news.
 */
#include "friends/account/MobileChooseSavedVillagePopup.h"
#include "friends/account/MobileFacebookTeasePopup.h"
#include "friends/card/MobileForbidFriendRemovalPopup.h"
#include "friends/card/MobileRemoveFriendPopup.h"
#include "friends/card/MobileUserInfoPopup.h"
#include "friends/hiring/MobileChooseFriendToHirePopup.h"
#include "friends/hiring/MobileFriendsRequirementPopup.h"
#include "friends/inbox/MobileGameCenterPopup.h"
#include "friends/invite/MobileCodeInvitePopup.h"
#include "friends/invite/MobileInviteMethodPopup.h"
#include "friends/invite/MobileSuggestedFriendsPopup.h"
#include "friends/list/MobileSocialPopup.h"
#include "friends/picker/MobileFriendPicker.h"
#include "friends/rankings/MobileTrophyTreePopup.h"
#include "friends/rankings/MobileTrophyTreeRewardPopup.h"
#include "friends/visits/MobileFriendVisitPopup.h"
#include "gui/PopupEnum.h"
#include "gui/windows/PopupKind.h"

namespace fern {

// The arguments are untyped, so the compiler does not notice when an opener and a create function
// disagree about their order: USER_INFO_POPUP takes a player id at place 0, REMOVE_FRIEND_POPUP a
// record at 0 and a callback at 1. The vector is filled during static initialisation, so a static
// initialiser in another file cannot count on finding the rows.
const std::vector<PopupKind> friendsPopups = {
    {PopupEnum::FRIENDS_LIST_POPUP, &MobileSocialPopup::create},
    {PopupEnum::USER_INFO_POPUP, &MobileUserInfoPopup::create},
    {PopupEnum::REMOVE_FRIEND_POPUP, &MobileRemoveFriendPopup::create},
    {PopupEnum::FORBID_FRIEND_REMOVAL_POPUP, &MobileForbidFriendRemovalPopup::create},
    {PopupEnum::FRIENDS_REQUIREMENTS_POPUP, &MobileFriendsRequirementPopup::create},
    {PopupEnum::CHOOSE_FRIEND_TO_HIRE, &MobileChooseFriendToHirePopup::create},
    {PopupEnum::INVITE_METHOD_POPUP, &MobileInviteMethodPopup::create},
    {PopupEnum::INVITE_CODE_POPUP, &MobileCodeInvitePopup::create},
    {PopupEnum::SUGGESTED_FRIENDS_POPUP, &MobileSuggestedFriendsPopup::create},
    {PopupEnum::FRIEND_PICKER, &MobileFriendPicker::create},
    {PopupEnum::GAME_CENTER_POPUP, &MobileGameCenterPopup::create},
    {PopupEnum::CHOOSE_SAVE_POPUP, &MobileChooseSavedVillagePopup::create, news},
    {PopupEnum::FACEBOOK_TEASE, &MobileFacebookTeasePopup::create, news},
    {PopupEnum::TROPHY_TREE_POPUP, &MobileTrophyTreePopup::create},
    {PopupEnum::TROPHY_TREE_REWARD_POPUP, &MobileTrophyTreeRewardPopup::create, news},
    {PopupEnum::FIRST_FRIEND_VISIT_POPUP, &MobileFriendVisitPopup::createForFirstVisit},
    {PopupEnum::FRIEND_VISIT_EXTRA_AWARDS_POPUP, &MobileFriendVisitPopup::createForExtraAwards},
    {PopupEnum::FRIEND_VISIT_POPUP, &MobileFriendVisitPopup::create},
};

}  // namespace fern
