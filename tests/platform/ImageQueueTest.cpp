/*
 * Runs loaders through a queue over a temporary directory that holds one readable and one broken
 * picture. Loaders and queue write what they report into one shared string, so comparing it checks
 * both what happened and in which order.
 */
#include <gtest/gtest.h>

#include "platform/io/ImageDecoder.h"
#include "platform/io/ImageQueue.h"
#include "platform/run/Loop.h"

using namespace fern;
using namespace fern::platform;
namespace fs = std::filesystem;

namespace {

class ImageQueueTest : public testing::Test {
protected:
    ImageQueueTest() {
        const StorageDirectory writable(root);
        writable.write("good.png", encodePng(*make<Bitmap>(3, 2, 0xFF336699)));
        writable.writeText("broken.png", "no picture");
        Files::setRoots(root, root);
        queue->failed.add(unowned([this] { heard += "queue "; }));
        queue->start();
    }
    ~ImageQueueTest() override { fs::remove_all(root); }

    // A loaded picture is reported by its width, so good.png shows up as "3 ", also when it comes
    // in as the alternate.
    Ref<ImageLoader> loader(const std::string& url, const std::string& alternate = {}) {
        const Ref<ImageLoader> result = make<ImageLoader>(url, alternate);
        result->completed.add(
            unowned([this](const Ref<Bitmap>& picture) { heard += std::to_string(picture->width()) + " "; }));
        result->failed.add(unowned([this] { heard += "failed "; }));
        return result;
    }
    // Whatever was reported before the call is dropped; the result covers just these five frames.
    std::string afterFrames() {
        heard.clear();
        for (int i = 0; i < 5; ++i) Loop::step();
        return heard;
    }

    // The process id keeps test runs at the same time out of each other's directory.
    const fs::path root = fs::path(testing::TempDir()) / ("fern-images-" + std::to_string(getpid()));
    const Ref<ImageQueue> queue = make<ImageQueue>("mainLoader", 1);
    std::string heard;
};

}  // namespace

TEST_F(ImageQueueTest, LoadsInOrderAndAgain) {
    const Ref<ImageLoader> good = loader("good.png"), broken = loader("broken.png"),
                           mended = loader("missing.png", "good.png");
    queue->append(good);
    queue->append(broken);
    // Added with false, this loader reports nothing during the five frames and stays `ready`. The
    // prepend further down brings its "3 ".
    queue->append(mended, false);
    EXPECT_EQ("3 failed queue ", afterFrames());
    EXPECT_EQ(good, ImageLoader::find("good.png"));
    EXPECT_EQ(ImageLoader::State::ready, mended->state());

    // A loader that has finished or failed can load again and reports again, and the queue repeats
    // its failure too.
    good->load();
    broken->load();
    queue->prepend(mended);
    EXPECT_EQ("3 failed queue 3 ", afterFrames());

    queue->dispose();
    // The test still holds the loader, but a disposed queue takes it out of the lookup, and
    // loading it has no effect any more.
    EXPECT_FALSE(ImageLoader::find("good.png"));
    good->load();
    EXPECT_EQ("", afterFrames());
}
