/*
 * Lays out widgets that are right or wrong on purpose and compares the sentences that the
 * proofreader returns. Each call of flaws() draws first and then reads the whole screen, so a test
 * can change the layout and ask again.
 */
#include "sandbox/driver/Proofreader.h"

#include <gmock/gmock.h>

#include "gui/widgets/GUIButton.h"
#include "gui/widgets/GUITextField.h"
#include "media/Layers.h"
#include "tests/gui/TestScreen.h"

namespace fern {
namespace {

using testing::Contains;
using testing::EndsWith;
using testing::IsEmpty;

class Proofreading : public testing::Test {
protected:
    std::vector<std::string> flaws() {
        screen.step();
        frame->corner = 8;
        return sandbox::proofread();
    }

    // Declared before `frame`, whose initializer needs its root.
    TestScreen screen;
    // 160 by 160.
    Ref<GUIImage> frame = screen.root->addImage("red", {200, 200, 5});
};

TEST_F(Proofreading, FindsWhatLiesWrong) {
    screen.root->addButton("go", "push", {200, 200, 2});
    EXPECT_THAT(flaws(), IsEmpty());

    // At scale 2 the buttons are 64 wide: the first spans 168 to 232, this one 178 to 242. Moved
    // to 270 it clears the first, but crosses the frame's edge at 280.
    const auto second = screen.root->addButton("stop", "push", {210, 200, 2});
    EXPECT_THAT(flaws(), Contains("the button \"stop\" lies on the button \"go\""));
    second->setPosition(270, 200);
    EXPECT_THAT(flaws(), Contains(EndsWith("touches the rim of images_mobile/popups/red")));
}

TEST_F(Proofreading, FindsWhatCannotBeRead) {
    const auto text = screen.root->addText("hint_1", {150, 190, 100, 20}, "aaaa");
    EXPECT_THAT(flaws(), testing::Not(Contains("\"aaaa\" is partly covered by a picture")));
    // The frame was added before the text and lies behind it. This picture comes later and covers
    // 174 to 206 of a field from 150 to 250.
    screen.root->addImage("blue", {190, 200});
    EXPECT_THAT(flaws(), Contains("\"aaaa\" is partly covered by a picture"));
}

}  // namespace
}  // namespace fern
