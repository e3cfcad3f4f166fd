/*
 * Puts the game's globals together by hand, without the loading that a real start goes through.
 * The constructor writes a tiny package, fills the members of G in a fixed order, feeds content
 * tables straight into the content manager and then initialises the game. Requests end in a list
 * instead of on a network, and content errors are picked out of the log. Time moves only when a
 * test steps the loop. As the state lives in globals and in one folder per process, only one
 * village can exist at a time.
 */
#include "tests/support/TestVillage.h"

#include <unistd.h>

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "economy/Player.h"
#include "hud/MobileUIScale.h"
#include "link/ClientToServer.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"
#include "media/Layers.h"
#include "platform/device/Device.h"
#include "platform/gpu/Gpu.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/stage/Stage.h"
#include "quests/tutorial/Tutorial.h"
#include "social/Facebook.h"
#include "startup/Main.h"
#include "tests/support/WriteFile.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"
#include "world/map/TransformationUtil.h"
#include "world/path/PathFinder.h"
#include "world/tasks/QueueManager.h"

namespace fern {

namespace {

// The side of a new player's square map, in force unless the test gives its own map_size.
constexpr int mapSize = 36;
// The time that pass counts for one step of the loop.
constexpr double secondsPerFrame = 1.0 / 30;

// Worked out at the first call and the same for the rest of the process, so villages that follow
// each other use the same path. The process id separates tests that run side by side.
std::filesystem::path root() {
    const std::filesystem::path memory = "/dev/shm";  // a hundred times as fast as a disk
    static const std::filesystem::path path =
        (exists(memory) ? memory : std::filesystem::temp_directory_path()) / ("fern-tests-" + std::to_string(getpid()));
    return path;
}

void writePackage(const std::vector<std::pair<int, std::string>>& texts) {
    std::string lines;
    for (const auto& [id, text] : texts) lines += std::to_string(id) + "#+#" + text + "\n";
    writeFile(TestVillage::package() / "lang/Lockit_EN_US.lockit", lines);
    writeFile(TestVillage::package() / "lang/lang.config", R"([{"id":"EN_US","iso":["en"],"name":"English"}])");
    writeFile(TestVillage::storage() / "options", R"({"language":"EN_US"})");
}

// What the game shows without being told by content.
constexpr const char* fixedClips[] = {"fx_shining_star_blue",
                                      "fx_shining_star_yellow",
                                      "mw_mobile_background",
                                      "tile_border",
                                      "tooltip_arrow_tutorial",
                                      "fx_hud_button_shop",
                                      "fx_hud_stash_button",
                                      "fx_hud_friend_button",
                                      "fx_hud_wand_button",
                                      "fx_hud_stonehenge_button",
                                      "fx_hud_more_games_button",
                                      "cropfield",
                                      "hillock",
                                      "fishing_pond",
                                      "squirrel_box",
                                      "squirrel_gift",
                                      "squirrel",
                                      "skunk",
                                      "dog",
                                      "dog_cage",
                                      "tooltip_magnifier",
                                      "tooltip_fishing_rod",
                                      "he",
                                      "she",
                                      "tile_collision",
                                      "fx_glow",
                                      "fx_glow_gacha",
                                      "fx_altar_gacha",
                                      "fx_shining_star",
                                      "fx_spinning_beams",
                                      "fx_glow_magic",
                                      "fx_magic_dust",
                                      "tooltip_gold",
                                      "tooltip_restock",
                                      "tooltip_rune",
                                      "tooltip_scissors",
                                      "tooltip_speed_up",
                                      "tooltip_get_rewards_balloon",
                                      "fx_confetti",
                                      "marketplace_baloon_empty",
                                      "marketplace_baloon_full",
                                      "fx_puff_small",
                                      "fx_tap_snow",
                                      "tooltip_water",
                                      "expansion_fog",
                                      "expansion_fog_water",
                                      "fog_mask",
                                      "expansion_corner",
                                      "expansion_flag",
                                      "fx_cloud_fight",
                                      "fx_cloud_fight2",
                                      "tooltip_fertilize",
                                      "tooltip_send_to_work"};

// One clip for everything: 100 high, and without a picture.
void writeClip() {
    // All animations share this one value with no frames. The bounds below go from -50 to 50
    // across and from -100 to 0 in height, so the origin is in the middle of the lower edge.
    const Value still{{"totalFrames", 0}};
    Value animations = Value::object();
    // A clip has just the animations in this list, so a test of code that plays another one needs
    // its name added here.
    for (const char* name : {"1",      "2",     "3",     "4",    "work", "stance", "in",           "idle1",
                             "walk",   "cut",   "crop",  "up",   "down", "tease",  "loading",      "stun",
                             "escape", "n",     "e",     "s",    "w",    "nw",     "ne",           "sw",
                             "se",     "idle2", "idle3", "open", "01",   "02",     "03",           "flight",
                             "run",    "cloud", "rain",  "joy",  "stay", "dig",    "walk_upwards", "walk_downwards"})
        animations.set(name, still);
    const Bytes file =
        writeAmf3({{"name", "clip"}, {"bounds", Value::list({-50, -100, 50, 0})}, {"animations", animations}});
    writeFile(TestVillage::package() / "clip.amf", {reinterpret_cast<const char*>(file.data()), file.size()});
}

// They have no pictures either.
void addParticleTextures() {
    Value library = Value::object();
    // Filed under the device's own profile, so G::device must exist before this runs.
    for (const char* name : {"dust_strong_particle", "magic_particle", "dust_particle", "sparkle_particle"})
        library.set(name, {{G::device->deviceProfile, {{"uncompressedUrl", "particle.png"}}}});
    G::device->textureMgr->loadTexturesConfigFromObject(library);
    if (!G::device->gpu) G::device->textureMgr->init();  // no context will bring the stand-in that they show
}

// The least that the setup reads, with the tutorial already over so that it does not get in the
// way of a test. The constructor lays the given members over it one by one: a given list replaces
// the whole list here and is not merged with it.
Value newPlayer() {
    return {{"map_size", Value::list({mapSize, mapSize})},
            {"game_map", Value::list()},
            {"bought_expansions", Value::list()},
            {"characteristics", Value::list()},
            {"global_effects", Value::list()},
            {"tutorial", "completed"},
            {"avatar", "she"}};
}

}  // namespace

// Replaces the one step in which a request would be turned into a message, so the calls of
// ClientToServer still run and their outcome can be read from the list.
class TestVillage::Link : public ClientToServer {
public:
    std::vector<Value> requests;

private:
    void createMsg(std::string_view type, std::string_view action, const Value& data, bool, std::string_view,
                   const Value&) override {
        // The clone keeps the data as it was at the time of the request, even if the game changes
        // the object afterwards.
        requests.push_back({{"type", type}, {"action", action}, {"data", data.clone()}});
    }
};

// Hears of content errors through the log.
class TestVillage::Reports : public ILogger {
public:
    // Keeps the single word after the mark: a line that ends in "Content error Missing in table"
    // adds "Missing". Without a further space, find returns npos and substr takes the rest of the
    // line. Other errors are passed over.
    void error(const std::string& line) override {
        constexpr std::string_view mark = "\tContent error ";
        const std::size_t place = line.find(mark);
        if (place == line.npos) return;
        const std::size_t start = place + mark.size();
        kinds.push_back(line.substr(start, line.find(' ', start) - start));
    }

