/*
 * Brings the game from launch to a playable village and clears that village away when a new
 * session is needed. The start waits for the publisher's window and the splash pictures, then
 * opens the server link and, once `continueInit` is called, starts the engines step by step.
 * Renderer and library files may finish in either order; `initializeWhenReady` goes on when all is
 * there, by way of the comic for a player without an avatar. Later `reload` tears the village down
 * and reconnects. The flags in `G`, the state `village_` and the single drawing callback `draw_`
 * tie these steps together.
 */
#include "startup/Main.h"

#include "characters/heroes/VillagePeopleManager.h"
#include "core/analytics/StatisticMediator.h"
#include "core/BuildConfig.h"
#include "core/Common.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "core/log/LoggerInitializer.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/drops/DropManager.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "economy/village/SquirrelManager.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/pictures/GUITextureManager.h"
#include "gui/TextUtil.h"
#include "gui/widgets/GUIContainer.h"
#include "gui/widgets/GUITextField.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/AppActivationMonitor.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "lumencore/base/Log.h"
#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"
#include "media/FontAtlasManager.h"
#include "media/Layers.h"
#include "media/LoadingManager.h"
#include "media/MusicManager.h"
#include "media/PictureSymbols.h"
#include "media/SetDeviceProfileCommand.h"
#include "media/SoundEffectManager.h"
#include "media/SoundSymbols.h"
#include "platform/run/Application.h"
#include "publisher/notifications/NotificationManager.h"
#include "publisher/notifications/PushWooshManager.h"
#include "publisher/OrboGuiEvents.h"
#include "publisher/OrboIntegration.h"
#include "quests/QuestManager.h"
#include "quests/tutorial/Tutorial.h"
#include "shop/CraftingUtil.h"
#include "social/Facebook.h"
#include "social/VisitManager.h"
#include "startup/EngineFiles.h"
#include "startup/Intro.h"
#include "startup/MobileLoader.h"
#include "startup/ReloadView.h"
#include "startup/Splashes.h"
#include "startup/StartTutorialCommand.h"
#include "startup/WarmUp.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/input/UserInputManager.h"
#include "world/path/PathFinder.h"
#include "world/tasks/QueueManager.h"
#include "world/WorldObject.h"

