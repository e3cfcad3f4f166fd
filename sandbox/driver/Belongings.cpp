/*
 * Takes a snapshot of the player's state as named notes and compares two such snapshots. The
 * functions in the table of aspects each read one part of the running game through its globals and
 * add notes; a snapshot can be saved as a value, read back with its times moved, and asked for its
 * differences to a later one. A note carries a leeway that tells from when, and by how much, it
 * may differ without anyone's doing. Notes are matched by name alone, so a name must come out the
 * same in both snapshots and must tell apart the things of one.
 */
#include "sandbox/driver/Belongings.h"

#include <cmath>

#include "buildings/harbour/TradingBuilding.h"
#include "buildings/production/CraftingBehaviour.h"
#include "buildings/production/HeroBuilding.h"
#include "buildings/production/MarketBuildingBehaviour.h"
#include "buildings/special/Doghouse.h"
#include "buildings/special/FishingPond.h"
#include "buildings/special/SquirrelBox.h"
#include "buildings/special/Stonehenge.h"
#include "characters/dog/InactiveDog.h"
#include "characters/enemies/DefaultEnemy.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/heroes/VillageDude.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "characters/land/SingleExpansion.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/time/TimeManager.h"
#include "economy/achievements/Achievement.h"
#include "economy/achievements/AchievementManager.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/EnergyUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "economy/village/BuildingManager.h"
#include "economy/village/FishingManager.h"
#include "platform/io/Formats.h"
#include "publisher/offers/SpecialOffer.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "quests/Quest.h"
#include "quests/QuestManager.h"
#include "social/Friends.h"
#include "social/VisitManager.h"
#include "social/visits/VisitMacro.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/sprites/SpriteManager.h"
#include "world/tasks/WorldObjectActionComponent.h"
#include "world/WorldObject.h"

