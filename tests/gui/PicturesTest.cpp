/*
 * Asks for pictures by name or web address, runs frames and reads pixels to see which stage of
 * loading is on the screen: small copy, preview or full sheet. The callback `count` shows when a
 * request is settled, whether or not its picture was found. Loading switches are static and
 * outlive a test, so a test that changes one also sets it back.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/pictures/GUITextureManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialDistanceFieldOutline.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/text/Text.h"
#include "media/LoadingManager.h"
#include "media/TextureConfig.h"
#include "platform/io/ImageDecoder.h"
#include "tests/gui/TestScreen.h"
#include "tests/support/HttpStub.h"

using namespace fern;
using platform::Bitmap;

namespace {

// `blurred` is the green of the small copies, so a pixel tells whether the full sheet has come.
constexpr std::uint32_t red = 0xff0000, blue = 0x0000ff, white = 0xffffff, blurred = 0x00ff00;

struct PicturesTest : ::testing::Test, TestScreen {
    static bool isOnGpu(const char* name) { return bool(G::guiTextureManager->getTexture(name)); }

    int calls = 0;
    const Callback<> count = unowned([this] { ++calls; });
};

}  // namespace

TEST_F(PicturesTest, ASheetComesAfterItsSmallCopyAndLeavesWithItsLastUser) {
    GUIAssets::setPostponeImageLoading(true);
    auto first = root->addImage("red", {50, 50}), second = root->add(make<GUIImage>(), {100, 50});
    GUIAssets::loadAssetToRenderer(*second, "blue", count);
    step();
    EXPECT_EQ(blurred, pixel(50, 50));
    // The size comes from the region and not from the small copy, so layout need not wait for the
    // sheet.
    EXPECT_EQ(32, first->width());

    GUIAssets::setPostponeImageLoading(false);
    GUIAssets::registerForLoadingCompleted(count);
    EXPECT_EQ(0, calls);
    step();
    // One call comes from the request for "blue" and one from the general wait for loading.
    EXPECT_EQ(2, calls);
    EXPECT_EQ(red, pixel(50, 50));
    EXPECT_EQ(blue, pixel(100, 50));

    // std::exchange gives up the test's own reference. If it stayed, the image would outlive its
    // removal and keep the sheet on the GPU.
    root->disposeChild(std::exchange(first, nullptr));
    EXPECT_TRUE(isOnGpu("main"));
    root->removeChild(std::exchange(second, nullptr));
    EXPECT_FALSE(isOnGpu("main"));

    GUIAssets::getAsset("red");  // nobody is left when it comes
    step();
    EXPECT_FALSE(isOnGpu("main"));

    // Counted while no sheet is loaded, so a picture that comes and goes must leave no object
    // behind.
    const long objects = Object::livingCount();
    root->addImage("red");
    step();
    root->removeAllChildren(true);
    step();
    EXPECT_EQ(objects, Object::livingCount());
}

TEST_F(PicturesTest, APreviewGivesWayToItsSheet) {
    TextureConfig::usePreviewTextures = true;
    TextureConfig::popupTextureFormats = {{"main", {{"usePreview", true}}}};
    GUIAssets::loadAssetToRenderer(*root->add(make<GUIImage>()), "red", count);
    // One frame at a time, since the default of eight could run past the preview. The bound of 20
    // ends the loop if it does not come.
    for (int frame = 0; frame < 20 && !isOnGpu("main#preview"); ++frame) step(1);
    EXPECT_TRUE(isOnGpu("main#preview"));
    EXPECT_EQ(0, calls);
    step();
    EXPECT_EQ(1, calls);
    EXPECT_FALSE(isOnGpu("main#preview"));
    TextureConfig::usePreviewTextures = false;
    TextureConfig::popupTextureFormats = {};
}

TEST_F(PicturesTest, TheLaterWishWinsWhicheverComesFirst) {
    root->addImage("red");
    step();
    // "other" still has to load, while "blue" lies on the sheet that "red" has brought. The older
    // wish is therefore fulfilled last and must not replace the newer one.
    const auto image = root->addImage("other", {100, 100});
    GUIAssets::loadAssetToRenderer(*image, "blue");
    step();
    EXPECT_EQ(blue, pixel(100, 100));
}

TEST_F(PicturesTest, WhatIsMissingIsReportedAndHoldsNobodyUp) {
    // No region has this name, so a red placeholder appears and the callback still comes. "lost"
    // below has a region and a small copy but no sheet, and stays green.
    GUIAssets::loadAssetToRenderer(*root->add(make<GUIImage>(), {50, 50}), "nowhere", count);
    EXPECT_EQ(std::vector<std::string>{"missing_asset"}, village.takeReports());
    root->addImage("lost", {100, 50});
    GUIAssets::registerForLoadingCompleted(count);
    step();
    EXPECT_EQ(2, calls);
    EXPECT_EQ(red, pixel(50, 50));
    EXPECT_EQ(blurred, pixel(100, 50));

    // A failed sheet is tried again for a new image once its file exists.
    writeSheet("lost", white, white);
    root->addImage("lost", {100, 50});
    step();
    EXPECT_EQ(white, pixel(100, 50));
}

TEST_F(PicturesTest, PicturesFromTheWebAreFetchedOnceAndCapped) {
    HttpStub web;
    const auto serve = [&](const char* path, int width) {
        // Bitmap colours begin with alpha, so this is opaque blue.
        const Bytes png = platform::encodePng(*make<Bitmap>(width, 20, 0xff0000ff));
        web.serve(path, {png.begin(), png.end()});
    };
    serve("/face.png", 50);
    serve("/huge.png", 2000);
    G::loadMgr->start();
    for (const int x : {50, 150})
        GUIAssets::drawImage(*root->add(make<GUIImage>(), {x, 50}), web.address() + "/face.png", true, count);
    const auto refused = make<GUIImage>();
    // The second request comes after the first was refused for its size, and must not fetch the
    // picture again. Neither one calls back, so both calls counted below belong to the two faces.
    for (int window = 0; window < 2; ++window) {
        GUIAssets::drawImage(*refused, web.address() + "/huge.png", true, count);
        step();
    }
    EXPECT_EQ(2, calls);
    for (const char* path : {"/face.png", "/huge.png"}) EXPECT_EQ(1, web.requestsOf(path)) << path;
    EXPECT_EQ((Rectangle{125, 40, 50, 20}), root->getChildAt(1)->getBounds());
    EXPECT_FALSE(refused->hasImage());

    // The letter in front spoils the address, which is then reported like a missing asset.
    GUIAssets::drawImage(*refused, "x" + web.address() + "/face.png");
    EXPECT_EQ(std::vector<std::string>{"missing_asset"}, village.takeReports());

    loseContext();
    EXPECT_EQ(blue, pixel(150, 50));
    EXPECT_EQ(2, calls);
}

TEST_F(PicturesTest, AfterALostContextEverythingLooksAsBefore) {
    root->addImage("blue", {50, 50})->cropWidth(16);
    root->addText("hint_1", {100, 0, 100, 20}, "a %i{red} b")->strikeThrough();
    root->addForeignText("hint_1", {100, 40, 100, 30}, "村");
    // This text sits on a node directly and has no GUITextField around it, so it shows that the
    // engine's own texts come back too.
    const auto debugText = make<lumencore::Text>(make<lumencore::MaterialDistanceFieldOutline>());
    debugText->setFont(G::device->fontMgr->debugFont());
    debugText->setFontSize(26);
    debugText->setText("Az09");
    root->addGroup({100, 100})->node->addRenderable(debugText);
    step();
    const Ref<Bitmap> before = application->capture();
    // Placed outside the screen to keep the two captures comparable. Its sheet is still on the way
    // when the context goes, and both callbacks must come all the same.
    GUIAssets::loadAssetToRenderer(*root->add(make<GUIImage>(), {-500, 0}), "other", count);
    GUIAssets::registerForLoadingCompleted(count);
    loseContext();
    EXPECT_TRUE(std::ranges::equal(before->pixels(), application->capture()->pixels()));
    EXPECT_EQ(2, calls);

    root->addImage("lost", {50, 150});
    step(1);
    EXPECT_EQ(blurred, pixel(50, 150));
}
