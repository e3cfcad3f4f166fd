/*
 * Writes a small package to a temporary folder, starts a game server on its content and launches
 * the whole game in the same process, pointed at that server. From then on playUntil is the only
 * place that steps the application: opening, building and hearing a message all go through it with
 * different conditions. The amounts of wood can be read on both sides, from the game's player
 * state and from the server's, so that a test can compare them.
 */
#include "tests/support/LinkedGame.h"

#include <thread>
#include <unistd.h>

#include "core/BuildConfig.h"
#include "core/Config.h"
#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "sandbox/server/Rows.h"
#include "startup/Main.h"
#include "startup/notices/LinkNotice.h"
#include "tests/support/WriteFile.h"

namespace fern {

namespace {

// Content with a village of one tile, and texts that say nothing.
void writePackage(const std::filesystem::path& package) {
    const Value village{{"id", "start_village"},
                        {"value", Value::list({{{"key", Value::list({3, 3})}, {"value", Value::object()}}})}};
    const Value tables = Value::list({{{"id", "parameters"}, {"items", Value::list({village})}}});
    const Bytes content = writeAmf3({{"data", {{"content", {{"tables", tables}}}}}});
    writeFile(package / "content/test.amf", {reinterpret_cast<const char*>(content.data()), content.size()});
    writeFile(package / "content/content.config", "revision,1");
    writeFile(package / "application.xml", "<application><id>fern</id><filename>Fern</filename></application>");
    writeFile(package / "lang/lang.config", R"([{"id":"EN_US","iso":["en"],"name":"English"}])");
    std::string texts;
    // Fills the ids 0 to 4299 without a gap, one line each, such as 17#+#text.
    for (int id = 0; id < 4300; ++id) texts += std::to_string(id) + "#+#text\n";
    writeFile(package / "lang/Lockit_EN_US.lockit", texts);
}

// Libraries that list what every game shows, and none of its files.
void writeStartFiles(const std::filesystem::path& package) {
    const auto text = [](const Bytes& bytes) { return std::string(bytes.begin(), bytes.end()); };
    // Gives every name the same entry under HIGH_QUALITY. The entry is an object with a URL for
    // textures and a plain file name for clips, which is why it is passed as a Value.
    const auto library = [](std::initializer_list<std::string_view> names, const Value& file) {
        Value entries = Value::object();
        for (const std::string_view name : names) entries.set(name, {{"HIGH_QUALITY", file}});
        return writeJson(entries);
    };
    // The configurations are JSON text inside the AMF object, not a nested object. The two codes
    // return in the player id AP-GP-tester, which the constructor uses to change the player on the
    // server.
    const Value player{{"configurations", R"({"player":{"partner_code":"AP","portal_code":"GP"}})"}};
    writeFile(package / "config/flashvars.amf", text(writeAmf3(player)));
    for (const char* map : {"file_map.amf", "image_map.amf"})
        writeFile(package / "textures/popups_ios" / map, text(writeAmf3(Value::object())));

    const std::filesystem::path assets = package / "our_assets/config", intro = package / "our_intro/config";
    writeFile(assets / "texturesLibrary.cfg", library({"avenir.png", "grobold.png", "magic_particle", "dust_particle"},
                                                      {{"uncompressedUrl", "missing.png"}}));
    writeFile(assets / "clipLibrary.cfg", library({"mw_mobile_background", "tile_border", "she", "fx_hud_button_shop",
                                                   "fx_hud_stash_button", "fx_hud_friend_button", "fx_hud_wand_button",
                                                   "fx_hud_stonehenge_button", "fx_hud_more_games_button"},
                                                  "missing.amf"));
    for (const char* name :
         {"notepadTexturesLibrary.cfg", "fontsTexturesLibrary.cfg", "notepadClipLibrary.cfg", "fontsLibrary.cfg"})
        writeFile(assets / name, "{}");
    for (const char* name : {"clipLibrary.cfg", "texturesLibrary.cfg"}) writeFile(intro / name, "{}");
}

// The fallback of -1 keeps an amount that cannot be read apart from a real zero.
int amountIn(const Value& state, std::string_view name) {
    return sandbox::findRow(state["characteristics"], "name", name)["amount"].toInt(-1);
}

}  // namespace

// The process id in the folder's name keeps test processes that run at the same time apart. The
// folder is declared before the server, so it is already built when the server's paths are made
// from it.
LinkedGame::LinkedGame(const std::function<void(LinkedGame&)>& prepare)
    : folder(std::filesystem::temp_directory_path() / ("fern-link-" + std::to_string(getpid()))),
      server({.content = folder / "package/content", .players = folder / "players"}) {
    platform::Clock::drive();
    writePackage(folder / "package");
    writeStartFiles(folder / "package");
    std::filesystem::create_directories(folder / "storage");
    server.start();
    // Taken from the started server, and set before the launch at the end, so that the game finds
    // its server from the first request on.
    BuildConfig::serverAddress = server.address();
    BuildConfig::analyticsHost = "";
    platform::Device::instance().facts.uniqueIdentifier = "tester";
    application = platform::Application::start(
        {.offscreen = true, .packageDirectory = folder / "package", .storageDirectory = folder / "storage"});

    // The id has to agree with the codes in the flashvars and with the device identifier set
    // above. The avatar is one of the clips that writeStartFiles lists.
    server.change("AP-GP-tester", {{"avatar", "she"}});
    // By now the files, the server and the application exist but the game has not been launched,
    // so the callback can change any of them and the game starts with the result.
    if (prepare) prepare(*this);
    Main::launch();
}

// The server keeps its players inside the folder, so it has to stop before the folder is removed.
LinkedGame::~LinkedGame() {
    G::destroy();
    server.stop();  // it may be saving
    std::filesystem::remove_all(folder);
}

// The result of playUntil is dropped: after the default 60 seconds this returns even if the state
// has not come, and the test has to notice.
void LinkedGame::open() {
    playUntil([] { return G::playerStateInit; });
}

void LinkedGame::build() {
    // G::main is looked at only once gameStarted is true.
    playUntil([] { return Main::gameStarted && G::main->isLoadingBarCompleted; });
    play(1);
}

// The condition is tested before the time and before each step, so one that already holds returns
// true without a step. The clock counts in milliseconds: 0.1 seconds puts the end 100 ahead.
bool LinkedGame::playUntil(const std::function<bool()>& condition, double seconds) {
    const double end = platform::Clock::preciseNow() + seconds * 1000;
    while (!condition()) {
        if (platform::Clock::preciseNow() > end) return false;
        application->step();
        // The popup manager may not exist yet in the first steps, since the game creates its
        // globals while it starts.
        const Ref<LinkNotice> notice = G::popwMgr ? refCast<LinkNotice>(G::popwMgr->currentPopup()) : nullptr;
        const bool isNoticeAsking = notice && notice->hasAttention();
        if (!isNoticeAsking && !platform::Device::instance().isDialogOpen()) continue;
        // Counted before the callback, so beforeAnswer sees a number that includes the question at
        // hand. One question is answered per step, and a notice goes before a device dialog.
        ++questions;
        if (beforeAnswer) beforeAnswer();
        isNoticeAsking ? notice->accept() : platform::Device::instance().answerDialog(0);
    }
    return true;
}

void LinkedGame::hear(const Value& message) {
    server.send(message);
    // The pause of a millisecond in each round leaves the server time to hand over its pushes
    // while the game keeps stepping. The short play afterwards lets the game act on what has
    // arrived last.
    playUntil([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return !server.hasPushes();
    });
    play(0.1);
}

// Lowers the game's own amount first and then tells the server, so shownWood drops at once, say
// from 10 to 9, while keptWood follows only when the server has handled the request.
void LinkedGame::sellWood() {
    sandbox::findRow(G::playerState["characteristics"], "name", "wood").set("amount", shownWood() - 1);
    G::c2s->sellCharacteristic("wood", 1);
}

int LinkedGame::shownWood() const { return amountIn(G::playerState, "wood"); }
int LinkedGame::keptWood() { return amountIn(server.state(G::cfg->getPlayerId()), "wood"); }

}  // namespace fern
