/*
 * Tests how textures are loaded, drawn, freed and restored by the texture manager. Pictures and
 * containers are written into the scene's folder or handed over from memory, shown as small images
 * side by side, and judged by the pixels under them after a few steps. What comes from a file can
 * be read again after a lost GPU context, while what a test handed over cannot. Further tests
 * cover damaged files, a GPU without block formats, the application in the background and
 * containers too large for one frame.
 */
#include <gtest/gtest.h>

#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Image.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/device/Device.h"
#include "platform/gpu/AtfFile.h"
#include "platform/io/ImageDecoder.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;
using platform::AtfFile;
using platform::Bitmap;
using platform::TextureFormat;

namespace {

struct TextureTest : ::testing::Test {
    TextureTest() {
        // The scene has already run its first frame when this listener is added, so restored
        // counts only what is uploaded from here on.
        scene.device->addListener(Device::ALL_TEXTURES_UPLOADED, unowned([this] { ++restored; }));
    }

    void show(const Ref<TextureResource>& texture, int x) {
        const Ref<Image> image = make<Image>(scene.device->materialMgr->materialBasicDefault);
        image->setShapeRect(0, 0, 4, 4);
        image->textureResource = texture;
        scene.show(image, x);
    }
    // A container of one colour, red, green, blue, alpha.
    static Bytes container(const Bytes& texel) { return AtfFile::write(TextureFormat::plain, 1, 1, {texel}); }

    TestScene scene;
    // Refers into the scene's device, so it has to be declared after the scene.
    TextureManager& textures = *scene.device->textureMgr;
    int restored = 0;
};

}  // namespace

TEST_F(TextureTest, TheLibraryServesBothKindsAndBringsThemBack) {
    scene.write("green.atf", container({0, 255, 0, 255}));
    // One byte a texel, so two bytes fill the 2 by 1 picture. It is listed as compressedUrl
    // although grey is no block format: that entry takes any container.
    scene.write("grey.atf", AtfFile::write(TextureFormat::grey, 2, 1, {{128, 128}}));
    scene.write("blue.png", platform::encodePng(*make<Bitmap>(2, 2, 0xff0000ff)));
    // A block of 4 by 4 red texels, for GPUs that know its format; others take the picture.
    scene.write("red.atf", AtfFile::write(TextureFormat::compressed, 4, 4, {{0, 0xf8, 0, 0xf8, 0, 0, 0, 0}}));
    scene.write("red.png", platform::encodePng(*make<Bitmap>(2, 2, 0xffff0000)));
    textures.loadTexturesConfigFromObject(
        {{"green", {{"HIGH_QUALITY", {{"uncompressedUrl", "green.atf"}}}}},
         {"grey", {{"HIGH_QUALITY", {{"compressedUrl", "grey.atf"}}}}},
         {"blue", {{"HIGH_QUALITY", {{"uncompressedUrl", "blue.png"}}}}},
         {"red", {{"HIGH_QUALITY", {{"compressedUrl", "red.atf"}, {"uncompressedUrl", "red.png"}}}}},
         {"empty", {{"HIGH_QUALITY", Value::object()}}},
         {"other", {{"LOW_QUALITY", {{"uncompressedUrl", "blue.png"}}}}}});
    const Ref<TextureResource> green = textures.loadTexture("green"), blue = textures.loadTexture("blue");
    // A second request for a name gives the resource already under way, not another one.
    EXPECT_EQ(green, textures.loadTexture("green"));
    EXPECT_FALSE(green->isLoaded());
    // "empty" has the right profile but no file, "other" has files only for a profile that the
    // scene does not use, and "unknown" is not listed at all.
    for (const char* name : {"empty", "other", "unknown"}) EXPECT_THROW(textures.loadTexture(name), Error) << name;

    show(green, 0);
    show(blue, 10);
    show(textures.loadTexture("red"), 20);
    show(textures.loadTexture("grey"), 30);
    // Made from a bitmap in memory, with no file behind it, so it is loaded in the first round
    // only and stays lost after that.
    const Ref<TextureResource> drawn = textures.createTextureBitmapData("drawn", make<Bitmap>(2, 2, 0xffff0000));
    // The second loss shows that restoring works on textures that were themselves restored.
    for (const int losses : {0, 1, 2}) {
        SCOPED_TRACE(losses);
        if (losses > 0) scene.application->loseGpuContext();
        scene.step(4);
        EXPECT_EQ(0x00ff00u, scene.pixel(1, 1));
        EXPECT_EQ(0x0000ffu, scene.pixel(11, 1));
        EXPECT_EQ(0xff0000u, scene.pixel(21, 1));
        EXPECT_EQ(0x808080u, scene.pixel(31, 1));
        // The event comes once for the first loading and once more after each loss, not once a
        // texture.
        EXPECT_EQ(losses + 1, restored);
        EXPECT_EQ(losses == 0, drawn->isLoaded());
    }
}

