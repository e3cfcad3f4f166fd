/*
 * Tests how clips move through their frames, what they tell their listeners, and what they make of
 * data that is late or damaged. The helper animation() builds frames that each fill a column of
 * their own, so a single pixel shows whether a frame was drawn. Playback is tested by calling
 * tick() directly and reading currentFrame(), while late data is tested by rendering a scene.
 */
#include <gtest/gtest.h>

#include <array>
#include <bit>

#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/clips/VariableSpeedClip.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/textures/TextureManager.h"
#include "platform/io/Formats.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

// One quad a frame; frame n covers a column of 2 pixels at x = 2 n.
Value animation(int frames, const std::string& texture) {
    Value vertices = Value::list(), begins = Value::list(), lengths = Value::list(), indexLengths = Value::list(),
          textures = Value::list();
    for (int frame = 0; frame < frames; ++frame) {
        const int left = 2 * frame, right = left + 2;
        // Four corners of 5 numbers make 20 numbers a frame, but ranges count vertices: frame 2
        // begins at vertex 8, which is number 40, and spans x from 4 to 6. Six indices draw the
        // quad as two triangles.
        for (const auto& [x, y] : {std::pair(left, 0), {left, 4}, {right, 0}, {right, 4}})
            for (const double number : {double(x), double(y), 0.5, 0.5, 1.0}) vertices.push(number);
        begins.push(4 * frame);
        lengths.push(4);
        indexLengths.push(6);
        textures.push(texture);
    }
    return {{"totalFrames", frames},
            {"vertexData", vertices},
            {"frameVertexRangeBegin", begins},
            {"frameVertexRangeLength", lengths},
            {"frameIndexRangeLength", indexLengths},
            {"frameTexture", textures}};
}

// Writes each number as the 4 bytes of a float in the machine's own order. Three frames of 20
// numbers become 240 bytes.
Bytes packed(const Value& numbers) {
    Bytes bytes;
    for (const Value& number : numbers.items()) {
        const auto part = std::bit_cast<std::array<std::uint8_t, 4>>(float(number.toReal()));
        bytes.insert(bytes.end(), part.begin(), part.end());
    }
    return bytes;
}

}  // namespace

TEST(Clip, PlaysFramesAndTells) {
    TestScene scene;
    scene.addTexture("red", 0xff0000);
    Value run = animation(4, "red");
    run.set("labels", Value::list({Value::list({0, "begin"}), Value::list({2, "middle"})}));
    const Ref<ClipData> data = make<ClipData>();
    data->fromObject({{"name", "runner"}, {"animations", {{"run", run}}}}, *scene.device->textureMgr);

    // For each time it is drawn: what it tells, then the frame that is shown.
    struct {
        const char* what;
        // Fractions add up between ticks: with 0.5 the position goes 0.5, 1, 1.5, 2, 2.5 and shows
        // 0 1 1 2 2. The label of frame 2 is told once, on arrival.
        double step;
        // A tick moves before it shows, so a start of 0 shows 1 first, and -1 is needed to see
        // frame 0. That step into frame 0 already counts as a loop, so playing each frame once
        // from -1 takes 2 repeats. A count of -1 never ends and 0 stands still.
        int start, repeats;
        // Decides where a finished clip rests: on its last frame, 3, or back on 0.
        bool rewind;
        // A label stands in brackets, "o" is a finished loop, "!" the end of the animation, and a
        // number the frame after the tick.
        const char* told;
    } cases[] = {
        {"for ever", 1, 0, -1, false, "1 (middle)2 3 (begin)o0 1 "},
        {"once", 1, 0, 1, false, "1 (middle)2 3 (begin)o!3 3 "},
        {"once, and back to the start", 1, 0, 1, true, "1 (middle)2 3 (begin)o!0 0 "},
        {"standing", 1, 2, 0, false, "2 2 2 2 2 "},
        {"every frame once, from the first", 1, -1, 2, false, "(begin)o0 1 (middle)2 3 (begin)o!3 "},
        {"backwards", -1, 3, 1, true, "(middle)2 1 (begin)o!0 0 0 "},
        {"at half speed", 0.5, 0, -1, false, "0 1 1 (middle)2 2 "},
        {"at double speed", 2, 0, 1, false, "(middle)2 (begin)o!3 3 3 3 "},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        const Ref<VariableSpeedClip> clip = make<VariableSpeedClip>(data, nullptr);
        std::string told;
        clip->addListener(Clip::LABEL_REACHED,
                          unowned([&](std::string_view label) { told += "(" + std::string(label) + ")"; }));
        clip->addListener(Clip::LOOP_FINISHED, unowned([&] { told += "o"; }));
        clip->addListener(Clip::ANIMATION_FINISHED, unowned([&] { told += "!"; }));
        clip->playAnimationWithStep(c.step, "run", c.start, c.repeats, c.rewind);
        for (int i = 0; i < 5; ++i) {
            clip->tick();
            told += std::to_string(clip->currentFrame()) + " ";
        }
        EXPECT_EQ(c.told, told);
    }
}

