/*
 * Carries out what the server says about the player's village: rewards, expansions, enemies, the
 * dog, sprites and other things on the map. Handlers find their target by tile, id or building and
 * pass the work to the manager in charge. The target may be gone, or the player may be visiting a
 * friend, so they look before they act and then report, fall back to another place, put the work
 * off or do nothing. What must outlast a visit is written to G::playerState, and the time of an
 * expansion's purchase to G::options, where the later unlocking finds it.
 */
#include "buildings/Building.h"
#include "buildings/decorations/DecoBehaviour.h"
#include "buildings/decorations/Decoration.h"
#include "buildings/effects/Effect.h"
#include "buildings/special/Doghouse.h"
#include "characters/dog/Dog.h"
#include "characters/enemies/EnemiesManager.h"
#include "core/content/Tables.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/log/Logger.h"
#include "core/ObjectUtil.h"
#include "core/time/TimeManager.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/drops/DropManager.h"
#include "economy/EnergyUtil.h"
#include "economy/ExperienceUtil.h"
#include "economy/Player.h"
#include "economy/village/FishingManager.h"
#include "economy/village/RespawnManager.h"
#include "economy/village/SquirrelManager.h"
#include "gui/Options.h"
#include "gui/widgets/GUIFloatingText.h"
#include "link/ClientToServer.h"
#include "link/handlers/MessageHandlers.h"
#include "platform/io/Formats.h"
#include "publisher/OrboIntegration.h"
#include "social/VisitManager.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/sprites/SpriteManager.h"

