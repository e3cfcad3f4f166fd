#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

#include "core/BuildConfig.h"
#include "core/Config.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Application.h"
#include "platform/run/Clock.h"
#include "sandbox/server/GameServer.h"
#include "startup/AppActivationMonitor.h"
#include "startup/Main.h"

using namespace fern;
using sandbox::Fault;

namespace {

void writeFile(const std::filesystem::path& path, std::string_view text) {
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << text;
}

int amountIn(const Value& state, std::string_view name) {
    for (const Value& characteristic : state["characteristics"].items())
        if (characteristic["name"] == name) return characteristic["amount"].toInt();
    return -1;
}

// A game that plays against a real server, over loopback. The village on screen is its player state, which every action
// changes at once, as the real one does.
class LinkedGame {
public:
    LinkedGame() : server({folder / "package/content", folder / "players"}) {
        platform::Clock::drive();
        writePackage();
        std::filesystem::create_directories(folder / "storage");
        server.start();
        BuildConfig::serverAddress = server.address();
        BuildConfig::analyticsHost = "";
        platform::Device::instance().facts.uniqueIdentifier = "tester";
        application = platform::Application::start(
            {.offscreen = true, .packageDirectory = folder / "package", .storageDirectory = folder / "storage"});
        G::create();
        G::cfg->setExternalConfiguration(
            {{"configurations", R"({"player":{"partner_code":"AP","portal_code":"GP"}})"}});
        G::languageMgr->init();
        G::main = make<Main>();
        G::loaderInit = G::rendererInit = true;
        application->stage().addEventListener("enterFrame", unowned([] { G::enterFrame.dispatch(); }));
        monitor->addActivationListeners(&application->stage());
    }
    ~LinkedGame() {
        G::destroy();
        std::filesystem::remove_all(folder);
    }

    void start() {
        G::c2s->initCommunication(monitor);
        playUntil([] { return G::isGameInitialized(); });
        G::hasBeenInitialized = true;
        G::initNeeded();
        G::main->init();
        G::main->isLoadingBarCompleted = true;
    }

    // Plays on, and answers the questions that come up.
    bool playUntil(const std::function<bool()>& condition, double seconds = 60) {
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
    void play(double seconds) {
        playUntil([] { return false; }, seconds);
    }

    // The player sells a piece of wood.
    void sellWood() {
        for (const Value& characteristic : G::playerState["characteristics"].items())
            if (characteristic["name"] == "wood") Value(characteristic).set("amount", shownWood() - 1);
        G::c2s->sellCharacteristic("wood", 1);
    }
    int shownWood() const { return amountIn(G::playerState, "wood"); }
    int keptWood() { return amountIn(server.state(G::cfg->getPlayerId()), "wood"); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("fern-link-" + std::to_string(getpid()));
    sandbox::GameServer server;
    Ref<platform::Application> application;
    const Ref<AppActivationMonitor> monitor = make<AppActivationMonitor>();
    std::function<void()> beforeAnswer;
    int questions = 0;

private:
    void writePackage() {
        const Value village{{"id", "start_village"},
                            {"value", Value::list({{{"key", Value::list({3, 3})}, {"value", Value::object()}}})}};
        const Value tables = Value::list({{{"id", "parameters"}, {"items", Value::list({village})}}});
        const Bytes content = writeAmf3({{"data", {{"content", {{"tables", tables}}}}}});
        writeFile(folder / "package/content/test.amf", {reinterpret_cast<const char*>(content.data()), content.size()});
        writeFile(folder / "package/content/content.config", "revision,1");
        writeFile(folder / "package/lang/lang.config", R"([{"id":"EN_US","iso":["en"],"name":"English"}])");
        std::string texts;
        for (int id = 0; id < 4300; ++id) texts += std::to_string(id) + "#+#text\n";
        writeFile(folder / "package/lang/Lockit_EN_US.lockit", texts);
    }
};

struct Trouble {
    const char* name;
    std::function<void(LinkedGame&)> cause;
    int questions;
    int sold;  // pieces of wood that the server knows to be sold
};

const Trouble troubles[] = {
    {"the server goes away, and comes back when the player is asked",
     [](LinkedGame& game) {
         game.server.stop();
         game.beforeAnswer = [&game] { game.server.start(); };
     },
     1, 0},
    {"the connection ends before the request is carried out",
     [](LinkedGame& game) { game.server.failNext(Fault::requestLost, "sell_characteristic"); }, 1, 0},
    {"it ends without an answer",
     [](LinkedGame& game) { game.server.failNext(Fault::answerLost, "sell_characteristic"); }, 1, 1},
    {"it ends in the middle of the answer",
     [](LinkedGame& game) { game.server.failNext(Fault::answerCut, "sell_characteristic"); }, 1, 1},
    {"the answer takes its time",
     [](LinkedGame& game) { game.server.failNext(Fault::answerLate, "sell_characteristic"); }, 0, 1},
    {"the server fails", [](LinkedGame& game) { game.server.failNext(Fault::errorStatus, "sell_characteristic"); }, 1,
     0},
    {"a message of the answer is damaged",
     [](LinkedGame& game) { game.server.failNext(Fault::brokenMessage, "sell_characteristic"); }, 0, 1},
    {"the game fails over a message",
     [](LinkedGame& game) {
         G::dispatcher->dispatchMgr->registerOnce("test", "fraud",
                                                  unowned([](const Value&) { throw Error("expected by the test"); }));
         game.server.send({{"action", "fraud"}, {"data", Value::object()}});
     },
     0, 1},
    {"the server does not know the session any more",
     [](LinkedGame& game) {
         game.server.send({{"action", "no_session"}, {"data", Value::object()}});
         game.play(1);
     },
     1, 1},
    {"connections die while the application is in the background",
     [](LinkedGame& game) {
         game.application->sendToBackground();
         game.server.stop();
         game.server.start();
         game.application->returnToForeground();
     },
     0, 0},
};

}  // namespace

// After any trouble the village on screen is the one that the server holds, nothing is booked twice, and the line works
// again, in both directions.
TEST(Link, RecoversFromEveryTrouble) {
    for (const Trouble& trouble : troubles) {
        SCOPED_TRACE(trouble.name);
        LinkedGame game;
        game.start();
        ASSERT_TRUE(G::isGameInitialized());
        const int before = game.keptWood();

        trouble.cause(game);
        G::c2s->getFriendsList();  // so that the sale follows on an open connection
        game.sellWood();
        game.play(20);
        const int kept = before - trouble.sold;
        EXPECT_TRUE(game.playUntil([&] { return game.keptWood() == kept && game.shownWood() == kept; }));
        EXPECT_EQ(trouble.questions, game.questions);

        game.sellWood();
        EXPECT_TRUE(game.playUntil([&] { return game.keptWood() == kept - 1; }));
        int pushes = 0;
        G::dispatcher->dispatchMgr->registerCallback("test", "greeting", unowned([&](const Value&) { ++pushes; }));
        game.server.send({{"action", "greeting"}, {"data", Value::object()}});
        EXPECT_TRUE(game.playUntil([&] { return pushes == 1; }));
        EXPECT_FALSE(G::c2s->isReconnecting());
    }
}