TEST(Textures, ServeGpusThatReadNoBlocks) {
    // A reference into the one instance that the whole process shares, so the change reaches every
    // scene made while it is in force.
    bool& readsBlocks = platform::Device::instance().facts.readsBlocks;
    // Set before the scene is built and set back after it is gone, so that the scene sees one
    // answer throughout its life.
    readsBlocks = false;
    {
        TestScene scene;
        scene.write("red.png", platform::encodePng(*make<Bitmap>(4, 4, 0xffff0000)));
        TextureManager& textures = *scene.device->textureMgr;
        // red.atf is listed but was never written, so the texture can only come from the picture.
        textures.loadTexturesConfigFromObject(
            {{"red", {{"HIGH_QUALITY", {{"compressedUrl", "red.atf"}, {"uncompressedUrl", "red.png"}}}}}});
        scene.step();
        const std::size_t before = scene.device->gpu->figures().texelBytes;
        const Ref<TextureResource> red = textures.loadTexture("red");
        scene.step(3);
        EXPECT_EQ(4, red->width());
        // 4 by 4 texels of 4 bytes make 64, so the picture is held as plain texels, without
        // smaller copies.
        EXPECT_EQ(before + 4 * 4 * 4, scene.device->gpu->figures().texelBytes);
        EXPECT_THROW(scene.device->gpu->createTexture(4, 4, TextureFormat::compressedAlpha), Error);
    }
    readsBlocks = true;
}

TEST_F(TextureTest, DamagedFilesHoldNothingUp) {
    // Both copies are taken while the container is still whole; each then has a single byte
    // changed, so just one thing is wrong with it.
    Bytes unknownFormat = container({0, 0, 0, 255}), huge = unknownFormat;
    unknownFormat[6] = 9;
    huge[7] = 24;
    scene.write("format.atf", unknownFormat);
    scene.write("huge.atf", huge);
    scene.write("short.atf", "ATF");
    scene.write("text.png", "no picture");
    scene.write("good.png", platform::encodePng(*make<Bitmap>(2, 2, 0xff0000ff)));

    std::vector<Ref<TextureResource>> damaged;
    for (const char* file : {"format.atf", "huge.atf", "short.atf", "missing.atf"})
        damaged.push_back(textures.loadCompressedTexture(file, file));
    for (const char* file : {"text.png", "missing.png"})
        damaged.push_back(textures.loadUncompressedTexture(file, file));
    const Ref<TextureResource> good = textures.loadUncompressedTexture("good", "good.png");
    scene.step(4);

    // A file that fails counts as dealt with. Otherwise the event would wait for it forever and
    // the good texture would go unannounced.
    EXPECT_EQ(1, restored);
    EXPECT_TRUE(good->isLoaded());
    for (const auto& texture : damaged) EXPECT_FALSE(texture->isLoaded()) << texture->name();
}

TEST_F(TextureTest, InTheBackgroundNothingIsFreed) {
    const Ref<UncompressedTextureResource> texture =
        textures.createTextureBitmapData("red", make<Bitmap>(2, 2, 0xffff0000));
    show(texture, 0);
    scene.step();
    EXPECT_EQ(0xff0000u, scene.pixel(1, 1));

    // Holding the old texture keeps its address from being used again, so the comparison below
    // cannot match a new one by chance.
    const Ref<platform::GpuTexture> red = texture->texture();
    scene.application->sendToBackground();
    texture->loadFromBitmapData(make<Bitmap>(2, 2, 0xff00ff00));
    scene.step();
    // The new bitmap is accepted in the background, but the GPU texture is exchanged only after
    // the return.
    EXPECT_EQ(red, texture->texture());

    scene.application->returnToForeground();
    scene.step();
    EXPECT_EQ(0x00ff00u, scene.pixel(1, 1));

    textures.disposeTexture("red");
    EXPECT_FALSE(texture->isLoaded());
    // The measures outlast the texels, so a layout that relies on them does not change.
    EXPECT_EQ(2, texture->width());
    // The manager has forgotten the name and makes a new resource, while the test still holds the
    // old one.
    EXPECT_NE(texture, textures.createUncompressedTexture("red"));
}

