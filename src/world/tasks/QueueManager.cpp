/*
 * Decides which worker performs each pair of walk and action. A pair comes in through `queue` and
 * ends in the hero's list, in a villager's list or in `waitingList`; a friend's village knows only
 * the hero's list. The lists report back when they run empty, and the manager passes that on once
 * all of them are idle. A shortage of any resource cancels everything first and then tells the
 * player.
 */
#include "world/tasks/QueueManager.h"

#include <algorithm>
#include <cmath>

#include "characters/heroes/VillageDude.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIFloatingText.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "social/VisitManager.h"
#include "world/GameState.h"
#include "world/path/PathFinder.h"
#include "world/tasks/ActionCommand.h"
#include "world/tasks/WalkToTileCommand.h"

namespace fern {

namespace {
constexpr int noEnergyLeftText = 3652;
}  // namespace

QueueManager::QueueManager() { G::c2s->gameWillReload.add(bind(this, &QueueManager::cancelQueue)); }
QueueManager::~QueueManager() = default;

// --- Workers

void QueueManager::addCommandList(const Ref<CommandList>& list) {
    commandLists_.push_back(list);
    list->commandsCleared.add(bind(this, &QueueManager::checkIfAllCompleted));
    list->commandAdded.add(bind(this, [this] { commandAdded.dispatch(); }));
}

void QueueManager::removeCommandList(const Ref<CommandList>& list) {
    list->commandsCleared.remove(bind(this, &QueueManager::checkIfAllCompleted));
    std::erase(commandLists_, list);
}

Ref<CommandList> QueueManager::listOf(const Hero* hero) const {
    for (const Ref<CommandList>& list : commandLists_)
        if (hero && list->hero == hero) return list;
    return nullptr;
}

bool QueueManager::isIdle() const {
    // Pairs in `waitingList` do not count, so this can be true while work still waits.
    return std::ranges::all_of(commandLists_, [](const Ref<CommandList>& list) { return list->isIdle(); });
}

void QueueManager::checkIfAllCompleted() {
    if (isIdle()) commandsCleared.dispatch();
}

// --- Who does it

void QueueManager::queue(const CommandPair& pair) {
    if (G::stateMgr->isInFriendMode()) return queueInFriendsVillage(pair);

    const bool isHeroFree = playersCommandList->isNotBusy();
    const Ref<Hero>& assigned = pair.action->component->assignedHero;
    // A free hero takes only targets that have no worker yet. A busy one takes further steps on
    // his own target, and only while nothing waits, so that they do not overtake older work.
    const bool isForHero = isHeroFree ? !assigned : assigned == playersCommandList->hero && waitingList.empty();
    // Without villagers the hero gets every pair, even when he is busy; it then joins the end of
    // his list.
    if (!isForHero && G::vllgrsMgr->getVilagersCount() > 0) return queueForVillagers(pair);

    if (isHeroFree) playersCommandList->cancelQueue();  // ends a stroll
    playersCommandList->addCommandPair(pair);
}

void QueueManager::queueInFriendsVillage(const CommandPair& pair) {
    const std::vector<std::string>& allowed = G::visitMgr->getAvailableFriendActions();
    if (std::ranges::count(allowed, pair.action->component->getCommandType()) == 0) return pair.action->cancel();
    playersCommandList->addCommandPair(pair);
}

void QueueManager::queueForVillagers(const CommandPair& pair) {
    std::vector<Ref<CommandList>> free;
    for (const Ref<VillageDude>& villager : G::vllgrsMgr->villagers)
        if (villager->commandList->isNotBusy()) free.push_back(villager->commandList);

    // What waits while every villager is free is out of their reach, and holds up nothing.
    const bool areAllFree = free.size() == G::vllgrsMgr->villagers.size();
    // With 2 of 3 villagers free and a pair waiting, a new pair lines up behind it; with 3 of 3
    // free it goes on to be shared out.
    if (!areAllFree && !waitingList.empty()) return waitingList.push_back(pair);
    // The assigned worker gets the pair even when he is busy, which keeps one target with one
    // worker.
    if (const Ref<CommandList> assigned = listOf(pair.action->component->assignedHero.get()))
        return assigned->addCommandPair(pair);
    giveToNearest(std::move(free), pair);
}

void QueueManager::giveToNearest(std::vector<Ref<CommandList>> candidates, const CommandPair& pair) {
    const Tile& target = *pair.walk->targetTile;
    std::ranges::sort(candidates, {}, [&](const Ref<CommandList>& list) {
        return distance(list->hero->getPosition(), target.transformedCenter);
    });
    // The nearest worker that finds a path wins, so a closer one that is cut off is passed over.
    // The walk keeps the path just found and needs no second search. With no candidates, or none
    // that gets there, the pair waits.
    for (const Ref<CommandList>& list : candidates)
        if (PathFinder::findPath(*list->hero->getTile(), target)) {
            pair.walk->setPath(PathFinder::getPath());
            return list->addCommandPair(pair);
        }
    waitingList.push_back(pair);
}

// --- Giving up

void QueueManager::executeNextCommand(const Hero& hero) {
    const Ref<CommandList> list = listOf(&hero);
    if (!list) return;
    list->skip();
    list->attempExecute();
}

void QueueManager::cancelQueue() {
    // The list is emptied before the first cancel, so whatever the cancelled commands set off
    // already finds nothing waiting.
    for (const CommandPair& pair : std::exchange(waitingList, {})) {
        pair.walk->cancel();
        pair.action->cancel();
    }
    // The loop runs over a copy, because a listener may remove a list meanwhile.
    for (const Ref<CommandList>& list : std::vector(commandLists_)) list->cancelQueue();
    commandsCleared.dispatch();
}

void QueueManager::notEnoughResourceHandler(std::string_view resourceType) {
    if (resourceType == "energy") return notEnoughtEnergyHandler();
    cancelQueue();
    if (!G::stateMgr->isInFriendMode()) G::popwMgr->addPopup(PopupEnum::OUT_OF_RESOURCE, {resourceType});
}

void QueueManager::notEnoughtEnergyHandler() {
    cancelQueue();
    if (!G::stateMgr->isInFriendMode())
        G::popwMgr->addPopup(PopupEnum::OUT_OF_ENERGY_POPUP);
    else
        GUIFloatingText::show(G::cnt->getLockit(noEnergyLeftText), playersCommandList->hero->getPosition());
}

}  // namespace fern