namespace fern {

using lumencore::Device;

namespace {

constexpr int connectingText = 4061;
constexpr int tapToCloseText = 3700;

bool hasAvatar() { return G::playerState["avatar"].isTrue(); }

// The player may have chosen another one since the last village was built.
void loadLanguage() {
    guarded([] {
        G::languageMgr->init();
        G::fontAtlasMgr->setLanguage(G::languageMgr->currentLanguage);
        G::fontAtlasMgr->loadFonts();
    });
}

void logTextureTimes() {
    const lumencore::TextureManager& textures = *G::device->textureMgr;
    Logger::warn("Textures read in " + std::to_string(textures.loadingTime()) + "ms, uploaded in " +
                 std::to_string(textures.uploadingTime()) + "ms.");
}

}  // namespace

Main::Main() : splashes_(make<Splashes>(*this)), engineFiles_(make<EngineFiles>()) {}
Main::~Main() = default;

// --- The start configuration, and what the publisher shows first

void Main::launch() {
    registerPictures();
    registerSounds();
    G::create();
    make<Main>()->start();
}

void Main::start() {
    platform::Application& application = platform::Application::instance();
    G::stage = &application.stage();
    G::main = this;
    gameStarted = false;
    LoggerInitializer(application, G::stage, BuildConfig::loggingEnabled);
    application.addEventListener("uncaughtError", unowned(&UserInputManager::clearTouchPoints));
    application.addEventListener("keyDown", bind(this, &Main::onKeyDown));
    G::stage->addChild(this);

    // The listener is added before loading begins, so a quick end is not missed.
    splashes_->loaded.add(bind(this, &Main::startCommunicationWhenReady));
    splashes_->load();
    // A window that fails counts as closed, else the start would go on waiting for it.
    for (const char* end : {OrboGuiEvents::XPROMO_CLOSED, OrboGuiEvents::XPROMO_FAILED})
        G::orboIntegration->addEventListener(end, bind(this, &Main::onPublisherWindowClosed));
    G::stage->addEventListener("activate", bind(G::orboIntegration, &OrboIntegration::onActivate));
    G::stage->addEventListener("deactivate", bind(G::orboIntegration, &OrboIntegration::onDeactivate));
    readConfiguration();
}

// Asks the publisher for its landing page only when the configuration could be read. Until then
// the dialog is given this same method as its callback, so each new try runs all of it again.
void Main::readConfiguration() {
    try {
        G::cfg->setExternalConfiguration(Common::loadFromAMF(Config::FLASH_VARS_PATH));
    } catch (const std::exception& error) {
        Logger::error(std::string("The start configuration cannot be read: ") + error.what());
        G::stage->addEventListener("enterFrame", bind(this, &Main::onFrame));  // dialogs need frames
        return G::c2s->reloadView()->showDamageDialog(bind(this, &Main::readConfiguration));
    }
    G::orboIntegration->showLandingPage();
    G::orboIntegration->report("ver", {Common::getAppVersion()});
    G::orboIntegration->report("ce_user_id", {G::cfg->getPlayerId()});
}

void Main::onPublisherWindowClosed() {
    // Closing and failing may both be reported; only the first report goes on.
    if (std::exchange(isPublisherWindowClosed_, true)) return;
    G::orboIntegration->hideXPromo();
    Logger::warn("Orbo done.");
    G::languageMgr->init();
    startCommunicationWhenReady();
}

// --- The server and the renderer

void Main::startCommunicationWhenReady() {
    // Called from both sides, by the splashes and by the closed window. If the splashes are loaded
    // first, that call returns here and the later closing of the window goes through.
    if (!isPublisherWindowClosed_ || !splashes_->areLoaded()) return;
    Logger::warn("Starting communication.");
    G::facebook = make<Facebook>(this);
    Logger::warn("Added main to stage.");
    createRenderer();

    const auto monitor = make<AppActivationMonitor>();
    monitor->addActivationListeners(G::stage);
    G::c2s->initCommunication(monitor);
    loadingBarCompleted.add(bind(G::c2s, &ClientToServer::gameLoaded));
    G::stage->addEventListener("enterFrame", bind(this, &Main::onFrame));
    splashes_->showStudio();
}

void Main::createRenderer() {
    G::device = make<Device>(G::stage, &platform::Application::instance().gpu());
    SetDeviceProfileCommand::execute();
    G::layers = make<Layers>();
    G::statsMediator->initService(G::cfg->ext["external_configuration"]["stats_server"].toText());
    TextUtil::init();
}

// Passes the stage's frame event on to the signal on which the steps of the start, the drawing and
// the waiting in `reloadIfAnswered` depend.
void Main::onFrame() { G::enterFrame.dispatch(); }

// --- The content is there: one step a frame, so that the picture never stands still for long

void Main::continueInit() {
    // Further calls do nothing, so the engines are started only once.
    if (std::exchange(areEnginesStarted_, true)) return;
    splashes_->showTitle();
    loadingPictures_ = MobileLoader::preparePictures();
    G::enterFrame.addOnce(bind(this, &Main::startMainLoader));
}

void Main::startMainLoader() {
    G::loadMgr->start();
    Logger::warn("Started main loader.");
    G::enterFrame.addOnce(bind(this, &Main::startMusic));
}

void Main::startMusic() {
    Logger::warn("Started music.");
    G::musicMgr->initMusicList();
    G::enterFrame.addOnce(bind(this, &Main::startEngines));
}

// Opens two independent strands, the context of the renderer and the library files. Each sets its
// flag in `G` and then leads to `initializeWhenReady`, so it does not matter which ends first.
void Main::startEngines() {
    Logger::warn("Starting engines in 3... 2... 1...");
    lumencore::Log::callback = unowned(&Logger::warn);
    G::device->addSingleTimeListener(Device::CONTEXT_CREATED, bind(this, &Main::onContextCreated));
    G::device->requestContext3d();

    engineFiles_->installed.add(bind(this, &Main::onEngineFilesInstalled));
    // A damaged or missing library leads to a dialog whose callback runs `load` again; the
    // connections made here stay and serve the new attempt.
    engineFiles_->failed.add(
        bind(this, [this] { G::c2s->reloadView()->showDamageDialog(bind(engineFiles_, &EngineFiles::load)); }));
    engineFiles_->load();
}

void Main::onContextCreated() {
    Logger::warn("Context3d created.");
    G::device->addListener(Device::CONTEXT_RECREATED, bind(this, &Main::restoreAfterContextLoss));
    G::rendererInit = true;
    G::device->setClearColor(1, 1, 1);
    drawFrames(bind(this, &Main::clearScreen));
    G::enterFrame.addOnce(bind(this, &Main::initializeWhenReady));
}

void Main::onEngineFilesInstalled() {
    G::loaderInit = true;
    initializeWhenReady();
}

// --- Everything is there

void Main::initializeWhenReady() {
    // An early call leaves without touching `isInitializing_`, so it does not use up the one pass.
    // With the files installed but no context, the call from `onEngineFilesInstalled` ends here
    // and the one booked by `onContextCreated` goes on, provided the rest is there.
    if (!G::isGameInitialized() || !G::rendererInit || G::newVersionAvailable) return;
    if (std::exchange(isInitializing_, true)) return;
    loadLanguage();
    PushWooshManager::firstLaunch = !hasAvatar();
    if (!hasAvatar()) return playIntro();
    splashes_->clear();
    initializeGame();
}

void Main::playIntro() {
    // The comic lives on a layer, so the layers must be drawn from here on, ahead of the usual
    // point in `startRendering`.
    drawFrames(bind(G::layers, &Layers::render));
    WarmUp::keepFrames();
    Logger::warn("Started rendering.");
    intro_ = make<Intro>(engineFiles_->introTextureNames());
    intro_->started.add(bind(this, &Main::onIntroStarted));
    // Connected before `start`, since a comic without clip data completes during that very call.
    intro_->completed.add(bind(this, &Main::onIntroCompleted));
    intro_->start();
}

void Main::onIntroStarted() {
    splashes_->clear();
    G::enterFrame.addOnce(bind(G::device, [] { G::device->setClearColor(0, 0, 0); }));
}

void Main::onIntroCompleted() {
    splashes_->clear();  // a comic that could not be shown never started
    // The comic's layer is empty now; plain frames bridge the time until `startRendering`.
    drawFrames(bind(this, &Main::clearScreen));
    initializeGame();
    intro_ = nullptr;
}

// Runs once, behind the guard in `initializeWhenReady`; a reload does not come through here.
void Main::initializeGame() {
    Logger::warn("Initializing game.");
    MobileLoader::createWaitingForVillageInit();
    MobileLoader::createWaitingForTextures();
    loadingPictures_ = nullptr;
    for (const char* texture : {"magic_particle", "dust_particle"})
        guarded([texture] { G::device->textureMgr->loadTexture(texture); });
    WarmUp::readFontsAndClips();
    // Only the first loading bar starts the rendering; after a reload `openNextSession` takes up
    // the old `draw_` again.
    loadingBarCompleted.addOnce(bind(this, &Main::startRendering));
    if (G::newVersionAvailable) return;  // the player is asked to get it

    G::hasBeenInitialized = true;
    WorldObject::editModeSwitcher->setWaitTime(G::cnt->getParameter("edit_mode_switch_wait_time").toUnsigned());
    G::camera = make<Camera>(G::stage);
    guarded([] { G::gameMgr->prepare(); });  // a village without its background is still one
    G::initNeeded();
    G::orboIntegration->orboDeals->checkAppEnterOffer();
    G::player->setCharacteristics(G::playerState["characteristics"]);
    init();
    showGame();
    G::notificationManager->init();
    G::sndEffectMgr->initSfxList();
    G::musicMgr->initMusicAndAmbientStartList();
    G::stage->addEventListener("activate", bind(G::gameMgr, &GameManager::onActivate));
    G::stage->addEventListener("deactivate", bind(G::gameMgr, &GameManager::onDeactivate));
    StartTutorialCommand::executeWithAvatar();
}

void Main::showGame() {
    gameStarted = true;
    G::dropMgr->autoPickupEnabled.dispatch();
    Logger::warn("Showing game.");
}

// Runs when the first loading bar is full. Until then `clearScreen` was drawn and the back key was
// swallowed; now the layers take over and the village gets the key.
void Main::startRendering() {
    platform::Application::instance().removeEventListener("keyDown", bind(this, &Main::onKeyDown));
    G::inputMgr->init();
    G::device->setClearColor(0.3, 0.4, 0.5);
    logTextureTimes();
    Logger::warn("Started rendering.");
    drawFrames(bind(G::layers, &Layers::render));
    WarmUp::keepWindowsInReach();
}

// --- A village

void Main::init() {
    Logger::warn("Core init.");
    // Set before anything is built, so that `destroyVillage` runs its full list even if this
    // method breaks off halfway.
    village_ = Village::stands;
    startSocialLayer();
    G::facebook->setPlayerNick(G::player->getPlayerNick());
    G::facebook->setWaitingText(G::cnt->getLockit(connectingText), G::cnt->getLockit(tapToCloseText));
    G::facebook->setRequestTimeLimit(G::cnt->getParameter("request_time_limit").toInt());
    // Goes out before the managers are prepared, so its listeners cannot count on the quests,
    // visits or map of this village.
    gameInitialized.dispatch();

    G::prepareManagers();
    Logger::warn("Managers created.");
    G::questMgr = make<QuestManager>();
    G::visitMgr = make<VisitManager>();
    G::stash->loadStash();
    G::gameMgr->initGame(G::playerState["game_map"], G::playerState["bought_expansions"]);
    Logger::warn("Game created.");

    if (hasAvatar()) G::visitMgr->sendVisitorMacrosIfPossible();
    G::c2s->requestVolatileContent();
    G::c2s->sendDueRequests();
    G::cnt->sortShopTables();
    // Waiting messages are handled only now, when the managers and the map they may concern exist.
    G::dispatcher->handleWaitingMessages();
    Logger::warn("Core init finished.");
}

// Once. The tutorial is not to be disturbed, and neither is a window.
void Main::startSocialLayer() {
    // Each wait ends in a new call of the whole method, so all conditions are checked again: a
    // window that is open when the tutorial ends just causes another wait. Should two calls be
    // waiting, `hasSocialLayer_` lets only the first to pass do the work.
    const auto later = bind(this, &Main::startSocialLayer);
    if (hasSocialLayer_) return;
    if (!Tutorial::isCompleted()) return G::player->statusChanged.addOnce(later);
    if (G::popwMgr->showsWindow()) return G::popwMgr->noMorePopups.addOnce(later);
    hasSocialLayer_ = true;
    G::facebook->initCommunication();
}

// Stops play but leaves the village built; `destroyVillage` takes it down. The state moves from
// `stands` to `ended`, so a second call, such as the one in `destroyVillage` after
// `reloadIfAnswered`, returns at once.
void Main::endVillage() {
    if (!standsVillage()) return;
    village_ = Village::ended;
    G::c2s->gameWillReload.dispatch();
    guarded([] { G::popwMgr->clear(); });
    G::orboIntegration->hideXPromo();
    G::facebook->closeNetworkPage();
}

// Whatever is wrong with one part of the old village, the next one is built.
void Main::destroyVillage() {
    endVillage();
    guarded([] { G::popwMgr->clear(); });  // closes the notice, also that of a village which never came
    // Sets the state to `none` and tests the old one in one step. With no village built, only the
    // two flags are reset.
    if (std::exchange(village_, Village::none) == Village::none) {
        G::playerStateInit = G::contentInit = false;
        return;
    }
    // Each step is guarded separately, so one that throws does not keep the later ones from
    // running. A plain function pointer allows no captures, so the steps reach everything through
    // globals and statics.
    const std::initializer_list<void (*)()> steps = {
        [] { CraftingUtil::clean(); },
        [] { G::inputMgr->resetTouchPoints(); },
        [] { G::collectionsManager->stopCompletedChecking(); },
        [] { PathFinder::walkableMarked = false; },
        [] { G::stateMgr->leaveVillage(); },
        [] { G::queueMgr->cancelQueue(); },
        [] { G::playerStateInit = G::contentInit = false; },
        [] { G::vllgrsMgr->destroyVillagers(); },
        [] { G::gameMgr->destroyVillage(true); },
        [] { G::squirrels->clean(); },
        [] { G::layers->clearExpansionsSignsLayer(); },
        [] { G::layers->clearTutorialLayers(); },
        [] { G::gameMgr->resetLayers(); },
        [] { G::camera->reset(); },
        [] { G::eventBus = make<EventBus>(); },
        [] {
            // The bus was replaced in the step before, so this listener has to be added to the new
            // one.
            const auto& deals = G::orboIntegration->orboDeals;
            G::eventBus->addEventListener(PopupClosedEvent::TYPE, bind(deals, &OrboDeals::onPopupEvent));
        },
        [] { G::player->clearCharacterisitcs(); },
        [] { G::visitMgr->stopAndHideMacros(); }};
    for (const auto step : steps) guarded(step);
}

void Main::reload() {
    Logger::warn("RELOAD");
    G::c2s->disableSending();
    if (G::newVersionAvailable) {  // the player is asked to get it, and sees no village that cannot be saved
        endVillage();
        return G::c2s->reloadView()->showWaitingScreen();
    }
    destroyVillage();
    isLoadingBarCompleted = false;
    if (MobileLoader::isShown()) MobileLoader::createWaitingForVillageInit();  // else it would end without a village
    loadLanguage();
    G::c2s->forgetRequests();     // those of the old village; later ones belong to the new session
    G::enterFrame.remove(draw_);  // the last picture stays until the next ones are decoded
    loadingPictures_ = MobileLoader::preparePictures(bind(this, &Main::openNextSession));
}

void Main::openNextSession() {
    // `draw_` was only taken off the signal in `reload` and still holds what was drawn before, so
    // the same drawing goes on.
    drawFrames(draw_);
    G::c2s->resetAndReconnect(bind(this, [this] {
        MobileLoader::createWaitingForVillageInit();
        loadingPictures_ = nullptr;
    }));
}

void Main::reloadWhenAnswered() { G::enterFrame.add(bind(this, &Main::reloadIfAnswered)); }

// Runs each frame until no answer is pending. The first pass ends the village and shows the
// waiting screen, the following ones only wait, and the one that finds nothing pending stops the
// polling and reloads. If nothing is pending at the start, all of this happens in a single frame.
void Main::reloadIfAnswered() {
    const auto again = bind(this, &Main::reloadIfAnswered);
    if (G::c2s->isReconnecting()) return G::enterFrame.remove(again);  // that leads to another village, too
    if (standsVillage()) {
        endVillage();  // nobody plays on, but what ends may have something to say
        G::c2s->reloadView()->showWaitingScreen();
    }
    if (G::c2s->isAnswering()) return;
    G::enterFrame.remove(again);
    reload();
}

// --- What every frame shows

void Main::drawFrames(const Callback<>& draw) {
    // One drawing at a time: the old callback must leave the signal, else both would draw in each
    // frame.
    G::enterFrame.remove(draw_);
    draw_ = draw;
    G::enterFrame.add(draw_);
}

void Main::clearScreen() {
    G::device->clear();
    G::device->present();
}

// The renderer has brought back what is its own.
void Main::restoreAfterContextLoss() {
    Logger::warn("Context3d recreated. Reloading.");
    if (G::queueMgr && Tutorial::isCompleted()) G::queueMgr->cancelQueue();  // the tutorial waits for its work
    G::loadMgr->stopEverything();
    G::guiTextureManager->reset();
    GUIAssets::reset();
    if (G::popwMgr) G::popwMgr->restoreAfterContextLoss();
    GUIContainer::reloadAllTextures();
    GUITextField::revalidateAll();
    // Between two villages the end of a new loading screen would announce one that is not there.
    if (village_ != Village::none || !G::hasBeenInitialized || MobileLoader::isShown())
        MobileLoader::createWaitingForTextures();
}

// Nothing can be left before it stands. Later the village has its own use for the back key.
void Main::onKeyDown(platform::KeyEvent& key) {
    // Other keys pass untouched. `startRendering` removes this listener once the loading bar is
    // full.
    if (key.keyCode != platform::KeyEvent::back) return;
    key.preventDefault();
    key.stopImmediatePropagation();
}

}  // namespace fern
