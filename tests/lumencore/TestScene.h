#pragma once

#include <filesystem>
#include <string_view>

#include "lumencore/Device.h"
#include "lumencore/scene/Node.h"
#include "platform/base/Value.h"
#include "platform/run/Application.h"
#include "platform/stage/Bitmap.h"

namespace fern::lumencore {

// A renderer without a display that draws every frame, and a package made of the test's own files.
class TestScene {
public:
    explicit TestScene(int width = 64, int height = 64);
    ~TestScene();

    const std::filesystem::path package;
    const Ref<platform::Application> application;
    const Ref<Device> device;

    void write(std::string_view path, std::string_view text) const;
    void write(std::string_view path, const Bytes& bytes) const;
    // A texture of the library: one colour, or a whole picture.
    void addTexture(const std::string& name, std::uint32_t color);
    void addTexture(const std::string& name, const platform::Bitmap& picture);

    void step(int frames = 1);
    // On a node of its own, above everything that is there.
    Ref<Node> show(const Ref<Renderable>& renderable, int x = 0, int y = 0);
    // What was drawn last, 0xRRGGBB.
    std::uint32_t pixel(int x, int y) const;

private:
    void draw();

    Value textures_ = Value::object();
};

}  // namespace fern::lumencore