TEST_F(TextureTest, OneThatIsDisposedOfInTheBackgroundWaitsForTheReturn) {
    // Only a weak reference is kept, so the test itself does not hold the texture alive.
    const WeakRef<platform::GpuTexture> texels = textures.createTextureBitmapData("red", make<Bitmap>(2, 2))->texture();
    scene.application->sendToBackground();
    scene.step();
    textures.disposeTexture("red");
    // Disposing lets go of the texture for the library, yet the texels stay until a frame has run
    // in the foreground.
    EXPECT_TRUE(texels.alive());
    scene.application->returnToForeground();
    scene.step();
    EXPECT_FALSE(texels.alive());
}

TEST_F(TextureTest, ALargeContainerComesInSlices) {
    // One colour above another: as texels, and as blocks.
    const struct {
        TextureFormat format;
        int side;
        Bytes red, blue;
    } cases[] = {{TextureFormat::plain, 2048, {255, 0, 0, 255}, {0, 0, 255, 255}},
                 {TextureFormat::compressed, 4096, {0, 0xf8, 0, 0, 0, 0, 0, 0}, {0x1f, 0, 0, 0, 0, 0, 0, 0}}};
    for (const auto& c : cases) {
        if (c.format != TextureFormat::plain && !scene.device->gpu->readsBlocks()) continue;
        // At 4 bytes a texel the plain sheet is 2048 * 2048 * 4 bytes, 16 MiB; at 8 bytes a block
        // the other is 1024 * 1024 * 8, 8 MiB.
        Bytes texels(platform::levelLength(c.format, c.side, c.side));
        // The first half of the bytes is the upper half of the picture. The pattern repeats every
        // 4 bytes for texels and every 8 for blocks.
        for (std::size_t i = 0; i < texels.size(); ++i)
            texels[i] = (i < texels.size() / 2 ? c.red : c.blue)[i % c.red.size()];
        const Ref<CompressedTextureResource> texture = textures.createCompressedTexture("sheet");
        show(texture, 0);
        texture->loadInSlices(AtfFile::write(c.format, c.side, c.side, {texels}));
        scene.step(2);
        // Two frames are not enough for the whole sheet, and one that is partly there must not
        // pass as loaded.
        EXPECT_FALSE(texture->isLoaded());
        scene.step(4);
        EXPECT_EQ(0xff0000u, scene.pixel(1, 0));
        // The image squeezes the sheet into 4 by 4 pixels, so row 0 shows the first half and row 3
        // the last slices.
        EXPECT_EQ(0x0000ffu, scene.pixel(1, 3));
    }

    const Ref<CompressedTextureResource> withCopies = textures.createCompressedTexture("with copies");
    show(withCopies, 10);
    // 16 bytes for the 2 by 2 level and 4 for its 1 by 1 copy.
    withCopies->loadInSlices(AtfFile::write(TextureFormat::plain, 2, 2, {Bytes(16, 255), Bytes(4, 255)}));
    scene.step(2);
    EXPECT_EQ(0xffffffu, scene.pixel(11, 1));

    const Ref<CompressedTextureResource> lost = textures.createCompressedTexture("lost");
    lost->loadInSlices(container({0, 0, 255, 255}));
    // No step has run since the call, so the loss strikes before the upload is done. The bytes
    // came from the test and cannot be read again.
    scene.application->loseGpuContext();
    scene.step(4);
    EXPECT_FALSE(lost->isLoaded());
    // Bytes that are no container are refused in the call itself, not in a later frame.
    EXPECT_THROW(lost->loadInSlices({1, 2, 3}), Error);
}
