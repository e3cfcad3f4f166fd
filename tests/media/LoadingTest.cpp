/*
 * Tests what players see while things load: the loading screen, pictures that arrive late, loaders
 * that give up and the spinner with its text. Each test builds a village and moves its clock on
 * with pass(), so waiting and retrying take no real time. Children of the stage are counted
 * against the number present at the start, which keeps the tests independent of what else the
 * village puts there.
 */
#include <fstream>
#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/display/VekTextFieldNew.h"
#include "hud/MobileUIScale.h"
#include "media/AssetManager.h"
#include "media/LoadingManager.h"
#include "media/Spinner.h"
#include "media/VekLoader.h"
#include "platform/io/ImageDecoder.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Stage.h"
#include "startup/Main.h"
#include "startup/MobileLoader.h"
#include "tests/support/TestVillage.h"
#include "world/map/MapBuilder.h"

using namespace fern;

TEST(MobileLoader, WaitsForAllAndClosesOnce) {
    TestVillage village;
    G::uiScale->calculateScales();
    const int others = G::stage->childCount();
    int completed = 0;
    G::main->loadingBarCompleted.add(unowned([&] { ++completed; }));

    MobileLoader::createWaitingForVillageInit();
    MobileLoader::createWaitingForTextures();  // nothing is under way: that is no reason to wait
    // Both waits share one loading screen, so the stage gains a single child.
    EXPECT_EQ(others + 1, G::stage->childCount());
    EXPECT_FALSE(G::main->isLoadingBarCompleted);
    village.pass(20);
    // Time alone does not close it, however long it takes; only the signal does.
    EXPECT_TRUE(MobileLoader::isShown());

    G::mapBuilder->villageInited.dispatch();
    // After 20 seconds on screen it closes within the dispatch itself, without another step.
    EXPECT_FALSE(MobileLoader::isShown());
    EXPECT_EQ(others, G::stage->childCount());
    EXPECT_EQ(1, completed);

    MobileLoader::createWaitingForVillageInit();
    G::mapBuilder->villageInited.dispatch();
    village.pass(0.5);  // at 33 milliseconds a step
    // Here the signal comes at once, and the screen stays up for a while all the same, so that it
    // does not merely flash by.
    EXPECT_TRUE(MobileLoader::isShown());
    village.pass(3);
    EXPECT_EQ(2, completed);
}

TEST(MobileLoader, TakesItsLayoutFromTheContent) {
    TestVillage village(
        {.content = {{"c_parameters", Value::list({{{"id", "loader_config"},
                                                    {"value", Value::list({Value::list({"logo_y", -200})})}}})}}});
    const Value layout = MobileLoader::getLoaderConfig();
    EXPECT_EQ(-200, layout["logo_y"].toInt());
    // The content sets logo_y only; the background comes from the defaults, so the two are merged
    // entry by entry.
    EXPECT_EQ("loader_bg_ipad", layout["background"].text());
}

TEST(AssetManager, FetchesAPictureForAllWhoWantIt) {
    TestVillage village;
    G::loadMgr->start();
    const auto first = make<platform::Sprite>(), second = make<platform::Sprite>();
    int arrivals = 0;
    const Callback<> arrived = unowned([&] { ++arrivals; });
    for (const auto& container : {first, second}) G::assetMgr->loadImageToContainer("ship.png", container, arrived);
    EXPECT_EQ(1, first->childCount());  // something turns
    // The file does not exist yet, so the attempts made in this time fail and the loader has to
    // keep trying.
    village.pass(2.5);

    std::filesystem::create_directories(TestVillage::package() / "images_mobile");
    const auto png = platform::encodePng(platform::Bitmap(3, 2));
    std::ofstream(TestVillage::package() / "images_mobile/ship.png", std::ios::binary)
        .write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
    village.pass(2);
    for (const auto& container : {first, second}) {
        // Still one child: the picture has taken the place of what was turning, not joined it.
        ASSERT_EQ(1, container->childCount());
        EXPECT_EQ(3, container->childAt(0)->width());
    }
    // Both requests pass the same callback, and it is called once for the two of them.
    EXPECT_EQ(1, arrivals);
    EXPECT_EQ(std::vector<std::string>{"loading_error"}, village.takeReports());  // however often it fails
}

TEST(VekLoader, GivesUpAfterThirtyRetries) {
    TestVillage village;
    G::loadMgr->start();
    const auto loader = make<VekLoader>("nowhere.png");
    int failures = 0, attempts = 0;
    loader->failed.add(unowned([&] { ++failures; }));
    // The inner loader reports each failed attempt, the outer one only the final failure.
    loader->getLoader()->failed.add(unowned([&] { ++attempts; }));
    loader->load();
    village.pass(25);
    EXPECT_EQ(0, failures);
    village.pass(15);
    EXPECT_EQ(1, failures);
    // The first attempt and 30 retries.
    EXPECT_EQ(31, attempts);
}

TEST(Spinner, ShowsTheLatestTextOfWhatIsAwaited) {
    TestVillage village({.texts = {{4617, "Pictures"}}});
    const int others = G::stage->childCount();
    // The text lies on top of the spinner, so it is the stage's last child. When the last child is
    // no text field, the cast gives null and the result is empty.
    const auto shownText = [] {
        const int last = G::stage->childCount() - 1;
        const auto text = refCast<VekTextFieldNew>(G::stage->childAt(last));
        return text ? text->text() : "";
    };
    struct {
        bool shows;
        int category;
        // Two children are the spinner and its text, one is the spinner alone.
        int children;
        // Showing a category again makes it the latest, and one without a text of its own leaves
        // the text as it was. Hiding the content brings "Pictures" back. Hiding ANY_CATEGORY takes
        // that text along too, so hiding the assets afterwards changes nothing, and the spinner
        // stays until EMPTY_CATEGORY is hidden.
        const char* text;
    } steps[] = {
        {true, Spinner::CONTENT_CATEGORY, 2, "Downloading content..."},
        {true, Spinner::EMPTY_CATEGORY, 2, "Downloading content..."},
        {true, Spinner::ASSETS_CATEGORY, 2, "Pictures"},
        {true, Spinner::CONTENT_CATEGORY, 2, "Downloading content..."},
        {true, Spinner::ANY_CATEGORY, 2, "Downloading content..."},
        {false, Spinner::CONTENT_CATEGORY, 2, "Pictures"},
        {false, Spinner::ANY_CATEGORY, 1, ""},
        {false, Spinner::ASSETS_CATEGORY, 1, ""},
        {false, Spinner::EMPTY_CATEGORY, 0, ""},
    };
    for (const auto& step : steps) {
        step.shows ? Spinner::showCategory(step.category) : Spinner::hide(step.category);
        EXPECT_EQ(others + step.children, G::stage->childCount());
        EXPECT_EQ(step.text, shownText());
    }
}
