/*
 * Measures what the running game costs in time, drawing and memory, as figures that a script can
 * print, note and compare. Process memory comes from the operating system, the rest from counters
 * of the game and its GPU layer.
 */
#include <fstream>
#include <unistd.h>

#include "core/events/EventBus.h"
#include "core/G.h"
#include "lumencore/Device.h"
#include "lumencore/scene/Node.h"
#include "media/SoundEffectManager.h"
#include "platform/gpu/Gpu.h"
#include "platform/stage/Bitmap.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

// The node itself counts as one, so a root with two childless children gives 3.
int countNodes(const lumencore::Node& node) {
    int count = 1;
    for (int i = 0; i < node.numChildren(); ++i) count += countNodes(*node.getChild(i));
    return count;
}

// In-game events that wait for the next request are nobody's leak: they are dropped first. Nor are sounds, which are
// read when they are first heard.
double countObjects(Playground&) {
    if (G::eventBus) G::eventBus->filterUpdate(std::numeric_limits<std::int64_t>::max(), {});
    return double(Object::livingCount() - (G::sndEffectMgr ? G::sndEffectMgr->soundsRead() : 0));
}

double residentMegabytes() {
    std::ifstream statistics("/proc/self/statm");
    double all = 0, resident = 0;
    statistics >> all >> resident;
    // The second number in statm is the resident size in pages, so 25600 pages of 4096 bytes give
    // 100.
    return resident * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

}  // namespace

extern const Words costWords = {
    .figures =
        {
            {"frame-ms", "ms", [](Playground& playground) { return playground.frameMilliseconds(); }},
            {"draw-calls", "calls",
             [](Playground& playground) {
                 // Taking a picture first makes the game draw, so that the counter is read after a
                 // drawing.
                 playground.picture();
                 return double(playground.application().gpu().figures().drawCalls);
             }},
            {"nodes", "nodes", [](Playground&) { return G::device ? double(countNodes(*G::device->rootNode)) : 0.0; }},
            {"texture-memory", "MB",
             [](Playground& playground) {
                 return double(playground.application().gpu().figures().texelBytes) / (1 << 20);
             }},
            {"memory", "MB", [](Playground&) { return residentMegabytes(); }},
            {"objects", "objects", countObjects},
        },
};

}  // namespace fern::sandbox
