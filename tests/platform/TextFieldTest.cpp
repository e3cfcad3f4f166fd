/*
 * Checks measuring, line breaking, drawing and typing of text fields. Layout is mostly compared
 * with other measurements of the same fonts, and colours are counted in a bitmap the field is
 * drawn into. Positions in a text count UTF-16 units, while the strings themselves are UTF-8, so
 * indexes are derived with utf16Length or counted by hand. Typing goes through Keyboard and mouse
 * events, as it would for a field on the stage.
 */
#include "platform/stage/TextField.h"

#include <gtest/gtest.h>

#include "platform/base/Utf.h"
#include "platform/stage/Bitmap.h"
#include "platform/stage/Keyboard.h"
#include "platform/stage/Stage.h"

using namespace fern;
using namespace fern::platform;
using namespace std::string_literals;

namespace {

Ref<TextField> field(const std::string& text, const TextFormat& format = {.size = 20}) {
    const auto made = make<TextField>();
    made->setMultiline(true);
    made->setFormat(format);
    made->setText(text);
    return made;
}

// Only pixels of exactly this colour count, so the blended edges of letters are left out. The area
// must lie inside the bitmap once its sides are cut to whole numbers.
int inkIn(const Bitmap& bitmap, Rectangle area, std::uint32_t color) {
    int count = 0;
    for (int y = int(area.y); y < int(area.bottom()); ++y)
        for (int x = int(area.x); x < int(area.right()); ++x) count += bitmap.pixel(x, y) == color;
    return count;
}

}  // namespace

TEST(TextField, MeasuresInProportionToTheSize) {
    const auto text = field("Harvest 12");
    const double width = text->textWidth(), height = text->textHeight();
    EXPECT_GT(width, 80);
    EXPECT_GT(height, 20);
    for (const double size : {1.0, 7.0, 33.0, 200.0}) {
        text->setFormat({.size = size});
        // The width was measured at 20, so size 33 must give 33 / 20 of it. The tolerance grows
        // with the size.
        EXPECT_NEAR(width * size / 20, text->textWidth(), 0.01 * size);
        EXPECT_NEAR(height * size / 20, text->textHeight(), 0.01 * size);
    }
    text->setFormat({.size = 0});
    EXPECT_EQ(0, text->textWidth());
    EXPECT_EQ(0, text->textHeight());
}

// The Arabic check takes the two spaces out of the spaced text: 0.9 * width - 2 * 0.9 * space is
// nine tenths of the three single letters alone.
TEST(TextField, ShowsEveryScript) {
    // Joined letters of Arabic are narrower than single ones.
    EXPECT_LT(field("بيت")->textWidth(), 0.9 * field("ب ي ت")->textWidth() - 2 * field(" ")->textWidth() * 0.9);
    // Three characters, each as wide as the size of 20.
    EXPECT_NEAR(60, field("谷の村")->textWidth(), 1);

    // A missing letter would be the same box every time.
    for (const auto& [one, other] : {std::pair("Ж", "Ш"), {"ب", "س"}, {"谷", "村"}, {"ก", "ม"}, {"한", "글"}}) {
        const auto first = make<Bitmap>(40, 40), second = make<Bitmap>(40, 40);
        first->draw(*field(one), {});
        second->draw(*field(other), {});
        EXPECT_FALSE(std::ranges::equal(first->pixels(), second->pixels())) << one;
    }
    // Bytes that are no UTF-8 and a zero in the middle must not stop the layout. The s suffix
    // keeps what follows the zero.
    EXPECT_GT(field("\xff\xc3(broken\0text"s)->textWidth(), 0);
}

TEST(TextField, ANameFromRightToLeftDoesNotTurnItsSentence) {
    // Bounds are where a character is shown. The exclamation mark is the last in the string, but
    // stands at the left when the whole line runs from right to left.
    const auto isLastAtTheRight = [](const std::string& text) {
        const auto shown = field(text);
        return shown->characterBounds(int(utf16Length(text)) - 1).x > shown->characterBounds(0).x;
    };
    EXPECT_TRUE(isLastAtTheRight("ليلى sends you something!"));
    EXPECT_FALSE(isLastAtTheRight("ليلى!"));
}

