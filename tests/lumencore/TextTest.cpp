/*
 * Tests text from the layout of single characters to the pixels on the screen. The layout tests
 * use a font of plain boxes with round measures, so each expected place can be worked out by hand,
 * and they never show the text. The others put text into the scene, step it and read the picture
 * back, also after the GPU context was lost. Fonts and atlases arrive over several frames, which
 * is why steps stand between a request and its check.
 */
#include <gtest/gtest.h>

#include "lumencore/material/MaterialManager.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/text/NativeText.h"
#include "lumencore/text/Text.h"
#include "lumencore/textures/TextureManager.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

struct TextTest : ::testing::Test {
    // Letters are 8 wide, 10 high and advance 10; lines are 12 high. The font lacks "x".
    Ref<Font> font() {
        scene.addTexture("atlas", 0xffffff);
        Value glyphs = Value::list();
        // A glyph lists its code, place in the atlas, size, offsets and advance. The space has no
        // width but still advances by 10.
        for (const char letter : {'a', 'b', 'c', ' '})
            glyphs.push(Value::list({int(letter), 0, 0, letter == ' ' ? 0 : 8, 10, 0, 1, 10}));
        const Ref<Font> font = make<Font>(*scene.device);
        font->fromObject(
            {{"name", "boxes"}, {"lineHeight", 12}, {"base", 10}, {"texture", "atlas"}, {"glyphs", glyphs}});
        scene.step(3);
        return font;
    }

    // Wide enough for the largest bar drawn below: 32 texels at scale 4 make 128 pixels.
    TestScene scene{128, 64};
};

// "x,y x,y ..." of every character.
std::string places(const Text& text) {
    std::string places;
    for (const Text::Character& character : text.characters())
        places += (places.empty() ? "" : " ") + Value(character.x).toText() + "," + Value(character.y).toText();
    return places;
}

}  // namespace

