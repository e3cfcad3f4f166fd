// The fields of the registry, and the waves in which its managers are made.
#include "core/G.h"

#include "buildings/effects/Effect.h"
#include "buildings/production/Couldron.h"
#include "characters/enemies/EnemiesManager.h"
#include "characters/heroes/VillagePeopleManager.h"
#include "characters/minigame/MinigameManager.h"
#include "core/analytics/StatisticManager.h"
#include "core/analytics/StatisticMediator.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/events/EventBus.h"
#include "core/ObjectUtil.h"
#include "core/PerGame.h"
#include "core/time/TimeManager.h"
#include "core/time/TimerManager.h"
#include "economy/achievements/AchievementManager.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/CostUtil.h"
#include "economy/drops/DropManager.h"
#include "economy/EnergyUtil.h"
#include "economy/ExperienceUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/magic/BoostManager.h"
#include "economy/magic/StateChangeManager.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Player.h"
#include "economy/RandomUtil.h"
#include "economy/ResourceUtil.h"
#include "economy/Stash.h"
#include "economy/village/BuildingManager.h"
#include "economy/village/CollectorManager.h"
#include "economy/village/FishingManager.h"
#include "economy/village/RespawnManager.h"
#include "economy/village/SquirrelManager.h"
#include "gui/CheatManager.h"
#include "gui/NativeDialogManager.h"
#include "gui/Options.h"
#include "gui/pictures/GUITextureManager.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/MobileUIScale.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "lumencore/Device.h"
#include "media/AssetManager.h"
#include "media/FontAtlasManager.h"
#include "media/Layers.h"
#include "media/LoadingManager.h"
#include "media/MusicManager.h"
#include "media/SoundEffectManager.h"
#include "platform/stage/Stage.h"
#include "publisher/GamesServicesManager.h"
#include "publisher/notifications/NotificationManager.h"
#include "publisher/notifications/PushWooshManager.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/OrboIntegration.h"
#include "publisher/store/OrboInAppPurchase.h"
#include "quests/QuestManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/triggers/QuestTriggerManager.h"
#include "social/Facebook.h"
#include "social/PartnerManager.h"
#include "social/RankingsManager.h"
#include "social/TeaseManager.h"
#include "social/VisitManager.h"
#include "startup/Main.h"
#include "world/camera/Camera.h"
#include "world/camera/ShowArrow.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/IndicatorManager.h"
#include "world/input/UserInputManager.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"
#include "world/map/Tile.h"
#include "world/ObjectManager.h"
#include "world/sprites/SpriteManager.h"
#include "world/tasks/QueueManager.h"

