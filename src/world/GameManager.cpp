/*
 * Puts a village on screen and takes it down again by calling the managers in G in a set order.
 * prepare comes first, as initGame and destroyVillage need the tile map it makes. Enemies are
 * stored when a village is taken down and restored at home, unless it is reloaded: then they are
 * destroyed and read from the player state again. Heroes, progress bars and the application's
 * coming and going are handled here, too.
 */
#include "world/GameManager.h"

#include "characters/enemies/EnemiesManager.h"
#include "characters/heroes/Hero.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/village/BuildingManager.h"
#include "economy/village/FishingManager.h"
#include "economy/village/RespawnManager.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "media/MusicManager.h"
#include "media/SoundEffectManager.h"
#include "quests/QuestManager.h"
#include "quests/tutorial/Tutorial.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/IndicatorManager.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"
#include "world/map/TransformationUtil.h"
#include "world/ObjectManager.h"
#include "world/sprites/SpriteManager.h"
#include "world/tasks/QueueManager.h"

namespace fern {

using lumencore::Clip;
using lumencore::Node;

namespace {

Ref<Clip> makeClip(const std::string& name) {
    const Ref<Clip> clip = Clips::make(name);
    clip->playAnimation("1");
    return clip;
}

}  // namespace

// --- Ground

void GameManager::prepare() {
    tileMap_ = make<TileMap>();
    recreateBgClip();
}

void GameManager::recreateBgClip() {
    bgClip_ = makeClip("mw_mobile_background");
    // The border is made only after this clip has loaded, so borderNode_ can be null until then.
    bgClip_->callAfterLoad(bind(this, &GameManager::addBackground));
}

void GameManager::addBackground() {
    const Ref<Node> background = make<Node>();
    background->touchEnabled = false;  // a tap on the ground is one that no node takes
    background->addRenderable(bgClip_);
    G::layers->background->addChild(background);

    borderNode_ = make<Node>();
    borderNode_->setPosition(2817.45, 534.1);
    borderNode_->addRenderable(makeClip("tile_border"));
    borderNode_->setVisible(false);
    background->addChild(borderNode_);
}

void GameManager::setGridVisibility(bool isVisible) {
    // Before the background has loaded there is no border, and the call has no effect.
    if (borderNode_) borderNode_->setVisible(isVisible);
}

// --- A village

void GameManager::initGame(const Value& map, const Value& boughtExpansions) {
    // The map of the last village is used again unless its size no longer fits.
    if (!tileMap_->hasCurrentSize()) tileMap_ = make<TileMap>();
    G::player->recreateHero();
    G::mapBuilder->initVillage(map, boughtExpansions);
    G::spriteMgr->init();

    addPlayersHero();
    // Without a valid start tile the camera stays where it is.
    if (const Ref<Tile> start = startTile())
        G::camera->setCenterPosition(start->transformedCenter.x, start->transformedCenter.y);

    initEnemies();
    G::respawnMgr->resumeRespawning();
    // Quests wait for the end of the tutorial, and the flag keeps a later village from starting
    // them again.
    if (Tutorial::isCompleted() && !G::questMgr->inited) G::questMgr->init();
}

// The enemies at home come from the player state once. During a visit they are set aside.
void GameManager::initEnemies() {
    if (G::stateMgr->isInNormalMode()) {
        const Value enemies = G::playerState["enemies"];
        // Only the first reading uses the saved list. Later, as after a visit, restoreEnemies
        // brings back those that destroyVillage stored, with what has happened to them since the
        // list was saved.
        if (enemies.isList() && !enemiesReadFromPlayerState_)
            G::enemiesMgr->deserializeEnemies(enemies);
        else
            G::enemiesMgr->restoreEnemies();
    }
    enemiesReadFromPlayerState_ = true;
}

void GameManager::destroyVillage(bool isReloading) {
    if (!G::bldgsUtil) return;  // no village has been built yet
    // Queued tasks are cancelled while the objects they may concern still exist.
    G::queueMgr->cancelQueue();
    G::camera->stopFlight();  // what it was to show goes, too
    G::objectMgr->destroyObjects();
    tileMap_->reset();
    G::respawnMgr->suspendRespawning();
    G::bldgMgr->turnOffHappinessUpdates();
    G::vllgrsMgr->destroyVillagers();
    // Listeners run when objects and villagers are gone, but before sprites, layers and indicators
    // are reset.
    villageDestroyed.dispatch();
    G::objectMgr->resetEmptyFields();

    if (isReloading) {
        // Lets the next initGame at home read the player state again, so the present enemies are
        // dropped instead of stored.
        enemiesReadFromPlayerState_ = false;
        G::enemiesMgr->destroyEnemies();
    } else {
        G::enemiesMgr->storeEnemies();
    }
    G::mapBuilder->destroyExpansions();
    G::spriteMgr->reset();
    G::layers->reset();
    G::layers->clearIngameGuiLayer();
    G::newIndicatorMgr->removeAllIndicators();
    G::bldgsUtil->reset();
    G::fishMgr->clean();
    // Whoever needs this signal has to subscribe again for the next village. The listeners of
    // villageDestroyed stay.
    expansionUnfogged.removeAll();
}

void GameManager::resetLayers() { G::layers->resetLayers(); }

// --- Heroes

Ref<Tile> GameManager::startTile() {
    const Value start = G::cnt->getParameter("player_start_position");
    // A missing coordinate becomes -1. The result may be null, which both callers check.
    return G::getTile(start[0].toInt(-1), start[1].toInt(-1));
}

void GameManager::addPlayersHero() {
    // Without a hero nothing is placed; once one has been chosen, this method has to be called
    // again.
    if (!G::player->hero) {
        G::popwMgr->addPopup(PopupEnum::CHOOSE_AVATAR_POPUP);
        return;
    }
    if (const Ref<Tile> start = startTile()) addHeroAtTile(*G::player->hero, *start, Tile::CENTER);
}

void GameManager::addHeroAtTile(Sprite& hero, const Tile& tile, Tile::Corner position) {
    // Corners are in tile coordinates and have to be converted, unlike transformedCenter, which
    // initGame uses as it is.
    const Point place = TransformationUtil::tileToWorld(tile.corners[position]);
    addSpriteAtPoint(hero, place.x, place.y);
}

void GameManager::addSpriteAtPoint(Sprite& sprite, double x, double y) { sprite.node->setPosition(x, y); }

// --- Progress bars

void GameManager::addProgressBarToLayer(const Ref<GUIProgressBar>& progress) {
    // A bar that already has a parent stays there, so a second call changes nothing.
    if (progress && !progress->node->parent()) G::layers->ingameGuiLayer->addChild(progress->node);
}

void GameManager::removeProgressBarFromLayer(const Ref<GUIProgressBar>& progress) {
    if (progress) G::layers->ingameGuiLayer->removeChild(progress->node);
}

// --- The application comes and goes

void GameManager::onActivate() {
    // The application may come or go before sound and music exist; then the listeners are not told
    // either.
    if (!G::sndEffectMgr || !G::musicMgr) return;
    G::sndEffectMgr->onActivate();
    G::musicMgr->onActivate();
    onActivated.dispatch();
}

void GameManager::onDeactivate() {
    if (!G::sndEffectMgr || !G::musicMgr) return;
    G::sndEffectMgr->onDeactivate();
    G::musicMgr->onDeactivate();
    onDeactivated.dispatch();
}

}  // namespace fern
