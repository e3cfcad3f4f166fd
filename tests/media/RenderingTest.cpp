/*
 * Checks the rendering setup without drawing a frame: the order of layers under the root node,
 * moving and zooming the world, the texture files chosen for a device, and the characters the font
 * atlases lack. The fixture starts an offscreen application and fills the globals G::stage and
 * G::device, on which the layers and the profile command work. Results are read back from the
 * scene graph or from static settings such as TextureConfig's, so a value set there outlives its
 * test unless it is put back.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "lumencore/Device.h"
#include "lumencore/material/Material.h"
#include "media/FontAtlasManager.h"
#include "media/Layers.h"
#include "media/SetDeviceProfileCommand.h"
#include "media/TextureConfig.h"
#include "platform/device/Device.h"
#include "platform/run/Application.h"
#include "world/WorldObject.h"

using namespace fern;

namespace {

// A renderer that has not asked for a GPU yet.
struct RenderingTest : ::testing::Test {
    // The initialiser of application runs before this body, so the stage and the GPU exist when
    // the device is made from them.
    RenderingTest() {
        G::stage = &application->stage();
        G::device = make<lumencore::Device>(G::stage, &application->gpu());
    }
    // This body runs before application is destroyed, so the globals let go while the application
    // they point into still lives.
    ~RenderingTest() override {
        G::layers = nullptr;
        G::device = nullptr;
        G::stage = nullptr;
    }

    Ref<platform::Application> application =
        platform::Application::start({.width = 64, .height = 64, .offscreen = true});
};

// Children in index order, so comparing two vectors checks both which layers are attached and how
// they are stacked.
std::vector<Layers::Layer> rootLayers() {
    std::vector<Layers::Layer> layers;
    const lumencore::Node& root = *G::device->rootNode;
    for (int i = 0; i < root.numChildren(); ++i) layers.push_back(root.getChild(i));
    return layers;
}

}  // namespace

TEST_F(RenderingTest, LayersKeepTheirOrder) {
    const Ref<Layers> layers = make<Layers>();
    const Layers::Layer world = layers->background->parent();
    EXPECT_EQ((std::vector{world, layers->fxLayer, layers->guiLayer, layers->popupLayer, layers->topBarLayer,
                           layers->introLayer, layers->blendLayer, layers->tutorialLayer}),
              rootLayers());
    EXPECT_TRUE(layers->object->isSortingEnabled());
    EXPECT_FALSE(layers->dropLayer->touchEnabled);

    // The intro layer stays attached through both calls. The world then returns before it and the
    // other six after it, so it moves from sixth place to second.
    layers->disableWorldLayers();
    layers->disableAllGameLayers();
    EXPECT_EQ(std::vector{layers->introLayer}, rootLayers());
    layers->enableAllGameLayers();
    layers->enableWorldLayers();
    EXPECT_EQ((std::vector{world, layers->introLayer, layers->fxLayer, layers->guiLayer, layers->popupLayer,
                           layers->topBarLayer, layers->blendLayer, layers->tutorialLayer}),
              rootLayers());
}

TEST_F(RenderingTest, TheWorldMovesAndZooms) {
    const Ref<Layers> layers = make<Layers>();
    // A place of its own shows that setLayersPosition scales this layer without moving it, while
    // resetLayers does take it back to 0.
    layers->fxLayer->setPosition(7, 8);
    layers->setLayersPosition(100, 50, 2);
    EXPECT_EQ(100, layers->object->x());
    EXPECT_EQ(50, layers->dropLayer->y());
    EXPECT_EQ(2, layers->object->parent()->scaleX());
    EXPECT_EQ(2, layers->fxLayer->scaleY());
    EXPECT_EQ(7, layers->fxLayer->x());

    layers->resetLayers();
    EXPECT_EQ(0, layers->object->x());
    EXPECT_EQ(0, layers->fxLayer->x());
    EXPECT_EQ(2, layers->object->parent()->scaleX());
}

TEST_F(RenderingTest, DevicesGetTheFilesTheyCanShow) {
    TextureConfig::popupTextureFormats = {{"shop",
                                           {{"useCompressed", {{"HIGH", true}, {"SCALED", 1}, {"MEDIUM", false}}},
                                            {"usePreview", true},
                                            {"scale", 0.5}}}};
    const std::string folder = "textures/popups_ios/";
    // The rows with 701 and 700 stand on both sides of the memory limit between high and medium
    // quality. The scale of 2 in the last row is 1 / 0.5, from the format above.
    struct {
        const char *model, *system;
        unsigned memory;
        const char *profile, *sheet, *smallCopy;
        double scale;
        bool preview, seesThroughFog;
    } cases[] = {
        {"Desktop", "Linux", 4096, "HIGH_QUALITY", "jpgxr/shop.jpgxr", "png_small/shop.png", 1, false, true},
        {"Android 4", "Linux", 701, "HIGH_QUALITY", "jpgxr/shop.jpgxr", "png_small/shop.png", 1, false, true},
        {"Android 4", "Linux", 700, "MEDIUM_QUALITY", "jpgxr/shop.jpgxr", "png_small/shop.png", 1, false, true},
        {"Android 4", "iPhone", 400, "LOW_QUALITY", "jpgxr/shop.jpgxr", "atf_small/shop.atf", 1, false, false},
        {"iPad3,1", "iPhone OS", 0, "HIGH_QUALITY", "atf/shop.atf", "png_small/shop.png", 1, true, true},
        {"iPad2,1", "iPhone OS", 0, "MEDIUM_QUALITY", "jpgxr/shop.jpgxr", "png_small/shop.png", 1, false, true},
        {"iPhone10,3", "iPhone OS", 0, "LOW_QUALITY", "scaled_atf/shop.atf", "atf_small/shop.atf", 2, false, false},
    };
    platform::DeviceFacts& facts = platform::Device::instance().facts;
    const platform::DeviceFacts before = facts;
    for (const auto& c : cases) {
        SCOPED_TRACE(c.model);
        facts.model = c.model;
        facts.operatingSystem = c.system;
        facts.totalRam = c.memory;
        // The profile and the fog material follow from the facts, so this runs after they are set
        // and before the questions.
        SetDeviceProfileCommand::execute();
        EXPECT_EQ(c.profile, G::device->deviceProfile);
        EXPECT_EQ(folder + c.sheet, TextureConfig::getPopupTextureURL("shop"));
        EXPECT_EQ(folder + c.smallCopy, TextureConfig::getPopupSmallTextureURL("shop"));
        EXPECT_EQ(c.scale, TextureConfig::getPopupTextureScale("shop"));
        EXPECT_EQ(c.preview, TextureConfig::usePreviewTexture("shop"));
        EXPECT_EQ(c.seesThroughFog, bool(refCast<lumencore::MaterialBasicAlpha>(WorldObject::foggyMaterial)));
    }
    // The facts of the last row still hold: scaled_atf turns into scaled_jpgxr, and atf_small into
    // png_small.
    TextureConfig::readsBlocks = false;
    EXPECT_EQ(folder + "scaled_jpgxr/shop.jpgxr", TextureConfig::getPopupTextureURL("shop"));
    EXPECT_EQ(folder + "png_small/shop.png", TextureConfig::getPopupSmallTextureURL("shop"));
    // With readsBlocks still off, a compressed preview is refused although the format of the shop
    // asks for one.
    TextureConfig::usePreviewTextures = TextureConfig::usesCompressedPreviews = true;
    EXPECT_FALSE(TextureConfig::usePreviewTexture("shop"));
    facts = before;
    TextureConfig::popupTextureFormats = {};
}

TEST(FontAtlasManager, KnowsWhatTheAtlasesLack) {
    const Ref<FontAtlasManager> atlases = make<FontAtlasManager>();
    const std::pair<const char*, bool> cases[] = {{"", false},    {"Größe", false},      {"Żółć", false},
                                                  {"řeka", true}, {"łódź — 5 €", false}, {"мельница", false},
                                                  {"村", true}};
    // One lacking character is enough, as in the otherwise plain "řeka", and an empty text lacks
    // nothing.
    for (const auto& [text, lacking] : cases) EXPECT_EQ(lacking, atlases->containsUnsupportedCharacter(text)) << text;
    EXPECT_EQ("grobold", atlases->getFontName("grobold"));
}
