#pragma once

#include <string>

#include "lumencore/base/Notifier.h"
#include "platform/gpu/Gpu.h"

namespace fern::platform {
class Stage;
class TouchEvent;
}  // namespace fern::platform

namespace fern::lumencore {

class ClipDataManager;
class FontManager;
class LoaderManager;
class MaterialManager;
class NativeLoaders;
class Node;
class TextureManager;

// The root of the renderer: one for the whole process. It owns the scene and everything that the scene is drawn with,
// and brings it back when the GPU context was lost.
//
// A frame is `clear`, `resetStateVariables`, `renderScene`, `present`. Without a context these do nothing.
class Device : public Notifier {
public:
    static constexpr EventType CONTEXT_CREATED = "context3d_created";      // once: everything can be used
    static constexpr EventType CONTEXT_RECREATED = "context3d_recreated";  // after a loss: renew your own textures
    static constexpr EventType ENTER_FRAME = "enter_frame";                // every frame of the stage
    static constexpr EventType ACTIVATE = "activate";                      // the application is in the foreground again
    static constexpr EventType DEACTIVATE = "deactivate";
    static constexpr EventType NONE_NODE_TOUCHED = "none_node_touched";      // with the stage's `TouchEvent`
    static constexpr EventType ALL_TEXTURES_UPLOADED = "textures_restored";  // the last pending texture is there

    Device(const Ref<platform::Stage>& stage, const Ref<platform::Gpu>& gpu);
    ~Device() override;

    const Ref<platform::Stage> stage;
    const Ref<platform::Gpu> gpu;
    const Ref<NativeLoaders> nativeLoaders;
    const Ref<LoaderManager> loaderMgr;
    const Ref<TextureManager> textureMgr;
    const Ref<MaterialManager> materialMgr;
    const Ref<ClipDataManager> clipDataMgr;
    const Ref<FontManager> fontMgr;
    const Ref<Node> rootNode;
    // "HIGH_QUALITY", "MEDIUM_QUALITY" or "LOW_QUALITY": which files the libraries take.
    std::string deviceProfile;

    void requestContext3d();
    bool isContextValid() const;
    bool isActive() const { return isActive_; }  // in the foreground

    int screenWidth() const { return screenWidth_; }
    int screenHeight() const { return screenHeight_; }
    double time() const;                           // seconds since the process started, at this moment
    double timeStep() const { return timeStep_; }  // seconds between the last two frames

    void setClearColor(double r = 0.3, double g = 0.4, double b = 0.5);
    void clear();
    void resetStateVariables();
    void renderScene();
    void present();

    // Sends a touch to the node that it is for.
    void dispatchInputEvent(platform::TouchEvent& event);
};

}  // namespace fern::lumencore
