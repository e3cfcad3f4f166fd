/*
 * Runs a whole application offscreen and checks its pictures, its input, its life in the
 * background and its errors, then the device, descriptor and texture file helpers by themselves.
 * Most of the application tests work in steps: they change the stage or send input, let step()
 * carry it out, and compare captured pixels or a log of event names. SquareGame stands in for a
 * game that draws straight to the GPU beneath the display list. It can build once the requested
 * context has arrived, and builds anew after a loss.
 */
#include "platform/run/Application.h"

#include <gtest/gtest.h>
#include <SDL2/SDL.h>

#include "platform/device/Device.h"
#include "platform/gpu/AtfFile.h"
#include "platform/gpu/GlGpu.h"
#include "platform/run/Clock.h"
#include "platform/run/WheelPinch.h"
#include "platform/stage/Bitmap.h"
#include "platform/stage/Input.h"
#include "platform/stage/Sprite.h"

using namespace fern;
using namespace fern::platform;

namespace {

// Takes positions in pixels: vc[0] holds the scale in xy and the shift in zw that bring them into
// clip space.
constexpr const char* vertexCode = R"(
in vec2 a0;
in vec2 a1;
uniform vec4 vc[2];
out vec2 place;
void main() {
    place = a1;
    gl_Position = vec4(a0 * vc[0].xy + vc[0].zw, 0.0, 1.0);
})";
// Adds fc[0] to the texture's colour, so a pixel shows whether both the texture and the constant
// arrived.
constexpr const char* fragmentCode = R"(
in vec2 place;
uniform vec4 fc[3];
uniform sampler2D s0;
out vec4 color;
void main() { color = texture(s0, place) + fc[0]; })";

// stage and gpu are taken from the application made just before them, so the order of the fields
// matters. They belong to that first application: a test that replaces it has to ask the new one.
struct ApplicationTest : testing::Test {
    Ref<Application> application = Application::start({.width = 200, .height = 100, .offscreen = true});
    Stage& stage = application->stage();
    Gpu& gpu = application->gpu();

    // Writes each event's type and a space into the log in the order of arrival. The log is held
    // by reference and must outlive the listeners' last call.
    void logEvents(EventTarget& target, std::initializer_list<const char*> types, std::string& log) {
        for (const char* type : types)
            target.addEventListener(type, unowned([&log](Event& event) { log += event.type + " "; }));
    }
};

// A game that draws a textured square into the upper left 64 x 64 pixels of every frame.
struct SquareGame : Object {
    explicit SquareGame(Gpu& gpu) : gpu(gpu) {}

    // Makes everything anew, since nothing from a lost context can be drawn in the next one. The
    // count shows how often a context came.
    void build() {
        ++builds;
        program = gpu.createProgram(vertexCode, fragmentCode);
        texture = gpu.createTexture(2, 2);
        // Half transparent red. Over the blue background and with green added it gives 0xff80ff7f,
        // the colour the tests look for.
        texture->upload(*make<Bitmap>(2, 2, 0x80ff0000));
        vertices = gpu.createVertexBuffer(4, 4);
        // Four corners with x, y and the place in the texture, four floats each. The two triangles
        // share the edge between corners 1 and 2.
        vertices->upload(std::vector<float>{0, 0, 0, 0, 64, 0, 1, 0, 0, 64, 0, 1, 64, 64, 1, 1}, 0);
        indices = gpu.createIndexBuffer(6);
        indices->upload(std::vector<std::uint16_t>{0, 1, 2, 2, 1, 3}, 0);
    }
    void draw() {
        // The enterFrame listener stays on while there is no context, and then there is nothing to
        // draw with.
        if (gpu.isLost()) return;
        gpu.clear(0, 0, 1, 1);
        gpu.setProgram(program);
        gpu.setTexture(0, texture);
        // The texture's colour counts as already multiplied by its alpha, so red adds 0x80 and
        // half of the blue behind it remains.
        gpu.setBlend(BlendFactor::one, BlendFactor::oneMinusSourceAlpha);
        gpu.setVertexInput(0, vertices, 0, VertexForm::float2);
        gpu.setVertexInput(1, vertices, 2, VertexForm::float2);
        // Pixel (0, 0) becomes (-1, 1) and (200, 100) becomes (1, -1): the negative scale turns y
        // downwards.
        gpu.setVertexConstants(0, std::array{2 / 200.f, -2 / 100.f, -1.f, 1.f});
        gpu.setFragmentConstants(0, std::array{0.f, 1.f, 0.f, 0.f});
        gpu.drawTriangles(indices, 0, 2);
        // Between the draw call and present, to show that a texture may end while a picture still
        // needs it.
        if (endsTexture) texture->dispose();
        gpu.present();
    }

