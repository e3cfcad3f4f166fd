#pragma once

#include <string_view>

#include "gui/widgets/Widgets.h"
#include "platform/run/Application.h"
#include "tests/support/TestVillage.h"

namespace fern {

// A village that draws its widgets with a small set of pictures and styles.
//
// The sheet "main" is red on the left and blue on the right; its small copy is green. Of it are cut the centred
// "popups/red" and "popups/blue" (32 by 32), "popups/dense" (red, 40 by 20, packed at other scales), the pictures of
// the button "push", of the bar "bar" and of the close button, and the placeholder. "popups/other" is the whole of the
// white sheet "other", and the file of the sheet of "popups/lost" is missing. Letters are yellow boxes, 8 by 10 and 10
// apart.
class TestScreen {
public:
    TestScreen();

    const Ref<platform::Application> application = platform::Application::start({.offscreen = true});
    TestVillage village{{.gpu = &application->gpu()}};
    const Ref<GUIContainer> root = make<GUIContainer>();

    void step(int frames = 8);                // enough for a sheet to come
    std::uint32_t pixel(int x, int y) const;  // 0xRRGGBB, on black
    void touch(const char* type, double x, double y);
    void tap(double x, double y);
    void loseContext();
    static void writeSheet(std::string_view name, std::uint32_t left, std::uint32_t right);
};

}  // namespace fern