TEST_F(TextTest, LaysOutExactly) {
    const Ref<Font> boxes = font();
    // Font size 10 equals the font's base, so one unit of the font is one pixel. The last letter
    // counts with its width, not its advance: "ab cb" takes 4 * 10 + 8 = 48, which fits a limit of
    // 48 and breaks at 47. "ab" is 18 wide, so centred it starts at (100 - 18) / 2 = 41, and at
    // (50 - 12) / 2 + 1 = 20 from the top, the 1 being the glyph's own offset.
    struct {
        const char* what;
        const char* text;
        double width, height;
        // Shrinking scales everything alike: "abc" is 28 wide, so a limit of 14 halves the
        // advances to 5 and the offset to 0.5.
        bool wrap, shrink;
        int across, down;
        // A line feed or a character the font lacks keeps an entry at 0,0, so entries stay in step
        // with the text. A space at a break stays on the line it ends and counts with its advance:
        // "abc " is 30 wide and starts at (45 - 30) / 2 = 7.5.
        const char* places;
        // Centred lines are evened out, not filled: three of the four "ab" would take only 78 of
        // 95, yet two are expected on each line, starting at (95 - 50) / 2 = 22.5.
        int lines;
    } cases[] = {
        {"one line", "ab", 100, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1", 1},
        {"a word moves whole", "ab cb", 48, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1 20,1 30,1 40,1", 1},
        {"a pixel less", "ab cb", 47, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1 20,1 0,13 10,13", 2},
        {"a long word breaks", "abc", 20, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1 0,13", 2},
        {"line feeds", "a\nb", 100, 50, false, false, Text::LEFT, Text::TOP, "0,1 0,0 0,13", 2},
        {"centred", "ab", 100, 50, true, false, Text::CENTER, Text::CENTER, "41,20 51,20", 1},
        {"centred lines", "abc ab", 45, 26, true, false, Text::CENTER, Text::CENTER,
         "7.5,2 17.5,2 27.5,2 37.5,2 12.5,14 22.5,14", 2},
        {"centred lines of one length", "ab ab ab ab", 95, 26, true, false, Text::CENTER, Text::TOP,
         "22.5,1 32.5,1 42.5,1 52.5,1 62.5,1 72.5,1 22.5,13 32.5,13 42.5,13 52.5,13 62.5,13", 2},
        {"right and bottom", "ab", 100, 50, true, false, Text::RIGHT, Text::BOTTOM, "82,39 92,39", 1},
        {"shrunk to the width", "abc", 14, 50, false, true, Text::LEFT, Text::TOP, "0,0.5 5,0.5 10,0.5", 1},
        {"lacking a character", "axb", 100, 50, true, false, Text::LEFT, Text::TOP, "0,1 0,0 10,1", 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        // Layout needs no material as long as the text is not shown.
        const Ref<Text> text = make<Text>(nullptr);
        text->wordWrap = c.wrap;
        text->setWidthLimit(c.width);
        text->setHeightLimit(c.height);
        text->setDownscaleToLimits(c.shrink);
        text->setHorizontalAlignment(c.across);
        text->setVerticalAlignment(c.down);
        text->setFontSize(10);
        text->setFont(boxes);
        text->setText(c.text);
        EXPECT_EQ(c.places, places(*text));
        EXPECT_EQ(c.lines, text->numLines());
    }
}

TEST_F(TextTest, AFontWithoutHeightIsLaidOutToo) {
    const Ref<Font> flat = font();
    // This second description has neither lineHeight nor glyphs. "ab ab" takes 48 of the 50
    // allowed, so two lines are right only if the letters from font() are still there.
    flat->fromObject({{"name", "flat"}, {"base", 10}, {"texture", "atlas"}});
    const Ref<Text> text = make<Text>(nullptr);
    text->wordWrap = true;
    text->setWidthLimit(50);
    text->setFontSize(10);
    text->setFont(flat);
    text->setText("ab ab ab ab");
    EXPECT_EQ(2, text->numLines());
}

TEST_F(TextTest, LettersWiderThanTheirBoxShrinkIntoIt) {
    const Ref<Text> text = make<Text>(nullptr);
    text->wordWrap = true;
    text->setDownscaleToLimits(true);
    text->setWidthLimit(4);
    text->setHeightLimit(50);
    text->setFontSize(10);
    text->setFont(font());
    text->setText("ab");
    EXPECT_EQ(2, text->numLines());
    EXPECT_LT(text->getCharacterY(0) + 4, text->getCharacterY(1));
}

// The letter is a bar, 8 texels wide in a field of distances that fall by a tenth a texel.
TEST_F(TextTest, EdgesAndOutlinesAreCrispAtEverySize) {
    const Ref<platform::Bitmap> field = make<platform::Bitmap>(32, 8);
    for (int i = 0; i < 32 * 8; ++i) {
        // Depth is the distance in texels to the edge of the bar, positive inside. The bar spans
        // texels 12 to 20; texel 16 has its centre 0.5 from the middle, so its depth is 3.5 and
        // its red value 127.5 + 89.25, cut to 216.
        const double depth = 4 - std::abs(i % 32 + 0.5 - 16);
        field->edit()[std::size_t(i)] = 0xff000000 | std::uint32_t(std::clamp(127.5 + depth * 25.5, 0.0, 255.0)) << 16;
    }
    scene.addTexture("field", *field);
    const Ref<Font> font = make<Font>(*scene.device);
    font->fromObject({{"lineHeight", 8},
                      {"base", 8},
                      {"texture", "field"},
                      {"glyphs", Value::list({Value::list({int('l'), 0, 0, 32, 8, 0, 0, 32})})}});

    for (const int scale : {1, 2, 4}) {
        SCOPED_TRACE(scale);
        const Ref<MaterialDistanceFieldOutline> material = make<MaterialDistanceFieldOutline>();
        material->setColor(0xff0000);
        material->setOutlineColor(0x00ff00);
        // The field changes by 0.1 a texel, thus by 0.1 / scale a pixel. Dividing the smoothing as
        // well keeps the soft edge about 0.9 pixels wide at every size.
        material->setSmoothing(0.09 / scale);
        const Ref<Text> text = make<Text>(material);
        text->setFontSize(8 * scale);
        text->setFont(font);
        text->setText("l");
        const Ref<Node> node = scene.show(text);
        scene.step(3);

        const auto at = [&](double texels) { return scene.pixel(int(texels * scale), 4 * scale); };
        EXPECT_EQ(0xff0000u, at(16));
        // 10.5 and 21.5 lie 1.5 texels outside the bar, within the outline; 8 lies 4 outside,
        // beyond it.
        EXPECT_EQ(0x00ff00u, at(10.5));
        EXPECT_EQ(0x00ff00u, at(21.5));
        EXPECT_EQ(0u, at(8));
        int mixed = 0, gaps = 0;
        const Ref<platform::Bitmap> picture = scene.application->capture();
        for (int x = 0; x < 32 * scale; ++x) {
            const std::uint32_t color = picture->pixel(x, 4 * scale) & 0xffffff;
            // Where letter passes into outline, red falls as green rises and their sum stays near
            // 255. A lower sum means that black has mixed in.
            const unsigned ink = (color >> 16) + (color >> 8 & 0xff);
            mixed += color != 0 && color != 0xff0000 && color != 0x00ff00;
            gaps += x > 11 * scale && x < 21 * scale && ink < 250;
        }
        EXPECT_EQ(0, gaps) << "the ground shines through between letter and outline";
        // Two edges of the letter and two of the outline may blend two pixels each, however large
        // the text is.
        EXPECT_LE(mixed, 8);

        node->setAlpha(0.5);
        scene.step();
        EXPECT_EQ(0x7fu, at(16) >> 16);
        // The next size is drawn at the same place, so this one has to go first.
        node->detachFromParent();
    }
}

TEST_F(TextTest, FontsArriveLateAndSurviveALoss) {
    // Full red puts the whole atlas deep inside the letter, so the glyph is a solid square in the
    // material's colour.
    scene.addTexture("atlas", 0xff0000);
    scene.write("boxes.fnt", R"({"name": "boxes", "lineHeight": 12, "base": 10, "texture": "atlas",
                                 "glyphs": [[97, 0, 0, 4, 4, 0, 0, 10]]})");
    FontManager& fonts = *scene.device->fontMgr;
    fonts.loadFontsConfigFromObject({{"boxes", {{"HIGH_QUALITY", "boxes.fnt"}}}});
    EXPECT_THROW(fonts.getFont("others"), Error);

    const Ref<Text> text = make<Text>(scene.device->materialMgr->newMaterialDistanceFieldOutline());
    // The context is lost before the font is even asked for, so the first arrival already has to
    // cope with a loss.
    scene.application->loseGpuContext();
    scene.step();
    text->setFont(fonts.getFont("boxes"));
    text->setText("a");
    text->setFontSize(20);
    scene.show(text);
    for (const char* when : {"arrived", "after a loss"}) {
        SCOPED_TRACE(when);
        scene.step(5);
        // Size 20 doubles a font of base 10: the advance of 10 becomes 20, and the 4 by 4 glyph
        // covers 8 by 8 pixels, with 4,4 inside it.
        EXPECT_EQ(20, text->getCharBoundaries(0).width);
        EXPECT_EQ(0xffffffu, scene.pixel(4, 4));
        // The first loss is checked by the second pass, the second one by the steps after the
        // loop.
        scene.application->loseGpuContext();
    }

    // A freed atlas is read again for the next text.
    scene.step(5);
    scene.device->textureMgr->disposeTexture("atlas");
    scene.step();
    EXPECT_EQ(0u, scene.pixel(4, 4));
    // Asking for the font is what starts the reading, so the result can be dropped; the text on
    // screen still uses the same font.
    fonts.getFont("boxes");
    scene.step(3);
    EXPECT_EQ(0xffffffu, scene.pixel(4, 4));
}

TEST_F(TextTest, TheDebugFontNeedsNoFiles) {
    const Ref<Font>& font = scene.device->fontMgr->debugFont();
    ASSERT_TRUE(font->isLoaded());
    for (const char16_t letter : std::u16string(u"Az09?ÀçÿÏ")) EXPECT_TRUE(font->glyph(letter)) << int(letter);
    EXPECT_FALSE(font->glyph(u'~'));
}

TEST_F(TextTest, SystemFontsFillTheirBox) {
    const Ref<NativeText> text = make<NativeText>(*scene.device, scene.device->materialMgr->materialBasicAlphaDefault);
    text->setViewWidth(40);
    text->setViewHeight(40);
    text->setHorizontalAlignment(1);
    text->setVerticalAlignment(1);
    text->setDownscaleToViewSize(true);
    text->setFontSize(200);
    text->setColor(0xff0000);
    text->setText("\u6751");
    scene.show(text, 10, 10);
    // The smallest rectangle around all pixels that are not black, found by uniting them one by
    // one.
    const auto drawn = [&] {
        Rectangle area;
        const Ref<platform::Bitmap> picture = scene.application->capture();
        for (int i = 0; i < 128 * 64; ++i)
            if (picture->pixel(i % 128, i / 128) & 0xffffff)
                area = area.united({double(i % 128), double(i / 128), 1, 1});
        return area;
    };
    scene.step();
    const Rectangle area = drawn();
    EXPECT_GE(area.x, 10);
    // The box starts at 10 and is 40 wide, so the sign, far too large at size 200, must end by 50
    // and have its middle near 30.
    EXPECT_LE(area.right(), 50);
    EXPECT_GT(area.width, 20);
    EXPECT_NEAR(30, area.x + area.width / 2, 4);

    scene.application->loseGpuContext();
    scene.step(4);
    EXPECT_EQ(area, drawn());
    text->setText("");
    scene.step();
    EXPECT_TRUE(drawn().isEmpty());
}

TEST_F(TextTest, TheDebugFontReturnsAfterALoss) {
    // The reference is taken before the loss, so it is the same font object that must get its
    // atlas back.
    const Ref<Font> debugFont = scene.device->fontMgr->debugFont();
    scene.application->loseGpuContext();
    scene.step(4);
    EXPECT_TRUE(debugFont->atlas()->isLoaded());
}
