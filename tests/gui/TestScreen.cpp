/*
 * Builds a small world of pictures, letters and styles on disk, registers it with the managers and
 * gives tests a root to draw on. The constructor needs its order: the GPU context first, then the
 * files and their registration, then the root on a layer. Tests then change widgets, call step()
 * and read the result with pixel().
 */
#include "tests/gui/TestScreen.h"

#include <fstream>

#include "core/G.h"
#include "gui/pictures/GUITextureManager.h"
#include "gui/TextUtil.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "lumencore/Device.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/textures/TextureManager.h"
#include "media/Layers.h"
#include "platform/gpu/AtfFile.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "platform/stage/Stage.h"

namespace fern {

using platform::Bitmap;

namespace {

constexpr int sheetSide = 128;

// Takes anything with data() and a size, and replaces a file that exists. The stream is a
// temporary, so the file is closed when the statement ends and can be read at once.
void write(const std::string& path, const auto& contents) {
    std::filesystem::create_directories((TestVillage::package() / path).parent_path());
    std::ofstream(TestVillage::package() / path, std::ios::binary)
        .write(reinterpret_cast<const char*>(contents.data()), std::ssize(contents));
}

void installPictures() {
    Value map = Value::object();
    // Regions are stored as fractions of the sheet, so one map fits both the sheet of 128 and its
    // small copy of 16. The size in design pixels is texels divided by scale: "dense" has 20 by 40
    // texels at 0.5 and 2, which makes 40 by 20 and an offset of (-20, -10).
    const auto cut = [&](const std::string& name, const char* sheet, Rectangle texels, Point scale = {1, 1}) {
        map.set("images_mobile/" + name,
                {{"name", sheet},
                 {"rect",
                  {{"x", texels.x / sheetSide},
                   {"y", texels.y / sheetSide},
                   {"width", texels.width / sheetSide},
                   {"height", texels.height / sheetSide}}},
                 {"offset", {{"x", -texels.width / scale.x / 2}, {"y", -texels.height / scale.y / 2}}},
                 {"scale", {{"x", scale.x}, {"y", scale.y}}}});
    };
    // The sheet changes colour at texel 64. These cuts end at 40 and the next ones start at 80, so
    // neither catches the other colour.
    for (const char* name : {"red", "push", "push_on", "bar_bg", "button_x_ipad", "ChooseAvatar_close_ipad"})
        cut(std::string("popups/") + name, "main", {8, 8, 32, 32});
    for (const char* name : {"blue", "push_off", "bar_fill", "button_mobile_grayed_out_ipad"})
        cut(std::string("popups/") + name, "main", {80, 8, 32, 32});
    cut("popups/dense", "main", {8, 8, 20, 40}, {0.5, 2});
    cut("resources/gold", "main", {8, 8, 40, 80});
    cut("popups/other", "other", {0, 0, sheetSide, sheetSide});
    cut("popups/lost", "lost", {0, 0, 32, 32});

    TestScreen::writeSheet("main", 0xff0000, 0x0000ff);
    TestScreen::writeSheet("other", 0xffffff, 0xffffff);
    // "lost" gets a small copy here but no sheet above, which lets tests see a picture whose sheet
    // fails.
    for (const std::string sheet : {"main", "other", "lost"})
        write("textures/popups_ios/png_small/" + sheet + ".png",
              platform::encodePng(*make<Bitmap>(sheetSide / 8, sheetSide / 8, 0xff00ff00)));
    G::guiTextureManager->loadRegionsMapFromAMF(map);
}

void installLetters() {
    Value glyphs = Value::list();
    // Codes up to the space have no size but still advance by 10. The tab is among them because it
    // holds the place of an icon within a text.
    for (int code = '\t'; code < 127; ++code)
        if (code != '\n') glyphs.push(Value::list({code, 0, 0, code <= ' ' ? 0 : 8, code <= ' ' ? 0 : 10, 0, 0, 10}));
    write("boxes.fnt", writeJson({{"lineHeight", 12}, {"base", 10}, {"texture", "atlas"}, {"glyphs", glyphs}}));
    // The atlas is plain white, so letters take the colour of their style.
    write("atlas.png", platform::encodePng(*make<Bitmap>(16, 16, 0xffffffff)));
    const std::string& profile = G::device->deviceProfile;
    G::device->textureMgr->loadTexturesConfigFromObject({{"atlas", {{profile, {{"uncompressedUrl", "atlas.png"}}}}}});
    G::device->fontMgr->loadFontsConfigFromObject({{"boxes", {{profile, "boxes.fnt"}}}});

    Value styles = Value::object();
    for (const char* name : {"hint_1", "viniette", "board_txt", "condition_undone", "push"})
        styles.set(name, {{"font", "boxes"}, {"size", 10}, {"color", "#ffff00"}});
    write("config/text_styles.json", writeJson({{"styles", styles}}));
    TextUtil::init();
}

}  // namespace

TestScreen::TestScreen() {
    G::gui->setVisible(false);
    G::gui->topPanel->setVisible(false);
    G::device->requestContext3d();
    G::device->setClearColor(0, 0, 0);
    village.frame();
    application->step();
    installLetters();
    installPictures();
    // With the world switched off, what no widget covers stays in the black of the clear colour.
    G::layers->disableWorldLayers();
    G::layers->introLayer->addChild(root->node);
    step();
}

void TestScreen::writeSheet(std::string_view name, std::uint32_t left, std::uint32_t right) {
    Bytes texels;
    for (int i = 0; i < sheetSide * sheetSide; ++i) {
        // The column decides the colour: i % 128 below 64 is the left half. The casts to a byte
        // then cut each channel out of 0xRRGGBB.
        const std::uint32_t color = i % sheetSide < sheetSide / 2 ? left : right;
        texels.insert(texels.end(), {std::uint8_t(color >> 16), std::uint8_t(color >> 8), std::uint8_t(color), 255});
    }
    write("textures/popups_ios/jpgxr/" + std::string(name) + ".jpgxr",
          platform::AtfFile::write(platform::TextureFormat::plain, sheetSide, sheetSide, {texels}));
}

// Renders the layers after the last frame, so a capture shows the state that the frames have led
// to.
void TestScreen::step(int frames) {
    for (int i = 0; i < frames; ++i) application->step();
    G::layers->render();
}

std::uint32_t TestScreen::pixel(int x, int y) const { return application->capture()->pixel(x, y) & 0xffffff; }

// Goes straight to the device with touch 0. Nothing here recognises taps, which is why tap() sends
// "touchTap" itself after the begin and the end.
void TestScreen::touch(const char* type, double x, double y) {
    G::device->dispatchInputEvent(*make<platform::TouchEvent>(type, 0, x, y));
}

void TestScreen::tap(double x, double y) {
    for (const char* type : {"touchBegin", "touchEnd", "touchTap"}) touch(type, x, y);
}

void TestScreen::loseContext() {
    // The listener has to be in place before the context is lost. It empties the texture stores
    // first and only then lets containers and text fields ask again, so they cannot pick up
    // textures of the old context.
    G::device->addSingleTimeListener(lumencore::Device::CONTEXT_RECREATED, unowned([] {
                                         G::guiTextureManager->reset();
                                         GUIAssets::reset();
                                         GUIContainer::reloadAllTextures();
                                         GUITextField::revalidateAll();
                                     }));
    application->loseGpuContext();
    // Twice the default, as the context must return before the sheets can load again.
    step(16);
}

}  // namespace fern