namespace fern {

// The fields down to achvMgr belong to create(), apart from the two signals among them, which need
// no wave. The Refs are empty until their wave has run.
Ref<Config> G::cfg;
Ref<Content> G::cnt;
Ref<ClientToServer> G::c2s;
Ref<Dispatcher> G::dispatcher;
Ref<Options> G::options;
Ref<LoadingManager> G::loadMgr;
Ref<GameManager> G::gameMgr;
Ref<StatisticMediator> G::statsMediator;
Ref<LanguageManager> G::languageMgr;
Ref<TimeManager> G::timeMgr;
Ref<AssetManager> G::assetMgr;
Ref<ObjectManager> G::objectMgr;
Ref<MusicManager> G::musicMgr;
Ref<GameState> G::stateMgr;
Ref<NotificationManager> G::notificationManager;
Ref<GUITextureManager> G::guiTextureManager;
Ref<NativeDialogManager> G::dialogMgr;
Ref<OrboIntegration> G::orboIntegration;
Ref<RankingsManager> G::rankingMgr;
Ref<TimerManager> G::timerMgr;
Ref<RespawnManager> G::respawnMgr;
Ref<MinigameManager> G::minigameMgr;
Ref<EventBus> G::eventBus;
Ref<MobileUIScale> G::uiScale;
// create() gives it a list of its own, and prepareManagers() replaces that with the list in the
// player state.
Value G::globalEffects;
Ref<MapBuilder> G::mapBuilder;
Ref<ExperienceUtil> G::xpUtil;
Ref<EnergyUtil> G::energyUtil;
Ref<RandomUtil> G::rndUtil;
Signal<> G::enterFrame;
Signal<> G::sessionReceived;
Ref<FontAtlasManager> G::fontAtlasMgr;
Ref<AchievementManager> G::achvMgr;
bool G::loaderInit;
bool G::contentInit;
bool G::playerStateInit;
bool G::rendererInit;
bool G::hasBeenInitialized;
bool G::newVersionAvailable;
// None of the waves below fills the fields from here to visitMgr, yet they lean on two of them:
// main must be set before the first initOnContent(), playerState before prepareManagers().
Ref<Main> G::main;
Ref<platform::Stage> G::stage;
Ref<lumencore::Device> G::device;
Ref<Layers> G::layers;
Ref<Facebook> G::facebook;
Ref<Camera> G::camera;
Value G::playerState;
std::vector<std::vector<Ref<Tile>>> G::tiles;
Ref<BuildingsUtil> G::bldgsUtil;
Ref<Couldron> G::cauldron;
Ref<QuestManager> G::questMgr;
Ref<VisitManager> G::visitMgr;
Ref<QueueManager> G::queueMgr;
Ref<Player> G::player;
Ref<SoundEffectManager> G::sndEffectMgr;
Ref<FishingManager> G::fishMgr;
Ref<MobilePopupManager> G::popwMgr;
Ref<MobileGUI> G::gui;
Ref<UserInputManager> G::inputMgr;
Ref<BuildingManager> G::bldgMgr;
Signal<const std::string&> G::newEffect;
Signal<const std::string&> G::effectEnded;
Ref<StatisticManager> G::resStatMgr;
Signal<int, const Ref<WorldObject>&> G::emptyFieldAmountChange;
Ref<ShowArrow> G::showArrow;
// prepareManagers() makes the fields from here to teaseMgr; the five after them come from
// initOnContent().
Ref<QuestRequirementDispatcher> G::questReqDispatcher;
Ref<VillagePeopleManager> G::vllgrsMgr;
Ref<DropManager> G::dropMgr;
Ref<UnlockManager> G::unlockMgr;
Ref<PartnerManager> G::partnerMgr;
Ref<QuestTriggerManager> G::triggerMgr;
Ref<EnemiesManager> G::enemiesMgr;
Ref<SpriteManager> G::spriteMgr;
Ref<CostUtil> G::costUtil;
Ref<PacketsUtil> G::pcktUtil;
Ref<ResourceUtil> G::rsrcUtil;
Ref<Stash> G::stash;
Ref<CollectionsManager> G::collectionsManager;
Ref<CollectorManager> G::collectorMgr;
Ref<SquirrelManager> G::squirrels;
Ref<IndicatorManager> G::newIndicatorMgr;
Ref<TeaseManager> G::teaseMgr;
Ref<SpecialOffersManager> G::offersMgr;
Ref<IInAppPurchase> G::iapMgr;
Ref<BoostManager> G::boostMgr;
Ref<StateChangeManager> G::scMgr;
Ref<CheatManager> G::cheatMgr;

namespace {

// Sets each argument to the default value of its own type: an empty Ref, false, an empty vector.
// The fold over the comma runs from left to right, so the order of arguments is the order of
// release; clear(cheatMgr, scMgr) lets go of cheatMgr first.
template<class... T>
void clear(T&... fields) {
    ((fields = T()), ...);
}

}  // namespace

// The first wave. The later ones call objectMgr, orboIntegration, mapBuilder, achvMgr, xpUtil,
// respawnMgr, c2s and options without a test, so this must have run before them. A manager added
// here also needs its place in destroy(), or it would outlive the game it was made for.
void G::create() {
    cfg = make<Config>();
    cnt = make<Content>();
    c2s = make<ClientToServer>();
    dispatcher = make<Dispatcher>();
    options = make<Options>();
    loadMgr = make<LoadingManager>();
    gameMgr = make<GameManager>();
    statsMediator = make<StatisticMediator>();
    languageMgr = make<LanguageManager>();
    timeMgr = make<TimeManager>();
    assetMgr = make<AssetManager>();
    objectMgr = make<ObjectManager>();
    musicMgr = make<MusicManager>();
    stateMgr = make<GameState>();
    notificationManager = make<NotificationManager>();
    guiTextureManager = make<GUITextureManager>();
    dialogMgr = make<NativeDialogManager>();
    orboIntegration = make<OrboIntegration>();
    rankingMgr = make<RankingsManager>();
    timerMgr = make<TimerManager>();
    respawnMgr = make<RespawnManager>();
    minigameMgr = make<MinigameManager>();
    eventBus = make<EventBus>();
    uiScale = make<MobileUIScale>();
    globalEffects = Value::list();
    mapBuilder = make<MapBuilder>();
    xpUtil = make<ExperienceUtil>();
    energyUtil = make<EnergyUtil>();
    rndUtil = make<RandomUtil>();
    fontAtlasMgr = make<FontAtlasManager>();
    achvMgr = make<AchievementManager>();
}

// Needs create() to have run, for it binds to objectMgr and calls orboIntegration. A second call
// would replace every manager made here.
void G::initNeeded() {
    queueMgr = make<QueueManager>();
    player = make<Player>();
    sndEffectMgr = make<SoundEffectManager>();
    fishMgr = make<FishingManager>();
    popwMgr = make<MobilePopupManager>();
    gui = make<MobileGUI>();
    inputMgr = make<UserInputManager>();
    bldgMgr = make<BuildingManager>();
    resStatMgr = make<StatisticManager>();
    emptyFieldAmountChange.add(bind(objectMgr, &ObjectManager::emptyFieldAmountChange));
    showArrow = make<ShowArrow>();
    orboIntegration->initializeOffers();
}

// Can run again in the same game: at first it lets main go on with its start, and once
// hasBeenInitialized is set it asks about the reload offer instead. Either way the managers below
// are then renewed, except offersMgr, which is carried over and set up again.
void G::initOnContent() {
    // On a first pass continueInit() runs before the managers below are made, so nothing that it
    // does at once may count on them.
    if (hasBeenInitialized)
        orboIntegration->orboDeals->checkAppReloadOffer();
    else
        main->continueInit();
    if (!offersMgr) offersMgr = make<SpecialOffersManager>();
    // The old store is told to clean up while it can still be reached; the next line drops this
    // reference to it.
    if (iapMgr) iapMgr->clean();
    iapMgr = make<OrboInAppPurchase>();
    boostMgr = make<BoostManager>();
    scMgr = make<StateChangeManager>();
    cheatMgr = make<CheatManager>();
    offersMgr->init();
    iapMgr->requestProductInfo();  // what is paid already uses offers up
    mapBuilder->initStartVillageData();
}

// Reads playerState, which must be filled by now. It also sets going some managers of create():
// objectMgr before any manager of this wave is made, achvMgr, xpUtil and respawnMgr after the last
// of them.
void G::prepareManagers() {
    objectMgr->init();
    questReqDispatcher = make<QuestRequirementDispatcher>();
    vllgrsMgr = make<VillagePeopleManager>();
    dropMgr = make<DropManager>();
    unlockMgr = make<UnlockManager>();
    // Kept when there is one, so that a second run does not lose it, while its friends are
    // initialised each time.
    if (!partnerMgr) partnerMgr = make<PartnerManager>();
    partnerMgr->friends->init();
    triggerMgr = make<QuestTriggerManager>();
    if (!enemiesMgr) enemiesMgr = make<EnemiesManager>();
    spriteMgr = make<SpriteManager>();
    costUtil = make<CostUtil>();
    pcktUtil = make<PacketsUtil>();
    rsrcUtil = make<ResourceUtil>();
    stash = make<Stash>();
    globalEffects = ObjectUtil::listIn(playerState, "global_effects");
    Effect::cancelOneShotKill();
    // Code that took its own Ref to the one from create() goes on with that, so read G::rndUtil
    // afresh at each use.
    rndUtil = make<RandomUtil>();
    collectionsManager = make<CollectionsManager>();
    collectorMgr = make<CollectorManager>();
    squirrels = make<SquirrelManager>();
    newIndicatorMgr = make<IndicatorManager>();
    mapBuilder->initExpansions();
    teaseMgr = make<TeaseManager>();
    achvMgr->init();
    xpUtil->initXpCheck();  // may gain a level at once, of which the others hear
    respawnMgr->init();
    // Device, server and games service come last: even if one of them answered at once, every
    // manager of this wave would be there.
    PushWooshManager::registerDevice();
    c2s->requestDailyRewards();
    GamesServicesManager::signIn(options->gamesServicesCanceled());
}

// Takes the game down so that create() can run again in the same process. Listeners go first, so
// that nothing fired meanwhile reaches them, then the waves in reverse: initOnContent(),
// prepareManagers(), initNeeded(), the fields set by none of them, the flags, and last create().
// Within a wave too the order is turned round, so a manager goes before those made ahead of it,
// which its destructor may still want.
void G::destroy() {
    enterFrame.removeAll();
    sessionReceived.removeAll();
    newEffect.removeAll();
    effectEnded.removeAll();
    emptyFieldAmountChange.removeAll();

    // Fields made with perGame, such as the pictures that WarmUp keeps, go while the device and
    // the managers are still there.
    resetPerGameFields();
    clear(cheatMgr, scMgr, boostMgr, iapMgr, offersMgr);
    clear(teaseMgr, newIndicatorMgr, squirrels, collectorMgr, collectionsManager, stash, rsrcUtil, pcktUtil, costUtil,
          spriteMgr, enemiesMgr, triggerMgr, partnerMgr, unlockMgr, dropMgr, vllgrsMgr, questReqDispatcher);
    clear(showArrow, resStatMgr, bldgMgr, inputMgr, gui, popwMgr, fishMgr, sndEffectMgr, player, queueMgr);
    // After this line stage and device are empty: the destructors of the managers from create(),
    // which follow, must not reach for them through G.
    clear(visitMgr, questMgr, cauldron, bldgsUtil, tiles, playerState, camera, facebook, layers, device, stage, main);
    // With hasBeenInitialized back at false, the next initOnContent() calls continueInit() again
    // rather than asking about the reload offer.
    clear(newVersionAvailable, hasBeenInitialized, rendererInit, playerStateInit, contentInit, loaderInit);
    clear(achvMgr, fontAtlasMgr, rndUtil, energyUtil, xpUtil, mapBuilder, globalEffects, uiScale, eventBus, minigameMgr,
          respawnMgr, timerMgr, rankingMgr, orboIntegration, dialogMgr, guiTextureManager, notificationManager,
          stateMgr, musicMgr, objectMgr, assetMgr, timeMgr, languageMgr, statsMediator, gameMgr, loadMgr, options,
          dispatcher, c2s, cnt, cfg);
    resetPerGameFields();  // what the managers have touched as they went
}

}  // namespace fern
