#include "friends/rankings/HarbourRankingSlot.h"

#include "friends/FriendParts.h"
#include "friends/MobileUserNameTextField.h"
#include "friends/rankings/RankingLook.h"
#include "gui/widgets/Widgets.h"
#include "social/neighbours/FriendData.h"

namespace fern {

HarbourRankingSlot::HarbourRankingSlot(const Ref<FriendData>& friendData, Kind kind)
    : friendData_(friendData), kind_(kind) {
    setMouseEnabled(false);
}

HarbourRankingSlot::~HarbourRankingSlot() = default;

int HarbourRankingSlot::getRankingPlace() const { return friendData_->rankingPlace; }

void HarbourRankingSlot::show() {
    const TextOptions right{.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE};
    addImage(kind_ == own ? "ranking_own_row" : "ranking_row");
    addText("option_title", {-370, -22, 80, 44}, std::to_string(getRankingPlace()) + ".", right);
    FriendParts::addFramedAvatar(*this, friendData_->id, {-246, 0, 0.44});
    FriendParts::addLevelStar(*this, friendData_->level, {-196, 0, 0.8});
    add(make<MobileUserNameTextField>(friendData_, kind_ == own ? "village_invite" : "upperbar_number_2", 300, 40),
        {-168, -20});
    addText("village_name", {120, -20, 190, 40}, RankingLook::pointsText(*friendData_), right);
    addImage("currency_anchor", {342, 0})->setMaxSize(44, 44);
}

}  // namespace fern