TEST(TextField, LettersOfOtherFontsLeaveTheLineWhereItIs) {
    // Goes up from the lowest row through the column of the last letter until a fully black pixel
    // turns up: the foot of the "H". It must not move when letters of another font stand before
    // it.
    const auto bottomOfTheLast = [](const std::string& text) {
        const auto shown = field(text);
        const auto bitmap = make<Bitmap>(200, 60);
        bitmap->draw(*shown, {});
        const Rectangle last = shown->characterBounds(int(utf16Length(text)) - 1);
        int bottom = 59;
        while (bottom > 0 && inkIn(*bitmap, {last.x, double(bottom), last.width, 1}, 0xff000000) == 0) --bottom;
        return bottom;
    };
    for (const std::string name : {"さくら", "ليلى", "मीरा", "민준", "🌻"}) {
        EXPECT_EQ(field("H")->textHeight(), field(name + " H")->textHeight()) << name;
        EXPECT_EQ(bottomOfTheLast("H"), bottomOfTheLast(name + " H")) << name;
    }
}

TEST(TextField, WrapsAlignsAndSizesItself) {
    const auto text = field("one two three four", {.size = 20, .align = TextAlign::right});
    EXPECT_EQ(1, text->lineCount());
    const double height = text->textHeight(), width = text->textWidth();
    text->setWordWrap(true);
    text->setSize(100, 30);
    EXPECT_EQ(2, text->lineCount());
    // The lines count from 0, so 2 is past the end and gives 0.
    EXPECT_EQ(0, text->lineHeight(2));
    EXPECT_EQ((Rectangle{0, 0, 100, 30}), text->bounds());
    // Character 6 is the last letter of "one two". Aligned to the right, it ends 2 before the edge
    // of the 100 wide field.
    EXPECT_NEAR(98, text->characterBounds(6).right(), 0.1);

    using Side = TextField::AutoSize;
    text->setAutoSize(Side::left);
    // The field adds a margin of 2 above and 2 below the two lines.
    EXPECT_NEAR(2 * height + 4, text->height(), 0.1);
    text->setWordWrap(false);
    for (const auto& [side, left] : {std::pair(Side::left, 0.0), {Side::center, 0.5}, {Side::right, 1.0}}) {
        text->setAutoSize(side);
        // The side tells which part of the 100 wide box stays in place, even after the field has
        // been sized for another side. With a text 176 wide the field takes 180, so x is 0, -40 or
        // -80.
        EXPECT_NEAR(left * (100 - width - 4), text->bounds().x, 0.1);
        EXPECT_NEAR(width + 4, text->width(), 0.1);
    }
}

TEST(TextField, FormatsRangesInUtf16Units) {
    const auto text = field("a𝄞bc", {.size = 20, .color = 0xff0000});
    // The clef takes two units, 1 and 2, so "b" is unit 3 and the range ends before 4. Unit 5 is
    // past the end and has empty bounds.
    text->setFormat({.size = 40, .color = 0x0000ff}, 3, 4);  // the "b"
    EXPECT_NEAR(2 * field("b")->textWidth(), text->characterBounds(3).width, 0.2);
    EXPECT_EQ(Rectangle(), text->characterBounds(5));

    const auto bitmap = make<Bitmap>(100, 60);
    bitmap->draw(*text, {});
    EXPECT_GT(inkIn(*bitmap, text->characterBounds(3), 0xff0000ff), 10);
    EXPECT_EQ(0, inkIn(*bitmap, text->characterBounds(3), 0xffff0000));
    // A new text drops the formats of ranges, so no blue may be left after drawing.
    text->setText("all new");
    bitmap->fill({0, 0, 100, 60}, 0);
    bitmap->draw(*text, {});
    EXPECT_EQ(0, inkIn(*bitmap, {0, 0, 100, 60}, 0xff0000ff));
}

