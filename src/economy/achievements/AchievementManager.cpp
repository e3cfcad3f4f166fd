/*
 * Opens achievements from the content's groups and the player state, and passes their progress to
 * the server, the games service and the screen. After init, the groups are built once the village
 * is ready. An achievement that is met reports back through achievementMet, which may open its
 * successor in the group. It stays in the list until claimAchievementRewards removes it, so the
 * list holds both those being counted and those waiting for a claim.
 */
#include "economy/achievements/AchievementManager.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "economy/achievements/Achievement.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/bottom/MobileInventorySlider.h"
#include "hud/MobileGUI.h"
#include "link/ClientToServer.h"
#include "platform/base/Numbers.h"
#include "publisher/GamesServicesManager.h"
#include "publisher/OrboIntegration.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {

bool isDone(const Value& id) {
    const auto done = G::playerState["done_achievements"].items();
    return std::ranges::find(done, id) != done.end();
}

// Checks first, so that an id which is met and also found as done while building is listed once.
void markDone(const Value& id) {
    if (!isDone(id)) ObjectUtil::listIn(G::playerState, "done_achievements").push(id);
}

// Nothing unless the server counts it.
Value savedProgress(const Value& id) { return ArrayUtil::find(G::playerState["active_achievements"], "id", id); }

// The slider may not exist yet, or no longer; then there is nothing to update.
void showRewardCount(bool shake) {
    if (const auto& menu = G::gui->bottomPanel->inventorySlider) menu->updateAchievementsCount(shake);
}

}  // namespace

AchievementManager::AchievementManager() = default;
AchievementManager::~AchievementManager() = default;

void AchievementManager::init() {
    clean();
    G::mapBuilder->villageInited.addOnce(bind(this, &AchievementManager::build));
    G::c2s->gameWillReload.addOnce(bind(this, &AchievementManager::clean));
}

void AchievementManager::clean() {
    // The list is emptied before the achievements are cleaned, so whatever this sets off finds
    // none of them active.
    for (const auto& achievement : std::exchange(achievements_, {})) achievement->clean();
}

void AchievementManager::build() {
    const Value groups = G::cnt->getTable(Tables::ACHIEVEMENT_GROUP);
    for (const Value& group : groups.items()) buildGroup(group);
    // Connected after the groups are open, so the report covers the achievements restored above.
    GamesServicesManager::signedIn.addOnce(bind(this, &AchievementManager::reportAllAchievements));
}

void AchievementManager::buildGroup(const Value& group) {
    const Value ids = group["achievements"];
    const std::string groupId = group["id"].toText();
    if (ids.size() == 0) return;

    // The first id tells whether the group is new to this player: neither counted nor done. A new
    // group is registered with the server and opens its first achievement, or all of them with
    // `progress_all`.
    if (savedProgress(ids[0]).isNothing() && !isDone(ids[0])) {
        G::c2s->registerNewAchievementGroups(Value::list({groupId}));
        for (const Value& id : ids.items().first(group["progress_all"].isTrue() ? ids.size() : 1))
            open(id.toText(), groupId);
        return;
    }
    for (const Value& id : ids.items()) {
        const Value saved = savedProgress(id);
        if (saved.isNothing()) continue;
        open(id.toText(), groupId, saved["status"]);
        // An empty status list means met earlier. The achievement is still opened, as its reward
        // waits, and its id is added to the done ones if it is missing there.
        if (saved["status"].isList() && saved["status"].size() == 0) markDone(id);
    }
}

// Asking twice for the same id is harmless to the list: the second call returns at once.
void AchievementManager::open(std::string_view id, std::string_view group, const Value& status) {
    if (isAchievementActive(id)) return;
    const auto achievement = make<Achievement>(id, group);
    // Listed before start, because start may find it met at once, and the reward count that
    // follows has to include it.
    achievements_.push_back(achievement);
    achievement->start(status);
}

// --- Questions

Ref<Achievement> AchievementManager::getAchievement(std::string_view id) const {
    for (const auto& achievement : achievements_)
        if (achievement->achievementId == id) return achievement;
    return nullptr;
}

bool AchievementManager::isAchievementActive(std::string_view id) const { return bool(getAchievement(id)); }

// Sums the amounts of the lock's requirements, in 64 bits until the end: amounts of 3 and 4 give
// 7.
int AchievementManager::getAchievementRequiredActions(std::string_view id) const {
    const Value row = G::cnt->getData(Tables::ACHIEVEMENT, id);
    std::int64_t total = 0;
    for (const Value& requirement : row["lock"].items()) total += requirement["amount"].toInt();
    return cutToInt(total);
}

int AchievementManager::getAmountOfRewards() const {
    int waiting = 0;
    for (const auto& achievement : std::vector(achievements_)) {  // counting may open another
        const Achievement::Progress progress = achievement->getProgressData();
        // The comparison adds 1 or 0. An achievement that requires no actions has 0 of 0 done and
        // counts as waiting.
        waiting += progress.doneActions >= progress.totalActions;
    }
    return waiting;
}

// --- The way of an achievement

void AchievementManager::achievementProgressed(const std::string& id, const std::string& group, double percent) {
    // The fraction is cut off, so 99.9 is reported as 99 and 100 stands for a finished
    // achievement.
    GamesServicesManager::reportAchievement(id, int(percent));
    progressed.dispatch(id, group);
}

// Can run inside itself: the successor opened here may be met at once, and its own reports then go
// out before the progress of this one.
void AchievementManager::achievementMet(const std::string& id, const std::string& group) {
    G::c2s->achievementDone(id, group);
    G::orboIntegration->report("!achievement", {G::cnt->getData(Tables::ACHIEVEMENT, id)["ios_id"]});
    markDone(id);

    const Value ladder = G::cnt->getData(Tables::ACHIEVEMENT_GROUP, group);
    const Value ids = ladder["achievements"];
    // In a group of a, b and c, meeting a opens b with whatever the server has counted for it, and
    // meeting c opens nothing. With `progress_all` the loop does not run, since the group's
    // achievements were opened together.
    for (std::size_t next = 1; next < ids.size() && !ladder["progress_all"].isTrue(); ++next)
        if (ids[next - 1] == id) open(ids[next].toText(), group, savedProgress(ids[next])["status"]);

    achievementProgressed(id, group, 100);
    showRewardCount(true);
}

void AchievementManager::claimAchievementRewards(std::string_view id) {
    // Holding a reference keeps the object alive past the erase, and with it an `id` that views
    // the achievement's own string.
    const Ref<Achievement> achievement = getAchievement(id);
    if (!achievement) return;
    achievement->clean();
    std::erase(achievements_, achievement);
    G::c2s->claimAchievementRewards(id);
    showRewardCount(false);
}

// --- The device's games service

void AchievementManager::showNativeAchievements() { GamesServicesManager::showAchievements(); }

void AchievementManager::reportAllAchievements() {
    for (const Value& id : G::playerState["done_achievements"].items())
        GamesServicesManager::reportAchievement(id.toText(), 100);
    // Walks a copy, since working out the progress may open another achievement and so change the
    // list.
    for (const auto& achievement : std::vector(achievements_))
        GamesServicesManager::reportAchievement(achievement->achievementId,
                                                int(achievement->getProgressData().percent));
}

}  // namespace fern
