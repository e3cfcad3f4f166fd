#include <fstream>
#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/widgets/GUITextField.h"
#include "link/ClientToServer.h"
#include "lumencore/scene/Node.h"
#include "media/Layers.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "startup/Main.h"
#include "startup/MobileLoader.h"
#include "tests/support/LinkedGame.h"

using namespace fern;
namespace fs = std::filesystem;

namespace {

void write(const fs::path& file, std::string_view text) { std::ofstream(file, std::ios::binary) << text; }

// A comic of four seconds whose one picture is missing.
void writeComic(const fs::path& package) {
    constexpr int frames = 120;
    const Value zeros = Value::list(std::vector<Value>(frames, 0));
    const Value page{{"totalFrames", frames},
                     {"vertexData", Value::list()},
                     {"frameTexture", Value::list(std::vector<Value>(frames, "page"))},
                     {"frameVertexRangeBegin", zeros},
                     {"frameVertexRangeLength", zeros},
                     {"frameIndexRangeBegin", zeros},
                     {"frameIndexRangeLength", zeros},
                     {"labels", Value::list({Value::list({10, "txt_start_01"}), Value::list({100, "txt_end_01"})})}};
    const Bytes clip = writeAmf3(
        {{"name", "intro_mw"}, {"bounds", Value::list({-300, -200, 300, 200})}, {"animations", {{"1", page}}}});
    write(package / "our_intro/comic.amf", {reinterpret_cast<const char*>(clip.data()), clip.size()});
    write(package / "our_intro/config/clipLibrary.cfg", R"({"intro_mw":{"HIGH_QUALITY":"our_intro/comic.amf"}})");
    write(package / "our_intro/config/texturesLibrary.cfg",
          R"({"page":{"HIGH_QUALITY":{"uncompressedUrl":"our_intro/page.png"}}})");
}

void beNew(LinkedGame& game) { game.server.change("AP-GP-tester", {{"avatar", ""}}); }

const lumencore::Node& comic() { return *G::layers->introLayer->getChild(0); }
bool isComicShown() { return G::layers && G::layers->introLayer->numChildren() > 0; }

void tap(LinkedGame& game, int x, int y) {
    game.application->touchDown(0, x, y);
    game.application->touchUp(0, x, y);
    game.application->step();
}

}  // namespace

// Whatever the package lacks, the player is told and the game goes on, or it does without.
TEST(Start, NeverEndsInAStillPicture) {
    struct {
        const char* file;
        const char* damage;  // null: it is missing
        int questions;
    } cases[] = {
        {"config/flashvars.amf", nullptr, 1},
        {"config/flashvars.amf", "?", 1},
        {"our_assets/config/fontsLibrary.cfg", nullptr, 1},
        {"our_assets/config/fontsLibrary.cfg", "{", 1},
        {"textures/popups_ios/image_map.amf", "?", 1},
        {"splash_fh.png", "?", 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.file);
        std::string whole;
        LinkedGame game([&](LinkedGame& opening) {
            const fs::path file = opening.folder / "package" / c.file;
            std::ifstream in(file, std::ios::binary);
            whole.assign(std::istreambuf_iterator<char>(in), {});
            fs::remove(file);
            if (c.damage) write(file, c.damage);
        });
        game.beforeAnswer = [&] { write(game.folder / "package" / c.file, whole); };
        game.start();
        EXPECT_TRUE(Main::gameStarted);
        EXPECT_EQ(c.questions, game.questions);
    }
}

TEST(Start, LeavesNothingBehind) {
    WeakRef<Main> main;
    {
        LinkedGame game;
        game.start();
        main = G::main;
    }
    EXPECT_FALSE(main.alive());
}

TEST(Start, WaitsForANewerGame) {
    LinkedGame game;
    G::newVersionAvailable = true;
    game.play(10);
    EXPECT_TRUE(G::isGameInitialized() && G::rendererInit);
    EXPECT_FALSE(G::hasBeenInitialized);
    EXPECT_FALSE(MobileLoader::isShown());
}

TEST(Start, NewPlayersSeeTheComicOnce) {
    LinkedGame game([](LinkedGame& opening) {
        beNew(opening);
        writeComic(opening.folder / "package");
    });
    int villages = 0;
    ASSERT_TRUE(game.playUntil(isComicShown));
    G::main->gameInitialized.add(unowned([&] { ++villages; }));
    EXPECT_TRUE(game.playUntil([] { return comic().numChildren() == 1; }, 2));  // a caption
    game.application->sendToBackground();
    game.play(10);
    game.application->returnToForeground();
    EXPECT_EQ(1, comic().numChildren());  // the comic has waited
    EXPECT_TRUE(game.playUntil([] { return comic().numChildren() == 0; }, 4));
    EXPECT_TRUE(game.playUntil([] { return !isComicShown(); }, 2));
    game.build();
    EXPECT_EQ(1, villages);
}

TEST(Start, AVillageThatWasBuiltBehindTheQuestionEndsLikeAnyOther) {
    LinkedGame game([](LinkedGame& opening) {
        beNew(opening);
        writeComic(opening.folder / "package");
    });
    ASSERT_TRUE(game.playUntil(isComicShown));
    int endings = 0;
    G::c2s->gameWillReload.add(unowned([&] { ++endings; }));
    G::c2s->onFail();
    game.beforeAnswer = [&] {
        while (!Main::gameStarted) game.application->step();
    };
    ASSERT_TRUE(game.playUntil([&] { return game.questions == 1 && !G::c2s->isReconnecting(); }));
    EXPECT_EQ(1, endings);
}

TEST(Start, ASecondTapSkipsTheComicWhereverItFalls) {
    LinkedGame game([](LinkedGame& opening) {
        beNew(opening);
        writeComic(opening.folder / "package");
    });
    ASSERT_TRUE(game.playUntil([] { return isComicShown() && comic().numChildren() == 1; }));
    const lumencore::Node& skipLabel = *G::layers->introLayer->getChild(1);
    tap(game, 10, 10);
    EXPECT_TRUE(skipLabel.isVisible());
    game.play(3.1);
    EXPECT_FALSE(skipLabel.isVisible());
    tap(game, 10, 10);
    EXPECT_TRUE(isComicShown());
    tap(game, 300, 200);
    EXPECT_FALSE(isComicShown());
    game.build();
}

TEST(Start, AMissingComicIsPassedOver) {
    for (const char* library : {"{}", R"({"intro_mw":{"HIGH_QUALITY":"missing.amf"}})"}) {
        LinkedGame game([&](LinkedGame& opening) {
            beNew(opening);
            write(opening.folder / "package/our_intro/config/clipLibrary.cfg", library);
        });
        game.start();
        EXPECT_TRUE(Main::gameStarted);
    }
}
