#include <memory>

#include "lumencore/clips/Clip.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Node.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/gpu/Gpu.h"
#include "platform/run/Application.h"
#include "platform/stage/Stage.h"
#include "tests/bench/Bench.h"
#include "tests/support/IdleGpu.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

constexpr int NODES = 2500;
constexpr int QUADS = 4;
constexpr int TEXTURES = 8;

// Where object `i` of the map stands, and its texture.
struct Place {
    explicit Place(int i) : x(i % 50 * 20), y(i / 50 * 15), texture(i * 5 % TEXTURES) {}
    int x, y, texture;
};

constexpr int VERTICES = QUADS * 4;  // of one object

std::uint32_t textureColor(int texture) { return 0xff000000 | std::uint32_t(texture) * 0x1f2f3f; }

Vertex vertexOfClip(int i) { return {float(i % 2 * 20), float(i / 2 % 2 * 20), float(i % 2), float(i / 2 % 2), 1}; }

// The least that must be done: every vertex scaled, moved and written.
class BareLoop {
public:
    BareLoop() {
        for (int i = 0; i < NODES * VERTICES; ++i) in_.push_back(vertexOfClip(i));
        out_.resize(in_.size());
    }
    void run(float x) {
        const Vertex* from = in_.data();
        Vertex* to = out_.data();
        for (const Place& place : places_) {
            const float left = float(place.x) + x, top = float(place.y);
            for (int i = 0; i < VERTICES; ++i, ++from, ++to)
                *to = {from->x * scale_ + left, from->y * scale_ + top, from->u, from->v, from->alpha};
        }
    }
    const std::vector<Vertex>& result() const { return out_; }

private:
    static std::vector<Place> allPlaces() {
        std::vector<Place> places;
        for (int i = 0; i < NODES; ++i) places.emplace_back(i);
        return places;
    }

    const std::vector<Place> places_ = allPlaces();
    float scale_ = 1;
    std::vector<Vertex> in_;
    std::vector<Vertex> out_;
};

Value clipFile(const std::string& texture) {
    Value vertices = Value::list();
    for (int i = 0; i < 2 * VERTICES; ++i) {
        const Vertex vertex = vertexOfClip(i);
        for (const float number : {vertex.x, vertex.y, vertex.u, vertex.v, vertex.alpha}) vertices.push(double(number));
    }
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
    std::vector<Ref<ClipData>> clips;
    for (int i = 0; i < TEXTURES; ++i) {
        const std::string name = "texture" + std::to_string(i);
        device.textureMgr->createTextureBitmapData(name, make<platform::Bitmap>(2, 2, textureColor(i)));
        clips.push_back(make<ClipData>());
        clips.back()->fromObject(clipFile(name), *device.textureMgr);
    }
    map->setSortingEnabled(true);
    for (int i = 0; i < NODES; ++i) {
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

    BareLoop bareLoop;
    int shift = 0;
    const double bare = Bench::secondsOf([&] { bareLoop.run(float(shift++ % 20)); });
    const double pass = Bench::secondsOf([&] {
        map->setX(shift++ % 20);
        device->renderScene();
    });
    Bench::report("scene-pass-ratio", pass / bare);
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
        for (int i = 0; i < NODES * QUADS; ++i)
            for (const int corner : {0, 1, 2, 1, 2, 3}) indices.push_back(std::uint16_t(i * 4 + corner));
        indices_->upload(indices, 0);
    }

    void draw(float x) {
        loop_.run(x);
        const std::vector<Vertex>& vertices = loop_.result();
        vertices_->refill({reinterpret_cast<const std::uint32_t*>(vertices.data()), vertices.size() * WORDS});

        gpu_.clear(1, 1, 1);
        gpu_.setProgram(program_);
        gpu_.setBlend(platform::BlendFactor::one, platform::BlendFactor::oneMinusSourceAlpha);
        gpu_.setVertexInput(0, vertices_, 0, platform::VertexForm::float2);
        gpu_.setVertexInput(1, vertices_, 2, platform::VertexForm::float2);
        for (int i = 0; i < NODES; ++i) {
            gpu_.setTexture(0, textures_[std::size_t(Place(i).texture)]);
            gpu_.drawTriangles(indices_, i * QUADS * 6, QUADS * 2);
        }
        gpu_.present();
    }

private:
    static constexpr int WORDS = sizeof(Vertex) / 4;

    platform::Gpu& gpu_;
    BareLoop loop_;
    std::vector<Ref<platform::GpuTexture>> textures_;
    const Ref<platform::VertexBuffer> vertices_ = gpu_.createVertexBuffer(NODES * VERTICES, WORDS);
    const Ref<platform::IndexBuffer> indices_ = gpu_.createIndexBuffer(NODES * QUADS * 6);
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
        device->resetStateVariables();
        device->renderScene();
        device->present();
    });
    Bench::report("frame-ratio", drawn / bare);
});

}  // namespace