    Gpu& gpu;
    int builds = 0;
    bool endsTexture = false;
    Ref<GpuProgram> program;
    Ref<GpuTexture> texture;
    Ref<VertexBuffer> vertices;
    Ref<IndexBuffer> indices;
};

// Compares the four bytes one by one and allows each a difference of 2, as GPUs round blended
// colours differently.
bool isNear(std::uint32_t a, std::uint32_t b) {
    for (int shift = 0; shift < 32; shift += 8)
        if (std::abs(int(a >> shift & 0xff) - int(b >> shift & 0xff)) > 2) return false;
    return true;
}

// Makes a box of 20 x 20, so one at (10, 10) covers the pixel (15, 15) that the tests look at.
Ref<Sprite> addBox(Container& parent, double x, double y, std::uint32_t color) {
    const auto box = make<Sprite>();
    box->graphics.beginFill(color);
    box->graphics.drawRect(0, 0, 20, 20);
    box->setPosition(x, y);
    parent.addChild(box);
    return box;
}

}  // namespace

TEST_F(ApplicationTest, ShowsTheDisplayListWithAndWithoutAGame) {
    // No context has been requested yet, so this shows that the display list needs none.
    addBox(stage, 10, 10, 0x00ffff);
    application->step();
    EXPECT_EQ(application->capture()->pixel(15, 15), 0xff00ffffu);
    EXPECT_EQ(application->capture()->pixel(50, 50), 0xff000000u);

    const auto game = make<SquareGame>(gpu);
    gpu.contextCreated.add(bind(game, &SquareGame::build));
    stage.addEventListener("enterFrame", bind(game, &SquareGame::draw));
    // A request is not answered at once: the context arrives in a later step, which calls build.
    EXPECT_TRUE(gpu.isLost());
    gpu.requestContext();
    application->step();
    application->step();
    const auto expectPicture = [&] {
        const auto picture = application->capture();
        // The square covers this pixel too, so the display list must lie above the game.
        EXPECT_EQ(picture->pixel(15, 15), 0xff00ffffu);
        EXPECT_TRUE(isNear(picture->pixel(50, 50), 0xff80ff7f)) << std::hex << picture->pixel(50, 50);
        // Outside the square, just the blue that the game clears with.
        EXPECT_EQ(picture->pixel(100, 50), 0xff0000ffu);
    };
    expectPicture();
    EXPECT_EQ(gpu.figures().drawCalls, 1);

    // Everything made in the old context may still be used, without effect.
    const auto old = game->texture;
    // The local reference keeps the old texture alive, while the next build puts a new one into
    // the game.
    application->loseGpuContext();
    EXPECT_TRUE(gpu.isLost());
    old->upload(*make<Bitmap>(2, 2));
    game->draw();
    // A new context comes by itself within these steps, without another request.
    for (int frame = 0; frame < 3; ++frame) application->step();
    // Disposed of after the new build on purpose: it must not take anything from the new context
    // along.
    old->dispose();
    EXPECT_EQ(game->builds, 2);
    application->step();
    expectPicture();
}

TEST_F(ApplicationTest, DrawsOnlyWhatDiffersFromTheLastPicture) {
    const auto game = make<SquareGame>(gpu);
    gpu.contextCreated.add(bind(game, &SquareGame::build));
    stage.addEventListener("enterFrame", bind(game, &SquareGame::draw));
    gpu.requestContext();
    // Counts the pictures drawn during its own five steps: before keeps the total from the last
    // call. The first call merely swallows the pictures of the start.
    auto drawn = [&, before = 0]() mutable {
        for (int i = 0; i < 5; ++i) application->step();
        const int now = static_cast<GlGpu&>(gpu).drawnPictures();
        return now - std::exchange(before, now);
    };
    drawn();
    EXPECT_EQ(0, drawn());
    EXPECT_TRUE(isNear(application->capture()->pixel(50, 50), 0xff80ff7f));

    addBox(stage, 10, 10, 0x00ffff);
    // One picture in five steps: the change is drawn once and the other frames are left out.
    EXPECT_EQ(1, drawn());
    EXPECT_EQ(application->capture()->pixel(15, 15), 0xff00ffffu);
    // The draw calls are the same as before, so the new content of the texture alone must be
    // noticed.
    game->texture->upload(*make<Bitmap>(2, 2, 0xffff0000));
    EXPECT_EQ(1, drawn());
    // Opaque red plus green is yellow and lets no blue through.
    EXPECT_TRUE(isNear(application->capture()->pixel(50, 50), 0xffffff00));

    // Nobody knows what a phone has kept of its screen.
    application->sendToBackground();
    EXPECT_EQ(0, drawn());
    application->returnToForeground();
    // Nothing on the stage has changed, yet the picture must be drawn again.
    EXPECT_EQ(1, drawn());

    game->endsTexture = true;
    application->step();
    EXPECT_TRUE(isNear(application->capture()->pixel(50, 50), 0xffffff00));
}