TEST(Clip, AListenerMayStartAnotherAnimation) {
    TestScene scene;
    scene.addTexture("red", 0xff0000);
    const Ref<ClipData> data = make<ClipData>();
    data->fromObject({{"animations", {{"jump", animation(2, "red")}, {"run", animation(4, "red")}}}},
                     *scene.device->textureMgr);
    const Ref<Clip> clip = make<Clip>(data, nullptr);
    int finished = 0;
    // The second tick ends the jump and starts the run at frame 0 from within the listener. The
    // three ticks that are left lead to frame 3. The end of the jump must not be told any more,
    // since it would look like the end of the run.
    clip->addSingleTimeListener(Clip::LOOP_FINISHED, unowned([&] { clip->playAnimation("run", 0, 1); }));
    clip->addListener(Clip::ANIMATION_FINISHED, unowned([&] { ++finished; }));
    clip->playAnimation("jump", 0, 1);
    for (int i = 0; i < 5; ++i) clip->tick();
    EXPECT_EQ(3, clip->currentFrame());
    EXPECT_EQ(0, finished);
    clip->tick();
    EXPECT_EQ(1, finished);
    EXPECT_THROW(clip->playAnimation("fly"), Error);
    // The failed call leaves the run in place, with its 4 frames.
    EXPECT_EQ(4, clip->totalFrames());
}

TEST(Clip, AttachmentPointsHoldTheirKeys) {
    const MetaNodeData track(Value{{"name", "hat"},
                                   {"keyFramesNumbers", Value::list({5, 10})},
                                   {"x", Value::list({1, 2})},
                                   {"y", Value::list({0, 0})},
                                   {"visible", Value::list({true, false})}});
    // A key holds until the next one: 5 to 9 give the first value, 10 and later the second. Frames
    // before the first key take the last one's value, as if the track went round.
    const std::pair<int, double> cases[] = {{0, 2}, {4, 2}, {5, 1}, {9, 1}, {10, 2}, {99, 2}};
    for (const auto& [frame, x] : cases) EXPECT_EQ(x, track.at(frame).x) << frame;
    EXPECT_FALSE(track.at(10).isVisible);
}

// The clip's file arrives after it was shown, with one good frame, one whose vertices are not there, and one whose
// indices do not fit.
TEST(Clip, ArrivesLateAndShowsOnlyWholeFrames) {
    TestScene scene;
    scene.addTexture("red", 0xff0000);
    Value run = animation(3, "red");
    run.set("vertexData", packed(run["vertexData"]));
    // Vertices 9 to 12 are asked for, but three frames of 4 vertices end at 11.
    Value(run["frameVertexRangeBegin"]).setAt(1, 9);
    // Twelve indices would draw two quads, and the frame has the vertices of one.
    Value(run["frameIndexRangeLength"]).setAt(2, 12);
    scene.write(
        "clips/runner.amf",
        writeAmf3({{"name", "runner"}, {"bounds", Value::list({0, 0, 10, 10})}, {"animations", {{"run", run}}}}));
    // The list names clips/runner.full while the file written above ends in .amf, so the manager
    // has to look for the latter.
    scene.device->clipDataMgr->loadClipDataConfigFromObject(
        {{"runner", {{"HIGH_QUALITY", "clips/runner.full"}}}, {"walker", {{"LOW_QUALITY", "clips/walker.full"}}}});

    const Ref<Clip> clip =
        make<Clip>(scene.device->clipDataMgr->getClipData("runner"), scene.device->materialMgr->materialBasicDefault);
    std::string events;
    clip->addListener(Clip::CLIP_DATA_LOADED, unowned([&] { events += "loaded "; }));
    clip->addListener(Clip::ANIMATION_FIXED, unowned([&] { events += "fixed "; }));
    clip->playAnimation("run", 2);
    scene.show(clip);
    scene.step(5);
    // One "fixed" for each of the two bad frames, both told before the data counts as loaded.
    EXPECT_EQ("fixed fixed loaded ", events);

    for (int frame = 0; frame < 3; ++frame) {
        clip->playAnimation("run", frame, 0);
        scene.step();
        // Looks into the middle of the frame's column, at x = 1, 3 and 5. A bad frame has to leave
        // it empty.
        EXPECT_EQ(frame == 0 ? 0xff0000u : 0, scene.pixel(2 * frame + 1, 1)) << frame;
    }

    for (const char* name : {"walker", "flyer"}) {
        // The first request for a clip that can't be had throws; the next returns data that stays
        // unloaded. The walker is listed without a HIGH_QUALITY file, the flyer not at all.
        EXPECT_THROW(scene.device->clipDataMgr->getClipData(name), Error);
        EXPECT_FALSE(scene.device->clipDataMgr->getClipData(name)->isLoaded());
    }
}
