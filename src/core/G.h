#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern::platform {
class Stage;
}
namespace fern::lumencore {
class Device;
}  // namespace fern::lumencore

namespace fern {

class AchievementManager;
class AssetManager;
class BoostManager;
class BuildingManager;
class BuildingsUtil;
class Camera;
class CheatManager;
class ClientToServer;
class CollectionsManager;
class CollectorManager;
class Config;
class Content;
class CostUtil;
class Couldron;
class Dispatcher;
class DropManager;
class EnemiesManager;
class EnergyUtil;
class EventBus;
class ExperienceUtil;
class Facebook;
class FishingManager;
class FontAtlasManager;
class GameManager;
class GameState;
class GUITextureManager;
class IInAppPurchase;
class IndicatorManager;
class LanguageManager;
class Layers;
class LoadingManager;
class Main;
class MapBuilder;
class MinigameManager;
class MobileGUI;
class MobilePopupManager;
class MobileUIScale;
class MusicManager;
class NativeDialogManager;
class NotificationManager;
class ObjectManager;
class Options;
class OrboIntegration;
class PacketsUtil;
class PartnerManager;
class Player;
class QuestManager;
class QuestRequirementDispatcher;
class QuestTriggerManager;
class QueueManager;
class RandomUtil;
class RankingsManager;
class ResourceUtil;
class RespawnManager;
class ShowArrow;
class SoundEffectManager;
class SpecialOffersManager;
class SpriteManager;
class SquirrelManager;
class Stash;
class StateChangeManager;
class StatisticManager;
class StatisticMediator;
class TeaseManager;
class Tile;
struct TileCoords;
class TimeManager;
class TimerManager;
class UnlockManager;
class UserInputManager;
class VillagePeopleManager;
class VisitManager;
class WorldObject;

// The registry: through it every part of the game reaches every other. It only declares, so include the header of what
// you call.
//
// Its managers are made in waves (`startup/Waves.cpp`). Those of `create` and `initNeeded` live until the game ends;
// those of `initOnContent` and `prepareManagers` are made anew for every village that is built from a fresh player
// state.
class G {
public:
    G() = delete;

    // --- Made by `create`

    static Ref<Config> cfg;
    static Ref<Content> cnt;
    static Ref<ClientToServer> c2s;
    static Ref<Dispatcher> dispatcher;
    static Ref<Options> options;
    static Ref<LoadingManager> loadMgr;
    static Ref<GameManager> gameMgr;
    static Ref<StatisticMediator> statsMediator;
    static Ref<LanguageManager> languageMgr;
    static Ref<TimeManager> timeMgr;
    static Ref<AssetManager> assetMgr;
    static Ref<ObjectManager> objectMgr;
    static Ref<MusicManager> musicMgr;
    static Ref<GameState> stateMgr;
    static Ref<NotificationManager> notificationManager;
    static Ref<GUITextureManager> guiTextureManager;
    static Ref<NativeDialogManager> dialogMgr;
    static Ref<OrboIntegration> orboIntegration;
    static Ref<RankingsManager> rankingMgr;
    static Ref<TimerManager> timerMgr;
    static Ref<RespawnManager> respawnMgr;
    static Ref<MinigameManager> minigameMgr;
    static Ref<EventBus> eventBus;  // replaced by every reload
    static Ref<MobileUIScale> uiScale;
    static Value globalEffects;  // names of the active ones; the player state's own list once there is one
    static Ref<MapBuilder> mapBuilder;
    static Ref<ExperienceUtil> xpUtil;
    static Ref<EnergyUtil> energyUtil;
    static Ref<RandomUtil> rndUtil;
    static Signal<> enterFrame;       // runs once a frame: the game's main loop
    static Signal<> sessionReceived;  // the server has given a session id
    static Ref<FontAtlasManager> fontAtlasMgr;
    static Ref<AchievementManager> achvMgr;

    // --- How far the game is

