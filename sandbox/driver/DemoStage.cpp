/*
 * Opens a small stage by name, and holds the one called demo: a painted valley, a board of
 * greetings and a tree that can be watered. A click on the tree opens a dialog, whose answer comes
 * back as a status event of the device; the right answer makes the tree grow and rings a bell, and
 * the end of the bell renames the tree. Pictures and sound are made in code, then go through the
 * same decoding as files would.
 */
#include "sandbox/driver/DemoStage.h"

#include <cmath>
#include <numbers>

#include "platform/device/Device.h"
#include "platform/io/ImageDecoder.h"
#include "platform/run/Tween.h"
#include "platform/sound/Sound.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Sprite.h"
#include "platform/stage/TextField.h"
#include "sandbox/driver/ClipStage.h"
#include "sandbox/driver/RendererStage.h"

namespace fern::sandbox {

using namespace platform;

namespace {

constexpr std::uint32_t leafOutline = 0x2f4a1f;
constexpr std::uint32_t woodOutline = 0x4a3022;

// A bell: three tones that fade, as a WAV file.
Bytes ringBell() {
    // As many samples as the rate has in a second, so the bell lasts one second.
    constexpr int rate = 22050, length = rate;
    Bytes wave;
    const auto put = [&](std::uint32_t value, int bytes) {
        // Lowest byte first, as WAV wants its numbers.
        for (int i = 0; i < bytes; ++i) wave.push_back(std::uint8_t(value >> (8 * i)));
    };
    const auto tag = [&](std::string_view text) { wave.insert(wave.end(), text.begin(), text.end()); };
    // The header of a mono file with 16-bit samples. Each sample takes two bytes, so the data has
    // 44100 bytes, and the size at the front is 36 more for the rest of the header.
    tag("RIFF"), put(36 + length * 2, 4), tag("WAVEfmt "), put(16, 4), put(1, 2), put(1, 2);
    put(rate, 4), put(rate * 2, 4), put(2, 2), put(16, 2), tag("data"), put(length * 2, 4);
    for (int i = 0; i < length; ++i) {
        const double time = double(i) / rate;
        double level = 0;
        // A third of each tone keeps the sum between -1 and 1, so the 20000 below stays within 16
        // bits. The fade leaves less than a hundredth of the loudness at the end.
        for (const double tone : {660.0, 990.0, 1320.0}) level += std::sin(2 * std::numbers::pi * tone * time) / 3;
        put(std::uint32_t(std::int16_t(level * std::exp(-5 * time) * 20000)), 2);
    }
    return wave;
}

// Overlapping puffs with one outline around them all, lighter towards the top.
void drawLeaves(Graphics& pen) {
    const struct {
        double x, y, radius;
    } puffs[] = {{-58, -112, 46}, {56, -110, 48}, {-30, -158, 50}, {36, -160, 52}, {2, -196, 46}, {0, -128, 56}};
    const struct {
        std::uint32_t color;
        double growth, rise;
    } coats[] = {{leafOutline, 4, 0}, {0x5c9f3f, 0, 0}, {0x6fae3a, -9, 8}, {0x8cc44e, -26, 16}};
    // A coat covers all puffs before the next begins. The first is 4 wider, so the later ones
    // leave it visible only around the whole crown; drawn puff by puff, outlines would cross the
    // leaves. The puff of radius 46 is drawn with 50, 46, 37 and 20, the last two moved up and to
    // the left.
    for (const auto& coat : coats) {
        pen.beginFill(coat.color);
        for (const auto& puff : puffs)
            pen.drawCircle(puff.x - coat.rise / 2, puff.y - coat.rise, puff.radius + coat.growth);
    }
}

Ref<Sprite> drawTree() {
    const auto tree = make<Sprite>();
    Graphics& pen = tree->graphics;
    // The shadow comes first, to lie under the trunk. The origin is near the foot of the tree, so
    // that scaling makes it grow up from the ground.
    pen.beginFill(0x1f3a14, 0.25);
    pen.drawEllipse(-50, -14, 170, 32);
    pen.lineStyle(4, woodOutline);
    pen.beginFill(0x8b5a34);
    pen.drawRoundRect(-15, -110, 30, 112, 16, 16);
    pen.noLine();
    pen.beginFill(0x6b4226);
    pen.drawRect(3, -100, 10, 96);
    drawLeaves(pen);
    return tree;
}

// The valley is drawn once, packed as a PNG and read back, as pictures of the package are.
Bytes paintValley(int width, int height) {
    const auto valley = make<Sprite>();
    Graphics& pen = valley->graphics;
    pen.beginFill(0xbfe6f2);
    pen.drawRect(0, 0, width, height);
    pen.beginFill(0xf7c948);
    pen.drawCircle(width * 0.82, height * 0.18, height * 0.07);
    const std::uint32_t hills[] = {0x8fc3a0, 0x93c877, 0xa5cf5b};
    // From far to near: each hill begins lower and further right than the one before and covers
    // part of it.
    for (int i = 0; i < 3; ++i) {
        pen.beginFill(hills[i]);
        pen.drawEllipse(width * (-0.5 + 0.4 * i), height * (0.44 + 0.1 * i), width * 1.4, height * 1.6);
    }
    pen.beginFill(0xa5cf5b);
    pen.drawEllipse(-width * 0.5, height * 0.72, width * 2, height);
    const std::uint32_t petals[] = {0xfff3d6, 0xef4f67, 0xf7c948};
    for (int i = 0; i < 24; ++i) {
        pen.beginFill(petals[i % 3]);
        // The remainders scatter the flowers without chance, so the picture is the same on each
        // run. Flower 1 stands at 0.75 of the width and 0.90 of the height.
        pen.drawCircle(width * std::fmod(i * 0.7549, 1), height * (0.8 + 0.18 * std::fmod(i * 0.5698, 1)), 4);
    }

    const auto bitmap = make<Bitmap>(width, height);
    bitmap->draw(*valley, {});
    return encodePng(*bitmap);
}

class DemoStage : public Sprite {
public:
    explicit DemoStage(Stage& stage) : stage_(stage) {}

protected:
    void created() override {
        stage_.addChild(this);
        // The valley may arrive when the board and the tree are already there, so it goes in at
        // index 0, behind them.
        decodeImageLater(paintValley(stage_.stageWidth(), stage_.stageHeight()),
                         bind(this, [this](const Ref<Bitmap>& valley) { addChildAt(make<Picture>(valley), 0); }));
        addGreetings();

        tree_ = drawTree();
        tree_->name = "tree";
        tree_->setPosition(stage_.stageWidth() * 0.72, stage_.stageHeight() * 0.86);
        tree_->setScale(0.3);
        tree_->addEventListener("click", bind(this, &DemoStage::askToWater));
        addChild(tree_);
        Device::instance().addEventListener("status", bind(this, &DemoStage::onAnswer));
    }

private:
    void addGreetings() {
        const auto board = make<Sprite>();
        board->graphics.lineStyle(5, woodOutline);
        board->graphics.beginFill(0xfff3d6);
        board->graphics.drawRoundRect(0, 0, 420, 300, 48, 48);
        board->setPosition(60, 60);
        const char* const greetings[] = {"Welcome to the valley", "Добро пожаловать", "أهلاً بكم في الوادي",
                                         "谷へようこそ"};
        // Lines begin at 30, 92, 154 and 216 and are 56 high, so the last ends at 272, inside the
        // board's 300.
        for (int i = 0; i < 4; ++i) {
            const auto line = make<TextField>();
            line->setFormat({.size = 30, .color = 0x6b4226, .align = TextAlign::center});
            line->setText(greetings[i]);
            line->setSize(400, 56);
            line->setPosition(10, 30 + i * 62);
            board->addChild(line);
        }
        addChild(board);
    }

