/*
 * Joins the stage, the GPU context and the managers of the engine, and passes their events on to
 * the application. requestContext3d() starts the GPU side; when a context arrives the managers are
 * set up, or restored if there was one before, and only then are listeners told. A frame is
 * measured and announced here but not drawn: clear(), renderScene() and present() are left to be
 * called, and do nothing while there is no valid context. Touches go to the nodes of the scene, or
 * to the device's own listeners if they hit none.
 */
#include "lumencore/Device.h"

#include "lumencore/base/Log.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/loading/LoaderManager.h"
#include "lumencore/loading/NativeLoaders.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/material/ShaderManager.h"
#include "lumencore/render/ScenePass.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/run/Clock.h"
#include "platform/stage/Stage.h"

namespace fern::lumencore {

// The managers that take *this receive a device still under construction, so their constructors
// must not use members that are initialised after them. lastFrame_ starts at the present time, so
// the first step is counted from here and not from zero.
Device::Device(const Ref<platform::Stage>& stage, const Ref<platform::Gpu>& gpu)
    : stage(stage), gpu(gpu), nativeLoaders(make<NativeLoaders>()), loaderMgr(make<LoaderManager>(*this)),
      shaderMgr(make<ShaderManager>()), textureMgr(make<TextureManager>(*this)), materialMgr(make<MaterialManager>()),
      clipDataMgr(make<ClipDataManager>(*this)), fontMgr(make<FontManager>(*this)), rootNode(make<Node>()),
      scenePass_(std::make_unique<ScenePass>(*this)), lastFrame_(time()) {
    // No context exists yet, so this sets the sizes and the mapping and leaves the back buffer
    // alone.
    reshape();
    stage->addEventListener("activate", bind(this, &Device::onActivate));
    stage->addEventListener("deactivate", bind(this, &Device::onDeactivate));
    stage->addEventListener("resize", bind(this, &Device::reshape));
    stage->addEventListener("enterFrame", bind(this, &Device::onEnterFrame));
}

// Defaulted here, where ScenePass is a complete type, as the unique_ptr needs to delete it.
Device::~Device() = default;

// --- The context

void Device::requestContext3d() {
    // Added before the request, so that the answer is not missed, and for good, since a lost
    // context is followed by a new one.
    gpu->contextCreated.add(bind(this, &Device::onContextCreated));
    gpu->requestContext();
}

bool Device::isContextValid() const { return contextNumber_ > 0 && !gpu->isLost(); }

void Device::onContextCreated() {
    // Counted first, because isContextValid() asks for a number above 0 and reshape() sets the
    // back buffer only if it is valid.
    ++contextNumber_;
    reshape();
    if (contextNumber_ == 1) {
        textureMgr->init();
        fontMgr->init();
        return dispatch(CONTEXT_CREATED);
    }
    // From the second context on, what lived on the GPU has to be built again. The event comes
    // last, so listeners can draw with restored textures, fonts and shaders.
    loaderMgr->reset();
    textureMgr->restoreAfterContextLoss();
    fontMgr->init();
    shaderMgr->restoreAfterContextLoss();
    resetStateVariables();
    dispatch(CONTEXT_RECREATED);
}

void Device::reshape() {
    screenWidth_ = stage->stageWidth();
    screenHeight_ = stage->stageHeight();
    // Two scales and two offsets turn pixels into the range -1 to 1, with y turned upward. On a
    // screen of 1000 by 500 the point (250, 125) becomes (-0.5, 0.5).
    screenMapping_ = {2.0F / float(screenWidth_), -2.0F / float(screenHeight_), -1, 1};
    if (isContextValid()) gpu->setBackBufferSize(screenWidth_, screenHeight_);
}

// --- A frame

double Device::time() const { return platform::Clock::preciseNow() / 1000; }

void Device::onEnterFrame() {
    const double now = time();
    // The step is the whole time since the last frame, however long; it is not capped after a
    // pause.
    timeStep_ = now - lastFrame_;
    lastFrame_ = now;
    dispatch(ENTER_FRAME);
}

void Device::setClearColor(double r, double g, double b) { clearColor_ = {float(r), float(g), float(b)}; }

void Device::clear() {
    if (isContextValid()) gpu->clear(clearColor_[0], clearColor_[1], clearColor_[2]);
}

void Device::resetStateVariables() {
    if (!isContextValid()) return;
    for (int sampler = 0; sampler < 4; ++sampler) gpu->setTexture(sampler, nullptr);
    gpu->setProgram(nullptr);
    // Colours are expected to be multiplied by their alpha already, which is why the source factor
    // is one.
    gpu->setBlend(platform::BlendFactor::one, platform::BlendFactor::oneMinusSourceAlpha);
}

void Device::renderScene() {
    if (isContextValid()) scenePass_->render(*rootNode, screenWidth_, screenHeight_);
}

void Device::present() {
    if (isContextValid()) gpu->present();
}

// --- The application

void Device::onActivate() {
    isActive_ = true;
    dispatch(ACTIVATE);
}

void Device::onDeactivate() {
    isActive_ = false;
    dispatch(DEACTIVATE);
}

// A finger belongs to the node that it came down on. A tap is for what lies under it.
void Device::dispatchInputEvent(platform::TouchEvent& event) {
    if (event.type == "touchBegin") {
        // An entry left by a touch whose end did not arrive is removed, so an id has at most one
        // node.
        std::erase_if(touches_, [&](const Touch& touch) { return touch.id == event.touchPointId; });
        const Ref<Node> node = rootNode->getHitNode(event.stageX, event.stageY);
        if (node) touches_.push_back({event.touchPointId, node});
        sendTouch(node, event);
    } else if (event.type == "touchMove" || event.type == "touchEnd") {
        const auto touch = std::ranges::find(touches_, event.touchPointId, &Touch::id);
        // Moves and the end go to the node of the beginning, even if the finger has slid off it. A
        // finger that came down on nothing has no entry and yields null.
        const Ref<Node> node = touch == touches_.end() ? nullptr : touch->node;
        // The entry goes before the event is sent; node is a reference of its own and keeps the
        // node alive until then.
        if (node && event.type == "touchEnd") touches_.erase(touch);
        sendTouch(node, event);
    } else if (event.type == "touchTap") {
        // A tap is looked up afresh and does not use touches_, from which the end of the touch may
        // already have removed the finger.
        const Ref<Node> node = rootNode->getHitNode(event.stageX, event.stageY);
        if (!node) return sendTouch(nullptr, event);
        sendTouch(node, *make<NodeTouchEvent>(node, event.type, event.stageX, event.stageY));
    }
}

void Device::sendTouch(const Ref<Node>& node, platform::TouchEvent& event) {
    if (node)
        node->dispatch(std::string_view(event.type), event);
    else
        dispatch(NONE_NODE_TOUCHED, event);
}

// --- The expansion file

bool Device::expansionDownload(const std::string& b64Key) { return nativeLoaders->expansionDownload(b64Key); }

void Device::expansionDownloadedListener(const Callback<bool>& listener) {
    // The listener stays attached, so a further call adds another. Other statuses are filtered
    // out, and any level but "COMPLETED" reaches the listener as false.
    nativeLoaders->status.add(bind(this, [listener](const LoaderStatus& status) {
        if (status.code != LoaderStatus::expansionDownload) return;
        Log::print("Expansion download completed with \"" + status.level + "\"");
        listener(status.level == "COMPLETED");
    }));
}

}  // namespace fern::lumencore