    static bool loaderInit;           // the libraries of textures, clips, fonts and sheets are read
    static bool contentInit;          // the content tables are there
    static bool playerStateInit;      // the player state is there
    static bool rendererInit;         // the renderer can draw
    static bool hasBeenInitialized;   // the game has been built once; from then on it is only rebuilt
    static bool newVersionAvailable;  // the server wants a newer game: build and reload nothing

    // --- Set by their owners

    static Ref<Main> main;
    static Ref<platform::Stage> stage;
    static Ref<lumencore::Device> device;
    static Ref<Layers> layers;
    static Ref<Facebook> facebook;
    static Ref<Camera> camera;
    static Value playerState;
    static std::vector<std::vector<Ref<Tile>>> tiles;  // the map, by column and then by row
    static Ref<BuildingsUtil> bldgsUtil;
    static Ref<Couldron> cauldron;
    static Ref<QuestManager> questMgr;
    static Ref<VisitManager> visitMgr;

    // --- Made by `initNeeded`

    static Ref<QueueManager> queueMgr;
    static Ref<Player> player;
    static Ref<SoundEffectManager> sndEffectMgr;
    static Ref<FishingManager> fishMgr;
    static Ref<MobilePopupManager> popwMgr;
    static Ref<MobileGUI> gui;
    static Ref<UserInputManager> inputMgr;
    static Ref<BuildingManager> bldgMgr;
    static Signal<const std::string&> newEffect;    // a timed global effect has begun
    static Signal<const std::string&> effectEnded;  // a timed global effect has ended
    static Ref<StatisticManager> resStatMgr;
    static Signal<int, const Ref<WorldObject>&> emptyFieldAmountChange;  // +1: a field is bare now; -1: one is sown
    static Ref<ShowArrow> showArrow;

    // --- Made by `prepareManagers`

    static Ref<QuestRequirementDispatcher> questReqDispatcher;
    static Ref<VillagePeopleManager> vllgrsMgr;
    static Ref<DropManager> dropMgr;
    static Ref<UnlockManager> unlockMgr;
    static Ref<PartnerManager> partnerMgr;  // that of the first village stays
    static Ref<QuestTriggerManager> triggerMgr;
    static Ref<EnemiesManager> enemiesMgr;  // that of the first village stays
    static Ref<SpriteManager> spriteMgr;
    static Ref<CostUtil> costUtil;
    static Ref<PacketsUtil> pcktUtil;
    static Ref<ResourceUtil> rsrcUtil;
    static Ref<Stash> stash;
    static Ref<CollectionsManager> collectionsManager;
    static Ref<CollectorManager> collectorMgr;
    static Ref<SquirrelManager> squirrels;
    static Ref<IndicatorManager> newIndicatorMgr;
    static Ref<TeaseManager> teaseMgr;

    // --- Made by `initOnContent`

    static Ref<SpecialOffersManager> offersMgr;  // that of the first load stays
    static Ref<IInAppPurchase> iapMgr;
    static Ref<BoostManager> boostMgr;
    static Ref<StateChangeManager> scMgr;
    static Ref<CheatManager> cheatMgr;

    // --- The waves

    static void create();           // runs before anything else of the game
    static void initOnContent();    // runs for every load of the content
    static void initNeeded();       // runs once, when the game is first built
    static void prepareManagers();  // runs for every village built from a fresh player state
    static void destroy();          // lets go of everything, so that the game can end or start again

    // --- Asked everywhere

    static bool isGameInitialized() { return loaderInit && contentInit && playerStateInit; }
    static bool isEffectActive(std::string_view effectName);
    static Ref<Tile> getTile(int column, int row);  // empty off the map
    static Ref<Tile> getTileByCoords(const TileCoords& coords);

    // Reports a problem with content, texts or assets. The caller goes on with a placeholder.
    static void handleContentError(std::string_view infoType, const Value& infoData);
    // Asks the player whether to leave the game.
    static void addCloseAppDialog();
};

}  // namespace fern
