/*
 * Runs the application offscreen on a temporary folder and draws the device's scene on each
 * enterFrame event. Tests write files and textures into the folder, hang renderables below the
 * root node and call step() for the frames in which things load and are drawn. pixel() reads back
 * the resulting picture, so a change to the scene shows there only after a step.
 */
#include "tests/lumencore/TestScene.h"

#include <fstream>
#include <unistd.h>

#include "lumencore/textures/TextureManager.h"
#include "platform/io/ImageDecoder.h"

namespace fern::lumencore {

using platform::Application;
using platform::Bitmap;

namespace {

std::filesystem::path newFolder() {
    std::string name = (std::filesystem::temp_directory_path() / "fern-scene-XXXXXX").string();
    // mkdtemp replaces the X's in place, hence the writable string; the path takes its own copy
    // before the string goes.
    return mkdtemp(name.data());
}

}  // namespace

TestScene::TestScene(int width, int height)
    : package(newFolder()), application(Application::start({.width = width,
                                                            .height = height,
                                                            .offscreen = true,
                                                            .packageDirectory = package,
                                                            .storageDirectory = package / "storage"})),
      device(make<Device>(&application->stage(), &application->gpu())) {
    device->deviceProfile = "HIGH_QUALITY";
    device->setClearColor(0, 0, 0);
    application->stage().addEventListener("enterFrame", bind(device, [this] { draw(); }));
    device->requestContext3d();
    step();
}

// The body runs before the members are destroyed, so the folder is removed while application and
// device still exist.
TestScene::~TestScene() { std::filesystem::remove_all(package); }

void TestScene::draw() {
    device->clear();
    device->resetStateVariables();
    device->renderScene();
    device->present();
}

void TestScene::write(std::string_view path, std::string_view text) const {
    std::filesystem::create_directories((package / path).parent_path());
    // The stream is a temporary that closes at the end of the statement, so the file is complete
    // when write() returns.
    std::ofstream(package / path, std::ios::binary) << text;
}

void TestScene::write(std::string_view path, const Bytes& bytes) const {
    write(path, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

void TestScene::addTexture(const std::string& name, std::uint32_t color) {
    // Alpha is forced to 0xff, so callers give the colour as 0xRRGGBB.
    addTexture(name, *make<Bitmap>(4, 4, 0xff000000 | color));
}

void TestScene::addTexture(const std::string& name, const Bitmap& picture) {
    write(name + ".png", platform::encodePng(picture));
    // textures_ gathers the names added so far, since the whole library is handed over each time.
    textures_.set(name, {{"HIGH_QUALITY", {{"uncompressedUrl", name + ".png"}}}});
    device->textureMgr->loadTexturesConfigFromObject(textures_);
}

void TestScene::step(int frames) {
    for (int i = 0; i < frames; ++i) application->step();
}

Ref<Node> TestScene::show(const Ref<Renderable>& renderable, int x, int y) {
    const Ref<Node> node = make<Node>();
    node->setPosition(x, y);
    node->addRenderable(renderable);
    device->rootNode->addChild(node);
    return node;
}

std::uint32_t TestScene::pixel(int x, int y) const { return application->capture()->pixel(x, y) & 0xffffff; }

}  // namespace fern::lumencore