TEST_F(ApplicationTest, WhatOutlivesItsApplicationLeavesTheNextOneAlone) {
    const Ref<GpuTexture> old = gpu.createTexture(2, 2);
    application = nullptr;
    application = Application::start({.width = 200, .height = 100, .offscreen = true});
    application->gpu().requestContext();
    application->step();
    // Asks the new application for its GPU, as the fixture's gpu belonged to the one just let go.
    const auto game = make<SquareGame>(application->gpu());
    game->build();
    // The game has its own texture by now, so an old one that reached into the new context could
    // harm it, and the picture would show that.
    old->dispose();
    game->draw();
    EXPECT_TRUE(isNear(application->capture()->pixel(50, 50), 0xff80ff7f));
}

TEST_F(ApplicationTest, DrawsBlocksLevelsAndPartsOfBuffers) {
    const auto game = make<SquareGame>(gpu);
    gpu.requestContext();
    application->step();
    // Called directly, as nothing listens to contextCreated here. That is why the step for the
    // context comes first.
    game->build();

    if (!gpu.readsBlocks()) GTEST_SKIP() << "The GPU does not read blocks.";
    // Two 16-bit colours, low byte first, both 0x001f, and then the choices for 16 texels, all the
    // first colour.
    const std::vector<std::uint8_t> block{0x1f, 0, 0x1f, 0, 0, 0, 0, 0};  // pure blue
    game->texture = gpu.createTexture(4, 4, TextureFormat::compressed);
    // Sides of 4, 2 and 1 still take a whole block each, so the same eight bytes serve for all
    // three levels.
    const std::span<const std::uint8_t> levels[] = {block, block, block};
    game->texture->uploadLevels(levels);
    // One byte less than a block must be refused, not read past its end.
    EXPECT_THROW(game->texture->uploadLevels(std::array{levels[0].first(7)}), Error);

    // Writes the first corner with the values it had. The square appears only if the other three
    // corners survive.
    game->vertices->upload(std::vector<float>{0, 0, 0, 0}, 0);  // the rest stays
    game->draw();
    const std::uint32_t pixel = application->capture()->pixel(30, 30);
    EXPECT_TRUE(isNear(pixel, 0xff00ffff)) << std::hex << pixel;
}

TEST_F(ApplicationTest, ReportsErrorsOfGpuPrograms) {
    EXPECT_THROW(gpu.createProgram(vertexCode, "void main() { nonsense; }"), Error);
    EXPECT_THROW(gpu.createTexture(1 << 20, 1), Error);
    // The buffer holds 2 * 2 floats, so six would run over its end.
    EXPECT_THROW(gpu.createVertexBuffer(2, 2)->upload(std::vector<float>(6), 0), Error);
}

TEST_F(ApplicationTest, OneFingerSendsAllEventsInOrder) {
    std::string log;
    const std::initializer_list<const char*> types = {"touchBegin", "touchMove", "touchEnd", "touchTap",
                                                      "mouseDown",  "mouseMove", "mouseUp",  "click"};
    logEvents(stage, types, log);
    // Each touch event comes before its mouse twin, and the tap and the click follow when the
    // finger is up.
    application->touchDown(0, 5, 5);
    EXPECT_EQ(stage.mouseX(), 5);
    application->touchMove(0, -7, 5);  // positions leave the stage while the finger is down
    EXPECT_EQ(stage.mouseX(), -7);
    application->touchUp(0, 8, 5);
    EXPECT_EQ(log, "touchBegin mouseDown touchMove mouseMove touchEnd mouseUp touchTap click ");

    // Let go over something else: no tap. A second finger is no mouse.
    const auto box = addBox(stage, 100, 10, 0);
    log.clear();
    application->touchDown(3, 5, 5);
    // This point lies in the box and the first one beside it. Finger 3 ends over something else
    // than it began on, while finger 4 stays on the box and taps, but without mouse events or a
    // click.
    application->touchDown(4, 105, 15);
    application->touchUp(3, 105, 15);
    application->touchUp(4, 105, 15);
    EXPECT_EQ(log, "touchBegin mouseDown touchBegin touchEnd mouseUp touchEnd touchTap ");
}

