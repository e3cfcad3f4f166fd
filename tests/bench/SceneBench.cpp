#include <memory>

#include "lumencore/clips/Clip.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Node.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/gpu/Gpu.h"
#include "platform/stage/Stage.h"
#include "tests/bench/Bench.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

constexpr int NODES = 2500;
constexpr int QUADS = 4;
constexpr int TEXTURES = 8;

// A GPU that takes everything and does nothing, so that only our own work is measured.
class IdleGpu : public platform::Gpu {
    struct Texture : platform::GpuTexture {
        int width() const override { return 256; }
        int height() const override { return 256; }
        void upload(const platform::Bitmap&) override {}
        void upload(int, int, const platform::Bitmap&) override {}
        void uploadLevels(std::span<const std::span<const std::uint8_t>>) override {}
        void dispose() override {}
    };
    struct Vertices : platform::VertexBuffer {
        void upload(std::span<const std::uint32_t>, int) override {}
        void dispose() override {}
    };
    struct Indices : platform::IndexBuffer {
        void upload(std::span<const std::uint16_t>, int) override {}
        void dispose() override {}
    };
    struct Program : platform::GpuProgram {
        void dispose() override {}
    };

public:
    void requestContext() override { contextCreated.dispatch(); }
    bool isLost() const override { return false; }
    std::string driverInfo() const override { return {}; }
    int largestTexture() const override { return 4096; }
    std::string compressedFormat() const override { return {}; }
    void setBackBufferSize(int, int) override {}
    void clear(float, float, float, float) override {}
    void present() override {}
    Ref<platform::GpuTexture> createTexture(int, int, platform::TextureFormat) override { return make<Texture>(); }
    Ref<platform::VertexBuffer> createVertexBuffer(int, int) override { return make<Vertices>(); }
    Ref<platform::IndexBuffer> createIndexBuffer(int) override { return make<Indices>(); }
    Ref<platform::GpuProgram> createProgram(const std::string&, const std::string&) override { return make<Program>(); }
    void setProgram(const Ref<platform::GpuProgram>&) override {}
    void setTexture(int, const Ref<platform::GpuTexture>&) override {}
    void setBlend(platform::BlendFactor, platform::BlendFactor) override {}
    void setVertexInput(int, const Ref<platform::VertexBuffer>&, int, platform::VertexForm) override {}
    void clearVertexInput(int) override {}
    void setVertexConstants(int, std::span<const float>) override {}
    void setFragmentConstants(int, std::span<const float>) override {}
    void drawTriangles(const Ref<platform::IndexBuffer>&, int, int) override {}
    const Figures& figures() const override { return figures_; }

private:
    Figures figures_;
};

// The least that must be done: every vertex scaled, moved and written.
class BareLoop {
public:
    void run() {
        const Vertex* from = vertices_.data();
        Vertex* to = out_.data();
        for (const Place& place : places_)
            for (int i = 0; i < QUADS * 4; ++i, ++from, ++to)
                *to = {from->x * place.scale + place.x, from->y * place.scale + place.y, from->u, from->v, from->alpha};
    }

private:
    struct Place {
        float x = 100, y = 100, scale = 0.5F;
    };
    std::vector<Place> places_{NODES};
    std::vector<Vertex> vertices_{NODES * QUADS * 4};
    std::vector<Vertex> out_{NODES * QUADS * 4};
};

Value clipFile(const std::string& texture) {
    Value vertices = Value::list(), labels = Value::list();
    for (int frame = 0; frame < 2; ++frame)
        for (int i = 0; i < QUADS * 4; ++i)
            for (const double number : {i % 2 * 20.0, i / 2 % 2 * 20.0, i % 2 * 1.0, i / 2 % 2 * 1.0, 1.0})
                vertices.push(number);
    const Value animation{{"totalFrames", 2},
                          {"vertexData", vertices},
                          {"frameVertexRangeBegin", Value::list({0, QUADS * 4})},
                          {"frameVertexRangeLength", Value::list({QUADS * 4, QUADS * 4})},
                          {"frameIndexRangeLength", Value::list({QUADS * 6, QUADS * 6})},
                          {"frameTexture", Value::list({texture, texture})}};
    return {{"name", texture}, {"bounds", Value::list({0, 0, 20, 20})}, {"animations", {{"idle", animation}}}};
}

// A full map: every object plays, and the whole map moves.
void fillMap(Device& device, const Ref<Node>& map) {
    std::vector<Ref<ClipData>> clips;
    for (int i = 0; i < TEXTURES; ++i) {
        const std::string name = "texture" + std::to_string(i);
        device.textureMgr->createTextureBitmapData(name, make<platform::Bitmap>(2, 2));
        clips.push_back(make<ClipData>());
        clips.back()->fromObject(clipFile(name), *device.textureMgr);
    }
    map->setSortingEnabled(true);
    for (int i = 0; i < NODES; ++i) {
        const Ref<Node> node = make<Node>();
        node->setPosition(i % 50 * 20, i / 50 * 15);
        const Ref<Clip> clip =
            make<Clip>(clips[std::size_t(i * 5 % TEXTURES)], device.materialMgr->materialBasicDefault);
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
    const double bare = Bench::secondsOf([&] { bareLoop.run(); });
    const double pass = Bench::secondsOf([&] {
        map->setX(shift++ % 20);
        device->renderScene();
    });
    Bench::report("scene-pass-ratio", pass / bare);
});

}  // namespace
