/*
 * Formats points, picks name styles and centres a text with its icon for the ranking cards and
 * clouds.
 */
#include "friends/rankings/RankingLook.h"

#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "social/PartnerManager.h"

namespace fern::RankingLook {

std::string pointsText(const FriendData& player) {
    // Widened before subtracting, so that the difference cannot overflow an int. A negative change
    // brings its own sign: 120 calculated against 100 gives "120(-20)".
    const std::int64_t change = std::int64_t(player.rankingPoints) - player.calculatedPoints;
    const std::string points = std::to_string(player.calculatedPoints);
    return change == 0 ? points : points + (change > 0 ? "(+" : "(") + std::to_string(change) + ")";
}

std::string_view nameStyle(const FriendData& player) {
    if (G::partnerMgr->friends->getNeighbourById(player.id)) return "squirrel_notify";
    return G::playerState["server_player_id"] == player.id ? "condition_2" : "tprogress";
}

void addWithIcon(GUIContainer& parent, Point middle, std::string_view style, std::string_view text,
                 std::string_view icon) {
    constexpr int iconSize = 32, gap = 5;
    const auto label = parent.addText(style, {0, middle.y - 18, 200, 36}, text,
                                      {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // The text must exist before its width can be measured. A width of 63 makes half (63 + 5 + 32)
    // / 2 = 50: the text starts at -50 and the icon's middle is at 34.
    const double half = (label->getProperTextWidth() + gap + iconSize) / 2;
    label->setX(middle.x - half);
    parent.addImage(icon, {middle.x + half - iconSize / 2, middle.y})->setMaxSize(iconSize, iconSize);
}

}  // namespace fern::RankingLook
