#include "tests/bench/FrameLog.h"

#include <ctime>
#include <dlfcn.h>
#include <utility>

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/Device.h"
#include "lumencore/scene/Node.h"
#include "lumencore/text/Text.h"
#include "platform/gpu/Gpu.h"
#include "platform/stage/DisplayRenderer.h"

namespace {

thread_local int allocations = 0;
thread_local long objects = 0;
thread_local bool madeObject = false;

// Between two allocations there are more only when one was made.
void countObjects() { madeObject |= std::exchange(objects, fern::Object::livingCount()) < fern::Object::livingCount(); }

}  // namespace

// Counts, and leaves the rest to the allocator that the game uses.
void* operator new(std::size_t size) {
    static const auto allocate = reinterpret_cast<void* (*)(std::size_t)>(dlsym(RTLD_NEXT, "_Znwm"));
    ++allocations;
    countObjects();
    return allocate(size);
}

// The transfer of a request is an object too, only not one of ours.
extern "C" void* curl_easy_init() {
    static const auto init = reinterpret_cast<void* (*)()>(dlsym(RTLD_NEXT, "curl_easy_init"));
    madeObject = true;
    return init();
}

namespace fern::bench {

namespace {

double threadSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

void gatherTexts(const lumencore::Node& node, std::string& texts) {
    for (int i = 0; i < node.numRenderables(); ++i)
        if (const auto text = refCast<lumencore::Text>(node.getRenderable(i))) texts += text->text();
    for (int i = 0; i < node.numChildren(); ++i) gatherTexts(*node.getChild(i), texts);
}

}  // namespace

FrameLog::FrameLog(sandbox::Playground& playground) : playground_(playground) {
    platform::DisplayRenderer::update(playground.stage());  // what it has missed
    playground.afterFrame = [this] { endFrame(); };
    gatherTexts(*G::device->rootNode, texts_);
    beginFrame();
}

void FrameLog::beginFrame() {
    countObjects();
    madeObject = false;
    allocations = 0;
    beginning_ = threadSeconds();
}

void FrameLog::endFrame() {
    platform::DisplayRenderer::update(playground_.stage());  // it is not the GPU that paints the display list
    const double seconds = threadSeconds() - beginning_;
    const int allocated = allocations;
    countObjects();
    const bool beganSomething = madeObject;

    std::string texts;
    gatherTexts(*G::device->rootNode, texts);
    if (G::popwMgr->showsWindow()) window_ = G::popwMgr->getCurrentPopupType();
    frames_.push_back({.seconds = seconds,
                       .allocations = allocated,
                       .drawCalls = playground_.application().gpu().figures().drawCalls,
                       .changesText = std::exchange(texts_, texts) != texts,
                       .beginsSomething = beganSomething,
                       .window = window_});
    beginFrame();
}

}  // namespace fern::bench
