#include "friends/rankings/MobileTrophyTreePointsTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "friends/rankings/RankingLook.h"
#include "gui/widgets/Widgets.h"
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
constexpr EnemyKind kinds[] = {
    {"tower", "quests/defeat_roman_tower"},
    {"centurion", "quests/defeat_centurion"},
    {"turtle", "quests/defeat_legionary_turtle"},
    {"roman_legionary_fat", "quests/defeat_legionist_fat"},
    {"roman_legionary_slim", "quests/defeat_legionist_slim"},
    {"roman_spy", "quests/defeat_bush_spy"},
    {"roman_spy_slim", "quests/defeat_roman_spy"},
};

double columnOf(const EnemyKind& kind) { return 134 * double(&kind - kinds - 3); }

int pointsOf(const EnemyKind& kind) { return G::cnt->getData(Tables::ENEMY, kind.id)["trophy_points"].toInt(); }

void addTotal(GUIContainer& parent, std::int64_t total) {
    const std::string number = std::to_string(total);
    const double half =
        parent.addText("heading_large", {-150, 262, 300, 70}, number, {.vAlign = IText::MIDDLE})->getProperTextWidth() /
            2 +
        10;
    parent.addText("hint_3", {-half - 300, 282, 300, 40}, G::cnt->getLockit(beforeTotalText), {.hAlign = IText::RIGHT});
    parent.addText("hint_3", {half, 282, 300, 40}, LockitUtil::getText(afterTotalText, {total}),
                   {.hAlign = IText::LEFT});
}

}  // namespace

MobileTrophyTreePointsTab::MobileTrophyTreePointsTab() {
    setLabel("icon_ranking_points", bookmarkText);
    G::rankingMgr->signal(RankingsManager::STATISTIC).addOnce(bind(this, &MobileTrophyTreePointsTab::onStatistic));
    G::rankingMgr->requestStatistics();
}

void MobileTrophyTreePointsTab::dispose() {
    G::rankingMgr->signal(RankingsManager::STATISTIC).remove(bind(this, &MobileTrophyTreePointsTab::onStatistic));
    LabelledTab::dispose();
}

void MobileTrophyTreePointsTab::show() {
    LabelledTab::show();
    container_->addImage("ranking_defeat", {-380, -138});
    container_->addText("hint_3", {-290, -190, 580, 110}, G::cnt->getLockit(explanationText),
                        {.vAlign = IText::MIDDLE});
    container_->addImage("cup_icon", {380, -135});

    for (const EnemyKind& kind : kinds) {
        const double x = columnOf(kind);
        container_->addImage("ranking_enemy_card", {x, 100});
        GUIAssets::drawImage(*container_->add(make<GUIImage>(), {x, 28}), kind.picture, true);
        RankingLook::addWithIcon(*container_, {x, 112}, "hint_2", std::to_string(pointsOf(kind)));
    }
    writeNumbers();
}

void MobileTrophyTreePointsTab::hide() {
    numbers_ = nullptr;
    LabelledTab::hide();
}

void MobileTrophyTreePointsTab::onStatistic(const Value& answer) {
    statistic_ = answer["event_statistic"][RankingsManager::DEFEATS];
    if (!isHidden()) writeNumbers();
}

void MobileTrophyTreePointsTab::writeNumbers() {
    container_->disposeChild(numbers_);
    numbers_ = container_->addGroup();
    std::int64_t total = 0;
    for (const EnemyKind& kind : kinds) {
        const std::int64_t defeats = defeatsOf(kind.id), points = defeats * pointsOf(kind);
        numbers_->addText("hint_2", {columnOf(kind) - 56, 134, 112, 32}, "x " + std::to_string(defeats));
        numbers_->addText("amount_4", {columnOf(kind) - 56, 184, 112, 44}, std::to_string(points));
        total += points;
    }
    addTotal(*numbers_, total);
}

int MobileTrophyTreePointsTab::defeatsOf(std::string_view enemyId) const {
    for (const Value& pair : statistic_.items())
        if (pair[0] == enemyId) return pair[1].toInt();
    return 0;
}

}  // namespace fern
