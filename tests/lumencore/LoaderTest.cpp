/*
 * Loads small files from the test scene's package and checks how loaders end, how they are found
 * again and what happens to them when the GPU context is lost. The fixture writes the files and
 * collects the names of ended loaders in one log, which the tests compare after stepping the
 * scene. Loaders stay known to the manager, so a test that repeats its work needs new names or a
 * reset.
 */
#include <gtest/gtest.h>

#include "lumencore/loading/LoaderManager.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

struct LoaderTest : ::testing::Test {
    LoaderTest() {
        scene.write("one.txt", "{\"n\":1}");
        scene.write("two.amf", writeAmf3(Value{{"n", 2}}));
        scene.write("picture.png", platform::encodePng(*make<platform::Bitmap>(2, 2, 0xffff0000)));
        // This file exists and can be read, so it fails only at decoding, unlike nothing.txt,
        // which was not written.
        scene.write("damaged.png", "no picture");
    }

    // Notes the names of loaders that end, failed ones with a mark.
    template<class T>
    Ref<T> note(const Ref<T>& loader) {
        loader->addListener(Loader::COMPLETE,
                            unowned([this](std::string_view name) { log += std::string(name) + " "; }));
        loader->addListener(Loader::ERROR, unowned([this](std::string_view name) { log += std::string(name) + "! "; }));
        return loader;
    }

    TestScene scene;
    // Taken from the scene, which therefore has to be declared first.
    LoaderManager& loaders = *scene.device->loaderMgr;
    std::string log;
};

}  // namespace

TEST_F(LoaderTest, PicturesComeFirstAndFailuresAreTold) {
    for (const bool async : {false, true}) {
        SCOPED_TRACE(async);
        log.clear();
        // The prefix keeps the loaders of the second round apart from those of the first, which
        // the manager still knows.
        const std::string way = async ? "later " : "now ";
        note(loaders.createTextLoader(way + "text", "one.txt", async))->queue();
        note(loaders.createTextLoader(way + "nothing", "nothing.txt", async))->queue();
        note(loaders.createBitmapLoader(way + "damaged", "damaged.png", async))->queue();
        note(loaders.createBitmapLoader(way + "picture", "picture.png", async))->queue();
        note(loaders.createBinaryLoader(way + "bytes", "two.amf", async))->queue();
        scene.step(4);
        // Each end is looked for by itself, so the check does not depend on their order.
        for (const char* end : {"text ", "nothing! ", "damaged! ", "picture ", "bytes "})
            EXPECT_NE(log.npos, log.find(way + end)) << end << "in " << log;

        EXPECT_EQ(1, loaders.getTextLoader(way + "text")->getJSON()["n"].toInt());
        // Loaders are found by their path as well as by their name.
        EXPECT_EQ(2, loaders.getBinaryLoader("two.amf")->getAMF3()["n"].toInt());
        EXPECT_EQ(2, loaders.getBitmapLoader("picture.png")->getBitmapData()->width());
    }
}

TEST_F(LoaderTest, UnloadingForgets) {
    const Ref<BinaryLoader> loader = note(loaders.startBinaryLoader("bytes", "two.amf", false));
    // The first load ends within this step, which leaves time to attach the listener after the
    // start.
    scene.step();
    // No new listener is attached, yet the log grows: the same loader is used again and tells its
    // listeners a second time.
    loaders.startBinaryLoader("bytes", "two.amf", false);  // at once
    EXPECT_EQ("bytes bytes ", log);
    loader->unload();
    EXPECT_FALSE(loader->isCompleted());
    EXPECT_FALSE(loaders.getLoader("bytes"));
    EXPECT_FALSE(loaders.getLoader("two.amf"));
}

TEST_F(LoaderTest, ABatchGoesOnOrStopsAtAFailure) {
    for (const bool stops : {false, true}) {
        SCOPED_TRACE(stops);
        log.clear();
        const Ref<BatchedLoader> batch = note(make<BatchedLoader>(*scene.device, "batch"));
        batch->stopOnError = stops;
        batch->addChild(loaders.createTextLoader("text", "one.txt", false));
        batch->addChild(loaders.createTextLoader("late", "late.txt", true));
        batch->load();
        // One child waits for its file, so the batch cannot have ended yet.
        EXPECT_EQ("", log);
        scene.step(3);
        // late.txt does not exist in this step. Without stopOnError the batch completes in spite
        // of the failed child.
        EXPECT_EQ(stops ? "batch! " : "batch ", log);

        scene.write("late.txt", "{\"n\":3}");
        // A stopped batch can be loaded again and completes now that the file is there.
        if (stops) batch->load();
        scene.step(3);
        EXPECT_EQ(stops ? "batch! batch " : "batch ", log);
        EXPECT_EQ(1, batch->getTextChild("text")->getJSON()["n"].toInt());
        // The next round needs the file to be missing again, and the names "text" and "late" to be
        // free.
        std::filesystem::remove(scene.package / "late.txt");
        loaders.reset();
    }
}

TEST_F(LoaderTest, OnlyWhatNobodyAsksForAgainOutlivesTheContext) {
    scene.application->loseGpuContext();
    scene.step();
    note(loaders.startTextLoader("texture", "one.txt", false));
    // Set after the start but before the next step, which is early enough for the loader to
    // survive.
    note(loaders.startTextLoader("font", "one.txt", false))->outlivesContext = true;
    const Ref<BatchedLoader> batch = note(make<BatchedLoader>(*scene.device, "batch"));
    batch->addChild(loaders.createTextLoader("library", "one.txt", true));
    // The flag is set neither on the batch nor on its child, and still the batch completes.
    batch->load();
    scene.step(3);  // the new context comes first
    EXPECT_EQ("font batch ", log);
}