TEST_F(ApplicationTest, ADoubleTapDoesNotFallThroughWhatItCloses) {
    std::string log;
    logEvents(stage, {"touchTap", "click"}, log);
    const auto box = addBox(stage, 100, 10, 0);
    // Removes the box on the first click, so the second tap lands where it was. If the stage
    // beneath got that tap, the log would hold a second pair.
    box->addEventListener("click", unowned([&] { box->removeFromParent(); }));
    for (int half = 0; half < 2; ++half) {
        application->touchDown(0, 105, 15);
        application->touchUp(0, 105, 15);
    }
    EXPECT_EQ(log, "touchTap click ");
}

TEST_F(ApplicationTest, TheWheelPinchesAroundThePointer) {
    Input input(&stage);
    WheelPinch wheel;
    std::vector<double> spreads;
    // Notes how far from the pointer's x of 90 each finger is lifted.
    stage.addEventListener("touchEnd", unowned([&](TouchEvent& touch) { spreads.push_back(touch.stageX - 90); }));
    std::string taps;
    logEvents(stage, {"touchTap", "click"}, taps);
    input.hover(90, 40);
    for (int turn = 0; turn < 2; ++turn) {
        // The centre is read from the stage again for each turn, so a pinch that left the mouse
        // elsewhere would spoil the second pair of spreads.
        wheel.turn(input, 1, stage.mouseX(), stage.mouseY());
        while (input.isTouched()) wheel.advance(input);
    }
    // Two turns with two fingers each. All must end equally far from the pointer and without a
    // tap, or the wheel would press what lies below it.
    ASSERT_EQ(spreads.size(), 4u);
    for (const double spread : spreads) EXPECT_NEAR(std::abs(spread), 115, 1);
    EXPECT_EQ(taps, "");
}

TEST_F(ApplicationTest, AClickRightAfterTheWheelCounts) {
    std::string log;
    logEvents(stage, {"click"}, log);
    SDL_Event turn{.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = 1}};
    SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 50, .y = 50}};
    // A copy of the press, so both have the same button and place and make a click.
    SDL_Event release = press;
    release.type = SDL_MOUSEBUTTONUP;
    // One event per step, so the button goes down in the very next step after the wheel turned.
    for (SDL_Event* event : {&turn, &press, &release}) {
        SDL_PushEvent(event);
        application->step();
    }
    EXPECT_EQ(log, "click ");
}

TEST_F(ApplicationTest, GoesToTheBackgroundWithoutFingers) {
    std::string log;
    logEvents(stage, {"deactivate", "activate", "touchEnd", "touchTap"}, log);
    application->touchDown(0, 5, 5);
    application->sendToBackground();
    // The second call must be silent: the log has a single "deactivate".
    application->sendToBackground();
    EXPECT_FALSE(stage.isActive());
    application->returnToForeground();
    // This finger was already ended on the way to the background, so lifting it adds neither an
    // end nor a tap.
    application->touchUp(0, 5, 5);
    EXPECT_EQ(log, "touchEnd deactivate activate ");
}

TEST_F(ApplicationTest, TheBackKeyLeavesUnlessItIsTaken) {
    // Kept in a variable, because removing it later needs the same listener.
    const auto stay = EventListener(unowned([](KeyEvent& key) {
        EXPECT_EQ(key.keyCode, KeyEvent::back);
        key.preventDefault();
    }));
    application->addEventListener("keyDown", stay);
    application->pressKey(KeyEvent::back);
    EXPECT_FALSE(application->isExiting());
    application->removeEventListener("keyDown", stay);

    // Stops the event on the stage as well: a key that goes no further must still count as taken.
    const auto consume = EventListener(unowned([](KeyEvent& key) {
        key.preventDefault();
        key.stopPropagation();
    }));
    stage.addEventListener("keyDown", consume);
    application->pressKey(KeyEvent::back);
    EXPECT_FALSE(application->isExiting());
    stage.removeEventListener("keyDown", consume);
    application->pressKey(KeyEvent::back);
    EXPECT_TRUE(application->isExiting());
}

