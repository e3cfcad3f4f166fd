#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "lumencore/base/Notifier.h"

namespace fern::platform {
class Gpu;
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
class ScenePass;
class ShaderManager;
class TextureManager;

// The root of the renderer: one for the whole process. It owns the scene and everything that the scene is drawn with,
// and brings it back when the GPU context was lost.
//
// A frame is `clear`, `resetStateVariables`, `renderScene`, `present`. Without a context these do nothing.
class Device : public Notifier {
public:
    static constexpr EventType CONTEXT_CREATED = "context3d_created";        // once: everything can be used
    static constexpr EventType CONTEXT_RECREATED = "context3d_recreated";    // after a loss: renew your own textures
    static constexpr EventType ENTER_FRAME = "enter_frame";                  // every frame of the stage
    static constexpr EventType ACTIVATE = "activate";                        // back in the foreground
    static constexpr EventType DEACTIVATE = "deactivate";                    // gone to the background
    static constexpr EventType NONE_NODE_TOUCHED = "none_node_touched";      // with the stage's `TouchEvent`
    static constexpr EventType ALL_TEXTURES_UPLOADED = "textures_restored";  // the last pending texture is there

    Device(const Ref<platform::Stage>& stage, const Ref<platform::Gpu>& gpu);
    ~Device() override;

    const Ref<platform::Stage> stage;
    const Ref<platform::Gpu> gpu;

    // "HIGH_QUALITY", "MEDIUM_QUALITY" or "LOW_QUALITY": which files the libraries take.
    std::string deviceProfile;

    const Ref<NativeLoaders> nativeLoaders;
    const Ref<LoaderManager> loaderMgr;
    const Ref<ShaderManager> shaderMgr;
    const Ref<TextureManager> textureMgr;
    const Ref<MaterialManager> materialMgr;
    const Ref<ClipDataManager> clipDataMgr;
    const Ref<FontManager> fontMgr;
    const Ref<Node> rootNode;

    void requestContext3d();
    bool isContextValid() const;
    int contextNumber() const { return contextNumber_; }  // grows with every context; 0 before the first
    bool isActive() const { return isActive_; }           // in the foreground

    int screenWidth() const { return screenWidth_; }
    int screenHeight() const { return screenHeight_; }
    // From pixels to the GPU's coordinates: factors, then offsets.
    const std::array<float, 4>& screenMapping() const { return screenMapping_; }
    double time() const;                           // seconds since the process started, at this moment
    double timeStep() const { return timeStep_; }  // seconds between the last two frames

    void setClearColor(double r = 0.3, double g = 0.4, double b = 0.5);
    void clear();
    void resetStateVariables();
    void renderScene();
    void present();

    // Sends a touch to the node that it is for.
    void dispatchInputEvent(platform::TouchEvent& event);

    // False when there is no expansion file to download. Listeners stay for all later downloads, and hear whether one
    // succeeded.
    bool expansionDownload(const std::string& b64Key);
    void expansionDownloadedListener(const Callback<bool>& listener);

private:
    struct Touch {
        int id;
        Ref<Node> node;  // which took it
    };

    void onContextCreated();
    void reshape();
    void onEnterFrame();
    void onActivate();
    void onDeactivate();
    void sendTouch(const Ref<Node>& node, platform::TouchEvent& event);  // or tells that it is for no node

    std::unique_ptr<ScenePass> scenePass_;
    std::vector<Touch> touches_;
    std::array<float, 3> clearColor_ = {1, 1, 1};
    int contextNumber_ = 0;
    int screenWidth_ = 0;
    int screenHeight_ = 0;
    std::array<float, 4> screenMapping_;
    double lastFrame_;
    double timeStep_ = 0;
    bool isActive_ = true;
};

}  // namespace fern::lumencore