namespace fern {

namespace {

// A missing column or row becomes -1 and not 0, which could be a real place on the map. The result
// may be null, and callers have to test it.
Ref<Tile> tileOf(const Value& data) { return G::getTile(data["column"].toInt(-1), data["row"].toInt(-1)); }

// Writes the whole message to the log, so that the object it meant can be traced, and lets the
// game go on.
void reportMissing(std::string_view message, const Value& data) {
    Logger::warn("The server's \"" + std::string(message) + "\" names something that is not there: " + writeJson(data));
}

// --- Rewards

void drop(const Value& data) {
    const double x = data["x"].toReal(), y = data["y"].toReal();
    const std::string source = data["source"].toText();
    // World coordinates count only if neither is 0. With x = 0 and y = 120 the drop goes to the
    // tile given by column and row.
    if (x != 0 && y != 0)
        G::dropMgr->dropOnWorldCoords(data["drops"], x, y, source);
    else
        G::dropMgr->dropOnTile(data["drops"], data["column"].toInt(-1), data["row"].toInt(-1), source);
    // An enemy may come along with the drops; without one the field is not an object and nothing
    // is created.
    if (data["enemy"].isObject()) G::enemiesMgr->deserializeEnemy(data["enemy"]);
}

// Beside its rewards a level gives empty fields.
void levelUp(const Value& data) {
    G::dropMgr->dropOnHero(data["rewards"], "level_up");
    // The check comes after the drop of the rewards, and before the plots, which are dropped
    // separately.
    G::xpUtil->checkIfNewLevelReached(GameEnum::XP);

    const int plots = data["plots_count"].toInt();
    if (plots <= 0) return;
    // The type of an empty field is a list of three parts and not a plain name. With plots_count 2
    // this makes one reward of amount 2.
    const Value type = Value::list({"empty", Tables::STASH_PLANTS, Tables::CROPS});
    G::dropMgr->dropOnHero(Value::list({{{"type", type}, {"amount", plots}}}), "level_up", false);
}

void heroProductionCompleted(const Value& data) {
    // At a friend's the message is ignored, unless a village is already being loaded.
    if (G::stateMgr->isInFriendMode() && !G::visitMgr->loadingVillage) return;  // the player's own comes as they leave
    const Ref<Building> hut = G::bldgsUtil->getHeroBuildingByBuildingId(data["building_id"].text());
    // Without the building there is no tile to drop on, so the rewards appear in the middle of the
    // view and are not lost.
    if (!hut) return G::dropMgr->dropOnCameraCentre(data["rewards"], WorldObjectCommandEnum::HERO_PRODUCTION);
    G::dropMgr->dropOnTile(data["rewards"], hut->getAnchor().column, hut->getAnchor().row,
                           WorldObjectCommandEnum::HERO_PRODUCTION);
}

void setEnergyInfo(const Value& data) {
    // The packs on offer stay those of the first message.
    if (EnergyUtil::secondSlotId.empty()) EnergyUtil::secondSlotId = data["second_slot"].toText();
    // Each slot is filled on its own: once it holds "a", a later "b" changes nothing, but a slot
    // still empty can be filled by a later message.
    if (EnergyUtil::thirdSlotId.empty()) EnergyUtil::thirdSlotId = data["third_slot"].toText();
    // Unlike the slots, the energy info is passed on with every message.
    G::energyUtil->setEnergyInfo(data);
}

// --- Land

void boughtExpansion(const Value& data) {
    const std::string id = data["expansion_id"].toText();
    G::mapBuilder->boughtExpansion(id, data);
    // unlockExpansion() subtracts this time to tell how long the expansion took.
    G::options->setExpansionBoughtTimestamp(id, G::timeMgr->getCurrentTime());
    G::orboIntegration->report("ce_roman_legion_start", {id});
}

void unlockExpansion(const Value& data) {
    const std::string id = data["expansion_id"].toText();
    // An expansion that the map does not yet know as bought goes through that step first, so that
    // unlocking finds it in the same state either way.
    if (!G::mapBuilder->isExpansionBought(id)) G::mapBuilder->boughtExpansion(id, data);
    G::mapBuilder->unlockExpansion(id, data["tiles"]);

    const Value purchase = G::options->getExpansion(id);
    // Without a record of the purchase in the options there is no start to count from, and the end
    // is not reported. Bought at 1000 and unlocked at 1600 gives 600.
    if (purchase.isObject()) {
        const std::int64_t seconds = G::timeMgr->getCurrentTime() - purchase["bought"].toInt64();
        const Value swords = purchase["swords"];
        G::orboIntegration->report("ce_roman_legion_end",
                                   {id, seconds, swords, OrboIntegration::formatParam({id, seconds, swords})});
    }
    // The record goes last, since the time and the swords for the report are read from it.
    G::options->deleteExpansion(id);
}

// --- Enemies

// The server chooses who comes, the map decides how many find a place.
void spawnEnemies(const Value& data) {
    const std::span<const Value> wanted = data["enemy_list"].items();
    const Value positions = G::enemiesMgr->getSpawnEnemyPositions(int(wanted.size()));
    // With five enemies wanted and three positions found, the first three enemies are sent with
    // those positions and the other two are dropped.
    const std::size_t count = std::min(wanted.size(), positions.size());
    G::c2s->spawnNonQuestEnemies(Value::list({wanted.begin(), wanted.begin() + std::ptrdiff_t(count)}), positions);
}

// --- What stands on the map

void digAnotherMound(const Value& data) {
    // There may be no dog outside, for instance when it has gone home before the message arrives.
    if (const Ref<Dog> dog = Doghouse::dogOutside())
        dog->digAnotherMound();
    else
        reportMissing("dog_dig_hole", data);
}

// Its outing is over also when the player is at a friend's meanwhile, and must not go on after the return.
void sendDogHome(const Value& data) {
    // Written before the dog is looked for, so the count drops to 0 even if none is found.
    G::playerState.set("remaining_mounds", 0);
    if (const Ref<Dog> dog = Doghouse::dogOutside())
        dog->goHome();
    else
        reportMissing("dog_go_home", data);
}

void applyEffect(const Value& data) {
    // The effect comes in a list, of which the first entry is used. An effect that could not be
    // applied is reported with the whole message.
    const Value effect = data["effect"][0];
    if (!Effect::apply(effect["name"].text(), effect["param"])) reportMissing("apply_effect", data);
}

void handleDecoBehaviour(const Value& data) {
    const Ref<Tile> tile = tileOf(data);
    // Each step may yield null: no such tile, something on it that is no decoration, or a
    // decoration without behaviour. The null is carried down to the single test below.
    const Ref<Decoration> decoration = tile ? refCast<Decoration>(tile->collider) : nullptr;
    const Ref<DecoBehaviour> behaviour = decoration ? decoration->getBehaviour() : nullptr;
    if (!behaviour) return reportMissing("handle_deco_behaviour", data);
    behaviour->handleData(data);
}

void growablePlaced(const Value& data) {
    const Ref<Tile> tile = tileOf(data);
    // An empty tile passes without a report, as all that is lost is a floating text.
    if (!tile || !tile->collider) return;
    GUIFloatingText::show("Growable placed - growable id:" + data["id"].toText(), tile->collider->getCurrentPosition());
}

// It is there again after a visit to a friend.
void showSprite(const Value& record) {
    // A sprite with the same uid goes first, so that a record sent again does not put a second one
    // on the map.
    G::spriteMgr->remove(record["uid"].toUnsigned());
    ObjectUtil::listIn(G::playerState, "sprites").push(record);
    // During a visit the map belongs to the friend, so the record is kept in the state but the
    // sprite is not added.
    if (!G::visitMgr->isAway()) G::spriteMgr->addInteractive(record);
}

void loadMap(const Value& data) {
    // A map is taken only while a village is being loaded; at another time it would replace the
    // one in play.
    if (G::visitMgr->loadingVillage) G::gameMgr->initGame(data["players_map"], data["bought_expansions"]);
}

}  // namespace

// Some entries form a chain: "terrain_grow_ok" asks for a check of the mounds, and
// "mounds_checked" then asks for the whole state anew. "spawn_enemies" waits until the player is
// at home, because the places are searched for on the map present at that moment.
const std::vector<MessageHandler> villageHandlers = {
    {"drop", drop},
    {"level_up", levelUp},
    {"update_transactions", updateTransactions},
    {"hero_production_completed", heroProductionCompleted},
    {"set_energy_info", setEnergyInfo},
    {"collection_traded_in",
     [](const Value& data) { G::collectionsManager->addCollectionInProgress(data["collection_in_progress"]); }},

    {"bought_expansion", boughtExpansion},
    {"unlock_expansion", unlockExpansion},
    {"expansion_info",
     [](const Value& data) { G::mapBuilder->updateExpansionState(data["expansion_id"].text(), data); }},

    {"init_enemies", [](const Value& data) { G::enemiesMgr->deserializeEnemies(data["enemies"]); }},
    {"set_spawned_enemies", [](const Value& data) { G::enemiesMgr->deserializeEnemies(data["enemy_list"]); }},
    {"spawn_enemies", [](const Value& data) { G::visitMgr->onceAtHome(unowned(spawnEnemies, data)); }},
    {"respawning", [](const Value& data) { G::respawnMgr->respawn(data["id"].text(), data["uid"], data["state"]); }},
    {"attack_minigame",
     [](const Value& data) { G::playerState.set("minigame_rank_points", data["minigame_rank_points"]); }},

    {"dog_dig_hole", digAnotherMound},
    {"dog_go_home", sendDogHome},
    {"terrain_grow_ok", [](const Value&) { G::c2s->checkMounds(); }},
    {"mounds_checked", [](const Value&) { G::c2s->getState(); }},
    {"place_squirrel_box", [](const Value& data) { G::squirrels->placeNewBoxFromServer(data); }},
    {"pond_activation_confirmed",
     [](const Value& data) { G::fishMgr->pondActivationConfirmed(data["column"].toInt(-1), data["row"].toInt(-1)); }},
    {"pond_activation_denied",
     [](const Value& data) { G::fishMgr->pondActivationDenied(data["next_activation_in"].toInt()); }},

    {"apply_effect", applyEffect},
    {"handle_deco_behaviour", handleDecoBehaviour},
    {"growable_placed", growablePlaced},
    {"sprite_info", showSprite},
    {"load_map", loadMap},
};

}  // namespace fern
