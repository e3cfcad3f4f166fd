#pragma once

#include "platform/gpu/DisplayLayer.h"
#include "platform/gpu/GlObjects.h"

namespace fern::platform {

class Window;

// The GPU of the application's window.
class GlGpu final : public Gpu {
public:
    GlGpu(Window& window, Stage& stage);

    void requestContext() override { requested_ = true; }
    bool isLost() const override { return !announced_; }
    std::string driverInfo() const override { return isLost() ? "Disposed" : context_->driver(); }
    int largestTexture() const override { return context_->largestTexture(); }
    bool readsBlocks() const override { return context_->readsBlocks(); }

    void setBackBufferSize(int width, int height) override;
    void clear(float red, float green, float blue, float alpha) override;
    void present() override;

    Ref<GpuTexture> createTexture(int width, int height, TextureFormat format) override;
    void createTextureLater(int width, int height, TextureFormat format,
                            const Callback<const Ref<GpuTexture>&>& done) override;
    Ref<VertexBuffer> createVertexBuffer(int vertices, int wordsPerVertex) override;
    Ref<IndexBuffer> createIndexBuffer(int indices) override;
    Ref<GpuProgram> createProgram(const std::string& vertexCode, const std::string& fragmentCode) override;

    void setProgram(const Ref<GpuProgram>& program) override;
    void setTexture(int sampler, const Ref<GpuTexture>& texture) override;
    void setBlend(BlendFactor source, BlendFactor destination) override;
    void setVertexInput(int slot, const Ref<VertexBuffer>& buffer, int offsetWords, VertexForm form) override;
    void clearVertexInput(int slot) override;
    void setVertexConstants(int first, std::span<const float> values) override;
    void setFragmentConstants(int first, std::span<const float> values) override;
    void drawTriangles(const Ref<IndexBuffer>& indices, int firstIndex, int triangles) override;

    const Figures& figures() const override { return shown_; }

    // --- For the application
    void setVisible(bool visible);                  // nothing is drawn while nobody looks
    void loseContext();                             // with everything that was made in it
    void beginFrame();                              // remakes a lost context, and tells the game of a new one
    void finishFrame();                             // shows the display list by itself while the game draws nothing
    void showPicture();                             // hands what was presented to the screen
    void forgetPicture() { isLastShown_ = false; }  // the system may have covered it
    Ref<Bitmap> capture();
    int drawnPictures() const { return drawnPictures_; }
    std::size_t sentBytes() const { return context_->sentBytes(); }  // since the context was made

private:
    // What the game has set. It reaches the context when something is drawn.
    struct State {
        struct Input {
            Ref<GlVertexBuffer> buffer;
            int offsetWords = 0;
            VertexForm form = VertexForm::float1;
            bool operator==(const Input&) const = default;
        };
        Ref<GlProgram> program;
        GlProgram::Constants constants;
        std::array<Ref<GlTexture>, 4> textures;
        std::array<Input, 5> inputs;
        BlendFactor source = BlendFactor::one;
        BlendFactor destination = BlendFactor::zero;
        bool operator==(const State&) const = default;
    };
    // Some triangles, and all that they are drawn with.
    struct Call {
        State state;
        Ref<GlIndexBuffer> indices;
        int firstIndex;
        int triangles;
        bool operator==(const Call&) const = default;
    };
    struct Picture {
        std::array<float, 4> background{0, 0, 0, 1};
        std::vector<Call> calls;
        bool operator==(const Picture&) const = default;
    };
    bool isDrawing() const { return isVisible_ && !context_->isLost(); }
    void enterContext();
    void apply(const State& state);
    void draw(const Picture& picture, std::size_t firstCall);
    void drawWhatWaits();
    void forgetCalls();
    void composePicture();
    void drawUnlessShown();

    Window& window_;
    Ref<GlContext> context_;
    DisplayLayer displayLayer_;
    State state_;
    // A picture is drawn when it is complete, or before anything changes that it uses.
    Picture picture_;
    std::size_t drawnCalls_ = 0;
    Picture last_;
    std::size_t lastChanges_ = 0;  // how many the context had seen when it was drawn
    bool isLastShown_ = false;
    int drawnPictures_ = 0;
    bool isLastInBuffer_ = false;  // it can be read back, until the buffer goes to the screen
    Figures running_;
    Figures shown_;
    bool isVisible_ = true;
    bool requested_ = false;
    bool announced_ = false;     // the game knows of the context
    bool gamePresents_ = false;  // the game has drawn in this context
    bool pictureWaits_ = false;
};

}  // namespace fern::platform
