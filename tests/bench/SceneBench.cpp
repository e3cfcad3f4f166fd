/*
 * Measures the renderer on a full map of 2500 playing clips, in two ways. `scenePass` times
 * `renderScene` on an `IdleGpu` against `BareLoop`, which only transforms the vertices.
 * `wholeFrame` draws on the application's GPU and compares the result with `BarePicture`, which
 * sends the same quads by hand. `fillMap` builds the scene for both, from the places and vertices
 * that the bare versions use too.
 */
#include <memory>

#include "lumencore/clips/Clip.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Node.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/gpu/Gpu.h"
#include "platform/run/Application.h"
#include "platform/stage/Stage.h"
#include "tests/bench/BareLoop.h"
#include "tests/bench/Bench.h"
#include "tests/support/IdleGpu.h"

using namespace fern;
using namespace fern::bench;
using namespace fern::lumencore;

namespace {

// Opaque, with a colour of its own for each texture. The largest product, 7 * 0x1f2f3f = 0xda4ab9,
// stays within 24 bits and so leaves the alpha alone.
std::uint32_t textureColor(int texture) { return 0xff000000 | std::uint32_t(texture) * 0x1f2f3f; }

Value clipFile(const std::string& texture) {
    Value vertices = Value::list();
    // Vertices for two frames of 16. They look alike, since `vertexOfClip` repeats after four, but
    // they lie in ranges of their own, so a playing clip moves from one range to the other.
    for (int i = 0; i < 2 * VERTICES; ++i) {
        const Vertex vertex = vertexOfClip(i);
        for (const float number : {vertex.x, vertex.y, vertex.u, vertex.v, vertex.alpha}) vertices.push(double(number));
    }
    // The second frame begins at vertex 16. Four quads take 16 vertices and, with two triangles
    // each, 24 indices.
    const Value animation{{"totalFrames", 2},
                          {"vertexData", vertices},
                          {"frameVertexRangeBegin", Value::list({0, VERTICES})},
                          {"frameVertexRangeLength", Value::list({QUADS * 4, VERTICES})},
                          {"frameIndexRangeLength", Value::list({QUADS * 6, QUADS * 6})},
                          {"frameTexture", Value::list({texture, texture})}};
    return {{"name", texture}, {"bounds", Value::list({0, 0, 20, 20})}, {"animations", {{"idle", animation}}}};
}

// A full map: every object plays, and the whole map moves.
void fillMap(Device& device, const Ref<Node>& map) {
    // One `ClipData` for each texture, shared by all the objects that show it.
    std::vector<Ref<ClipData>> clips;
    for (int i = 0; i < TEXTURES; ++i) {
        const std::string name = "texture" + std::to_string(i);
        device.textureMgr->createTextureBitmapData(name, make<platform::Bitmap>(2, 2, textureColor(i)));
        clips.push_back(make<ClipData>());
        clips.back()->fromObject(clipFile(name), *device.textureMgr);
    }
    map->setSortingEnabled(true);
    for (int i = 0; i < NODES; ++i) {
        // Fifty to a row: object 51 stands at 20, 15 and the last at 980, 735, all within a stage
        // of 1024 by 768. The textures run 0, 5, 2, 7, 4, 1, 6, 3, so two objects in succession
        // never share one.
        const Place place(i);
        const Ref<Node> node = make<Node>();
        node->setPosition(place.x, place.y);
        const Ref<Clip> clip = make<Clip>(clips[std::size_t(place.texture)], device.materialMgr->materialBasicDefault);
        clip->playAnimation("idle");
        node->addRenderable(clip);
        map->addChild(node);
    }
    device.rootNode->addChild(map);
}

const Bench scenePass([] {
    const Ref<Device> device = make<Device>(make<platform::Stage>(1024, 768), make<IdleGpu>());
    device->requestContext3d();
    const Ref<Node> map = make<Node>();
    fillMap(*device, map);

    int shift = 0;
    const double pass = Bench::secondsOf([&] {
        // Goes through 0 to 19 as `BareLoop::seconds` does, so that the map stands elsewhere in
        // each pass.
        map->setX(shift++ % 20);
        device->renderScene();
    });
    Bench::report("scene-pass-ratio", pass / BareLoop::seconds());
});

// The same picture without a renderer: vertices sent, and one call an object.
class BarePicture {
public:
    explicit BarePicture(platform::Gpu& gpu) : gpu_(gpu) {
        for (int i = 0; i < TEXTURES; ++i) {
            textures_.push_back(gpu.createTexture(2, 2));
            textures_.back()->upload(*make<platform::Bitmap>(2, 2, textureColor(i)));
        }
        std::vector<std::uint16_t> indices;
        // The corners run top left, top right, bottom left, bottom right, so the two triangles
        // share the edge from 1 to 2. The highest index is 2500 * 4 * 4 - 1 = 39999, which still
        // fits 16 bits; a map with over 65536 vertices would not.
        for (int i = 0; i < NODES * QUADS; ++i)
            for (const int corner : {0, 1, 2, 1, 2, 3}) indices.push_back(std::uint16_t(i * 4 + corner));
        indices_->upload(indices, 0);
    }

