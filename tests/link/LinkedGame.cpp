/*
 * Runs a game against a server that it starts itself, so that a test can act on one side and look
 * at the other. The constructor lays out a temporary folder, starts the server, points the game at
 * its address and then brings up an offscreen application with the globals in G. After that,
 * open() has to connect the game before build() can go on to its main part. Time passes in
 * playUntil(), which steps the application and answers the dialogs it opens.
 */
#include "tests/link/LinkedGame.h"

#include <fstream>
#include <thread>
#include <unistd.h>

#include "core/BuildConfig.h"
#include "core/Config.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "link/ClientToServer.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "startup/Main.h"

namespace fern {

namespace {

void writeFile(const std::filesystem::path& path, std::string_view text) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << text;
}

// Content with a village of one tile, and texts that say nothing.
void writePackage(const std::filesystem::path& package) {
    const Value village{{"id", "start_village"},
                        {"value", Value::list({{{"key", Value::list({3, 3})}, {"value", Value::object()}}})}};
    const Value tables = Value::list({{{"id", "parameters"}, {"items", Value::list({village})}}});
    const Bytes content = writeAmf3({{"data", {{"content", {{"tables", tables}}}}}});
    writeFile(package / "content/test.amf", {reinterpret_cast<const char*>(content.data()), content.size()});
    writeFile(package / "content/content.config", "revision,1");
    writeFile(package / "lang/lang.config", R"([{"id":"EN_US","iso":["en"],"name":"English"}])");
    std::string texts;
    // The ids run from 0 to 4299, each on a line of its own such as 17#+#text.
    for (int id = 0; id < 4300; ++id) texts += std::to_string(id) + "#+#text\n";
    writeFile(package / "lang/Lockit_EN_US.lockit", texts);
}

// Takes the first entry of that name. A missing one gives -1, which can't be mistaken for an
// amount of 0.
int amountIn(const Value& state, std::string_view name) {
    for (const Value& characteristic : state["characteristics"].items())
        if (characteristic["name"] == name) return characteristic["amount"].toInt();
    return -1;
}

}  // namespace

// The process id in the folder's name keeps test programs that run side by side apart. The server
// is built from folder, so folder has to be declared before it in the class.
LinkedGame::LinkedGame()
    : folder(std::filesystem::temp_directory_path() / ("fern-link-" + std::to_string(getpid()))),
      server({.content = folder / "package/content", .players = folder / "players"}) {
    platform::Clock::drive();
    writePackage(folder / "package");
    std::filesystem::create_directories(folder / "storage");
    server.start();
    BuildConfig::serverAddress = server.address();
    BuildConfig::analyticsHost = "";
    platform::Device::instance().facts.uniqueIdentifier = "tester";
    application = platform::Application::start(
        {.offscreen = true, .packageDirectory = folder / "package", .storageDirectory = folder / "storage"});

    G::create();
    G::cfg->setExternalConfiguration({{"configurations", R"({"player":{"partner_code":"AP","portal_code":"GP"}})"}});
    G::languageMgr->init();
    G::main = make<Main>();
    G::loaderInit = G::rendererInit = true;
    application->stage().addEventListener("enterFrame", unowned([] { G::enterFrame.dispatch(); }));
    monitor->addActivationListeners(&application->stage());
}

// The globals go first, while the application and the server still exist: members are destroyed
// only after this body.
LinkedGame::~LinkedGame() {
    G::destroy();
    std::filesystem::remove_all(folder);
}

void LinkedGame::open() {
    G::c2s->initCommunication(monitor);
    playUntil([] { return G::isGameInitialized(); });
}

void LinkedGame::build() {
    G::hasBeenInitialized = true;
    G::initNeeded();
    G::main->init();
    G::main->isLoadingBarCompleted = true;
}

// The condition is asked before the clock, so one that already holds costs no frame, and one that
// comes true in the last step still counts. The clock runs in milliseconds: 0.1 seconds become
// 100.
bool LinkedGame::playUntil(const std::function<bool()>& condition, double seconds) {
    const double end = platform::Clock::preciseNow() + seconds * 1000;
    while (!condition()) {
        if (platform::Clock::preciseNow() > end) return false;
        application->step();
        if (!platform::Device::instance().isDialogOpen()) continue;
        ++questions;
        if (beforeAnswer) beforeAnswer();
        platform::Device::instance().answerDialog(0);
    }
    return true;
}

void LinkedGame::hear(const Value& message) {
    server.send(message);
    // Each check sleeps for a millisecond, which lets other threads run between two frames.
    playUntil([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return !server.hasPushes();
    });
    play(0.1);
}

void LinkedGame::sellWood() {
    // Lowers the amount on the game's side before the request goes out. The loop's reference is
    // const, so set() is called on a temporary Value, which has to share its contents with
    // G::playerState.
    for (const Value& characteristic : G::playerState["characteristics"].items())
        if (characteristic["name"] == "wood") Value(characteristic).set("amount", shownWood() - 1);
    G::c2s->sellCharacteristic("wood", 1);
}

int LinkedGame::shownWood() const { return amountIn(G::playerState, "wood"); }
// Asks the server about the same player that shownWood() reads from the game, so the two can be
// compared after a sale.
int LinkedGame::keptWood() { return amountIn(server.state(G::cfg->getPlayerId()), "wood"); }

}  // namespace fern
