/*
 * Puts the renderer on the stage and GPU of the playground and lets a subclass fill it. created()
 * sets the listeners before it asks for a context. The first context leads to begin(), which loads
 * the libraries and then calls build() and drawTextures(); a recreated one leads to drawTextures()
 * alone, so the scene is kept and just its textures are filled again. render() answers
 * ENTER_FRAME.
 */
#include "sandbox/driver/RendererScene.h"

#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"

namespace fern::sandbox {

using namespace lumencore;

namespace {

Value readLibrary(const std::string& name) {
    return readJson(platform::Files::package().readText("our_assets/config/" + name + ".cfg"));
}

}  // namespace

RendererScene::RendererScene(Playground& playground)
    : device_(make<Device>(&playground.stage(), &playground.application().gpu())) {}

void RendererScene::created() {
    device_->deviceProfile = "HIGH_QUALITY";
    device_->setClearColor(0xa5 / 255.0, 0xcf / 255.0, 0x5b / 255.0);
    device_->addSingleTimeListener(Device::CONTEXT_CREATED, bind(this, &RendererScene::begin));
    device_->addListener(Device::CONTEXT_RECREATED, bind(this, &RendererScene::drawTextures));
    device_->addListener(Device::ENTER_FRAME, bind(this, &RendererScene::render));
    device_->requestContext3d();
}

void RendererScene::begin() {
    Value textures = readLibrary("texturesLibrary");
    const Value fontTextures = readLibrary("fontsTexturesLibrary");
    // Both lists go to the texture manager in one object. Where a name is in both, the entry of
    // the fonts wins, as it is set last.
    for (const auto& [name, entry] : fontTextures.members()) textures.set(name, entry);
    device_->textureMgr->loadTexturesConfigFromObject(textures);
    device_->clipDataMgr->loadClipDataConfigFromObject(readLibrary("clipLibrary"));
    device_->fontMgr->loadFontsConfigFromObject(readLibrary("fontsLibrary"));
    // In this order: build() is where a subclass creates the textures that drawTextures() fills.
    build();
    drawTextures();
}

void RendererScene::render() {
    device_->clear();
    device_->resetStateVariables();
    device_->renderScene();
    device_->present();
}

Ref<Node> RendererScene::show(const Ref<Renderable>& renderable, double x, double y, const Ref<Node>& parent) {
    const Ref<Node> node = make<Node>();
    node->setPosition(x, y);
    node->addRenderable(renderable);
    parent->addChild(node);
    return node;
}

}  // namespace fern::sandbox
