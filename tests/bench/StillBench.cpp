/*
 * Lets a script reach a settled village and measures what an idle scene still costs: kilobytes
 * sent to the GPU per frame, then pictures drawn in one second under an open popup.
 */
#include "platform/gpu/GlGpu.h"
#include "sandbox/driver/Script.h"
#include "tests/bench/Bench.h"

using namespace fern;
using namespace fern::sandbox;

namespace {

// What a phone does while its player only looks.
const Bench still([] {
    Script script("bench-still");
    script.play("until village");
    script.play("settle");
    platform::Application& application = script.playground().application();
    const auto& gpu = static_cast<const platform::GlGpu&>(application.gpu());
    application.setDrawing(true);
    script.play("wait 1");

    int frames = 0;
    script.playground().afterFrame = [&] { ++frames; };
    // The total already holds what loading has sent, so the report uses the difference over three
    // seconds, divided by the frames counted meanwhile.
    const std::size_t sent = gpu.sentBytes();
    script.play("wait 3");
    Bench::report("sent-kb", double(gpu.sentBytes() - sent) / frames / 1024, "KB");

    script.play("open OptionsPopup");
    script.play("wait 3");
    const int drawn = gpu.drawnPictures();
    script.play("wait 1");
    Bench::report("still-pictures", gpu.drawnPictures() - drawn);
});

}  // namespace