TEST_F(ApplicationTest, AnUncaughtErrorEndsItsHandlerOnly) {
    int frames = 0;
    std::string heard;
    application->addEventListener("uncaughtError", unowned([&](UncaughtErrorEvent& event) {
                                      // An error thrown while an error is being reported must not
                                      // be reported in turn, or heard would become "worse".
                                      heard = event.error.text;
                                      throw Error("worse");
                                  }));
    stage.addEventListener("enterFrame", unowned([] { throw Error("bad"); }));
    stage.addEventListener("enterFrame", unowned([&] { ++frames; }));
    // Keeps the expected complaints out of the test's output.
    testing::internal::CaptureStderr();
    application->step();
    testing::internal::GetCapturedStderr();
    // The second listener of the same event still ran, though the first one threw.
    EXPECT_EQ(frames, 1);
    EXPECT_EQ(heard, "bad");
}

// --- Devices

TEST_F(ApplicationTest, ADialogIsAnsweredByFingerKeyOrCommand) {
    Device& device = Device::instance();
    std::string log;
    // The device is shared by all tests of this program, so the listener is kept to be removed at
    // the end.
    const auto listener =
        EventListener(unowned([&](StatusEvent& event) { log += event.level + ":" + event.code + " "; }));
    device.addEventListener("status", listener);
    std::string below;
    logEvents(stage, {"touchTap", "mouseDown"}, below);

    EXPECT_TRUE(device.dialogBox("Leave", "Really?", {"Yes"}, "No"));
    // Refused, since one dialog is already open.
    EXPECT_FALSE(device.dialogBox("Another", "", {}));
    application->step();
    // Tries x = 195, 150, 105 and so on until a button closes the dialog, so the test need not
    // know where the buttons lie.
    for (double x = 195; device.isDialogOpen() && x > 0; x -= 45) {  // from the right: the way on
        application->touchDown(0, x, 57);
        application->touchUp(0, x, 57);
    }
    // The dialog is closed, but its answer is told in the next step.
    EXPECT_EQ(log, "");
    application->step();

    EXPECT_TRUE(device.dialogBox("Leave", "Really?", {"Yes"}, "No"));
    // Answers count from the first button: 0 is "Yes" and 1 is "No".
    device.answerDialog(1);
    application->step();
    EXPECT_TRUE(device.dialogBox("Leave", "Really?", {"Yes"}));
    // The back key cancels the dialog and goes no further, so the application does not leave.
    application->pressKey(KeyEvent::back);
    application->step();
    EXPECT_TRUE(device.dialogBox("Good night", "", {}));
    // A dialog without buttons closes at a touch anywhere, even in the corner.
    application->touchDown(0, 5, 5);
    application->touchUp(0, 5, 5);
    application->step();
    EXPECT_EQ(log, "ACTIVATED:Yes ACTIVATED:No CANCELED: CANCELED: ");
    // While a dialog is open, no touch may reach the stage below it.
    EXPECT_EQ(below, "");
    EXPECT_FALSE(application->isExiting());
    device.removeEventListener("status", listener);
}

TEST(Device, SpeaksTheLanguageOfItsComputer) {
    const struct {
        const char *set, *language, *locale;
    } cases[] = {{"de_DE.UTF-8", "de", "de_DE"}, {"fr", "fr", "fr"}, {"C.UTF-8", "en", ""}};
    for (const auto& [set, language, locale] : cases) {
        // LC_ALL goes before the other language settings, so the computer's own do not matter.
        // What follows the dot is the encoding and is dropped, and "C" stands for no language,
        // which gives English and an empty locale.
        setenv("LC_ALL", set, true);
        const DeviceFacts facts = DeviceFacts::ofThisComputer();
        EXPECT_EQ(language, facts.language);
        EXPECT_EQ(locale, facts.localization);
        EXPECT_TRUE(facts.systemVersion.starts_with("Linux "));
    }
    unsetenv("LC_ALL");
}

TEST(Device, OpensWebAndMailAddressesOnly) {
    // A null in opened means that the address must be refused. The scheme may be in capitals and
    // stays so, and characters that do not belong in an address are escaped, while an existing %20
    // is not escaped twice.
    const struct {
        const char* address;
        const char* opened;
    } cases[] = {
        {"https://example.org/?a=1&b=%20", "https://example.org/?a=1&b=%20"},
        {"MAILTO:a@b.c?subject=two words&body=x\ny'`;", "MAILTO:a@b.c?subject=two%20words&body=x%0Ay'%60;"},
        {"file:///etc/passwd", nullptr},
        {"--help", nullptr},
        {"http://", nullptr},
    };
    Clock::drive();
    for (const auto& [address, opened] : cases) {
        EXPECT_EQ(openAddress(address), opened != nullptr) << address;
        EXPECT_TRUE(!opened || lastOpenedAddress() == opened) << lastOpenedAddress();
    }
}