TEST(TextField, TakesWhatIsTyped) {
    const auto stage = make<Stage>(200, 100);
    const auto text = make<TextField>();
    stage->addChild(text);
    std::string events;
    for (const char* type : {"textInput", "change", "focusOut"})
        text->addEventListener(type, unowned([&](Event& event) { events += event.type[0]; }));

    Keyboard::type(*text, "x");  // not editable yet
    text->setEditable(true);
    text->setMaxChars(7);
    // 16 characters stay although the limit is 7. They are all selected below, so the first typing
    // replaces them.
    text->setText("longer than that");  // the limit is for typing
    stage->setFocus(text);
    text->selectAll();

    // Both helpers only return the action. It runs when called, which is why later uses end in a
    // second pair of parentheses.
    const auto press = [&](int key, bool shift = false, bool control = false) {
        return [=] { Keyboard::press(*text, KeyEvent("keyDown", key, 0, shift, control)); };
    };
    const auto type = [&](const char* typed) { return [=] { Keyboard::type(*text, typed); }; };
    // Each step gives the action, the text after it and both ends of the selection. The newline is
    // dropped, as the field has one line. The thumb with its skin tone takes 4 units, so "Zo" + 4
    // + "!" fills the limit of 7 and the "?" is refused. From 6 the caret jumps to 2, over all
    // four units at once.
    const std::tuple<std::function<void()>, const char*, int, int> steps[] = {
        {type("Zoë\n"), "Zoë", 3, 3},
        {press(KeyEvent::backspace), "Zo", 2, 2},
        {type("👍🏽!"), "Zo👍🏽!", 7, 7},
        {type("?"), "Zo👍🏽!", 7, 7},
        {press(KeyEvent::left), "Zo👍🏽!", 6, 6},
        {press(KeyEvent::left), "Zo👍🏽!", 2, 2},  // one letter for a reader
        {press(KeyEvent::erase), "Zo!", 2, 2},
        {press(KeyEvent::home, true), "Zo!", 0, 2},
        {press(KeyEvent::right), "Zo!", 2, 2},
        {press('A', false, true), "Zo!", 0, 3},
        {type("ab"), "ab", 2, 2},
        {press(KeyEvent::enter), "ab", 2, 2},
    };
    for (const auto& [action, expected, begin, end] : steps) {
        action();
        EXPECT_EQ(expected, text->text());
        EXPECT_EQ(begin, text->selectionBegin()) << text->text();
        EXPECT_EQ(end, text->selectionEnd()) << text->text();
    }
    // The first letters of the events. Typing gives textInput and change, deleting only change;
    // the refused "?", the caret keys and enter give none.
    EXPECT_EQ("tcctcctc", events);

    // Text still being composed is shown and measured but is not yet part of the text.
    Keyboard::compose(*text, "にほ");
    EXPECT_EQ("ab", text->text());
    EXPECT_GT(text->textWidth(), 24);

    // What is composed takes up room that the text does not have: a pointer there must not part a letter.
    text->setText("äöü");
    Keyboard::compose(*text, "");
    press(KeyEvent::home)();
    press(KeyEvent::right)();
    Keyboard::compose(*text, "か");
    for (double x = 0; x < 60; x += 3) {
        MouseEvent down("mouseDown", x, 8);
        text->dispatchEvent(down);
    }
    type("x")();
    // The caret stood after the first letter, and none of the clicks during composing may move it
    // elsewhere.
    EXPECT_EQ("äxöü", text->text());

    text->selectAll();
    MouseEvent secondHalf("mouseDown", 3, 8);
    // After the second half of a double click the whole word is selected, so "z" replaces it.
    secondHalf.isSecondHalf = true;
    text->dispatchEvent(secondHalf);
    type("z")();
    EXPECT_EQ("z", text->text());
    text->setEditable(false);
    // A field that can no longer be edited gives up the focus, which sends the last focusOut.
    EXPECT_FALSE(stage->focus());
    EXPECT_EQ('f', events.back());
}
