/*
 * Holds a round's boosts, sells their use and carries each from payment to its end. `addBoost`
 * turns a content entry's data into a behaviour through a table of ids. `activateBoost` then
 * charges the player, tells the server and starts a timer, whose callbacks lead to `onUpdate` and
 * `onDeactivated`. A boost's index in `boosts_` ties together list, active set and timer, so
 * boosts are only appended until `clear` empties everything.
 */
#include "characters/minigame/boosts/BoostManager.h"

#include "characters/minigame/boosts/BoostBehaviours.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"

namespace fern::minigame {

namespace {

template<class Behaviour>
Ref<IBoostBehaviour> create(const Value& data) {
    return make<Behaviour>(data);
}

// An id must match the one in the boost's data exactly: "mana" gives the wand. An id without a row
// is reported and yields null.
constexpr struct {
    std::string_view id;
    Ref<IBoostBehaviour> (*create)(const Value& data);
} BOOSTS_MAP[] = {{GameEnum::MAGIC_SWORD, create<MagicSwordBoostBehaviour>},
                  {GameEnum::WAND, create<MagicWandBoostBehaviour>},
                  {GameEnum::HEART, create<HeartBoostBehaviour>}};

}  // namespace

Value BoostManager::composeBoostData(const Value& entry) {
    return {{"id", entry[0]}, {"duration", entry[1]}, {"resource_cost", entry[2]}, {"params", entry[3]}};
}

BoostManager::Boost BoostManager::addBoost(const Value& data) {
    if (getBoost(data["id"].text())) return nullptr;
    for (const auto& kind : BOOSTS_MAP)
        if (kind.id == data["id"].text()) return boosts_.emplace_back(kind.create(data));
    G::handleContentError("Unhandled boost", {{"id", data["id"]}});
    return nullptr;
}

BoostManager::Boost BoostManager::getBoost(std::string_view id) const {
    for (const Boost& boost : boosts_)
        if (boost->getId() == id) return boost;
    return nullptr;
}

void BoostManager::activateBoost(std::string_view id) {
    const Boost boost = getBoost(id);
    // For an unknown id this is the size of the list. The null test comes first, so such an index
    // goes no further.
    const int index = int(std::find(boosts_.begin(), boosts_.end(), boost) - boosts_.begin());
    if (!boost || active_.contains(index) || !G::player->hasEnoughResources(boost->getCost())) return;

    // Marked before any listener runs, so a second call made by one of them charges nothing.
    active_.insert(index);
    const Value cost = boost->getCost();
    for (const Value& pair : cost.items()) G::player->add(pair[0].text(), -pair[1].toInt());
    G::c2s->useMinigameBoost(id);
    onBoostActivated.dispatch(boost);
    boost->onActivated();
    // A passive boost gets no timer: it ends within this call, after both activation steps.
    boost->isPassive() ? onTimerFinish(index, {}) : G::timerMgr->addObject(this, boost->getDuration(), index);
}

void BoostManager::onTimerUpdate(double actual, double total, int index, const Value&) {
    const Boost boost = boosts_.at(std::size_t(index));
    boost->onUpdate();
    onBoostUpdate.dispatch(boost, actual, total);
}

void BoostManager::onTimerFinish(int index, const Value&) {
    // This reference keeps the boost alive even if a listener calls `clear`.
    const Boost boost = boosts_.at(std::size_t(index));
    active_.erase(index);
    boost->onDeactivated();
    onBoostDeactivated.dispatch(boost);
}

bool BoostManager::shouldAnimationsBePaused() const {
    return std::ranges::any_of(active_,
                               [this](int index) { return boosts_[std::size_t(index)]->shouldAnimationsBePaused(); });
}

void BoostManager::pause() {
    G::timerMgr->pause(this);
    paused_ = true;
}

void BoostManager::resume() {
    G::timerMgr->resume(this);
    paused_ = false;
}

void BoostManager::clear() {
    G::timerMgr->remove(this);
    paused_ = false;
    onBoostActivated.removeAll();
    onBoostUpdate.removeAll();
    onBoostDeactivated.removeAll();
    const std::vector<Boost> boosts = std::exchange(boosts_, {});
    // The listeners are gone by now, so only the behaviours hear of this end.
    for (const int index : std::exchange(active_, {})) boosts[std::size_t(index)]->onDeactivated();
}

}  // namespace fern::minigame