    void draw(float x) {
        loop_.run(x);
        const std::vector<Vertex>& vertices = loop_.result();
        // The buffer counts in words of 32 bits, so the vertices are passed as such, `WORDS` to a
        // vertex.
        vertices_->refill({reinterpret_cast<const std::uint32_t*>(vertices.data()), vertices.size() * WORDS});

        gpu_.clear(1, 1, 1);
        gpu_.setProgram(program_);
        // The blend for colours already multiplied by their alpha.
        gpu_.setBlend(platform::BlendFactor::one, platform::BlendFactor::oneMinusSourceAlpha);
        // The position starts at word 0 of a vertex and the texture coordinates at word 2. The
        // shader has no input for the alpha.
        gpu_.setVertexInput(0, vertices_, 0, platform::VertexForm::float2);
        gpu_.setVertexInput(1, vertices_, 2, platform::VertexForm::float2);
        for (int i = 0; i < NODES; ++i) {
            gpu_.setTexture(0, textures_[std::size_t(Place(i).texture)]);
            // Object `i` owns 24 indices from `i * 24` on, which make 8 triangles.
            gpu_.drawTriangles(indices_, i * QUADS * 6, QUADS * 2);
        }
        gpu_.present();
    }

private:
    static constexpr int WORDS = sizeof(Vertex) / 4;

    // Declared before the buffers and the program, whose initialisers call it.
    platform::Gpu& gpu_;
    BareLoop loop_;
    std::vector<Ref<platform::GpuTexture>> textures_;
    const Ref<platform::VertexBuffer> vertices_ = gpu_.createVertexBuffer(NODES * VERTICES, WORDS);
    const Ref<platform::IndexBuffer> indices_ = gpu_.createIndexBuffer(NODES * QUADS * 6);
    // Turns stage pixels into clip space for 1024 by 768: x from 0 to 1024 becomes -1 to 1, and y
    // from 0 to 768 becomes 1 to -1, as it grows downwards on the stage.
    const Ref<platform::GpuProgram> program_ = gpu_.createProgram(R"(
        in vec2 a0;
        in vec2 a1;
        out vec2 uv;
        void main() {
            gl_Position = vec4(a0.x / 512.0 - 1.0, 1.0 - a0.y / 384.0, 0.0, 1.0);
            uv = a1;
        })",
                                                                  R"(
        uniform sampler2D s0;
        in vec2 uv;
        out vec4 color;
        void main() { color = texture(s0, uv); })");
};

const Bench wholeFrame([] {
    const Ref<platform::Application> application = platform::Application::start({.offscreen = true});
    const Ref<Device> device = make<Device>(&application->stage(), &application->gpu());
    device->requestContext3d();
    application->step();
    const Ref<Node> map = make<Node>();
    fillMap(*device, map);
    BarePicture barePicture(application->gpu());

    // Reading the picture waits until the GPU is done with it.
    const auto secondsOfFrames = [&](const auto& draw) {
        // The shortest of six runs, each of five frames and one capture, for both ways of drawing.
        return Bench::secondsOf(
            [&] {
                for (int i = 0; i < 5; ++i) {
                    draw(i);
                    application->step();
                }
                application->capture();
            },
            6);
    };
    const double bare = secondsOfFrames([&](int x) { barePicture.draw(float(x)); });
    const double drawn = secondsOfFrames([&](int x) {
        map->setX(x);
        device->clear();
        // `BarePicture` has set its own program, blend, textures and buffers on the same GPU, so
        // the device starts from a reset state.
        device->resetStateVariables();
        device->renderScene();
        device->present();
    });
    Bench::report("frame-ratio", drawn / bare);
});

}  // namespace