    void askToWater() {
        Device::instance().dialogBox("A young tree", "It would grow with a little water.", {"Water it"}, "Later");
    }

    // The answer is known by the label of its button, so this text must match the one given to the
    // dialog. Other answers leave the tree as it is.
    void onAnswer(StatusEvent& event) {
        if (event.code != "Water it") return;
        Tween::to(tree_, 1, {{"scaleX", 1.6}, {"scaleY", 1.6}}, {.ease = Ease::backOut});
        bell_ = Sound::decode(ringBell())->play();
        // Without a channel there is no end to wait for: the tree still grows but keeps its old
        // name.
        if (!bell_) return;
        bell_->ended.add(bind(this, [this] { tree_->name = "grown tree"; }));
    }

    Stage& stage_;
    Ref<Sprite> tree_;
    Ref<SoundChannel> bell_;
};

}  // namespace

Ref<Object> openStage(const std::string& name, Playground& playground) {
    if (name == "demo") return make<DemoStage>(playground.stage());
    if (name == "renderer") return openRendererStage(playground);
    // The prefix has five characters, so "clip:dog" opens the clip "dog".
    if (name.starts_with("clip:")) return openClipStage(name.substr(5), playground);
    throw Error("There is no stage \"" + name + "\".");
}

}  // namespace fern::sandbox
