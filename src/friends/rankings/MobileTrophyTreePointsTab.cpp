/*
 * Explains how defeated enemies turn into points, with one column for each kind and the total
 * beneath. The statistics are requested once, in the constructor, and kept in statistic_. The
 * cards are drawn by show, the numbers by writeNumbers, which runs both at show and when the
 * answer comes to a visible tab. So either may happen first.
 */
#include "friends/rankings/MobileTrophyTreePointsTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "friends/rankings/RankingLook.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/shortages/ResourceParts.h"
#include "social/RankingsManager.h"

namespace fern {

namespace {

constexpr int bookmarkText = 6307;
constexpr int explanationText = 6318;
constexpr int beforeTotalText = 6319;
constexpr int afterTotalText = 6320;

struct EnemyKind {
    std::string_view id;
    const char* picture;
};
// The index in this table is also the column, for the cards as well as for the numbers on them.
constexpr EnemyKind kinds[] = {
    {"tower", "quests/defeat_roman_tower"},
    {"centurion", "quests/defeat_centurion"},
    {"turtle", "quests/defeat_legionary_turtle"},
    {"roman_legionary_fat", "quests/defeat_legionist_fat"},
    {"roman_legionary_slim", "quests/defeat_legionist_slim"},
    {"roman_spy", "quests/defeat_bush_spy"},
    {"roman_spy_slim", "quests/defeat_roman_spy"},
};

constexpr double gap = 10;
constexpr double cardTop = -50, cardHeight = 284;

int pointsOf(const EnemyKind& kind) { return G::cnt->getData(Tables::ENEMY, kind.id)["trophy_points"].toInt(); }

void addTotal(GUIContainer& parent, std::int64_t total) {
    const std::string number = std::to_string(total);
    // The words on both sides keep 10 away from the number, however long it is. If it is 100 wide,
    // half is 60: the left text ends at -60 and the right one begins at 60.
    const double half =
        parent.addText("heading_large", {-150, 262, 300, 70}, number, {.vAlign = IText::MIDDLE})->getProperTextWidth() /
            2 +
        10;
    parent.addText("hint_3", {-half - 300, 282, 300, 40}, G::cnt->getLockit(beforeTotalText), {.hAlign = IText::RIGHT});
    parent.addText("hint_3", {half, 282, 300, 40}, LockitUtil::getText(afterTotalText, {total}),
                   {.hAlign = IText::LEFT});
}

}  // namespace

MobileTrophyTreePointsTab::MobileTrophyTreePointsTab(const Rectangle& page) : page_(page) {
    setLabel("icon_ranking_points", bookmarkText);
    G::rankingMgr->signal(RankingsManager::STATISTIC).addOnce(bind(this, &MobileTrophyTreePointsTab::onStatistic));
    G::rankingMgr->requestStatistics();
}

void MobileTrophyTreePointsTab::dispose() {
    // The answer may still be pending, and it must not reach a disposed tab.
    G::rankingMgr->signal(RankingsManager::STATISTIC).remove(bind(this, &MobileTrophyTreePointsTab::onStatistic));
    LabelledTab::dispose();
}

void MobileTrophyTreePointsTab::show() {
    LabelledTab::show();
    // The distance of both pictures from the middle. A page 1000 wide gives 416, and from 1048 on
    // it stays at 440. The text between them keeps 90 from each, here from -326 to 326.
    const double side = std::min(page_.width / 2 - 84, 440.0);
    container_->addImage("ranking_defeat", {-side, -138});
    container_->addText("ink", {90 - side, -194, 2 * side - 180, 116}, G::cnt->getLockit(explanationText),
                        {.vAlign = IText::MIDDLE});
    container_->addImage("cup_icon", {side, -136, 1.2});
    addKinds();
    writeNumbers();
}

// The middle of a column, counted from the middle of the page. The added gap makes up for the last
// column having none after it. At a width of 970 the seven columns are 980 / 7 = 140 apart and run
// from -420 to 420. With cards 130 wide the outer edges lie at 485, just the edge of the page.
double MobileTrophyTreePointsTab::columnOf(int kind) const {
    return (page_.width + gap) / double(std::size(kinds)) * (kind - (double(std::size(kinds)) - 1) / 2);
}

void MobileTrophyTreePointsTab::addKinds() {
    const double width = columnOf(1) - columnOf(0) - gap;
    for (int i = 0; i < int(std::size(kinds)); ++i) {
        const double x = columnOf(i);
        addStretched(*container_, "card", {x - width / 2, cardTop, width, cardHeight});
        addStretched(*container_, "inset_green", {x - width / 2 + gap, cardTop + gap, width - 2 * gap, 142});
        ResourceParts::addPicture(*container_, kinds[i].picture, {x, 31}, 96);
        RankingLook::addWithIcon(*container_, {x, 122}, "hint_2", std::to_string(pointsOf(kinds[i])));
    }
}

void MobileTrophyTreePointsTab::hide() {
    numbers_ = nullptr;
    LabelledTab::hide();
}

void MobileTrophyTreePointsTab::onStatistic(const Value& answer) {
    statistic_ = answer["event_statistic"][RankingsManager::DEFEATS];
    // While hidden the answer is just stored, and the next show writes it.
    if (!isHidden()) writeNumbers();
}

void MobileTrophyTreePointsTab::writeNumbers() {
    // The old numbers go as one group, so a second call replaces them and the cards beneath stay.
    container_->disposeChild(numbers_);
    numbers_ = container_->addGroup();
    std::int64_t total = 0;
    for (int i = 0; i < int(std::size(kinds)); ++i) {
        // Both are 64 bits wide, so that the product does not overflow an int. For 12 defeats at 5
        // points the column reads "x 12" and 60.
        const std::int64_t defeats = defeatsOf(kinds[i].id), points = defeats * pointsOf(kinds[i]);
        numbers_->addText("hint_2", {columnOf(i) - 56, 142, 112, 32}, "x " + std::to_string(defeats));
        numbers_->addText("amount_4", {columnOf(i) - 56, 180, 112, 44}, std::to_string(points));
        total += points;
    }
    addTotal(*numbers_, total);
}

// The statistic is a list of pairs of id and count. A kind that is not in it counts as 0.
int MobileTrophyTreePointsTab::defeatsOf(std::string_view enemyId) const {
    for (const Value& pair : statistic_.items())
        if (pair[0] == enemyId) return pair[1].toInt();
    return 0;
}

}  // namespace fern
