#include <gtest/gtest.h>

#include "lumencore/material/MaterialManager.h"
#include "lumencore/text/FontManager.h"
#include "lumencore/text/NativeText.h"
#include "lumencore/text/Text.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

struct TextTest : ::testing::Test {
    // Letters are 8 wide, 10 high and advance 10; lines are 12 high. The font lacks "x".
    Ref<Font> font() {
        scene.addTexture("atlas", 0xffffff);
        Value glyphs = Value::list();
        for (const char letter : {'a', 'b', 'c', ' '})
            glyphs.push(Value::list({int(letter), 0, 0, letter == ' ' ? 0 : 8, 10, 0, 1, 10}));
        const Ref<Font> font = make<Font>(*scene.device);
        font->fromObject(
            {{"name", "boxes"}, {"lineHeight", 12}, {"base", 10}, {"texture", "atlas"}, {"glyphs", glyphs}});
        scene.step(3);
        return font;
    }

    TestScene scene;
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
    struct {
        const char* what;
        const char* text;
        double width, height;
        bool wrap, shrink;
        int across, down;
        const char* places;
        int lines;
    } cases[] = {
        {"one line", "ab", 100, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1", 1},
        {"a word moves whole", "ab cb", 48, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1 20,1 30,1 40,1", 1},
        {"a pixel less", "ab cb", 47, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1 20,1 0,13 10,13", 2},
        {"a long word breaks", "abc", 20, 50, true, false, Text::LEFT, Text::TOP, "0,1 10,1 0,13", 2},
        {"line feeds", "a\nb", 100, 50, false, false, Text::LEFT, Text::TOP, "0,1 0,0 0,13", 2},
        {"centred", "ab", 100, 50, true, false, Text::CENTER, Text::CENTER, "41,20 51,20", 1},
        {"right and bottom", "ab", 100, 50, true, false, Text::RIGHT, Text::BOTTOM, "82,39 92,39", 1},
        {"shrunk to the width", "abc", 14, 50, false, true, Text::LEFT, Text::TOP, "0,0.5 5,0.5 10,0.5", 1},
        {"lacking a character", "axb", 100, 50, true, false, Text::LEFT, Text::TOP, "0,1 0,0 10,1", 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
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
