/*
 * Turns lists of rewards into drops lying in the world, at a point, a tile, the hero or the
 * camera's centre. The ways in meet in dropOnWorldCoords, which creates the drops at once or holds
 * the list back while a window or the loading bar is in the way. release creates the held ones
 * later. The drops of one list share a row and a group of rising texts. `drops_` keeps them alive,
 * while `dropCount_` tells when the last has been collected.
 */
#include "economy/drops/DropManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "characters/heroes/Hero.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "economy/drops/MobileDrop.h"
#include "economy/drops/RisingTexts.h"
#include "economy/Player.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "platform/base/Numbers.h"
#include "platform/run/Clock.h"
#include "quests/tutorial/Tutorial.h"
#include "startup/Main.h"
#include "world/camera/Camera.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"

namespace fern {

DropManager::DropManager() {
    G::popwMgr->noMorePopups.add(bind(this, &DropManager::release));
    G::main->loadingBarCompleted.add(bind(this, &DropManager::release));
    G::c2s->gameWillReload.addOnce(bind(this, &DropManager::clean));
}

DropManager::~DropManager() = default;

// Disconnects release first, so that no signal creates drops from here on, then forgets held
// lists, drops and rows alike.
void DropManager::clean() {
    G::popwMgr->noMorePopups.remove(bind(this, &DropManager::release));
    G::main->loadingBarCompleted.remove(bind(this, &DropManager::release));
    awaitingDrops_.clear();
    drops_.clear();
    rows_.clear();
    dropCount_ = 0;
}

// --- Where they fall

void DropManager::dropOnWorldCoords(const Value& rewards, double x, double y, std::string_view source,
                                    bool addResources) {
    if (rewards.items().empty()) return;
    const Point place{double(cutToInt(x)), double(cutToInt(y))};
    AwaitingDropObject list{rewards, place, std::string(source), addResources};
    // An offer runs at the server already, so that an open bank has to show it.
    const bool holdsOffer = std::ranges::any_of(
        rewards.items(), [](const Value& reward) { return reward["type"][1] == Tables::SPECIAL_OFFERS; });
    // One offer lets the whole list fall despite an open window, gold beside it included. The
    // loading bar holds back every list, offers too.
    if ((holdsOffer || !G::popwMgr->showsWindow()) && G::main->isLoadingBarCompleted) return createDrops(list);
    // What the tutorial gives counts for the quests that follow it, however late.
    if (Tutorial::isCompleted()) list.heldSince = platform::Clock::now();
    awaitingDrops_.push_back(std::move(list));
}

// The centre is read now, so a list that is held back falls where the camera was at this moment,
// not where it is on release.
void DropManager::dropOnCameraCentre(const Value& rewards, std::string_view source, bool addResources) {
    const Point centre = G::camera->getCenterPosition();
    dropOnWorldCoords(rewards, centre.x, centre.y, source, addResources);
}

void DropManager::dropOnTile(const Value& rewards, int column, int row, std::string_view source) {
    const Ref<Tile> tile = G::getTile(column, row);
    // A tile that does not exist does not lose the rewards; they fall at the camera's centre.
    // Otherwise they fall at the tile's upper corner.
    if (!tile) return dropOnCameraCentre(rewards, source);
    const Point top = TransformationUtil::tileToWorld(tile->corners[Tile::UP]);
    dropOnWorldCoords(rewards, top.x, top.y, source);
}

void DropManager::dropOnHero(const Value& rewards, std::string_view source, bool addResources) {
    const Ref<Hero> hero = G::player->hero;
    if (!hero) return dropOnCameraCentre(rewards, source, addResources);
    dropOnWorldCoords(rewards, hero->node->x(), hero->node->y(), source, addResources);
}

// --- Their life

void DropManager::release() {
    // The held lists are moved out first, so one that is added meanwhile goes into a fresh list
    // and does not disturb this loop.
    for (const AwaitingDropObject& list : std::exchange(awaitingDrops_, {})) createDrops(list);
}

// A reward that cannot be shown costs the player no other.
void DropManager::createDrops(const AwaitingDropObject& list) {
    const std::int64_t heldFor = list.heldSince ? platform::Clock::now() - *list.heldSince : 0;
    const int count = int(list.rewards.size());
    // The row and the texts are claimed once for the whole list, so its rewards lie side by side.
    const double middle = claimRow(list.place, count);
    const auto texts = textsAt(list.place, count);
    int index = 0;
    for (const Value& reward : list.rewards.items())
        guarded([&] {
            // The index moves on before createDrop runs, so a reward that fails there leaves its
            // place in the row empty and the others keep theirs.
            const auto drop = MobileDrop::createDrop(
                {reward, list.place, index++, count, list.source, list.addResources, middle, texts, heldFor});
            // Listed and counted before it is added to the layer, so the bookkeeping is complete
            // should the drop report back from there.
            drops_.push_back(drop);
            ++dropCount_;
            drop->addToLayer();
        });
}

// Below the place, or beside what lies there already. Gives the middle of the row.
double DropManager::claimRow(Point place, int count) {
    const std::int64_t now = platform::Clock::now();
    // Rows expire by the clock, when their pick-up time is over, and not by the drops that were
    // really collected.
    std::erase_if(rows_, [&](const Row& row) { return row.end <= now; });
    const double half = MobileDrop::width() * count / 2;
    const auto isFree = [&](double middle) {
        return std::ranges::none_of(rows_, [&](const Row& row) {
            // Rows collide when they are less than a drop's width apart in height and overlap
            // sideways by more than 1. That slack lets rows touch.
            return std::abs(row.y - place.y) < MobileDrop::width() && row.left < middle + half - 1 &&
                   row.right > middle - half + 1;
        });
    };
    // With drops 40 wide, two of them at 100 need 60 to 140. If that is taken, the candidates are
    // 180 and 20, equally far away; the right one is tried first and wins. Infinity loses to any
    // free candidate, and there is one: beyond the rightmost edge nothing lies.
    double nearest = isFree(place.x) ? place.x : std::numeric_limits<double>::infinity();
    for (const Row& row : rows_)
        for (const double middle : {row.right + half, row.left - half})
            if (std::abs(middle - place.x) < std::abs(nearest - place.x) && isFree(middle)) nearest = middle;
    rows_.push_back(
        {nearest - half, nearest + half, place.y, now + std::int64_t(1000 * MobileDrop::secondsToPickUp(count))});
    return nearest;
}

// Lists that fall together are named together, or the names of ten gifts would go on for long.
Ref<RisingTexts> DropManager::textsAt(Point place, int count) {
    // The manager's own reference is weak and does not keep the texts alive. Once they are gone,
    // or take no more for this place and count, new ones are made.
    Ref<RisingTexts> texts = texts_.lock();
    if (!texts || !texts->takesMore(place, count)) texts = make<RisingTexts>(place, count);
    texts_ = texts;
    return texts;
}

void DropManager::dropRemoved() {
    if (--dropCount_ == 0) allDropsCollected.dispatch();
}

// Gives up the manager's reference without touching `dropCount_`: a drop can be off the list and
// still be counted until dropRemoved.
void DropManager::dropArrived(const MobileDrop& drop) {
    std::erase_if(drops_, [&](const Ref<MobileDrop>& known) { return known.get() == &drop; });
}

}  // namespace fern