    std::vector<std::string> kinds;
};

// The order matters throughout: files before the roots that point to them, G::create before its
// members are replaced, the device before clips and textures, the player state before the map, and
// the content before the final init.
TestVillage::TestVillage(const Given& given) : reports_(make<Reports>()) {
    platform::Clock::drive();
    writePackage(given.texts);
    writeClip();
    platform::Files::setRoots(package(), storage());
    // Added before the setup starts, so errors from it are caught too; the last line of the
    // constructor throws those away.
    Logger::addLogger(reports_);

    G::create();
    G::c2s = link_ = make<Link>();
    G::main = make<Main>();
    G::stage = make<platform::Stage>(1024, 768);
    // Passes the stage's frames on to the game's own signal, on which everything that moves by
    // frame depends.
    G::stage->addEventListener("enterFrame", unowned([] { G::enterFrame.dispatch(); }));
    G::device = make<lumencore::Device>(G::stage, given.gpu);
    // Still empty at this point. addClip goes on filling clips_ afterwards, here and whenever a
    // table is set, without loading it again.
    G::device->clipDataMgr->loadClipDataConfigFromObject(clips_);
    for (const char* name : fixedClips) addClip(name);
    addParticleTextures();
    G::layers = make<Layers>();
    G::uiScale->calculateScales();
    // No loader runs that could set these, so they are set by hand and code that waits for the
    // start finds it done.
    G::loaderInit = G::playerStateInit = G::rendererInit = G::hasBeenInitialized = true;
    G::languageMgr->init();

    G::playerState = newPlayer();
    for (const auto [name, value] : given.playerState.members()) G::playerState.set(name, value);
    Tutorial::setCompletedValue(G::playerState["tutorial"]);
    // Read from the merged state, so that a given map_size counts, and set before the matrices and
    // the path grid are made.
    G::cfg->setMapSize(G::playerState["map_size"][0].toInt(), G::playerState["map_size"][1].toInt());
    TransformationUtil::setTransformationMatrices();
    PathFinder::createGrid();

    G::camera = make<Camera>(G::stage);
    G::gameMgr->prepare();
    G::initNeeded();
    // One empty row for each. These defaults and the parameters below are set before the given
    // content, so that a test's own table of the same name takes their place.
    for (const auto table : {Tables::BOOST, Tables::STATE_CHANGE})
        setTable(table, {Value::object()});  // every load reads them
    setTable("parameters", {{{"id", "start_village"}, {"value", Value::list()}}});
    for (const auto [table, rows] : given.content.members())
        setTable(table, {rows.items().begin(), rows.items().end()});
    G::player->setCharacteristics(G::playerState["characteristics"]);
    G::facebook = make<Facebook>(G::main);
    G::main->init();
    // Drops what the setup itself asked and reported, so that a test sees only what it causes.
    link_->requests.clear();
    takeReports();
}

// The device, the loop and the logger are not part of G and would carry dialogs, facts, timers and
// the listener into the next village, so each is cleared by itself. link_ and reports_ are members
// and still alive while G is destroyed.
TestVillage::~TestVillage() {
    platform::Device::instance().dismissDialog();
    platform::Device::instance().facts = {};
    G::destroy();
    platform::Loop::clear();
    Logger::removeLoggerByType<Reports>();
    std::filesystem::remove_all(root());
}

std::filesystem::path TestVillage::package() { return root() / "package"; }
std::filesystem::path TestVillage::storage() { return root() / "storage"; }

// Every name leads to the same clip.amf. Anything that is not text is ignored, so setTable can
// pass the columns of a row without checking that they are there.
void TestVillage::addClip(const Value& name) {
    if (name.isText()) clips_.set(name.text(), {{G::device->deviceProfile, "clip.amf"}});
}

// Registers clips under the id and symbol_id of every row before the content is loaded, so a row
// with the id "mill" can be shown at once. The rows are then wrapped in the nesting that
// initContent takes, as a content of a single table.
void TestVillage::setTable(std::string_view table, const std::vector<Value>& rows) {
    for (const Value& row : rows) {
        addClip(row["id"]);
        addClip(row["symbol_id"]);
    }
    G::cnt->initContent({{"content", {{"tables", Value::list({{{"id", table}, {"items", Value::list(rows)}}})}}}});
}

// Gives up after 3000 frames, which is 100 seconds at 30 a second. The queue is asked again after
// the loop because it may have become idle in the very last frame.
void TestVillage::finishWork() {
    for (int frames = 0; frames < 3000 && !G::queueMgr->isIdle(); ++frames) frame();
    if (!G::queueMgr->isIdle()) throw Error("The work does not end.");
}

void TestVillage::pass(double seconds) {
    for (double left = seconds; left > secondsPerFrame; left -= secondsPerFrame) platform::Loop::step();
    platform::Loop::step();
}

const std::vector<Value>& TestVillage::requests() const { return link_->requests; }
// Hands the list over and leaves an empty one, so the next call starts counting afresh.
std::vector<std::string> TestVillage::takeReports() { return std::exchange(reports_->kinds, {}); }

int TestVillage::amountOf(std::string_view characteristic) { return G::player->status[characteristic].toInt(); }

}  // namespace fern
