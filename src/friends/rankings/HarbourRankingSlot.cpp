/*
 * Draws one line of a ranking from left to right, with columns at fixed distances from the two
 * edges, so that the name gets the width that is left over. show builds the whole line from the
 * friend data, and the place decides whether a medal lies behind the number.
 */
#include "friends/rankings/HarbourRankingSlot.h"

#include "friends/FriendParts.h"
#include "friends/MobileUserNameTextField.h"
#include "friends/rankings/RankingLook.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "social/neighbours/FriendData.h"

namespace fern {

namespace {
constexpr const char* medals[] = {"ranking_gold", "ranking_silver", "ranking_bronze"};
}

HarbourRankingSlot::HarbourRankingSlot(const Ref<FriendData>& friendData, double width, Kind kind)
    : friendData_(friendData), width_(width), kind_(kind) {
    setMouseEnabled(false);
}

HarbourRankingSlot::~HarbourRankingSlot() = default;

int HarbourRankingSlot::getRankingPlace() const { return friendData_->rankingPlace; }

void HarbourRankingSlot::show() {
    // At a width of 700 the name begins at -172 and the points at 132, which leaves 304 for the
    // name.
    const double left = -width_ / 2, right = width_ / 2, name = left + 178, points = right - 218;
    addStretched(*this, kind_ == own ? "card_gold" : "card", {left, -30, width_, 60});
    addPlace(left + 42);
    FriendParts::addFramedAvatar(*this, friendData_->id, {left + 104, 0, 0.4});
    FriendParts::addLevelStar(*this, friendData_->level, {left + 150, 0, 0.72});
    add(make<MobileUserNameTextField>(friendData_, "ink", points - name, 44, false, IText::LEFT), {name, -22});
    addText("ink", {points, -22, 160, 44}, RankingLook::pointsText(*friendData_),
            {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE, .multiline = false});
    // Centred 32 from the edge and at most 38 wide, it keeps off the points, which end 58 from the
    // edge.
    addImage("currency_anchor", {right - 32, 0})->setMaxSize(38, 38);
}

void HarbourRankingSlot::addPlace(double x) {
    const int place = getRankingPlace();
    // Places 1 to 3 take medals[0] to medals[2]. A place of 0 or less must not reach the array, as
    // its index would be negative.
    const bool hasMedal = place >= 1 && place <= int(std::size(medals));
    if (hasMedal) addImage(medals[place - 1], {x, 0});
    addText(hasMedal ? "sign" : "ink", {x - 34, -22, 68, 44}, std::to_string(place) + ".",
            {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