TEST(Device, TellsWhenNoProgramOpensAnAddress) {
    Clock::drive();
    int complaints = 0;
    Device::instance().nothingOpened.add(unowned([&] { ++complaints; }));
    // One program that succeeds, one that ends with an error and one that does not exist.
    for (const auto& [program, expected] : {std::pair("true", 0), {"false", 1}, {"no-such-program", 1}}) {
        complaints = 0;
        openWith(program, "https://example.org");
        siginfo_t ended;
        // Waits until the child has ended but leaves its status in place, so that the loop can
        // still collect it below.
        waitid(P_ALL, 0, &ended, WEXITED | WNOWAIT);
        Loop::stepUntil([] { return false; }, 1);
        EXPECT_EQ(expected, complaints) << program;
    }
    // The listener refers to a local variable, and the device lives on after this test.
    Device::instance().nothingOpened.removeAll();
}

TEST(Descriptor, ReadsTheFirstElementsOfItsNamespace) {
    // The prefix "a" is bound to the namespace, the id in the comment must not count, and the
    // first of two ids wins. The root is never closed, and the elements are read all the same.
    const auto descriptor = Descriptor::parse(R"(<?xml version="1.0"?>
        <a:application xmlns:a="urn:x"><!-- <id>no</id> --><a:id>org.example.debug</a:id>
        <a:versionNumber>1.2.3</a:versionNumber><a:filename>Fern &amp; Hollow</a:filename><a:id>second</a:id>)");
    EXPECT_EQ(descriptor.id, "org.example.debug");
    EXPECT_EQ(descriptor.versionNumber, "1.2.3");
    EXPECT_EQ(descriptor.filename, "Fern & Hollow");
    // Input cut short at any of these points gives an empty id and no exception.
    for (const char* broken : {"", "<", "<id", "<id>", "<!--", "<id/>"}) EXPECT_EQ(Descriptor::parse(broken).id, "");
}

TEST(AtfFile, ReadsWhatItWritesAndRefusesTheRest) {
    // Four bytes per texel: 8 x 4 takes 128 bytes, and the next level, 4 x 2, takes 32.
    const std::vector<std::vector<std::uint8_t>> levels = {std::vector<std::uint8_t>(8 * 4 * 4, 1),
                                                           std::vector<std::uint8_t>(4 * 2 * 4, 2)};
    const auto file = AtfFile::write(TextureFormat::plain, 8, 4, levels);
    const AtfFile read = AtfFile::read(file, 1024);
    EXPECT_EQ(read.width, 8);
    EXPECT_EQ(read.height, 4);
    ASSERT_EQ(read.levels.size(), 2u);
    EXPECT_EQ(read.levels[1][0], 2);

    // 300 is no power of two, so this side has to survive exactly. The level has 300 * 2 * 4 =
    // 2400 bytes, and 2399 is the last.
    const auto odd = AtfFile::write(TextureFormat::plain, 300, 2, {std::vector<std::uint8_t>(300 * 2 * 4, 3)});
    EXPECT_EQ(AtfFile::read(odd, 1024).width, 300);
    EXPECT_EQ(AtfFile::read(odd, 1024).height, 2);
    EXPECT_EQ(AtfFile::read(odd, 1024).levels[0][2399], 3);

    // Changes one byte in a copy, so each broken file has a single fault.
    const auto with = [&](std::size_t place, std::uint8_t byte) {
        auto changed = file;
        changed[place] = byte;
        return changed;
    };
    // Byte 7 holds the width as a power of two: 11 means 2048, over the limit of 1024, and 5 means
    // 32, for which the texels do not suffice.
    const std::vector<std::uint8_t> broken[] = {
        {},
        {'A', 'T', 'F'},
        with(0, 'B'),
        with(6, 255),  // an unknown format
        with(7, 200),  // a senseless side
        with(7, 11),   // beyond the limit
        with(7, 5),    // too few texels
        std::vector(file.begin(), file.end() - 1),
        std::vector(odd.begin(), odd.begin() + 11),  // cut within its sides
    };
    for (const auto& bytes : broken) EXPECT_THROW(AtfFile::read(bytes, 1024), Error);
}