namespace fern::sandbox {

namespace {

// Energy is left out because noteEnergy notes it together with the time of its next point. Noted
// here too, without leeway, each point that refills would count as a difference.
void noteAmounts(Belongings& all) {
    for (const auto [name, amount] : G::player->status.members())
        if (name != GameEnum::ENERGY) all.note("amount of " + std::string(name), amount);
}

// Energy that was full at the server's last report has not begun to refill before it. After a restart the game's clock
// may be a second behind.
void noteEnergy(Belongings& all) {
    const Player& player = *G::player;
    const int energy = player.getCharacteristic(GameEnum::ENERGY);
    std::int64_t nextPoint = G::energyUtil->nextEnergyReplenish;
    // A next point that is already due is moved on by one whole period. Due at 1000 with a period
    // of 120, it becomes 1120, and the note may change from 1119 on.
    if (G::energyUtil->energySecondsLeftToReplenish <= 0)
        nextPoint += player.getCharacteristic(GameEnum::ENERGY_REPLENISH_TIME);
    const bool isFull = energy >= player.getCharacteristic(GameEnum::MAX_ENERGY);
    // Full energy has no point to wait for, so a difference in it is reported whatever the time.
    all.note("energy", std::to_string(energy), {.changesAt = isFull ? Belongings::never : nextPoint - 1});
}

// The record of gifts is the game's own, and nothing that the player could use.
void noteStash(Belongings& all) {
    const Value tables = G::cnt->getTable(Tables::STASH_TABLES);
    for (const Value& table : tables.items()) {
        if (table["id"] == Tables::STASH_GIFTS) continue;
        for (const Ref<StashedObject>& held : G::stash->getStashedObjectsListByType(table["id"].text()))
            all.note("stashed " + held->objectId + " (" + held->specificType + ")", held->count);
    }
}

// What waits for its time may pass through several states meanwhile; where the wait ends stays the same.
void noteState(Belongings& all, const std::string& name, const DFA& dfa) {
    constexpr std::int64_t year = 365 * 24 * 3600;
    // Without a timeout the end is 0 and the state's own name is noted. An end a year or more
    // ahead is not treated as a wait either. With the clock at 1000, an end at 1060 is noted as a
    // time, and so is one that has just passed, at 990.
    const std::int64_t end = dfa.awaitsTimeout() ? dfa.getTimeoutEnd() : 0;
    if (end > 0 && end < G::timeMgr->getCurrentTime() + year)
        all.noteEnd("state of " + name, end);
    else
        all.note("state of " + name, dfa.getCurrentState());
}

// Crates are noted as one list, so a change in their order, amount or loading shows as a single
// difference. Both notes are free to change once the ship departs.
void noteShip(Belongings& all, const std::string& name, const TradingBuilding& harbour) {
    Value order = Value::list();
    for (const TradingItem& crate : harbour.getItemsList())
        order.push(Value::list({crate.id, crate.amount, crate.loaded, crate.asked}));
    // The slack does more than forgive two seconds: read() moves a number by its shift only if the
    // note has slack. Without it the arrival would stay behind when the other times move.
    all.note("arrival of the ship of " + name, harbour.getArrivalTime(),
             {.changesAt = harbour.getDepartTime(), .slack = 2});
    all.note("ship of " + name, order, {.changesAt = harbour.getDepartTime()});
}

void noteBuilding(Belongings& all, const std::string& name, const Building& building) {
    // The casts below are tried one after another, and those that fit add their notes. A behaviour
    // of another kind leaves just the completion and the hired friends.
    const Ref<IBuildingBehaviour>& behaviour = building.buildingBehaviour;
    all.note("completion of " + name, building.completed);
    // Hired friends matter only until the building is completed; after that they are not noted,
    // even if the server's state still lists them.
    if (const Value hired = building.buildingServerState["state"]["data"]; !building.completed && hired.size() > 0)
        all.note("friends hired in " + name, hired);
    if (const auto workshop = refCast<CraftingBehaviour>(behaviour))
        all.note("recipe of " + name, workshop->currentRecipe["id"]);
    if (const auto circle = refCast<Stonehenge>(behaviour)) all.note("menhirs of " + name, circle->menhirCount);
    if (const auto harbour = refCast<TradingBuilding>(behaviour)) noteShip(all, name, *harbour);
    if (const auto hut = refCast<HeroBuilding>(behaviour))
        all.note("job of " + name, hut->production->activeProduction["id"]);
    if (const auto market = refCast<MarketBuildingBehaviour>(behaviour)) {
        // Time only moves a collection from its way to the market.
        Value traded = Value::list({market->waitingRewards().begin(), market->waitingRewards().end()});
        // Waiting collections come first and those on their way after them. With a waiting and b
        // under way the list is a, b, and it stays a, b when b joins the end of the waiting ones.
        for (const Value& record : G::collectionsManager->collectionsInProgress().items()) traded.push(record["id"]);
        all.note("collections traded in", traded);
    }
}

// An open box is as good as gone, or as the gift that it becomes.
void noteSquirrelBox(Belongings& all, const std::string& place, const SquirrelBox& box) {
    // A box that came after the earlier snapshot is no difference. One stamped 500 is passed over
    // by a snapshot taken at 400, but reported by one taken at 600 that did not have it.
    if (box.phase() == SquirrelBox::Phase::closed)
        all.note("box at " + place, box.id, {.cameAt = G::playerState["squirrel_timestamp"].toInt64()});
    if (box.phase() != SquirrelBox::Phase::bursting) all.note("gift at " + place, box.rewards()[0]);
}

void noteCritters(Belongings& all) {
    for (const char* name : {"squirrels_saved", "squirrel_extra_reward_eligibility"})
        all.note(name, G::playerState[name]);
    const Ref<Doghouse> house = Doghouse::ofTheVillage();
    // Without a doghouse there is nothing to say about the dog.
    if (!house) return;
    all.note("name of the dog", house->dogName);
    // Only whether mounds remain is noted, so going from three to one changes nothing, while going
    // from one to none does.
    all.note("the dog's outing", G::playerState["remaining_mounds"].toInt() != 0);
    // True while the rest lasts. Once it is over the value is false and the note is gone, which
    // the leeway allows from that very second.
    all.note("the dog's rest", house->getEndOfRest() > G::timeMgr->getCurrentTime(),
             {.changesAt = house->getEndOfRest()});
}

void noteObject(Belongings& all, const std::string& place, const WorldObject& object) {
    // A box returns here and gets none of the general notes below, which have no leeway for its
    // coming or opening.
    if (const auto* box = dynamic_cast<const SquirrelBox*>(&object)) return noteSquirrelBox(all, place, *box);
    // The place is part of the name, so two objects with the same id on different tiles keep
    // separate notes.
    const std::string name = object.id + " at " + place;
    all.note(name, object.getClassName());
    if (object.dfa) noteState(all, name, *object.dfa);
    // Work of one step shows in the state; its counter is set back only when it is offered again.
    if (const auto& work = object.actionComponent; work && work->getMaxStep() > 1)
        all.note("steps done on " + name, work->getCurrentStep());
    if (const auto* building = dynamic_cast<const Building*>(&object)) noteBuilding(all, name, *building);
    if (const auto* cage = dynamic_cast<const InactiveDog*>(&object)) all.note("lock of " + name, cage->isCaged());
    // This note bears the name that noteState uses, and replaces that one because it comes later.
    // A quiet pond may wake from its next activation on; an active one is not expected to go quiet
    // by itself.
    if (const auto* pond = dynamic_cast<const FishingPond*>(&object))
        all.note("state of " + name, pond->getAvailability() ? "active" : "quiet",
                 {.changesAt = pond->getAvailability() ? Belongings::never : G::fishMgr->getNextActivationTime()});
}

void noteMap(Belongings& all) {
    int tilesInSight = 0;
    for (const auto& column : G::tiles)
        for (const Ref<Tile>& tile : column) {
            tilesInSight += !tile->isFogged();
            // An object can be the collider of several tiles. Noting it only at its anchor gives
            // it one note, under one pair of coordinates.
            if (tile->collider && tile->collider->getAnchor() == tile->coords)
                noteObject(all, std::to_string(tile->coords.column) + "," + std::to_string(tile->coords.row),
                           *tile->collider);
        }
    all.note("tiles in sight", tilesInSight);
}

// Guards that are hurt recover by themselves.
void noteLand(Belongings& all) {
    for (const Ref<SingleExpansion>& land : G::mapBuilder->expansions->all()) {
        // Land that is neither unlocked nor bought gives an empty text, which note() drops, so
        // untouched land leaves no trace.
        all.note("land " + land->id, land->isUnlocked() ? "free" : land->isBought() ? "guarded" : "");
        if (!land->enemyFormation) continue;
        const SingleExpansion::StateData& state = land->expStateData();
        // With the last refill at 1000 and a refill time of 60, the health of hurt guards may
        // differ from 1060 on. At full health there is nothing to refill, so a difference is
        // reported at any time.
        const std::int64_t nextPoint = state.refill + land->data["refill_time"].toInt();
        all.note("health of the guards of " + land->id, land->enemyFormation->fightComponent->healthLeft(),
                 {.changesAt = state.hp < state.maxHp ? nextPoint : Belongings::never});
    }
}

void noteEnemies(Belongings& all) {
    for (const Ref<Enemy>& enemy : G::enemiesMgr->enemies()) {
        const std::string name = "enemy " + enemy->getUId().toText();
        const Point place = enemy->getPosition();
        all.note(name, enemy->getId());
        // Fractions are cut off, so a place of 12.7 is noted as 12.
        all.note("place of " + name, Value::list({int(place.x), int(place.y)}));
        if (const auto fought = refCast<DefaultEnemy>(enemy)) all.note("health of " + name, fought->health());
    }
}

void noteNames(Belongings& all) {
    for (const char* name : {"nick", "avatar", "village_name"}) all.note(name, G::playerState[name]);
}

// The one-shot kill ends with the game.
void noteEffects(Belongings& all) {
    // Each effect has a note of its own, so the order of the list does not matter and a lost
    // effect is reported by name.
    for (const Value& effect : G::globalEffects.items())
        if (effect != GlobalEffects::ONE_SHOT_KILL) all.note("effect " + effect.toText(), true);
}

void noteOffers(Belongings& all) {
    const Value categories = G::cnt->getTable(Tables::SPECIAL_OFFERS_CATEGORIES);
    for (const Value& category : categories.items())
        for (const Ref<SpecialOffer>& offer : G::offersMgr->getAllActiveOffersFromCategory(category["id"].text())) {
            // The game counts its time from the arrival of its drop.
            const Belongings::Leeway leeway{.changesAt = offer->getEndTime(), .slack = 10};
            // Once the offer has ended, both of its notes may differ or be gone.
            all.note("end of offer " + offer->getId(), offer->getEndTime(), leeway);
            // The value is noted as text so that the slack of 10 does not apply to it. As a
            // number, a change from 5 to 9 would pass as the same, and read() would move it like a
            // time.
            all.note("value of offer " + offer->getId(), Value(offer->getValue()).toText(), leeway);
        }
}

void noteRequirements(Belongings& all, const std::string& goal, CompletitionComponent& requirements) {
    all.note(goal, requirements.unfinishedRequirements() > 0 ? "open" : "met");
    // A ticked requirement is noted as done, without its count. For one that waits for a time the
    // target is that time, so it gets the leeway of an end. For the others a progress of 0 leaves
    // no note.
    for (const auto& requirement : requirements.getProgress()) {
        const std::string name = goal + ": " + requirement->type + " " + requirement->requirementObject;
        if (requirement->showTick())
            all.note(name, "done");
        else if (requirement->isTimeQuest())
            all.noteEnd(name, requirement->targetCount);
        else
            all.note(name, requirement->progress);
    }
}

void noteQuests(Belongings& all) {
    // The loop runs over a vector of its own, so a quest that leaves the active list while its
    // requirements are read does not upset it.
    for (const Ref<Quest>& quest : std::vector(G::questMgr->activeQuests()))
        noteRequirements(all, "quest " + quest->identifier, *quest->completeComponent);
    // These come after the active quests, so a quest found on both lists is noted as completed.
    for (const std::string& id : G::questMgr->completedQuests()) all.note("quest " + id, "completed");
    all.note("chapter", G::questMgr->currentChapterId());
    all.note("milestones", G::questMgr->milestonesCount());
}

void noteAchievements(Belongings& all) {
    for (const Value& id : G::playerState["done_achievements"].items())
        all.note("achievement " + id.toText(), "claimed");
    // As with the quests, the loop does not depend on the manager's list staying unchanged while
    // the requirements are read.
    for (const Ref<Achievement>& achievement : std::vector(G::achvMgr->achievements()))
        noteRequirements(all, "achievement " + achievement->achievementId, *achievement->completeComponent);
}

void noteCollections(Belongings& all) {
    const CollectionsManager& collections = *G::collectionsManager;
    const Value rows = G::cnt->getTable(Tables::COLLECTION);
    for (const Value& row : rows.items()) {
        const std::string id = row["id"].toText();
        const Value end = collections.getCollectionInProgress(id)["end_time"];
        if (end.isTrue()) all.noteEnd("return of collection " + id, end.toInt64());
        // A collection under way may raise this count by itself when it returns, hence the leeway
        // from its end time. With no end time the fallback is never, and a change is reported.
        all.note("completions of collection " + id, collections.getPlayersSetStatistics(id)["count"],
                 {.changesAt = end.toInt64(Belongings::never)});
        all.note("rewards of collection " + id, collections.getCollectionCompleteCount(id));
    }
}

void noteLocks(Belongings& all) {
    const Value locks = G::cnt->getTable(Tables::LOCKS);
    // An open lock gives false and so has no note; what is recorded is the set of objects still
    // locked.
    for (const Value& lock : locks.items())
        all.note("lock of " + lock["object_id"].toText(), G::unlockMgr->isLocked({{"id", lock["object_id"]}}));
    all.note("buildings of those allowed", G::bldgMgr->getAllowedBuiltStats());
}

// Who has no slot is a friend from the social network. Those come with the start after a log-in, and go likewise.
void noteNeighbours(Belongings& all) {
    for (const Ref<FriendData>& neighbour : Friends::getNeighboursCopy()) {
        // A leeway that begins at 0 has already begun for every snapshot, so such a friend may
        // come or go without being reported.
        const bool isOfTheNetwork = neighbour->isFacebookFriend() && neighbour->occupiedSlot.empty();
        all.note("neighbour " + neighbour->id, true, {.changesAt = isOfTheNetwork ? 0 : Belongings::never});
    }
}

void noteHelp(Belongings& all) {
    // Help without a marker is passed over; for the rest the number of tiles it touches is noted,
    // not which ones.
    for (const Ref<VisitMacro>& help : G::visitMgr->sortedMacros)
        if (help->actionMarker) all.note("help of " + help->friendPartnerId, help->actionTiles.size());
}

// Some sprites are elsewhere every time. One that was tapped has no record, but out of sight it is not done leaving.
void noteSprites(Belongings& all) {
    for (const Value& record : G::playerState["sprites"].items()) {
        const std::string name = "sprite " + record["uid"].toText();
        const auto& shown = G::spriteMgr->sprites();
        // The id is noted only while the sprite is on show; a record without one still has its
        // place noted below.
        if (const auto sprite = shown.find(record["uid"].toUnsigned()); sprite != shown.end())
            all.note(name, sprite->second->data["id"]);
        all.note("place of " + name, record["placement_behaviour"]["coord"]);
    }
}

void noteVillagers(Belongings& all) {
    for (const Ref<VillageDude>& villager : G::vllgrsMgr->villagers)
        all.note("villager " + villager->hero->heroContentId, true);
    for (const std::string& id : G::vllgrsMgr->getVillagersByArrivalTime()) all.note(id + " in the crew", true);
}

// clang-format off
constexpr void (*aspects[])(Belongings&) = {
    noteAchievements,
    noteAmounts,
    noteCollections,
    noteCritters,
    noteEffects,
    noteEnemies,
    noteEnergy,
    noteHelp,
    noteLand,
    noteLocks,
    noteMap,
    noteNames,
    noteNeighbours,
    noteOffers,
    noteQuests,
    noteSprites,
    noteStash,
    noteVillagers,
};
// clang-format on

}  // namespace

// Needs a game that is up and running, since the aspects use its managers without checking that
// they exist.
Belongings Belongings::ofThePlayer() {
    Belongings all;
    all.time_ = G::timeMgr->getCurrentTime();
    for (const auto aspect : aspects) aspect(all);
    return all;
}

// Moves a saved snapshot to another clock. Saved at 1000 with an end at 1060 and read with a shift
// of 500, it counts as taken at 1500 with the end at 1560.
Belongings Belongings::read(const Value& saved, std::int64_t shift) {
    Belongings all;
    all.time_ = saved["time"].toInt64() + shift;
    for (const auto [name, note] : saved["notes"].members()) {
        // The positions must match the list that toValue() writes: value, start of the leeway,
        // slack, time of coming.
        Leeway leeway{note[1].toInt64(), note[2].toInt(), note[3].toInt64()};
        // Never is the largest number there is, so adding a shift to it would overflow.
        if (leeway.changesAt != never) leeway.changesAt += shift;
        leeway.cameAt += shift;
        // Slack is what marks a number as a time. A count, noted without slack, keeps its value.
        const bool isTime = leeway.slack > 0 && note[0].isNumber();
        all.note(std::string(name), isTime ? Value(note[0].toInt64() + shift) : note[0], leeway);
    }
    return all;
}

Value Belongings::toValue() const {
    Value notes = Value::object();
    for (const auto& [name, note] : notes_)
        notes.set(name, Value::list({note.value, note.leeway.changesAt, note.leeway.slack, note.leeway.cameAt}));
    return {{"time", time_}, {"notes", notes}};
}

// The last note under a name wins, but an empty value does not remove an earlier one. The clone
// keeps the snapshot apart from the game's own value, which may change afterwards.
void Belongings::note(const std::string& name, const Value& value, const Leeway& leeway) {
    if (value.isTrue()) notes_[name] = {value.clone(), leeway};
}

// To be called on the earlier snapshot, whose leeways decide. It goes through the earlier notes,
// and those only the later one has, the latter with an empty value as what was there before.
std::vector<std::string> Belongings::differencesTo(const Belongings& later, int delay) const {
    std::map<std::string, Note> everything = notes_;
    for (const auto& [name, note] : later.notes_)
        if (note.leeway.cameAt < time_) everything.try_emplace(name, Note{Value(), note.leeway});

    std::vector<std::string> differences;
    for (const auto& [name, before] : everything) {
        const auto found = later.notes_.find(name);
        const Value after = found == later.notes_.end() ? Value() : found->second.value;
        // The delay widens only a slack that is there already. With a slack of 2 and a delay of 3,
        // ends at 1060 and 1065 are the same and 1066 is not; a plain count must still match
        // exactly.
        const int slack = before.leeway.slack > 0 ? before.leeway.slack + delay : 0;
        const bool isSame = before.value.isNumber() && after.isNumber()
                                ? std::abs(before.value.toReal() - after.toReal()) <= slack
                                : writeJson(before.value) == writeJson(after);
        // A state was noted before and a wait now. With the later snapshot at 100 and a delay of
        // 5, an end at 103 is excused and one at 105 is not. A number in after means that the note
        // was found, so found can be followed here.
        const bool endsLate = !before.value.isNumber() && after.isNumber() && found->second.leeway.slack > 0 &&
                              after.toInt64() < later.time_ + delay;  // a wait that the game had seen end
        // With a leeway from 1060 and a slack of 2, a difference seen at 1057 is reported and one
        // seen at 1058 is not.
        if (!isSame && !endsLate && later.time_ + slack < before.leeway.changesAt)
            differences.push_back(name + " was " + writeJson(before.value) + " and is " + writeJson(after));
    }
    return differences;
}

}  // namespace fern::sandbox
